#include "export/serialcommands.h"

#include "common/hexlists.h"
#include "common/text.h"
#include "format/commandframe.h"
#include "format/registers.h"

#include <QtEndian>

namespace {

QByteArray wordOf(int value)
{
    QByteArray bytes(2, '\0');
    qToBigEndian(quint16(value), bytes.data());
    return bytes;
}

QString readFrame(const ParaVariable &variable, const FrameOptions &options)
{
    if (!variable.bytes)
        return {};
    return bytesToHexText(buildFrame(readBody(variable.address, (variable.bytes + 1) / 2), options));
}

QString writeFrame(quint16 address, const QByteArray &data, const FrameOptions &options)
{
    return bytesToHexText(buildFrame(writeBody(address, data), options));
}

// What the variable begins with; nothing for the clock, and for registers that only do something when
// written.
QByteArray firstValueOf(const ParaVariable &variable, const UiConfig &config, const VariableImage &varImage)
{
    switch (variable.address) {
    case Register::Page:
        return wordOf(config.startPage);
    case Register::Brightness:
        return wordOf(config.brightness);
    case Register::Volume:
        return wordOf(config.volume);
    case Register::Dimming:
        return wordOf(config.options & UiConfig::AutoDimming ? 1 : 0);
    case Register::DimmedLevel:
        return wordOf(config.sleepBrightness);
    case Register::HoldTime:
        return wordOf(config.holdTime);
    case Register::Language:
        return wordOf(0);
    default:
        return !variable.bytes ? wordOf(0) // a curve's next value
               : variable.address < Register::Page
                   ? varImage.data().mid(2 * variable.address, (variable.bytes + 1) / 2 * 2)
                   : QByteArray();
    }
}

} // namespace

QString serialCommands(const std::vector<PageContents> &pages, const UiConfig &config,
                       const VariableImage &varImage)
{
    const QByteArray start(reinterpret_cast<const char *>(config.cmdHeader.data()),
                           int(config.cmdHeader.size()));
    const FrameOptions options{start, true, !(config.commOptions & UiConfig::NoCrc)};
    QString csv = "PageID,WidgetName,Name,WriteAddr,Read,Write\n";
    const auto add = [&](const QStringList &cells) { csv += cells.join(',') + '\n'; };
    for (int page = 0; page < int(pages.size()); ++page) {
        const QString number = QString::number(page);
        add({number,
             pageName(page),
             "Switch page",
             intToHexText(Register::Page, 4),
             {},
             writeFrame(Register::Page, wordOf(page), options)});
        for (const PageWidget &widget : pages[size_t(page)].widgets) {
            const WidgetPara &para = *widget.para;
            const QString name = withoutSeparators(para.name), main = para.ownVariables().value(0).key;
            for (const ParaVariable &variable : para.variables()) {
                const QByteArray value = firstValueOf(variable, config, varImage);
                add({number, para.objectName, variable.key == main ? name : name + ' ' + variable.key,
                     intToHexText(variable.address, 4), readFrame(variable, options),
                     value.isEmpty() ? QString() : writeFrame(variable.address, value, options)});
            }
        }
    }
    return csv;
}
