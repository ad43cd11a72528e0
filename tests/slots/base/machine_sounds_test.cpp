/*
 * Runs a whole machine with its top bar and a sandbox play, and listens to what the shared
 * SoundSystem has in play. Tunes come from three places: the machine's own music, its free music
 * and the tune of a feature, and the tests check which one is heard, how loud, how fast and from
 * which second. The top bar's switch and the lobby's settings both act on loudness, so they are
 * tried against each other. Music is read in the background, so most checks step the world a
 * little before they look.
 */
#include "slots/framework/stage/sound/machine_sounds.h"
#include "app/game_setting_manager.h"
#include "app/sound/sound_manager.h"
#include "engine/base/files.h"
#include "engine/content/background.h"
#include "engine/ui/button.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "net/packets/core/json.h"
#include "sandbox/server/world.h"
#include "sandbox/slots/play.h"
#include "slots/framework/bar/top_ui.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/kit/feature_look.h"

namespace slots {
namespace {

// Makes SetReelMode public, so a test can change the reels' mode without playing a spin up to it.
class HeardMachine : public SlotMachine {
public:
    using SlotMachine::SetReelMode;
    EXPOSE(HeardMachine)
};

class MachineSoundsTest : public testing::Test {
protected:
    MachineSoundsTest() {
        engine::KeepBackgroundOnMain(true);  // which reads music
        engine::WriteFile(folder.Path() / "HeardMachine.xml",
                          "<HeardMachine music='slot_1008' freeMusic='slot_1008_free'><Cabinet title='A'>"
                          "<ReelGroup columns='3' rows='3' symbols='1008'/></Cabinet><FeatureLooks>"
                          "<FeatureLook id='link' music='slot_1020_link'/></FeatureLooks></HeardMachine>");
        engine::WriteFile(folder.Path() / "LoudKey.xml", "<Button sound='slot_button'/>");
        engine::Layouts::AddFolder(folder.Path());
        engine::Layouts::Forget();

        // The layouts must be on disk and the old ones forgotten before these builds. The top bar
        // stands before the machine is initialized.
        top = engine::Layouts::Build<KRVSlotTopUI>(screen.canvas);
        machine = engine::Layouts::Build<HeardMachine>(screen.canvas);
        MachineStart start;
        start.enterData = play.Entry();
        start.betData = play.SetBet(10'000);
        machine->Initialize(start);
        machine->SetCoins(1'000'000);
        screen.world.StepFor(3);
        // Looked up last, when the machine is initialized and has had three seconds to start its
        // music.
        own = machine->GetObject().GetBelow<MachineSounds>(true);
    }
    ~MachineSoundsTest() override { engine::KeepBackgroundOnMain(false); }

    engine::TestScreen screen;
    sandbox::World server{1, 0};
    // Refers to the server's user, so server has to stay declared above it: members are made in
    // this order.
    sandbox::slots::Play& play =
        sandbox::slots::PlayAt(server.GetUser(1001), *sandbox::slots::FindMachine(1008));
    engine::TempFolder folder;
    engine::Ref<KRVSlotTopUI> top;
    engine::Ref<HeardMachine> machine;
    engine::Ref<MachineSounds> own;
    const engine::Ref<SoundSystem> sounds = SoundSystem::Get();
};

TEST_F(MachineSoundsTest, ItsButtonsKeepQuietWithIt) {
    constexpr int kClick = 0, kMyTurn = 1;
    app::SoundManager& others = *app::SoundManager::Instance();
    others.Load();
    top->SetSound(false);
    // With the machine's sound off a click is refused with -1, while the call to one's turn still
    // plays.
    EXPECT_EQ(others.PlaySound(kClick), -1);
    EXPECT_GE(others.PlaySound(kMyTurn), 0);
    // Builds and clicks a new button each time, then looks for its clip among the playing sources
    // of the app's SoundManager, not of the machine's SoundSystem.
    const auto hears_keys = [&] {
        engine::Layouts::Build("LoudKey", screen.canvas)->Get<engine::Button>()->Click();
        const auto sources = others.GetObject().GetAllBelow<engine::AudioSource>();
        return std::ranges::any_of(sources, [](const auto& source) {
            return source->IsPlaying() && source->Clip()->Name() == "slot_button";
        });
    };
    EXPECT_FALSE(hears_keys());
    // The silence is tied to the top bar's life: once it is gone, clicks are heard again though
    // nobody turned the sound on.
    top->GetObject().Destroy();
    screen.world.StepFor(0.1);
    EXPECT_GE(others.PlaySound(kClick), 0) << "in the lobby again";
    EXPECT_TRUE(hears_keys());
    // The click sound is static and would reach into later tests.
    engine::Button::SetClickSound({});
}

TEST_F(MachineSoundsTest, AMachineIsHeardAsItsSwitchSays) {
    ASSERT_TRUE(sounds->IsInPlay("slot_1008"));
    EXPECT_GT(sounds->GetAudioSource("slot_1008")->Volume(), 0);
    top->SetSound(false);
    // Silence means volume 0 on a source that is still there; the tune is not stopped.
    EXPECT_EQ(sounds->GetAudioSource("slot_1008")->Volume(), 0);
    top->SetSound(true);
    const float before = sounds->GetAudioSource("slot_1008")->Volume();
    EXPECT_GT(before, 0);
    // In a window of the PC program, the player changes the lobby's settings meanwhile. Their music is the
    // lobby's, and their effects say how loud a machine is.
    const auto settings = app::GameSettingManager::Instance();
    // Loads a settings document, gives it 0.1 seconds to take effect and returns the machine's
    // volume.
    const auto volume_with = [&](const char* document) {
        EXPECT_TRUE(settings->Load(document));
        screen.world.StepFor(0.1);
        return sounds->GetAudioSource("slot_1008")->Volume();
    };
    // None of these may change the volume. The switch is then tried off and on under each of them,
    // so it has to return to the same loudness, too.
    for (const char* music : {R"({"bgm": 0, "bgm_n": 0, "bgm_value": 0})", R"({"bgm_n": 1, "bgm_value": 90})",
                              R"({"sound_effect": 0, "sound_effect_slider_value": 0})"}) {
        EXPECT_EQ(volume_with(music), before) << music;
        top->SetSound(true);  // as when the machine is entered anew
        EXPECT_EQ(sounds->GetAudioSource("slot_1008")->Volume(), before) << music;
        top->SetSound(false);
        EXPECT_EQ(sounds->GetAudioSource("slot_1008")->Volume(), 0) << music;
        top->SetSound(true);
    }
    const float quiet = volume_with(R"({"sound_effect_slider_value": 3})");
    EXPECT_LT(quiet, before / 5);
    // The same document left the full volume alone in the loop. Here it leaves the low one alone:
    // with both effects values at 0 the machine keeps the loudness it had.
    EXPECT_EQ(volume_with(R"({"sound_effect": 0, "sound_effect_slider_value": 0})"), quiet);
    settings->Load("{}");

    // Faster in a machine's great moments, whichever tune it is.
    own->SetTunePitch(1.25f);
    screen.world.StepFor(1);
    EXPECT_EQ(sounds->GetAudioSource("slot_1008")->Pitch(), 1.25f);
    // The pitch belongs to whatever tune plays, so one that starts later takes it over without a
    // new call.
    own->SetFeatureTune({"slot_1001_free", 0.6f});
    screen.world.StepFor(0.1);
    EXPECT_EQ(sounds->GetAudioSource("slot_1001_free")->Pitch(), 1.25f);
    own->SetFeatureTune({});
    own->SetTunePitch(1);
    screen.world.StepFor(1);

    const auto playing = [&] {
        const auto sources = sounds->GetObject().GetAllBelow<engine::AudioSource>();
        return std::ranges::count_if(sources, [](const auto& source) { return source->IsPlaying(); });
    };
    // Just the tune; the spin adds a second source. Destroying the machine ends both at once, with
    // no step of the world between.
    EXPECT_EQ(playing(), 1);
    machine->StartSpin();
    screen.world.StepFor(0.1);
    EXPECT_EQ(playing(), 2);
    machine->GetObject().Destroy();
    EXPECT_EQ(playing(), 0) << "nothing is heard of a machine that was left";
}

// Else nobody would ever hear its second half. The next feature begins anew.
TEST_F(MachineSoundsTest, AfterAFeatureTheTuneGoesOnWhereItStopped) {
    // The step of 0.1 lets a tune that was just chosen begin. It also counts in the result, so a
    // fresh start reads about 0.1 and passes as below 0.2.
    const auto time_of = [&](const char* clip) {
        screen.world.StepFor(0.1);
        return sounds->GetAudioSource(clip)->Time();
    };
    const auto feature = [&](const char* clip) {
        own->SetFeatureTune({clip, 0.6f});
        return time_of(clip);
    };
    screen.world.StepFor(4);
    const double before = time_of("slot_1008");
    EXPECT_GT(before, 4);
    EXPECT_LT(feature("slot_1001_free"), 0.2);
    screen.world.StepFor(5);
    EXPECT_LT(feature("slot_1004_free"), 0.2);
    // 0.1 at its first check, 5 seconds of play and 0.1 after its return make 5.2. The time of the
    // other feature is not counted.
    EXPECT_NEAR(feature("slot_1001_free"), 5.2, 0.3) << "interrupted by another one";
    sounds->StopBGM(1);  // its result
    screen.world.StepFor(3);
    own->SetFeatureTune({});
    // About nine seconds have passed since the machine's tune was left, yet it resumes at its old
    // place.
    EXPECT_NEAR(time_of("slot_1008"), before, 0.3);
    // After a real end the feature starts from 0, unlike after an interruption.
    EXPECT_LT(feature("slot_1001_free"), 0.2);
}

// Its tune follows the fanfare of its popup, and whatever the reels do until the look changes, too.
TEST_F(MachineSoundsTest, AnAnnouncedFeatureIsHeardBeforeItIsSeen) {
    // The source is null when the clip is not in play, hence the check before asking it.
    const auto plays = [&](const char* clip) {
        screen.world.StepFor(0.1);
        return sounds->GetAudioSource(clip) && sounds->GetAudioSource(clip)->IsPlaying();
    };
    AnnounceFeature(*machine, "link");
    EXPECT_TRUE(plays("slot_1020_link"));
    // The reels go to free spins, but the announced tune has precedence over freeMusic until
    // ShowFeature clears it.
    machine->SetReelMode(ReelMode::Free);
    EXPECT_TRUE(plays("slot_1020_link"));
    ShowFeature(*machine, "");
    EXPECT_TRUE(plays("slot_1008_free"));
    machine->SetReelMode(ReelMode::Regular);
    EXPECT_TRUE(plays("slot_1008"));
}

TEST_F(MachineSoundsTest, ATuneIsAsLoudAsBeforeAndStaysSilentWhenStopped) {
    screen.world.StepFor(1);
    const float before = sounds->GetAudioSource("slot_1008")->Volume();
    // Without free music the change of mode brings no tune of its own, so the feature's tune is
    // the one that comes and goes.
    machine->freeMusic.clear();
    own->SetFeatureTune({"slot_1001_free", 0.6f});
    machine->SetReelMode(ReelMode::Free);
    screen.world.StepFor(1);
    own->SetFeatureTune({});
    machine->SetReelMode(ReelMode::Regular);
    screen.world.StepFor(1);
    EXPECT_EQ(sounds->GetAudioSource("slot_1008")->Volume(), before);

    own->SetFeatureTune({"slot_1001_free", 0.6f});
    // Comes in the same frame as the choice, before the tune could be read. The stop must also
    // drop what is still on its way, or it would begin during the silence.
    sounds->StopBGM(0);
    screen.world.StepFor(1);
    EXPECT_FALSE(sounds->IsInPlay("slot_1001_free")) << "it was chosen before the silence";
}

TEST_F(MachineSoundsTest, AMachineThatIsLeftTakesItsMusicWithIt) {
    // A weak pointer doesn't keep the clip alive, so it shows whether anyone still does. After
    // Destroy no owner may be left, no cache either, or the music of each visited machine would
    // stay in memory.
    const std::weak_ptr music = sounds->GetAudioSource("slot_1008")->Clip();
    EXPECT_FALSE(music.expired());
    machine->GetObject().Destroy();
    EXPECT_TRUE(music.expired());
}

}  // namespace
}  // namespace slots
