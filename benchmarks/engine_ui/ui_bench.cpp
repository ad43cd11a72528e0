/*
 * Times the engine's UI on scenes that it generates as layout files in temporary folders: a long
 * list, a wall of numbers, chat lines, a pop-up and the reading of many layouts. Each measurement
 * writes its files and builds its scene first, and only then starts the clock, so setup stays out
 * of the figure. Most take the shortest of several runs; the one for changed amounts compares two
 * kinds of frame and returns a ratio.
 */
#include <fmt/format.h>

#include "benchmarks/bench.h"
#include "engine/base/files.h"
#include "engine/draw/canvas.h"
#include "engine/ui/container.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "engine/ui/text.h"

namespace engine {
namespace {

// Counts down, as rows with a time limit do.
class Ticking : public Component {
public:
    void OnFrame() override { ++ticks_; }

private:
    int ticks_ = 0;
    EXPOSE(Ticking)
};

// A row of ten nodes: picture, name and amounts, button.
std::string Row(int number) {
    return fmt::format(
        R"(<Row name="row{}" class="Ticking" style="panel" padding="20 12" spacing="16">
          <Surface style="avatar" size="52"/>
          <Column weight="1"><Text name="name" style="strong" text="Table {}"/><Text style="small" text="5 of 6 seats"/></Column>
          <Text name="amount" style="amount" text="0"/>
          <Surface style="divider" size="2 40"/>
          <Button text="Join" height="52"/>
          <Surface style="dot" size="18"/>
        </Row>)",
        number, number);
}

std::string Page(int rows) {
    std::string xml = "<Column padding='24' spacing='10'>";
    for (int i = 0; i < rows; ++i) xml += Row(i);
    return xml + "</Column>";
}

class Folder : TempFolder {
public:
    // The base class has made the folder by now, so its path can be registered here. Files written
    // later are found by name, without the ending.
    Folder() { Layouts::AddFolder(Path()); }
    void Write(const std::string& name, const std::string& xml) { WriteFile(Path() / (name + ".xml"), xml); }
};

MEASURE("engine.scene_ms") {
    Folder folder;
    folder.Write("Scene", Page(500));
    TestScreen screen;
    Layouts::Build("Scene", screen.canvas);
    screen.world.Step(0.01);

    std::vector<Ref<Text>> amounts;
    // The first 200 of the 500 rows change in each run; the others are only stepped.
    for (const Ref<Text>& text : screen.canvas.GetAllBelow<Text>())
        if (text->GetObject().Name() == "amount" && amounts.size() < 200) amounts.push_back(text);
    int64_t amount = 0;
    return bench::BestMs([&] {
        // The amount keeps growing across the runs, so no text is ever set to the number that it
        // already shows.
        for (const Ref<Text>& text : amounts) text->SetNumber(amount += 997);
        screen.world.Step(0.01);
    });
}

// A wall of 5,000 amounts such as 12,345, which just fill the screen. Every 25th changes.
MEASURE("engine.changed_ratio") {
    constexpr int kTexts = 5000, kColumns = 30;
    std::string xml = "<Node>";
    // Thirty columns of 24 units fill the width of 720, and 167 rows of 7.6 take 1,269 of the
    // height of 1,280. The row is a whole-number division before it is scaled: text 31 stands in
    // column 1 and row 1, at 24 and -7.6.
    for (int i = 0; i < kTexts; ++i)
        xml += fmt::format(R"(<Text anchor="left top" at="{} {}" size="24 7.6" style="wall"/>)",
                           i % kColumns * 24, i / kColumns * -7.6);
    Folder folder;
    folder.Write("Wall", xml + "</Node>");
    const TempFolder styles;
    WriteFile(styles.Path() / "wall.xml", R"(<styles><text name="wall" size="7" color="ivory"/></styles>)");
    Styles::Load(styles.Path() / "wall.xml");
    TestScreen screen;
    Layouts::Build("Wall", screen.canvas);
    const std::vector<Ref<Text>> texts = screen.canvas.GetAllBelow<Text>();
    const auto canvas = Canvas::InMemory(720, 1280);

    int64_t count = 0;
    // Stays between 10,000 and 99,999, so each amount has five digits and the width hardly varies.
    // The first is 10,997. A text that changes in each frame moves on by 200 counts, which never
    // leads back to the same amount.
    const auto next_amount = [&] { return 10'000 + ++count * 997 % 90'000; };
    for (const Ref<Text>& text : texts) text->SetNumber(next_amount());
    const auto frame = [&] {
        for (size_t i = 0; i < texts.size(); i += 25) texts[i]->SetNumber(next_amount());
        screen.world.Step(0.01);
        canvas->Begin();
        screen.ui.Draw(*canvas);
        canvas->End();
    };
    // By the processor's time: on a busy machine the long frames are interrupted, which flatters the ratio.
    double best[2] = {INFINITY, INFINITY};
    // Blocks of 40 frames take turns, starting with whole ones: 0 to 39 are drawn in full, 40 to
    // 79 only where something changed. Each kind gets 200 frames, spread over the run, so a slow
    // stretch doesn't hit just one of them.
    for (int run = 0; run < 400; ++run) {
        const bool whole = run / 40 % 2 == 0;
        // Before the clock starts, so that only the redrawing it causes is timed.
        if (whole) canvas->Invalidate();
        const double start = bench::ThreadMs();
        frame();
        best[whole] = std::min(best[whole], bench::ThreadMs() - start);
    }
    // Below 1 when a frame with few changes is cheaper than a full one. Setting the numbers and
    // stepping the world are in both.
    return best[false] / best[true];
}

// What players write, a thousand times, each laid out into its bubble.
MEASURE("engine.texts_ms") {
    constexpr const char* kLines[] = {
        "Nice hand! 👍🏽 See you at the next table", "좋은 패였어요 👏 다음 판도 같이 해요",
        "よくやりました。次のテーブルで会いましょう", "這手牌打得真好，再來一局吧 🇹🇼"};
    return bench::BestMs([&] {
        // The four lines take turns, so each is laid out 250 times.
        for (int i = 0; i < 1000; ++i)
            bench::Keep(TextLayout(kLines[i % std::size(kLines)], {.size = 24}, {.width = 300}).Size());
    });
}

// Built, shown and laid out, from a layout that was used before.
MEASURE("engine.popup_ms") {
    Folder folder;
    folder.Write("Popup", Page(20));
    TestScreen screen;
    Layouts::Build("Popup", screen.canvas)->Destroy();
    return bench::BestMs([&] {
        const Ref<Object> popup = Layouts::Build("Popup", screen.canvas);
        screen.world.Step(0.01);
        // Within the run, so that pop-ups don't pile up on the screen from one run to the next.
        popup->Destroy();
    });
}

MEASURE("engine.layouts_ms") {
    constexpr int kLayouts = 400;
    Folder folder;
    for (int i = 0; i < kLayouts; ++i) folder.Write(fmt::format("Layout{}", i), Page(5));
    return bench::BestMs(
        [&] {
            // Without this, later runs would profit from what the first one has read, and the
            // shortest run would be one of those.
            Layouts::Forget();
            for (int i = 0; i < kLayouts; ++i) bench::Keep(Layouts::Exists(fmt::format("Layout{}", i)));
        },
        3);
}

}  // namespace
}  // namespace engine
