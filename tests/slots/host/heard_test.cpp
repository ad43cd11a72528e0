// What is heard while a machine tells of something.
#include "engine/content/background.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/popups/popup_system.h"
#include "slots/host/play/slot_game_asset.h"
#include "tests/slots/host/slot_stand.h"

namespace slots {
namespace {

// The machines that are listed and whose asset exists. This runs while the tests are being
// registered, before a fixture is there, so it can't lean on one.
std::vector<int32> HeardMachines() {
    std::vector<int32> numbers;
    for (const auto& [id, data] : server::AllMachines())
        if (data.is_listed && SlotGameAsset::Exists(std::to_string(id))) numbers.push_back(int32(id));
    return numbers;
}

class HeardTest : public testing::WithParamInterface<int32>, public SlotStand {
protected:
    HeardTest() : SlotStand(GetParam()) {
        engine::KeepBackgroundOnMain(true);  // which reads music
        sounds->SetBgmVolumeLimit(1);
        sounds->SetSfxVolumeLimit(1);
    }
    // The switch outlives the test, so it is turned back for whatever runs next.
    ~HeardTest() override { engine::KeepBackgroundOnMain(false); }

    // A source that plays at volume 0 counts as silent.
    bool IsHeard() const {
        return std::ranges::any_of(
            sounds->GetObject().GetAllBelow<engine::AudioSource>(),
            [](const auto& source) { return source->IsPlaying() && source->Volume() > 0; });
    }
    const engine::Ref<SoundSystem> sounds = SoundSystem::Get();
};

// Their popups stand for seconds, and the music has ended for their fanfares.
TEST_P(HeardTest, NoTotalStandsInSilence) {
    constexpr double kLongest = 1.2;
    Enter();
    Finish();
    watches = 25;
    std::vector<std::string> features{"free"};
    for (const server::Feature& feature : server_play().machine.features) features.emplace_back(feature.name);
    for (const std::string& feature : features) {
        SCOPED_TRACE(feature);
        Spin(feature);
        // The last moment at which all was well: no popup stood, or something was heard. It moves
        // along with the clock, so only silence under a popup adds up. If a popup falls silent at
        // 10.0, the test fails from 11.2 on.
        double heard = world.clock.GameTime();
        do {
            Step();
            if (PopupSystem::Get()->Count() == 0 || IsHeard()) heard = world.clock.GameTime();
            ASSERT_LT(world.clock.GameTime(), heard + kLongest) << "in " << machine->CurrentState();
        } while (!left && !IsAtRest() && !HasFailure());
    }
}

INSTANTIATE_TEST_SUITE_P(Slots, HeardTest, testing::ValuesIn(HeardMachines()),
                         [](const auto& test) { return "Machine" + std::to_string(test.param); });

}  // namespace
}  // namespace slots
