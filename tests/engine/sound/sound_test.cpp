/*
 * Covers sources that follow the game's clock, the arithmetic of mixing, and the speaker with
 * SDL's audio drivers that need no sound card. Sources and voices are checked in the test process
 * itself, by stepping a world or by mixing into a buffer. What opens the speaker runs in a child
 * process instead, because its settings, thread and device belong to a whole process, and the exit
 * code carries the result back.
 */
#include <SDL.h>
#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/core/world.h"
#include "engine/data/xml.h"
#include "engine/sound/audio_source.h"
#include "engine/sound/speaker.h"

namespace engine {
namespace {

using testing::ElementsAre;

// Gives silence of the given length. The frames are rounded down before they are doubled for the
// two channels, so a clip never ends with half a frame.
std::shared_ptr<const AudioClip> ClipOf(double seconds) {
    return std::make_shared<AudioClip>(
        "clip", std::vector<int16_t>(static_cast<size_t>(seconds * AudioClip::kRate) * 2));
}

class SoundTest : public testing::Test {
protected:
    World world;
    Object& object = world.ServiceRoot().AddChild("sounds");
};

TEST_F(SoundTest, ASourceFollowsTheGameClock) {
    AudioSource& source = object.Add<AudioSource>();
    source.Play();
    EXPECT_FALSE(source.IsPlaying()) << "without a clip";

    source.SetClip(ClipOf(2));
    source.Play();
    world.StepFor(1);
    EXPECT_NEAR(source.Time(), 1, 0.05);
    source.Pause();
    world.StepFor(5);
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_NEAR(source.Time(), 1, 0.05);
    source.Resume();
    source.SetPitch(2);
    // One second of the clip is left, which takes half a second at pitch 2: it still plays after
    // 0.4 seconds and is over after 0.6.
    world.StepFor(0.4);
    EXPECT_TRUE(source.IsPlaying());
    world.StepFor(0.2);
    EXPECT_FALSE(source.IsPlaying());

    source.SetPitch(1);
    source.SetLoop(true);
    source.Play();
    world.StepFor(4.5);
    EXPECT_TRUE(source.IsPlaying());
    // 4.5 seconds are two rounds of the clip of 2 seconds and 0.5 of the third.
    EXPECT_NEAR(source.Time(), 0.5, 0.1);
    // At scale 0 the game's time stands still, and the source with it.
    world.clock.SetScale(0);
    world.StepFor(1);
    EXPECT_NEAR(source.Time(), 0.5, 0.1);

    object.SetActive(false);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(SoundTest, VoicesMixWithVolumePitchAndLoop) {
    // Four frames with 10, 20, 30, 40 on the left and their negatives on the right.
    const auto clip =
        std::make_shared<AudioClip>("ramp", std::vector<int16_t>{10, -10, 20, -20, 30, -30, 40, -40});
    // The voice is copied, so each call begins afresh. The buffer starts at 1 instead of 0, which
    // shows that mixing adds to what is there and doesn't overwrite it.
    const auto mix = [&](Voice voice, size_t frames) {
        std::vector<float> stereo(frames * 2, 1);
        MixVoice(voice, stereo);
        std::vector<float> left;
        for (size_t i = 0; i < stereo.size(); i += 2) left.push_back(stereo[i]);
        return left;
    };
    // Half of 10 plus the 1 makes 6. The fifth frame is past the end of the clip and keeps its 1.
    EXPECT_THAT(mix({.clip = clip, .volume = 0.5f}, 5), ElementsAre(6, 11, 16, 21, 1));
    // The frames read are 0 and 2, and then 4, which wraps to 0.
    EXPECT_THAT(mix({.clip = clip, .pitch = 2, .loop = true}, 3), ElementsAre(11, 31, 11));
    // The frames read are 2, 2.5, 3, 3.5 and 0. Between two frames the value is their mean, also
    // across the seam: 40 and 10 give 25, and 26 with the 1.
    EXPECT_THAT(mix({.clip = clip, .frame = 2, .pitch = 0.5f, .loop = true}, 5),
                ElementsAre(31, 36, 41, 26, 11));
    EXPECT_THAT(mix({.clip = clip, .paused = true}, 2), ElementsAre(1, 1));
}

// Cut off or turned down at once, a tune would click.
TEST_F(SoundTest, AVoiceFadesWithinFiveMilliseconds) {
    constexpr size_t kFiveMs = AudioClip::kRate / 200;
    Voice voice{.clip = std::make_shared<AudioClip>("tone", std::vector<int16_t>(44100, 1000)), .loop = true};
    // Here the voice is shared, so a fade begins from where the last call has left it. The buffer
    // is two frames longer than five milliseconds, which lets a fade reach its goal before the
    // last sample.
    const auto mix = [&](bool goes_on = true) {
        std::vector<float> stereo(2 * kFiveMs + 4, 0);
        EXPECT_EQ(MixVoice(voice, stereo), goes_on);
        float highest_step = 0;
        for (size_t i = 2; i < stereo.size(); i += 2)
            highest_step = std::max(highest_step, std::abs(stereo[i] - stereo[i - 2]));
        EXPECT_LT(highest_step, 6);
        return stereo.back();
    };
    EXPECT_EQ(mix(), 1000) << "it starts in full";
    voice.volume = 0.5f;
    EXPECT_EQ(mix(), 500);
    voice.paused = true;
    EXPECT_EQ(mix(), 0);
    // The position is taken after the fade, during which the voice still plays. From then on a
    // pause has to hold it, so that the tune resumes where it fell silent.
    const double paused_at = voice.frame;
    EXPECT_EQ(mix(), 0);
    EXPECT_EQ(voice.frame, paused_at);
    voice.paused = false;
    EXPECT_EQ(mix(), 500);
    // A voice that leaves fades out as well, and the false result then tells that it is done.
    voice.leaves = true;
    EXPECT_EQ(mix(false), 0);
}

// The sound card's thread goes on until it is ended. With a window that is done first, without one at the
// very end.
TEST(SpeakerDeathTest, TheProgramEndsWhileSomethingIsHeard) {
    for (const bool with_window : {false, true}) {
        const auto play = [&] {
            setenv("SDL_AUDIODRIVER", "dummy", 1);
            SpeakerOn();
            AddVoice(std::make_shared<Voice>(Voice{.clip = ClipOf(60), .loop = true}));
            // Gives the audio thread time to be in the middle of its work when the program ends.
            SDL_Delay(100);
            if (with_window) SDL_Quit();
            std::exit(0);
        };
        EXPECT_EXIT(play(), testing::ExitedWithCode(0), "");
    }
}

// A minute of it takes longer than a frame has time.
TEST_F(SoundTest, MusicIsReadBesideTheGame) {
    std::shared_ptr<const AudioClip> music;
    bool missing_answers = false;
    AudioClip::Load("lobby_evening", [&](const auto& clip) { music = clip; });
    AudioClip::Load("no such clip", [&](const auto& clip) { missing_answers = !clip; });
    world.Step(0);
    // The answers come in a step of the world, and the first step is too early for them.
    EXPECT_FALSE(music);
    // The loop waits for the second request, for 10 seconds at most. The music was asked for first
    // and has to be there by then.
    for (int i = 0; i < 1000 && !missing_answers; ++i) {
        SDL_Delay(10);
        world.Step(0);
    }
    ASSERT_TRUE(music);
    EXPECT_EQ(music->Frames(), AudioClip::Find("lobby_evening")->Frames());
    EXPECT_TRUE(missing_answers);
}

TEST(SpeakerDeathTest, WhoListensGetsAllOfTheMusic) {
    const auto listen = [] {
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        SpeakerOn();
        World world;
        AudioClip::Load("lobby_evening", [](const auto& music) {
            // The exit codes tell the failures apart: 1 for samples that differ from those read in
            // one go, 2 for no answer within 10 seconds.
            std::exit(music->Samples() == AudioClip::Find("lobby_evening")->Samples() ? 0 : 1);
        });
        for (int i = 0; i < 1000; ++i) {
            SDL_Delay(10);
            world.Step(0);
        }
        std::exit(2);
    };
    EXPECT_EXIT(listen(), testing::ExitedWithCode(0), "");
}

// SDL's "disk" driver writes what would be heard into a file. A full disk ends the device, as the end of the
// sound service does.
bool IsHeardOnceThereIsRoom() {
    const TempFolder folder;
    const auto file = folder.Path() / "file", link = folder.Path() / "link";
    // Writing to /dev/full fails as on a full disk. The link lets the target change later while
    // the driver's setting stays the same.
    std::filesystem::create_symlink("/dev/full", link);
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", link.c_str(), 1);
    SpeakerOn();
    World world;
    world.ServiceRoot().Add<SpeakerWatch>();
    const auto tone = std::make_shared<AudioClip>("tone", std::vector<int16_t>(44100, 1000));
    const auto music = std::make_shared<Voice>(Voice{.clip = tone, .loop = true});
    AddVoice(music);
    const auto is_heard = [&] {
        // 1000 is 3 * 256 + 232, so the tone leaves bytes of 3 in the file, while silence leaves
        // zeros.
        return ReadFile(file).value_or("").find(char(1000 >> 8)) != std::string::npos;
    };
    for (int i = 0; i < 500 && !is_heard(); ++i) {
        SDL_Delay(20);
        world.Step(0.2);
        if (i != 50) continue;  // after several tries in vain
        std::filesystem::remove(link);
        // The old device had opened the other target, so the tone can reach this file only through
        // a device that is opened anew.
        std::filesystem::create_symlink(file, link);
    }
    world.Quit();
    return is_heard();
}

TEST(SpeakerDeathTest, ADeviceThatHasGoneIsOpenedAgain) {
    EXPECT_EXIT(std::exit(IsHeardOnceThereIsRoom() ? 0 : 1), testing::ExitedWithCode(0), "");
}

TEST_F(SoundTest, TheSoundTableNamesClipsThatExist) {
    size_t clips = 0;
    for (const auto& file : FilesIn(ContentFolder() / "DB" / "sounds", ".xml")) {
        pugi::xml_document document;
        ASSERT_TRUE(ParseXml(document, ReadFile(file).value_or(""), file.string()));
        for (const pugi::xml_node sound : FindElement(document, "Effect").children("Sound")) {
            const std::string clip = sound.child("Clip").text().get();
            EXPECT_TRUE(AudioClip::Find(clip)) << clip;
            ++clips;
        }
    }
    // Without this count the test would pass if no table were found.
    EXPECT_GT(clips, 0u);
    EXPECT_FALSE(AudioClip::Find("no such clip"));
}

}  // namespace
}  // namespace engine
