#pragma once

#include <map>
#include <optional>

#include "slots/framework/base/sound/sound_player.h"

namespace slots {

class BaseReel;
class MachineBase;
enum class ReelState : int;

// What is heard of every machine, besides its wins: its music, and its reels. The machine names its music,
// the layout MachineSounds the other clips. A machine with sounds of its own has a <Node
// class="MachineSounds"> in its layout.
class MachineSounds : public engine::Component {
public:
    void OnSlotMachineAwake();
    struct Tune {
        std::string clip;
        float volume = 0;
        friend bool operator==(const Tune&, const Tune&) = default;
    };
    // As long as a feature lasts, in place of the mode's tune. No clip: that one again. It begins so many
    // seconds later.
    void SetFeatureTune(const Tune& tune, float delay = 0);
    // After music that a machine has played itself, the tune goes on.
    void ChooseTune(float delay = 0);
    // Of each tune, from now on: 1.25 is a quarter faster.
    void SetTunePitch(float pitch);
    void OnFrame() override;
    void OnDestroyed() override;

    // --- For machines whose reels stop in another way
    std::optional<float> reelStopDelay;  // seconds after a reel has begun to slow down. None: as it lands
    bool quietReels = false;             // their stop isn't heard

private:
    void OnReelStateStart(int32 reelIndex, ReelState state, BaseReel& reel);
    void OnState(const std::string& state);
    void OnReelStateEnd(int32 reelIndex, ReelState state, BaseReel& reel);
    Tune CurrentTune() const;

    engine::Ref<MachineBase> machine;
    engine::Ref<SoundPlayer> spin, reelStop;
    engine::Ref<SoundPlayer> scatter;  // higher with each one
    int32 scatters = 0;                // of this spin
    Tune featureTune;
    float tunePitch = 1;
    std::map<std::string, double> heard;  // seconds into each tune that may go on
    EXPOSE(MachineSounds, spin, reelStop, scatter, OnSlotMachineAwake)
};

}  // namespace slots
