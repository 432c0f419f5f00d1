// Any bytes as an image that people use. Nothing is expected of it but that it goes on.
#pragma once

#include <QByteArray>

// The image comes without its initial variables, so that the fuzzer's inputs stay small. Its check value is
// put right, or it would only be refused.
void useAnyImage(const QByteArray &smallImage);

QByteArray withoutVariables(const QByteArray &image); // such a small image
