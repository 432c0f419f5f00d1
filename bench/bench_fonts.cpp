// uses: tools_fontgen
// What making a GBK library costs beside plainly drawing its characters, both as on one core, and how long
// the user waits for it.
#include "bench/measure.h"
#include "tools/fontgen/fontplan.h"

#include <QGuiApplication>
#include <cstdio>
#include <thread>

// In a thread of its own, as each begins without any character drawn before.
static Cost freshCostOf(const std::function<void()> &work)
{
    return costOf([&] { std::thread(work).join(); }, 3);
}

static void drawPlainly(const FontPlan &plan, const GlyphStyle &style)
{
    QImage cell(style.cell, QImage::Format_RGB32);
    QPainter painter(&cell);
    painter.setFont(style.font);
    painter.setPen(Qt::white);
    for (const PlannedGlyph &glyph : plan.glyphs) {
        painter.fillRect(cell.rect(), Qt::black);
        painter.drawText(cell.rect(), Qt::AlignCenter, glyph.text);
    }
}

int main(int argc, char *argv[])
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    const QGuiApplication application(argc, argv);
    const CharacterSet &gbk = characterSets[2];
    std::printf("%-12s %10s %10s %7s %10s %12s\n", "GBK library", "plain", "library", "ratio", "elapsed",
                "glyphs / s");
    for (const auto &[size, format] :
         {std::pair(16, 0), std::pair(32, 0), std::pair(32, 3), std::pair(64, 2)}) {
        GlyphStyle style;
        style.font = QFont("Noto Sans CJK SC");
        style.font.setPixelSize(size * 5 / 6);
        style.cell = {size, size};
        style.pixelFormat = format;
        FontPlan plan = planLibrary(gbk, gbk.startCode, gbk.endCode, style, size / 3);
        const double plain = freshCostOf([&] { drawPlainly(plan, style); }).processor;
        const Cost library = freshCostOf([&] { drawGlyphs(plan, style, [](int) { return true; }); });
        std::printf("%3d px, %2d bit %7.0f ms %7.0f ms %7.2f %7.0f ms %12.0f\n", size, 1 << format, plain,
                    library.processor, library.processor / plain, library.elapsed,
                    double(plan.glyphs.size()) / library.elapsed * 1000);
    }
}
