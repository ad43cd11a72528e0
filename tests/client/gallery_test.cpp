/*
 * Builds the engine's gallery on a screen of phone or PC size, presses through it and expects the
 * log to stay free of warnings and errors. Open does the building and listening, and each test
 * passes in what to press.
 */
#include <gmock/gmock.h>

#include "engine/content/terms.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"

namespace client {
namespace {

// A page that can't be built as drawn says so in the log only.
std::vector<std::string> Open(engine::Vec2 size, const std::function<void(engine::TestScreen&)>& use) {
    std::vector<std::string> complaints;
    // Listening begins before the screen is made, so that complaints from building it count as
    // well.
    const auto listening = engine::ListenToLog([&](const engine::LogEvent& event) {
        if (event.kind != engine::LogKind::Info) complaints.push_back(event.text);
    });
    engine::TestScreen screen(size);
    // The variant has to be chosen before the layout is built. A screen wider than high, such as
    // 1920 by 1200, gets "pc".
    engine::Layouts::SetVariant(size.x > size.y ? "pc" : "");
    engine::Layouts::Build("EngineGallery", screen.canvas);
    screen.world.StepFor(1);
    use(screen);
    // Lets what the last press began go on for three seconds, so that its complaints are still
    // heard.
    screen.world.StepFor(3);
    return complaints;
}

TEST(GalleryTest, EveryPageWorksOnAPhone) {
    const auto complaints = Open({720, 1280}, [](engine::TestScreen& screen) {
        screen.Press("mTabs/Lists");
        screen.world.StepFor(1);
        EXPECT_FALSE(screen.ShowsText("12 tables"));
        screen.Press("GalleryGroupRow");
        EXPECT_TRUE(screen.ShowsText("12 tables")) << "the group above is closed";
        screen.Press("mTabs/Motion");
        screen.world.StepFor(1);
        screen.Press("mBtnPopup");
        screen.world.StepFor(1);
        screen.Press("mBtnBack");
        screen.world.StepFor(1);
        EXPECT_FALSE(screen.Shows("mBtnBack"));
        screen.Press("mDropLanguage");
        screen.world.StepFor(1);
        engine::Terms::SetLanguage("KO");
        EXPECT_EQ(screen.TextOf("Motion"), "동작");
        // The language outlives this screen, so it is put back for the tests that follow.
        engine::Terms::SetLanguage("EN");
    });
    EXPECT_THAT(complaints, testing::IsEmpty());
}

TEST(GalleryTest, EveryPageWorksInAPcWindow) {
    const auto complaints = Open({1920, 1200}, [](engine::TestScreen& screen) { screen.Press("Art"); });
    EXPECT_THAT(complaints, testing::IsEmpty());
}

}  // namespace
}  // namespace client
