/*
 * Registers scenes that show the PC history page with sample content. Each one builds the page and
 * the popup layout, and calls its fill function after a short delay.
 */
#include "handhistory/lobby/samples.h"

#include "commands/host/client_host.h"
#include "engine/core/world.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui_canvas.h"
#include "ui/popup/window_stage.h"

namespace pc {
namespace {

bool RegisterHistorySample(const char* screen, void (*fill)(engine::Object&)) {
    // The scene is built after this function has returned, so `fill` is captured by value.
    engine::World::RegisterScene(screen, [fill](engine::Object& root) {
        commands::ClientHost::Instance();  // the page asks, although nobody answers
        engine::Object& canvas = ui::AddSceneCanvas(root);
        engine::Object& room = canvas.AddChild("room");
        room.SetSize({1272, 720});
        engine::Layouts::Build("PCPage_HandHistory", room);
        engine::Layouts::Build("PopupController", ui::PlaceForPhoneLayouts(canvas));
        // The page empties itself in its first frame.
        canvas.Get<engine::UiCanvas>()->After(0.1, [fill, &room] { fill(room); });
    });
    return true;
}

// Initializing this constant registers the scenes. The function returns true so that the calls can
// be chained with &&.
const bool kHistorySamplesRegistered =
    RegisterHistorySample("PCPage_HandHistory", handhistory::ShowSampleGames) &&
    RegisterHistorySample("PCPage_HandHistory_Hands", handhistory::ShowSampleHands);

}  // namespace
}  // namespace pc
