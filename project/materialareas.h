// Where the seven kinds of material lie in the flash image, as the last build placed them: "Addr_Info.txt".
// With fixed addresses each area begins at a whole block and keeps a reserve, so that one area can be
// rewritten on a module without moving the others.
#pragma once

#include <QString>
#include <array>
#include <optional>

struct MaterialArea
{
    using Number = std::optional<qint64>; // empty until a build has set it

    Number start, end; // addresses; the next area begins at `end`
    Number currentSize;
    Number reserve = 1024;         // kilobytes
    Number savedEnd, savedReserve; // as in the file
    Number count;
};

struct MaterialAreas
{
    enum Kind { Font, MultiLanguage, Wav, Gif, Image, Icon, Text, KindCount };

    bool areFixed = false;
    std::array<MaterialArea, KindCount> areas;

    // For the build, in order of the areas: puts `size` bytes at `start` and answers where the next area
    // begins. A fixed area keeps its end while its material fits, unless its reserve or the area before it
    // has changed.
    qint64 place(Kind kind, qint64 start, qint64 size, int blockKb);

    // Rounds the reserve to whole blocks and moves the areas behind this one accordingly.
    void setReserve(Kind kind, qint64 kilobytes, int blockKb);

    // What the user decides: whether the areas are fixed, and their reserves. "1,1024,1024 ..."
    QString choices() const;
    void choose(const QString &choices, int blockKb);
};

qint64 roundUpToMaterialBlock(qint64 bytes, int blockKb);

// The state of a project without the file when there is none; nothing when it cannot be read.
std::optional<MaterialAreas> readMaterialAreas(const QString &path);
[[nodiscard]] bool writeMaterialAreas(const QString &path,
                                      MaterialAreas &areas); // what is written counts as saved
