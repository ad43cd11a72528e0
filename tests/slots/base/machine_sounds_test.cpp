#include "slots/framework/base/sound/machine_sounds.h"
#include "app/game_setting_manager.h"
#include "engine/base/files.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "net/packets/core/json.h"
#include "sandbox/server/world.h"
#include "sandbox/slots/play.h"
#include "slots/framework/bar/top_ui.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/machine/slot_machine.h"

namespace slots {
namespace {

class HeardMachine : public SlotMachine {
    EXPOSE(HeardMachine)
};

TEST(MachineSoundsTest, AMachineIsHeardAsItsSwitchSays) {
    engine::TestScreen screen;
    sandbox::World server{1, 0};
    auto& play = sandbox::slots::PlayAt(server.GetUser(1001), *sandbox::slots::FindMachine(1008));
    engine::TempFolder folder;
    engine::WriteFile(folder.Path() / "HeardMachine.xml",
                      "<HeardMachine><Cabinet title='A'><ReelGroup columns='3' rows='3' "
                      "symbols='1008'/></Cabinet></HeardMachine>");
    engine::Layouts::AddFolder(folder.Path());
    engine::Layouts::Forget();

    const auto top = engine::Layouts::Build<KRVSlotTopUI>(screen.canvas);
    const auto machine = engine::Layouts::Build<HeardMachine>(screen.canvas);
    MachineStart start;
    start.enterData = play.Entry();
    start.betData = play.SetBet(10'000);
    machine->Initialize(start);
    machine->SetCoins(1'000'000);
    screen.world.StepFor(3);

    const auto sounds = SoundSystem::Get();
    ASSERT_TRUE(sounds->IsInPlay("tune"));
    EXPECT_GT(sounds->GetAudioSource("tune")->Volume(), 0);
    top->SetSound(false);
    EXPECT_EQ(sounds->GetAudioSource("tune")->Volume(), 0);
    top->SetSound(true);
    const float before = sounds->GetAudioSource("tune")->Volume();
    EXPECT_GT(before, 0);
    // In a window of the PC program, the player changes the lobby's settings meanwhile. Their music is the
    // lobby's, and their effects say how loud a machine is.
    const auto settings = app::GameSettingManager::Instance();
    const auto volume_with = [&](const char* document) {
        EXPECT_TRUE(settings->Load(document));
        screen.world.StepFor(0.1);
        return sounds->GetAudioSource("tune")->Volume();
    };
    for (const char* music : {R"({"bgm": 0, "bgm_n": 0, "bgm_value": 0})", R"({"bgm_n": 1, "bgm_value": 90})",
                              R"({"sound_effect": 0, "sound_effect_slider_value": 0})"}) {
        EXPECT_EQ(volume_with(music), before) << music;
        top->SetSound(true);  // as when the machine is entered anew
        EXPECT_EQ(sounds->GetAudioSource("tune")->Volume(), before) << music;
        top->SetSound(false);
        EXPECT_EQ(sounds->GetAudioSource("tune")->Volume(), 0) << music;
        top->SetSound(true);
    }
    EXPECT_LT(volume_with(R"({"sound_effect_slider_value": 3})"), before / 5);
    settings->Load("{}");

    // Faster in a machine's great moments, whichever tune it is.
    const auto own = machine->GetObject().GetBelow<MachineSounds>(true);
    own->SetTunePitch(1.25f);
    screen.world.StepFor(1);
    EXPECT_EQ(sounds->GetAudioSource("tune")->Pitch(), 1.25f);
    own->SetFeatureTune("slot_free_tune", 0.6f);
    screen.world.StepFor(0.1);
    EXPECT_EQ(sounds->GetAudioSource("slot_free_tune")->Pitch(), 1.25f);
    own->SetFeatureTune("", 0);
    own->SetTunePitch(1);
    screen.world.StepFor(1);

    const auto playing = [&] {
        const auto sources = sounds->GetObject().GetAllBelow<engine::AudioSource>();
        return std::ranges::count_if(sources, [](const auto& source) { return source->IsPlaying(); });
    };
    EXPECT_EQ(playing(), 1);
    machine->StartSpin();
    screen.world.StepFor(0.1);
    EXPECT_EQ(playing(), 2);
    machine->GetObject().Destroy();
    EXPECT_EQ(playing(), 0) << "nothing is heard of a machine that was left";
}

}  // namespace
}  // namespace slots
