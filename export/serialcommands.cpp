/*
 * Builds a CSV text with ready command frames in hex. Each page gives a row that switches to it,
 * then each of its widgets gives a row per variable and, if it has a trigger value, one that
 * presses it. All frames are built with the one set of options that frameOptionsOf() takes from
 * the configuration. An empty cell means that there is no frame to send.
 */
#include "export/serialcommands.h"

#include "common/hexlists.h"
#include "common/text.h"
#include "format/bytes.h"
#include "format/commandframe.h"
#include "format/registers.h"

namespace {

QString readFrame(const ParaVariable &variable, const FrameOptions &options)
{
    if (!variable.bytes)
        return {};
    // Reads are counted in words, so an odd byte is rounded up: 5 bytes ask for (5 + 1) / 2 = 3
    // words.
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
    // Registers whose starting value is known without the image come first. An empty result leaves
    // the Write cell empty.
    switch (variable.address) {
    case Register::Page:
        return highByteFirst(config.startPage);
    case Register::Brightness:
        return highByteFirst(config.brightness);
    case Register::Volume:
        return highByteFirst(config.volume);
    case Register::Dimming:
        return highByteFirst(config.options & UiConfig::AutoDimming ? 1 : 0);
    case Register::DimmedLevel:
        return highByteFirst(config.sleepBrightness);
    case Register::HoldTime:
        return highByteFirst(config.holdTime);
    case Register::Language:
        return highByteFirst(0);
    default:
        // The image is cut in bytes, while variables count in words: address 0x1000 with 2 words
        // takes 4 bytes from 0x2000. From Register::Page upwards the image isn't asked.
        return !variable.bytes ? highByteFirst(0) // a curve's next value
               : variable.address < Register::Page
                   ? varImage.data().mid(2 * variable.address, 2 * variable.words())
                   : QByteArray();
    }
}

} // namespace

QString serialCommands(const std::vector<PageContents> &pages, const UiConfig &config,
                       const VariableImage &varImage)
{
    const FrameOptions options = frameOptionsOf(config);
    QString csv = "PageID,WidgetName,Name,WriteAddr,Read,Write\n";
    // Cells are joined without quotes, so a comma inside one would shift the columns; para.name
    // goes through withoutSeparators() first.
    const auto add = [&](const QStringList &cells) { csv += cells.join(',') + '\n'; };
    for (int page = 0; page < int(pages.size()); ++page) {
        const QString number = QString::number(page);
        add({number,
             pageName(page),
             "Switch page",
             intToHexText(Register::Page, 4),
             {},
             writeFrame(Register::Page, highByteFirst(page), options)});
        for (const PageWidget &widget : pages[size_t(page)].widgets) {
            const WidgetPara &para = *widget.para;
            const QString name = withoutSeparators(para.name), main = para.ownVariables().value(0).key;
            for (const ParaVariable &variable : para.variables()) {
                const QByteArray value = firstValueOf(variable, config, varImage);
                add({number, para.objectName,
                     variable.isOwn || variable.key == main ? name : name + ' ' + variable.key,
                     intToHexText(variable.address, 4), readFrame(variable, options),
                     value.isEmpty() || !variable.isUsed ? QString()
                                                         : writeFrame(variable.address, value, options)});
            }
            // Tests whether there is a trigger value, not what it is, so 0 gets a row too.
            if (const auto trigger = para.triggerValue())
                add({number,
                     para.objectName,
                     name + " press",
                     intToHexText(Register::Trigger, 4),
                     {},
                     writeFrame(Register::Trigger, highByteFirst(*trigger), options)});
        }
    }
    return csv;
}
