// The wrapped form of page lists and page files that belong to a supplier of its own.
//
// "UI", the signature, the payload's length, a keyed CRC, CR LF, then the text with every byte turned by 4
// bits.
#pragma once

#include <QByteArray>
#include <optional>

bool isProtectedFile(const QByteArray &file);
QByteArray protectFile(const QByteArray &text, quint32 supplierId);

// Nothing when the file is damaged, cut off or another supplier's.
std::optional<QByteArray> unprotectFile(const QByteArray &file, quint32 supplierId);
