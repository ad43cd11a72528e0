#include "engine/data/random.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/popups/free_spin_popup.h"
#include "slots/kit/announce.h"
#include "slots/machines/1052/slot_machine_1052.h"

// High tide: the wheel, a fourth row, and wilds that stay.
namespace slots::machine1052 {

using engine::Routine;

Routine SlotMachine1052::OnWheelFeature() {
    superBonusHUD->SetGauge(info1052->SuperFreeBonusPoint, info1052->SuperFreeBonusPoint, false);
    superBonusHUD->Pulse();
    co_await WaitForSeconds(superFreeStartWildDelayTime, false);
    OnEnableSpinButton.Raise(false);
    co_await Wave("In", [this] {
        ChangeFeatureState(FeatureKind::Wheel);
        wheelBonus->GetObject().SetActive(true);
    });
    co_await wheelBonus->OnPlay(info1052->WheelInnerIndex, info1052->WheelOuterIndex,
                                holdType == HoldType::Off);
    co_await wildTrail->WaitForFly(wheelBonus->ResultPosition(), superBonusHUD->GetSuperIconPosition());
    superBonusHUD->SuperIconUpdate(info1052->WheelOuterIndex, Info().FreespinTotalCount);
}

Routine SlotMachine1052::OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) {
    if (!IsSuper()) {
        co_await SlotMachine::OpenFreespinPopup(name.empty() ? "FreeStartPopup1052" : name, freeSpinCount);
        co_return;
    }
    const int32 count = Info().FreespinTotalCount, wedge = info1052->WheelOuterIndex;
    const bool closes = ClosesByItself(), vibrates = useVibrate;
    co_await Announce<FreeSpinPopup>({"SuperFreeStartPopup1052"}, [=](FreeSpinPopup& popup) {
        popup.Initialize(count, closes, vibrates, true);
        if (const auto icon = popup.GetObject().GetBelow<WedgeIcon1052>(true)) icon->SetIndex(wedge);
    });
}

Routine SlotMachine1052::OpenExtraSpinPopup(std::string) {
    return SlotMachine::OpenExtraSpinPopup(IsSuper() ? "SuperExtraFreePopup1052" : "ExtraFreePopup1052");
}

Routine SlotMachine1052::OpenResultWinPopup(std::string name, float alpha) {
    name = featureState == FeatureKind::SuperFree ? "SuperFreeResultPopup1052" : "FreeResultPopup1052";
    co_await SlotMachine::OpenResultWinPopup(name, alpha);
}

// Its spins cost nothing, but coins and jackpots are worth the average of the bets before it.
void SlotMachine1052::EnterHighTide(bool isNew) {
    if (info1052->AvarageBet > 0) SetAverageBet(info1052->AvarageBet);
    // The last result may be the spin that brought the tide, on its three rows.
    std::vector<int32> board(size_t(superReels->Column() * superReels->mainSymbolsLength));
    if (isNew || Info().GetSyms().size() < board.size()) {
        for (int32& id : board) id = int32(engine::RandomInteger(1, 10));
        ChangeFeatureState(FeatureKind::SuperFree, board, true);
    } else {
        ChangeFeatureState(FeatureKind::SuperFree, Info().GetSyms());
    }
    if (!isNew) superBonusHUD->SuperIconUpdate(info1052->WheelOuterIndex, Info().FreespinTotalCount);
    stickyManager->LayWilds(isNew);
}

// One after the other, from the left, each reel from its top.
Routine SlotMachine1052::OnWildStickyEffect() {
    std::vector<SymbolPosition> wilds = info1052->GetCurrentWedgeInfo();
    std::stable_sort(wilds.begin(), wilds.end(), [](SymbolPosition a, SymbolPosition b) {
        return a.reelIndex != b.reelIndex ? a.reelIndex < b.reelIndex : a.mainIndex > b.mainIndex;
    });
    for (const SymbolPosition cell : wilds) {
        SoundSystem::PlayEffect(wildAttachSound);
        stickyManager->ShowWild(cell);
        co_await engine::Seconds(wildInitStickyTime);
    }
    co_await engine::Seconds(wildTransitionDelayTime);
}

// The bet is the player's own again before the coins are told what they are worth.
void SlotMachine1052::LeaveHighTide() {
    ResetSpinReelIndexAll();
    ClearAverageBet();
    info1052->ClearBonusPoints();
    superBonusHUD->SuperIconUpdate(-1, 0);
    superBonusHUD->SetGauge(0, info1052->SuperFreeBonusPoint, true);
}

}  // namespace slots::machine1052
