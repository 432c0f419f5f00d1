#include "testbuild.h"

#include "common/text.h"
#include "flash/animations.h"
#include "flash/fonts.h"
#include "flash/icons.h"
#include "flash/needleframes.h"
#include "flash/pagepictures.h"
#include "flash/sounds.h"
#include "flash/texts.h"
#include "flash/variablelists.h"
#include "format/layout.h"
#include "format/uiconfig.h"
#include "page/pagepara.h"
#include "widgets/types.h"

#include <QBuffer>
#include <QDebug>

namespace {

// Containers hold those widgets whose lines carry their link.
struct CompiledPage
{
    QByteArray displays, touches, contained;
};

class PageCompiler
{
public:
    PageCompiler(Project &project, const BuildSettings &settings)
        : project(project)
        , settings(settings)
        , context{project.facts(), VariableImage(), {}, false, {}, {}}
    {
    }

    void compile(int page)
    {
        const Extent back = project.facts().pagePictureSize(page);
        context.pageBack = settings.project.rotationIndex % 2 ? Extent{back.height, back.width} : back;
        CompiledPage compiled;
        for (const QString &line : project.store.loadCommitted(page).lines) {
            if (line.startsWith(pageLineKey))
                compiled.touches +=
                    compilePageRecord(pageParaFromPageLine(line), settings.project.rotationIndex);
            else if (const WidgetType *type = typeOf(line))
                compile(*type, *type->fromCfg(line), compiled);
        }
        pages += compiled;
    }

    QVector<CompiledPage> pages;
    QVector<IconReference> icons;
    QVector<FontReference> fonts;
    QVector<AnimationReference> animations;

private:
    void compile(const WidgetType &type, const WidgetPara &para, CompiledPage &page)
    {
        icons += IconReference{para.objectName, type.iconUse(para)};
        const bool isContained = type.traits.contained && para.overlay != WidgetPara::noAddress;
        if (isContained)
            page.contained += type.compileVice(para, context);
        else
            (type.traits.list == WidgetTraits::Touch ? page.touches : page.displays) +=
                type.compile(para, context);
    }

    Project &project;
    const BuildSettings &settings;

public:
    CompileContext context;
};

UiConfig configOf(const ProjectSettings &settings)
{
    UiConfig config;
    config.icType = quint8(settings.icCode());
    config.colorFormat = quint8(settings.colorOutputIndex);
    config.rotate = quint8(settings.rotationIndex);
    config.options = quint8(UiConfig::InitVariables | (settings.autoDimming ? UiConfig::AutoDimming : 0));
    config.xSize = quint16(settings.lcdWidth);
    config.ySize = quint16(settings.lcdHeight);
    config.startPage = quint16(settings.startPage);
    config.brightness = quint8(settings.brightness);
    config.sleepBrightness = quint8(settings.sleepBrightness);
    config.holdTime = quint16(settings.holdTime);
    config.volume = quint8(settings.volume);
    config.languageCount = quint8(settings.languageCount);
    config.byteSwap = settings.byteSwap;
    return sealed(config);
}

template <class Entry> QByteArray bytesOf(const Entry &entry)
{
    ByteWriter writer;
    writeEntry(writer, entry);
    return writer.data();
}

void placePages(FlashBuild &build, const QVector<CompiledPage> &pages)
{
    FlashHeader &header = build.header;
    header.pageListCount = header.vicePageLen = quint32(pages.size());
    header.pageListAddr = build.flash.reserve(pages.size() * entrySize<PageTableEntry>());
    header.vicePageAddr = build.flash.reserve(pages.size() * entrySize<VicePageTableEntry>());
    QByteArray table, containedTable;
    for (const CompiledPage &page : pages) {
        const quint32 at = build.flash.cursor();
        build.flash.append(page.displays + page.touches + page.contained);
        const auto displayEnd = at + quint32(page.displays.size()),
                   touchEnd = displayEnd + quint32(page.touches.size());
        table += bytesOf(
            PageTableEntry{at, quint16(page.displays.size()), displayEnd, quint16(page.touches.size())});
        containedTable += bytesOf(VicePageTableEntry{touchEnd, quint16(page.contained.size())});
    }
    build.flash.write(header.pageListAddr, table);
    build.flash.write(header.vicePageAddr, containedTable);
}

} // namespace

QByteArray buildFlashImage(Project &project)
{
    BuildSettings settings;
    settings.projectPath = project.projectPath();
    settings.project = project.settings();

    PageCompiler compiler(project, settings);
    for (int page = 0; page < project.pageCount(); ++page)
        compiler.compile(page);

    QBuffer file;
    file.open(QIODevice::WriteOnly);
    FlashWriter flash(file);
    BuildLog log;
    FlashBuild build{settings, flash, log, {}};
    flash.reserve(firstFreeAddress);
    build.header.varInitAddr = flash.cursor();
    flash.append(compiler.context.varImage.data());
    placePages(build, compiler.pages);
    QVector<FontReference> fonts;
    for (const QString &path : project.fontFileList())
        fonts += FontReference{{}, fontIdOf(path)};
    packFonts(build, fonts);
    packLanguageTexts(build, {});
    packSounds(build);
    packAnimations(build, compiler.animations);
    packPagePictures(build, project.facts().pagePictures);
    packIcons(build, project.facts().iconFileList, compiler.icons);
    packConstantTexts(build);
    packVariableLists(build, project.pageNameList());
    flash.write(0, bytesOf(build.header));
    flash.write(uiConfigAddress, bytesOf(configOf(settings.project)));
    for (const QString &problem :
         log.errors + log.warnings + compiler.context.makeErrorText.split('\n', Qt::SkipEmptyParts))
        qWarning().noquote() << problem;
    return file.data();
}
