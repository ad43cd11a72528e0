#pragma once

#include <string>
#include <vector>

#include "slots/framework/base/types.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots {

class SlotMachine;

// How a machine looks and sounds while a feature lasts. What a row leaves out stays as in the base game.
//
//     <FeatureLooks>
//       <FeatureLook id="free" modes="Free" sky="violet" music="slot_1045_free" wins="1"
//       reels="slot-reel-violet"/> <FeatureLook id="wheel" sky="night" music="slot_1045_wheel"/>
//     </FeatureLooks>
class FeatureLook : public engine::Component {
public:
    std::string id;
    std::vector<ReelMode> modes;  // in which it comes by itself; none: the machine shows it
    std::string sky;              // of the Cabinet
    std::string music;            // a clip
    float volume = 0.6f;
    int32 wins = 0;     // the WinSoundJukebox
    std::string reels;  // the surface behind them
    EXPOSE(FeatureLook, id, modes, sky, music, volume, wins, reels)
};

class FeatureLooks : public engine::Component {
public:
    // "": the reel mode's own, which it follows by itself.
    void Show(const std::string& id);
    // Its music already, so many seconds later. The look follows with Show.
    void Announce(const std::string& id, float delay);
    const std::string& Shown() const { return shown; }

    void OnSlotMachineAwake();

private:
    void Apply(float delay = 0);
    const FeatureLook& Find(const std::string& id) const;

    engine::Ref<SlotMachine> machine;
    std::string shown, announced;
    EXPOSE(FeatureLooks, OnSlotMachineAwake)
};

// Of a machine whose layout has FeatureLooks.
void ShowFeature(const SlotMachine& machine, const std::string& id);
// Before the popup that announces it, so that its music follows the fanfare. Show the feature, or another,
// later on.
void AnnounceFeature(const SlotMachine& machine, const std::string& id, float fanfare = 0);

}  // namespace slots
