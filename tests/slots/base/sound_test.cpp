/*
 * Tests the sound system itself: how long a key stays in play, which music wins, and how volumes,
 * quiets and pauses combine. Most clips are silent samples of a known length, since the checks
 * read keys, volumes and sources rather than listen. The world's steps are the clock for playing
 * and fading. The last tests go on to real clips, to groups of players and to the sounds of wins,
 * which also turn the music down. The SoundSystem is shared, so the fixture sets both limits to
 * full before each test.
 */
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/content/background.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "slots/framework/stage/sound/win_sound_player.h"

namespace slots {
namespace {

class SoundTest : public testing::Test, protected engine::TestScreen {
protected:
    SoundTest() {
        // TheSwitchSilencesWhatFades leaves the music's limit at 0.5, which would halve volumes in
        // a later test.
        sounds->SetBgmVolumeLimit(1);
        sounds->SetSfxVolumeLimit(1);
        engine::KeepBackgroundOnMain(true);
    }
    ~SoundTest() override { engine::KeepBackgroundOnMain(false); }
    // Silence of the given length: the vector starts as zeros, with kRate times 2 samples for each
    // second.
    static SoundClip Clip(double seconds) {
        return std::make_shared<engine::AudioClip>(
            "clip", std::vector<int16_t>(size_t(seconds * engine::AudioClip::kRate) * 2));
    }
    // The key must have a source, as the result is not checked for null.
    float VolumeOf(const std::string& key) { return sounds->GetAudioSource(key)->Volume(); }

    engine::Ref<SoundSystem> sounds = SoundSystem::Get();
    const SoundClip second = Clip(1);
    const SoundOptions music{.type = SoundPlayType::Loop, .isBgm = true};
};

TEST_F(SoundTest, ASoundPlaysItsTimeAndLeaves) {
    sounds->Play("once", second);
    sounds->Play("twice", second, {.repeat = 2});
    sounds->Play("late", second, {.delay = 1});
    sounds->Play("loop", second, {.type = SoundPlayType::Loop, .duration = 2.5f});
    sounds->Play("short", second, {.duration = 0.5f});
    std::string heard;
    // Looks at 0, 0.55, 1.1, 1.65, 2.2 and 2.75 seconds and notes two letters of each key in play.
    // Thus twice is there at 1.65 and gone at 2.2, and loop ends between 2.2 and 2.75. A delayed
    // sound counts as in play from the start, so late appears in the first group.
    for (int i = 0; i < 6; ++i) {
        for (const char* key : {"once", "twice", "late", "loop", "short"})
            if (sounds->IsInPlay(key)) heard += key[0], heard += key[1];
        heard += ' ';
        world.StepFor(0.55);
    }
    // The last look finds nothing, which leaves the second space at the end.
    EXPECT_EQ(heard, "ontwlalosh ontwlalo twlalo twlalo lo  ");
}

TEST_F(SoundTest, OneKeyIsHeardOnceAFrameAndOneTuneAtATime) {
    const auto count = [this] { return sounds->GetObject().GetAllBelow<engine::AudioSource>().size(); };
    sounds->Play("coin", second);
    sounds->Play("coin", second);
    EXPECT_EQ(count(), 1u);
    world.Step(1 / 60.0);
    // Within 0.5 seconds of the same key's last start this one is dropped. The next call has no
    // freezing and gets a second source.
    sounds->Play("coin", second, {.freezing = 0.5f});
    EXPECT_EQ(count(), 1u);
    sounds->Play("coin", second);
    EXPECT_EQ(count(), 2u);
    sounds->Play("base", second, music);
    sounds->Play("free", second, music);
    EXPECT_FALSE(sounds->IsInPlay("base"));
    EXPECT_TRUE(sounds->IsInPlay("free"));
    sounds->StopBGM(0.5f);
    // A tune that fades out is out of play from the moment of the stop, not from the end of the
    // fade.
    EXPECT_FALSE(sounds->IsInPlay("free"));
    world.StepFor(2);
    sounds->Play("coin", second);
    // Two sources of coins and one of music, all free by now: the new coin takes one of them
    // instead of adding a fourth.
    EXPECT_EQ(count(), 3u) << "sources are used again";
}

TEST_F(SoundTest, OfMusicThatIsReadOnlyTheLastWantedIsHeard) {
    // Steps first, so that music still being read can begin, then names the clips that sound.
    const auto heard = [this] {
        world.StepFor(0.1);
        std::string names;
        for (const auto& source : sounds->GetObject().GetAllBelow<engine::AudioSource>())
            if (source->IsPlaying()) names += source->Clip()->Name() + " ";
        return names;
    };
    const auto play = [this](const char* clip) { sounds->PlayMusic(clip, clip, music); };
    play("slot_1001_free");
    EXPECT_TRUE(sounds->IsInPlay("slot_1001_free"));
    EXPECT_EQ(heard(), "slot_1001_free ");
    // Two wishes in one frame: the first must not be heard even if it is read, and the old tune
    // holds until the second is ready.
    play("slot_1004_free");
    play("slot_1008_free");
    EXPECT_TRUE(sounds->GetAudioSource("slot_1001_free")) << "until the next one is there";
    EXPECT_EQ(heard(), "slot_1008_free ");
    play("slot_1001_free");
    // Asks again for the tune that is playing, which cancels the wish for the other.
    play("slot_1008_free");
    EXPECT_EQ(heard(), "slot_1008_free ") << "it goes on";
    play("slot_1001_free");
    // A stop also cancels music that has not begun, and so does StopAll below.
    sounds->StopBGM(0);
    EXPECT_EQ(heard(), "");
    play("slot_1001_free");
    sounds->StopAll();
    EXPECT_EQ(heard(), "");
}

// A machine asks for its tune at each spin.
TEST_F(SoundTest, AMissingTuneIsToldOnce) {
    int told = 0;
    // The result has to be kept for as long as the test listens. Other messages add 0, as the
    // comparison is false for them.
    const auto listening = engine::ListenToLog(
        [&](const engine::LogEvent& event) { told += event.text == "There is no sound of_nobody"; });
    for (int spin = 0; spin < 3; ++spin) {
        sounds->PlayMusic("of_nobody", "of_nobody", music);
        world.StepFor(0.5);
    }
    EXPECT_EQ(told, 1);
}

TEST_F(SoundTest, TheSwitchSilencesWhatFades) {
    sounds->Play("tune", second, music);
    sounds->TurnDownWholeVolume(1, 0.1f, 0.2f, SoundProofDepthType::Bgm);
    world.StepFor(0.2);
    EXPECT_FLOAT_EQ(VolumeOf("tune"), 0.2f);
    sounds->RestoreWholeVolume(1, 1, 0, SoundProofDepthType::Bgm);
    world.StepFor(0.5);
    // Falls in the middle of the one-second fade back to full. The fade goes on but must not lift
    // the volume above the limit.
    sounds->SetBgmVolumeLimit(0);
    world.StepFor(1);
    EXPECT_EQ(VolumeOf("tune"), 0);
    sounds->SetBgmVolumeLimit(0.5f);
    // The fade has ended at 1 meanwhile, so the volume is 1 times the limit of 0.5.
    EXPECT_FLOAT_EQ(VolumeOf("tune"), 0.5f);
}

TEST_F(SoundTest, WhatFadesOutEndsWithAPause) {
    sounds->Play("tune", Clip(9), music);
    world.StepFor(0.1);
    sounds->Stop("tune", 1);
    world.StepFor(0.2);
    // Comes 0.2 seconds into a fade of one second. A source left alone by the pause would go on
    // sounding.
    sounds->PauseAll();
    for (const auto& source : sounds->GetObject().GetAllBelow<engine::AudioSource>())
        EXPECT_FALSE(source->IsPlaying());
}

// A second quiet that begins and ends while the first one fades must not leave the music half-loud.
TEST_F(SoundTest, QuietKnowsItsDepthAndComesBack) {
    constexpr auto kBoth = SoundProofDepthType::Bgm | SoundProofDepthType::Sfx;
    sounds->Play("tune", second, music);
    // Stands at depth 2, so the quiet of the same depth doesn't touch it: its volume is 1 below,
    // while that quiet is still lifting.
    sounds->Play("popup", Clip(9), {.depth = 2});
    sounds->TurnDownWholeVolume(1, 0.5f, 0.2f, SoundProofDepthType::Bgm);
    world.StepFor(0.2);
    // Begins 0.2 seconds into the first fade of 0.5. If the half-faded volume were taken for the
    // normal one, the tune would come back to that instead of 1.
    sounds->TurnDownWholeVolume(2, 0.5f, 0, kBoth);
    world.StepFor(0.2);
    sounds->RestoreWholeVolume(2, 0.5f, 0.1f, kBoth);
    sounds->RestoreWholeVolume(1, 0.5f, 0, SoundProofDepthType::Bgm);
    EXPECT_EQ(VolumeOf("popup"), 1);
    world.StepFor(0.8);
    EXPECT_EQ(VolumeOf("tune"), 1);
}

// An open map turns the tune down. What it sounds like itself must be heard, also once its popup has ended.
TEST_F(SoundTest, WhatBeginsInAQuietIsAsLoudAsThatAllows) {
    constexpr auto kBoth = SoundProofDepthType::Bgm | SoundProofDepthType::Sfx;
    sounds->Play("tune", second, music);
    sounds->TurnDownWholeVolume(1, 0, 0.3f, kBoth);
    sounds->Play("wind", Clip(9));
    world.StepFor(0.1);
    EXPECT_FLOAT_EQ(VolumeOf("wind"), 0.3f);
    // A second quiet of the same depth lies on the first. One restore takes off one of them, so
    // both sounds return to 0.3, not to 1.
    sounds->TurnDownWholeVolume(1, 0, 0, kBoth);
    world.StepFor(0.1);
    EXPECT_EQ(VolumeOf("tune"), 0);
    sounds->RestoreWholeVolume(1, 0, 0, kBoth);
    world.StepFor(0.1);
    EXPECT_FLOAT_EQ(VolumeOf("tune"), 0.3f);
    EXPECT_FLOAT_EQ(VolumeOf("wind"), 0.3f);
}

// An announcement stays for seconds, its fanfare for one.
TEST_F(SoundTest, TheHushOfAnAnnouncementEndsWithItsFanfare) {
    sounds->Play("tune", Clip(9), music);
    Soundproof& quiet = canvas.AddChild("announcement").Add<Soundproof>();
    // Ties the quiet to a clip of one second: still 0 at 0.9 seconds, back by 1.9, though the
    // announcement itself is still there.
    quiet.EndWith(second);
    world.StepFor(0.9);
    EXPECT_EQ(VolumeOf("tune"), 0);
    world.StepFor(1);
    EXPECT_EQ(VolumeOf("tune"), 1);
}

TEST_F(SoundTest, APauseHoldsEverything) {
    sounds->Play("coin", second);
    world.StepFor(0.5);
    sounds->PauseAll();
    world.StepFor(5);
    sounds->ResumeAll();
    // 0.5 before the pause and 0.4 after it make 0.9 of the clip's second; the five paused seconds
    // don't count. The next 0.2 pass its end.
    world.StepFor(0.4);
    EXPECT_TRUE(sounds->IsInPlay("coin"));
    world.StepFor(0.2);
    EXPECT_FALSE(sounds->IsInPlay("coin"));
}

// Each machine adds some. One that is too loud covers the others, or is cut off at its peaks.
TEST_F(SoundTest, NoClipDrownsTheOthers) {
    for (const auto& file : std::filesystem::directory_iterator(engine::ContentFolder() / "sound")) {
        constexpr size_t kMusic = 50'000;  // bytes; those that make it check it
        const std::string name = file.path().stem();
        if (!name.starts_with("slot_") || file.file_size() > kMusic) continue;
        double sum = 0;
        int highest = 0;
        const SoundClip clip = engine::AudioClip::Find(name);
        // Finds the peak and the sum of squares. The sample is widened to int, so that -32768 has
        // an absolute value.
        for (const int16_t sample : clip->Samples()) {
            highest = std::max(highest, std::abs(int(sample)));
            sum += double(sample) * sample;
        }
        EXPECT_LT(highest, 31'000) << name;
        // The root of the mean square, as a share of full scale: 0.17 is about 5570 of 32768.
        EXPECT_LT(std::sqrt(sum / double(clip->Samples().size())) / 32768, 0.17) << name;
        EXPECT_GT(highest, 2'000) << name << " can't be heard";
    }
}

TEST_F(SoundTest, PlayersOfAGroupTakeTurns) {
    for (const char* name : {"a", "b", "c"})
        canvas.AddChild(name).Add<SoundPlayer>().SetAudioClip("slot_big_win");
    SoundPlayerGroup& group = canvas.Add<SoundPlayerGroup>();
    // Names the players in play after one frame and stops the group, so the next call finds just
    // what was started since.
    const auto playing = [&] {
        world.Step(1 / 60.0);
        std::string names;
        for (const char* name : {"a", "b", "c"})
            if (canvas.Find(name)->Get<SoundPlayer>()->IsInPlay()) names += name;
        group.Stop();
        return names;
    };
    group.PlayNext();  // the first one counts as played
    EXPECT_EQ(playing(), "b");
    group.PlayPrevious();
    EXPECT_EQ(playing(), "a");
    // Both ends wrap around: before a comes c, and after c comes a again.
    group.PlayPrevious();
    EXPECT_EQ(playing(), "c");
    group.PlayNext();
    EXPECT_EQ(playing(), "a");
    std::string last = "a";
    for (int i = 0; i < 20; ++i) {
        // With true, the player that was heard last is left out of the draw; twenty draws in a row
        // must not repeat one.
        group.PlayRandom(true);
        const std::string next = playing();
        EXPECT_NE(next, last);
        last = next;
    }
}

TEST_F(SoundTest, WinsHaveTheSoundOfTheirSize) {
    const auto layout = engine::Layouts::Build("MachineSounds", canvas);
    const engine::Ref<WinSoundPlayer> wins = layout->GetBelow<WinSoundPlayer>();
    EXPECT_EQ(wins->GetInfo(0, 100)->multiple, 0);
    // The win is divided by the bet and the fraction dropped: 199 / 100 counts as 1, and 200 / 100
    // as 2.
    EXPECT_EQ(wins->GetInfo(199, 100)->multiple, 1);
    EXPECT_EQ(wins->GetInfo(200, 100)->multiple, 2);
    const auto large = wins->GetInfo(9000, 100);
    EXPECT_EQ(large->multiple, 5);
    // With one argument the multiple is given directly. 15 lies beyond the table and gets the same
    // entry as 9000 / 100 = 90.
    EXPECT_EQ(wins->GetInfo(1)->multiple, 1);
    EXPECT_EQ(wins->GetInfo(15), large) << "the last one";

    sounds->Play("tune", second, music);
    wins->Play(large);
    world.StepFor(1);
    EXPECT_TRUE(large->sound->IsInPlay());
    EXPECT_LT(VolumeOf("tune"), 0.2f);
    wins->Stop();  // early: the end is heard at once, and the music is back
    EXPECT_FALSE(large->sound->IsInPlay());
    EXPECT_TRUE(large->stopSound->IsInPlay());
    world.Step(1 / 60.0);
    EXPECT_EQ(VolumeOf("tune"), 1);
    wins->Play(large);
    // Destroyed in the middle of a win, with no Stop before.
    wins->GetObject().Destroy();
    world.StepFor(0.05);
    EXPECT_EQ(VolumeOf("tune"), 1) << "it takes its quiet with it";
    layout->Destroy();
    // The tune was started directly on the SoundSystem, yet it ends with the MachineSounds layout.
    EXPECT_FALSE(sounds->IsInPlay("tune"));
}

}  // namespace
}  // namespace slots
