// Fonts from TrueType files, which Qt draws only when they stand in the system's list of fonts.
#pragma once

#include <QFont>
#include <functional>
#include <shared_mutex>

// A font from a file, or from bytes such as those packed into an image. The same bytes are listed once.
class TtfFont
{
public:
    TtfFont(const QString &file);
    static TtfFont fromBytes(const QByteArray &bytes);

    bool isNull() const { return family.isEmpty(); }
    QFont sized(int pixels) const;

private:
    TtfFont() = default;

    QString family;
};

// For the main thread, which lists the fonts that other threads need. While it waits for one of them in
// `wait`, they do that themselves.
void waitInMainThread(const std::function<void()> &wait);

// To be held outside the main thread while drawing with a font that has substitutes: Qt looks for them
// without a lock of its own, so no font may be added meanwhile.
[[nodiscard]] std::shared_lock<std::shared_mutex> holdListedFonts();
