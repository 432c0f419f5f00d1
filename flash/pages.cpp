/*
 * Compiles the pages' widgets into the image as two blocks, each a table with one entry per page
 * and behind it the lists that the entries point to. Display and touch lists come first, the lists
 * of contained widgets second. Both runs go through eachPage, which prepares the shared context
 * and collects its errors, and eachPart, which compiles a page together with those that slide
 * within it. The header takes the address of a table from the cursor, so it must be read before
 * the block is appended.
 */
#include "flash/pages.h"

#include "flash/links.h"
#include "format/layout.h"
#include "format/tables.h"
#include "page/drawing.h"

namespace {

constexpr int longestList = 0xFFFF; // as the tables hold it

class PageCompiler
{
public:
    PageCompiler(FlashBuild &build, const std::vector<PageContents> &pages, const PageSets &sets,
                 CompileContext &context)
        : build(build)
        , pages(pages)
        , sets(sets)
        , context(context)
    {
    }

    void packLists()
    {
        build.header.pageListAddr = build.flash.cursor();
        build.header.pageListCount = quint32(pages.size());
        // The lists stand behind the whole table, so the first address skips one entry for each
        // page: with 3 pages it is the cursor plus three entry sizes.
        quint32 address = build.flash.cursor() + quint32(int(pages.size()) * entrySize<PageTableEntry>());
        ByteWriter table;
        QByteArray lists;
        eachPage([&](int page) {
            const Lists compiled = compileLists(page);
            // A page's touches follow its displays at once. With address 1000, 40 bytes of
            // displays and 24 of touches, the touches start at 1040 and the next page at 1064.
            // `lists` must grow in the same order, or the addresses point to the wrong records.
            const quint32 touchAddr = address + quint32(compiled.displays.size());
            writeEntry(table, PageTableEntry{address, quint16(compiled.displays.size()), touchAddr,
                                             quint16(compiled.touches.size())});
            address = touchAddr + quint32(compiled.touches.size());
            lists += compiled.displays + compiled.touches;
        });
        build.flash.append(table.data() + lists);
        build.log.line("Make Page_para_all.bin");
    }

    void packContained()
    {
        build.header.vicePageAddr = build.flash.cursor();
        build.header.vicePageLen = quint32(pages.size());
        quint32 address = build.flash.cursor() + quint32(int(pages.size()) * entrySize<VicePageTableEntry>());
        ByteWriter table;
        QByteArray lists;
        eachPage([&](int page) {
            const QByteArray compiled = compileContained(page);
            writeEntry(table, VicePageTableEntry{address, quint16(compiled.size())});
            address += quint32(compiled.size());
            lists += compiled;
        });
        build.flash.append(table.data() + lists);
        build.log.line("Make VicePage_para_all.bin");
    }

private:
    struct Lists
    {
        QByteArray displays, touches;
    };

    // Sets the background before `pack` and takes the errors after it, so that they are logged
    // under the right page. Pages come in ascending order, which makes the index in a table the
    // page number.
    template <class Pack> void eachPage(Pack pack)
    {
        build.log.line();
        build.log.line("Get page widget data...");
        build.log.line("Page_Number:" + QString::number(pages.size()));
        for (int page = 0; page < int(pages.size()); ++page) {
            context.pageBack = backOf(page);
            build.log.line();
            build.log.line(QStringLiteral("Page %1 backImageW.H = %2, %3")
                               .arg(page)
                               .arg(context.pageBack.width)
                               .arg(context.pageBack.height));
            build.log.line("page_cfg_name: " + build.settings.pageFile(page));
            pack(page);
            takeErrors(page);
        }
    }

    // `compile(the page's own record, its widgets)` for the page, then for those that slide within it.
    template <class Compile> void eachPart(int page, Compile compile)
    {
        // A page that slides within another gets empty lists but keeps its table entry, with
        // length 0, so that later entries do not shift.
        if (sets.pageSetPages.contains(page))
            return;
        // One counter for the page and those that slide within it. It starts at 1 in both runs, so
        // that both link from the same number.
        int nextLink = 1;
        const auto compilePart = [&](int part) {
            const PageContents &contents = pages[size_t(part)];
            partName = QStringLiteral("Page%1: ").arg(part);
            compile(contents.para, linkContainedWidgets(contents, nextLink));
        };
        compilePart(page);
        // pageBack stays that of the outer page while viceBack changes with each sliding one. The
        // flag has to go back to false afterwards, as the next page uses the same context.
        context.compilingPageSet = true;
        for (int sliding : sets.pageSetMap.value(page)) {
            context.viceBack = backOf(sliding);
            compilePart(sliding);
        }
        context.compilingPageSet = false;
    }

    Lists compileLists(int page)
    {
        // Displays of all parts run on in one list, while touches are grouped by part: menus, page
        // record, other touches. If page 5 slides within page 2, the touches are the menus, record
        // and touches of 2, then the record and touches of 5, whose own slide menus are skipped.
        Lists lists;
        eachPart(page, [&](const PagePara &pagePara, DrawnWidgets widgets) {
            QByteArray menus, touches;
            sortForRecords(widgets.withPage);
            for (const WidgetPara *para : widgets.withPage) {
                const WidgetTraits &traits = para->type->traits;
                if (traits.slidesPage && context.compilingPageSet)
                    continue;
                QByteArray &list = traits.slidesPage                    ? menus
                                   : traits.list == WidgetTraits::Touch ? touches
                                                                        : lists.displays;
                context.varImage.setWriter(partName + para->objectName);
                const QByteArray record = para->compile(context); // which also gives variables their values
                if (!context.compilingPageSet ||
                    !traits.staysOffStrip) // else it would lie on the page itself
                    list += record;
            }
            lists.touches += menus + compilePageRecord(pagePara, context.project.rotationIndex) + touches;
        });
        // Tested before packLists narrows the lengths to 16 bits: 65535 bytes still fit, 65536
        // fail the build.
        checkLength(page, qMax(lists.displays.size(), lists.touches.size()));
        return lists;
    }

    QByteArray compileContained(int page)
    {
        QByteArray list;
        eachPart(page, [&](const PagePara &, const DrawnWidgets &widgets) {
            for (const WidgetPara *para : widgets.withContainer) {
                context.varImage.setWriter(partName + para->objectName);
                list += para->compileVice(context);
            }
        });
        checkLength(page, list.size());
        return list;
    }

    void checkLength(int page, int length)
    {
        if (length > longestList)
            failBuild(build, Build::tr("Page%1 has too many widgets for one page").arg(page));
    }

    void takeErrors(int page)
    {
        const QString where = QStringLiteral("Page%1: ").arg(page);
        for (const QString &error : context.makeErrorText.split('\n', Qt::SkipEmptyParts))
            build.log.error(where + error);
        for (const QString &error : context.fontErrorText.split('\n', Qt::SkipEmptyParts))
            build.log.detail(where + error); // missing fonts are told with the other media
        context.makeErrorText.clear();
        context.fontErrorText.clear();
    }

    Extent backOf(int page) const
    {
        // An odd rotation index swaps the sides: 800 x 480 becomes 480 x 800 with index 1 and
        // stays as it is with 2.
        const Extent size = context.project.pagePictureSize(page);
        return context.project.rotationIndex % 2 ? Extent{size.height, size.width} : size;
    }

    FlashBuild &build;
    const std::vector<PageContents> &pages;
    const PageSets &sets;
    CompileContext &context;
    QString partName; // of the page being compiled, as errors begin
};

} // namespace

void packPages(FlashBuild &build, const std::vector<PageContents> &pages, const PageSets &sets,
               CompileContext &context)
{
    PageCompiler compiler(build, pages, sets, context);
    compiler.packLists();
    compiler.packContained();
}
