// Code pages 936 (GBK) and 950 (BIG5). The application's own local codec is never touched.
#pragma once

#include <QByteArray>
#include <QString>

QByteArray toGbk(const QString &text); // unmappable characters become "?"
QString fromGbk(const QByteArray &bytes);
QByteArray toBig5(const QString &text);
QString fromBig5(const QByteArray &bytes);
QByteArray gbkToBig5(const QByteArray &gbk);

// UTF-8, or what a byte-order mark names; when the bytes are not valid, the whole again as GBK.
QString decodeText(const QByteArray &bytes);
