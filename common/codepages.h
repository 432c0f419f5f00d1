// Code pages 936 (GBK) and 950 (BIG5). The application's own local codec is never touched.
#pragma once

#include <QByteArray>
#include <QString>

QByteArray toGbk(const QString &text); // unmappable characters become "?"
QString fromGbk(const QByteArray &bytes);
QByteArray toBig5(const QString &text);
QString fromBig5(const QByteArray &bytes);
QByteArray gbkToBig5(const QByteArray &gbk);

// UTF-8; when the bytes are not valid UTF-8, the whole again as GBK. A byte-order mark is dropped.
QString decodeText(const QByteArray &bytes);
