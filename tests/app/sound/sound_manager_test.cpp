/*
 * Plays music, effects, loops and voices through the SoundManager and looks at the audio sources
 * behind it. The fixture switches music on and loads the sounds; Set changes one setting by
 * loading a whole document, and Play asks for a clip by name. A play call gives the number of the
 * source within its channel, or -1 if nothing is played. Fades take time, so the tests step the
 * world before they look at a volume or a clip.
 */
#include "app/sound/sound_manager.h"

#include "app/game_setting_manager.h"
#include "app/player_keys.h"
#include "engine/content/background.h"
#include "engine/ui/button.h"
#include "tests/app/player_test.h"

namespace app {
namespace {

constexpr auto kMusic = E_SOUND_CHANNEL::Bgm;
constexpr auto kEffect = E_SOUND_CHANNEL::Sfx;
constexpr auto kLoop = E_SOUND_CHANNEL::Loop;

class Sounds : public PlayerTest {
protected:
    Sounds() {
        engine::KeepBackgroundOnMain(true);  // stepped time would outrun the thread that reads music
        // Music is refused while this is 0, so it is switched on for the tests here.
        Set("bgm_n", 1);
        sounds.Load();
    }
    ~Sounds() override {
        // The click sound is set on the Button class, not on one button, so it would outlive this
        // test.
        engine::Button::SetClickSound({});
        engine::KeepBackgroundOnMain(false);
    }

    void Set(const char* setting, int value) {
        auto& settings = *GameSettingManager::Instance();
        engine::Json document = settings.GetSettingData();
        document[setting] = value;
        ASSERT_TRUE(settings.Load(document.dump()));
    }
    int Play(E_SOUND_CHANNEL channel, const char* clip, float volume = 1) {
        return sounds.PlaySound({0, clip, channel}, volume);
    }
    // After the manager stand its sources: one for music, five for effects, four for loops.
    engine::AudioSource& Source(size_t index) {
        // Index 0 is the music, 1 to 5 are the effects and 6 to 9 the loops of tables 1 to 4. The
        // cast to a reference throws if another component stands there.
        return dynamic_cast<engine::AudioSource&>(*sounds.GetObject().Components()[1 + index]);
    }

    SoundManager& sounds = *SoundManager::Instance();
};

// Switching effects off sets their volume to 0. A machine's music goes on as loud as before.
TEST_F(Sounds, EachPlayersVolumeIsKnownWithEffectsOff) {
    const auto switch_off = [&] {
        Set("sound_effect", 0);
        Set("sound_effect_slider_value", 0);
    };
    Set("sound_effect_slider_value", 70);
    switch_off();
    EXPECT_FLOAT_EQ(sounds.VolumeWithEffectsOn(), 0.7f);
    // The volume is remembered for each userID. The new player has none yet and gets 0.3, and the
    // first one's 0.7 is still there on his return.
    const std::string first = std::exchange(PlayerKeys::userID, "another");
    switch_off();
    EXPECT_FLOAT_EQ(sounds.VolumeWithEffectsOn(), 0.3f);
    PlayerKeys::userID = first;
    switch_off();
    EXPECT_FLOAT_EQ(sounds.VolumeWithEffectsOn(), 0.7f);
}

TEST_F(Sounds, EffectsHaveFiveSources) {
    Set("sound_effect_slider_value", 35);
    EXPECT_FLOAT_EQ(SoundManager::GetDefaultVolume(E_SOUND_TYPE::Sfx), 0.35f);
    for (int i = 0; i < 5; ++i) EXPECT_EQ(sounds.PlaySound(0), i);
    EXPECT_FLOAT_EQ(Source(1).Volume(), 0.35f);
    // The five sources are busy, and a further effect doesn't push one out.
    EXPECT_EQ(sounds.PlaySound(0), -1);
    EXPECT_EQ(sounds.PlaySound(12345), -1) << "no such number";
    // Sound 1 is the exception: it takes source 0 although that one is still playing.
    EXPECT_EQ(sounds.PlaySound(1), 0) << "my turn is heard in any case";
    // Lets the sources run out, so that the next -1 is due to the clip's name and not to a lack of
    // sources.
    world.StepFor(5);
    EXPECT_EQ(Play(kEffect, "no such clip"), -1);
    Set("sound_effect", 0);
    EXPECT_EQ(sounds.PlaySound(0), -1);
    // Loops obey the switch for effects too.
    EXPECT_EQ(sounds.PlayLoop(2, 1), -1);
}

TEST_F(Sounds, LoopsBelongToTables) {
    // The second argument is the table, 1 to 4, and the result is one less: table 4 gets loop 3.
    // Tables 0 and 5 are refused.
    EXPECT_EQ(sounds.PlayLoop(2, 0), -1);
    EXPECT_EQ(sounds.PlayLoop(2, 5), -1);
    EXPECT_EQ(sounds.PlayLoop(2, 4), 3);
    EXPECT_EQ(sounds.PlayLoop(2, 1), 0);
    // Long past the end of an effect, so a source that still plays must be repeating.
    world.StepFor(30);
    EXPECT_TRUE(Source(6).IsPlaying());
    sounds.SetAllLoopVolumeOff();
    sounds.SetLoopVolume(3, 1);
    EXPECT_FLOAT_EQ(Source(6).Volume(), 0);
    EXPECT_FLOAT_EQ(Source(9).Volume(), 1);
    // Stop counts from 0, so this is table 1. The numbers 4 and -1 lie outside the four loops and
    // do nothing.
    sounds.Stop(kLoop, 0);
    sounds.Stop(kLoop, 4);
    sounds.Stop(kLoop, -1);
    EXPECT_FALSE(Source(6).IsPlaying());
    sounds.SetAllLoopVolumeOn();
    EXPECT_GT(Source(6).Volume(), 0);
    EXPECT_FLOAT_EQ(Source(9).Volume(), 1) << "it plays";
    sounds.StopAll(kLoop);
    EXPECT_FALSE(Source(9).IsPlaying());
}

TEST_F(Sounds, MusicFadesIntoTheNext) {
    EXPECT_EQ(Play(kMusic, "win", 0.8f), 0);
    // A new piece starts silent and reaches its volume within half a second.
    EXPECT_FLOAT_EQ(Source(0).Volume(), 0);
    // Stops the game's time; the fade must run on real time to finish here.
    world.clock.SetScale(0);  // music doesn't mind
    world.StepFor(0.5);
    EXPECT_FLOAT_EQ(Source(0).Volume(), 0.8f);

    // The clip is already playing, so there is no fade: the new volume holds at once.
    Play(kMusic, "win", 0.5f);
    EXPECT_FLOAT_EQ(Source(0).Volume(), 0.5f) << "the same music goes on";
    Play(kMusic, "lose", 0.5f);
    world.StepFor(0.1);
    // The old piece fades out first, and the source changes its clip only afterwards.
    EXPECT_EQ(Source(0).Clip()->Name(), "win");
    world.StepFor(0.6);
    EXPECT_EQ(Source(0).Clip()->Name(), "lose");
    EXPECT_FLOAT_EQ(Source(0).Volume(), 0.5f);

    // The switch refuses new music but doesn't end what is playing; that takes StopBgm and its
    // short fade.
    Set("bgm_n", 0);
    EXPECT_EQ(Play(kMusic, "win"), -1);
    EXPECT_TRUE(Source(0).IsPlaying());
    sounds.StopBgm();
    world.StepFor(0.3);
    EXPECT_FALSE(Source(0).IsPlaying());
}

TEST_F(Sounds, MusicWantedAgainGoesOn) {
    Play(kMusic, "win");
    world.StepFor(0.5);
    sounds.StopBgm();
    world.StepFor(0.1);
    // Comes in the middle of the fade to silence and has to call it off, or the music would stop a
    // moment later.
    Play(kMusic, "win");
    world.StepFor(1);
    EXPECT_TRUE(Source(0).IsPlaying());
    EXPECT_FLOAT_EQ(Source(0).Volume(), 1);

    // Several reasons to play the lobby's music come one after the other.
    for (int times = 0; times < 5; ++times) {
        // Five requests, 0.1 seconds apart. If each began the change anew, "win" would still be
        // playing after the loop.
        Play(kMusic, "lose", 0.5f);
        world.StepFor(0.1);
    }
    EXPECT_EQ(Source(0).Clip()->Name(), "lose");
    EXPECT_FLOAT_EQ(Source(0).Volume(), 0.5f);
}

// On the PC, in a window of its own.
TEST_F(Sounds, TheLobbysMusicGivesWayToAMachine) {
    const auto plays = [&] {
        // A full second is enough for a fade in either direction to end.
        world.StepFor(1);
        return Source(0).IsPlaying();
    };
    sounds.PlayBgm(1);
    EXPECT_TRUE(plays());
    sounds.GiveWay(true);
    EXPECT_FALSE(plays());
    // The choice is remembered though nothing sounds, and it is piece 2 that plays after the
    // return.
    sounds.PlayBgm(2);  // the player chooses another meanwhile
    EXPECT_FALSE(plays());
    sounds.GiveWay(false);
    EXPECT_TRUE(plays());
    EXPECT_EQ(Source(0).Clip()->Name(), "lobby_midnight");
    sounds.GiveWay(true);
    // A stop in the meantime clears what was remembered, so the return stays silent.
    sounds.StopBgm();  // or begins to watch a film
    sounds.GiveWay(false);
    EXPECT_FALSE(plays());
}

TEST_F(Sounds, VoicesHaveTheirOwnSwitch) {
    EXPECT_EQ(sounds.PlayVoice(0), -1);
    Set("voice", 1);
    // A voice is played on the first effect source, at the volume given.
    EXPECT_EQ(sounds.PlayVoice(0, 0.25f), 0);
    EXPECT_FLOAT_EQ(Source(1).Volume(), 0.25f);
}

TEST_F(Sounds, ButtonsClickThroughThem) {
    world.ServiceRoot().AddChild("button").Add<engine::Button>().Click();
    EXPECT_TRUE(Source(1).IsPlaying());
    EXPECT_EQ(Source(1).Clip()->Name(), "click");
}

// Does without the fixture, whose constructor loads the sounds. Calls before Load must find no
// source and still return.
TEST(SoundsNotLoaded, AreSilent) {
    engine::World world;
    auto& sounds = *SoundManager::Instance();
    EXPECT_EQ(sounds.PlaySound(0), -1);
    EXPECT_EQ(sounds.PlayBgm(1), -1);
    sounds.StopBgm();
    sounds.StopAll(kMusic);
    sounds.SetLoopVolume(0, 1);
}

}  // namespace
}  // namespace app
