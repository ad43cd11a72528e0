#pragma once

#include <memory>

#include "slots/framework/base/sound/sound_player.h"
#include "slots/framework/converters/big_symbol_reel_maker.h"
#include "slots/framework/effects/flights/flights.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/symbols/ids.h"
#include "slots/kit/held_symbols.h"

namespace slots::machine1019 {

// Two or three reels may freeze into one big one. In free spins wilds walk to the left, a reel with each
// spin.
class SlotMachine1019 : public SlotMachine {
public:
    void StopSpin(const SpinData& spinData) override;
    engine::Routine EnterState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinStopState() override;
    engine::Routine SpinEndState() override;
    engine::Routine ResultEndState() override;
    engine::Routine FreespinStartState() override;
    engine::Routine LeaveFreespins() override;
    engine::Routine HitSymbols(float delayTime) override;

private:
    void PostInitialize(const EnterData& enterData) override;
    bool IsWalkingSpin() const;  // a free one, but not that which starts them

    // --- The big symbol
    void SetupBigSymbolReelMaker();
    // The reels that are one, by the last result: the first one and how many; 0: none.
    std::pair<int32, int32> JoinedReels() const;
    engine::Routine ExtendReels();
    void JoinReels(int32 startIndex, int32 size);
    void EnlargeSymbols(int32 startIndex, int32 size);  // of somebody who comes back
    void ShowBeam(int32 startIndex, int32 size);
    void DisplayReelLine(int32 startIndex, int32 size);  // none between the reels that are one
    void DisplayReelLineAll() { joinedReels->SetActive(false); }
    void Cover(engine::Object& object, int32 startIndex, int32 size) const;
    void HideExpanding();

    // --- Wilds that walk
    std::vector<int32> WalkingCells() const;
    void StartWalkingWild();
    void AddWalkingWild(int32 cell);
    void AddReservedWalkingWild();
    void FadeOutWalkingWild();
    engine::Routine WalkWild();
    void StopWalkingWild();

    engine::Ref<engine::Object> expandingLazer;  // over the reels that freeze
    engine::Ref<engine::Object> joinedReels;     // behind them: covers the gaps
    engine::Ref<Flights> disappearWalkingWilds;  // hop off the edge
    engine::Ref<HeldSymbols> wilds;
    engine::Ref<SoundPlayer> introTitleSound, paylineSFX, walkingWildAppearSFX, walkingWildMoveSFX,
        walkingWildOutSFX, expandingSFX, expandingStopSFX;
    std::string nullSymbolID;
    IdList symbolChunks2X, symbolChunks3X;  // the strips of big symbols
    std::vector<float> expandingDelays;  // seconds after the light has come, and after each reel that joins
    float walkingWildMoveTime = 1, walkingWildDisapparDistance = 130;

    std::unique_ptr<BigSymbolReelMaker> bigMaker;
    std::vector<int32> reservedWalkingWildPosList;  // cells of wilds that will walk from the next spin on
    EXPOSE(SlotMachine1019, expandingLazer, joinedReels, disappearWalkingWilds, wilds, introTitleSound,
           paylineSFX, walkingWildAppearSFX, walkingWildMoveSFX, walkingWildOutSFX, expandingSFX,
           expandingStopSFX, nullSymbolID, symbolChunks2X, symbolChunks3X, expandingDelays,
           walkingWildMoveTime, walkingWildDisapparDistance)
};

}  // namespace slots::machine1019
