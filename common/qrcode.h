// QR codes as the module draws them.
#pragma once

#include <QImage>

// A white square with the code in it; null when the text is too long for any code.
QImage drawQrCode(const QString &text, int side);
