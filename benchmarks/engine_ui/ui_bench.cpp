#include <fmt/format.h>

#include "benchmarks/bench.h"
#include "engine/base/files.h"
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
    for (const Ref<Text>& text : screen.canvas.GetAllBelow<Text>())
        if (text->GetObject().Name() == "amount" && amounts.size() < 200) amounts.push_back(text);
    int64_t amount = 0;
    return bench::BestMs([&] {
        for (const Ref<Text>& text : amounts) text->SetNumber(amount += 997);
        screen.world.Step(0.01);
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
        popup->Destroy();
    });
}

MEASURE("engine.layouts_ms") {
    constexpr int kLayouts = 400;
    Folder folder;
    for (int i = 0; i < kLayouts; ++i) folder.Write(fmt::format("Layout{}", i), Page(5));
    return bench::BestMs(
        [&] {
            Layouts::Forget();
            for (int i = 0; i < kLayouts; ++i) bench::Keep(Layouts::Exists(fmt::format("Layout{}", i)));
        },
        3);
}

}  // namespace
}  // namespace engine
