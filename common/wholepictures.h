// Readers make the best of a picture file that lacks its end or is damaged within: they fill the rest with
// black or grey. This tells such files, without decoding them.
#pragma once

#include <QString>

bool isWholePicture(const QString &path);
bool isWholeJpeg(const QByteArray &file);
