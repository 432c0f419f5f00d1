#include "export/serialcommands.h"

#include "common/hexlists.h"
#include "common/text.h"

#include <QtEndian>

namespace {

constexpr quint16 pageRegister = 0x7000;

QByteArray wordOf(int value)
{
    QByteArray bytes(2, '\0');
    qToBigEndian(quint16(value), bytes.data());
    return bytes;
}

QString readFrame(const ParaVariable &variable, const FrameOptions &options)
{
    return bytesToHexText(
        buildFrame('\x03' + wordOf(variable.address) + wordOf((variable.bytes + 1) / 2), options));
}

QString writeFrame(quint16 address, const QByteArray &data, const FrameOptions &options)
{
    return bytesToHexText(buildFrame('\x10' + wordOf(address) + data, options));
}

} // namespace

QString serialCommands(const std::vector<PageContents> &pages, const FrameOptions &options,
                       const VariableImage &varImage)
{
    QString csv = "PageID,WidgetName,Name,WriteAddr,Read,Write\n";
    const auto add = [&](const QStringList &cells) { csv += cells.join(',') + '\n'; };
    for (int page = 0; page < int(pages.size()); ++page) {
        const QString number = QString::number(page);
        add({number,
             pageName(page),
             "Switch page",
             intToHexText(pageRegister, 4),
             {},
             writeFrame(pageRegister, wordOf(page), options)});
        for (const PageWidget &widget : pages[size_t(page)].widgets) {
            const WidgetPara &para = *widget.para;
            for (const ParaVariable &variable : para.ownVariables()) {
                const QByteArray data =
                    varImage.data().mid(2 * variable.address, (variable.bytes + 1) / 2 * 2);
                if (!data.isEmpty())
                    add({number, para.objectName, withoutSeparators(para.name),
                         intToHexText(variable.address, 4), readFrame(variable, options),
                         writeFrame(variable.address, data, options)});
            }
        }
    }
    return csv;
}
