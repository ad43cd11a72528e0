#pragma once

#include <string>

#include "engine/core/event.h"
#include "slots/framework/base/types.h"
#include "slots/framework/reels/symbols/ids.h"

namespace slots {

class BaseReel;
class Symbol;
enum class ReelState : int;

// Symbols of a feature that land, heard higher and higher, as long as the feature can still come.
//
//     <LandingCount symbols="12" need="3" sounds="bonus_1,bonus_2,bonus_3" trigger="Landed"/>
class LandingCount : public engine::Component {
public:
    int32 Count() const { return count; }  // of this spin
    engine::Event<int32, Symbol&> OnLanded;

    void OnFirstRun() override;

private:
    void OnStateEnd(int32 reelIndex, ReelState state, BaseReel& reel);
    bool CanStillCome(int32 landed, int32 reelsLeft) const;

    IdList symbols, sounds;
    int32 need = 3;
    bool run = false;     // in an unbroken row of reels, from the first one on. Else anywhere
    std::string trigger;  // an operation above it, called with each reel that brings one
    int32 count = 0;
    bool isBroken = false;
    EXPOSE(LandingCount, symbols, sounds, need, run, trigger)
};

}  // namespace slots
