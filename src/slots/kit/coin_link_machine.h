#pragma once

#include "slots/framework/machine/slot_machine.h"
#include "slots/kit/coin_link.h"
#include "slots/kit/transition.h"

namespace slots {

// A machine on whose reels coins lie, and enough of them start a CoinLink: on the same object, with a layout
// "Popup_LinkNUMBER" that announces it.
class CoinLinkMachine : public SlotMachine {
public:
    void StartSpin() override;  // during a link it hurries the respin
    void StopSpin(const SpinData& spinData) override;

protected:
    void ReelStripJumpToStartIndex(const EnterData& enterData) override;
    engine::Routine EnterState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinStopState() override;
    std::string GetStateBeforeEnd() override;
    engine::Routine LinkFeatureStartState();
    engine::Routine LinkFeatureEndState();

    // Announces it, and covers the change.
    virtual engine::Routine OpenLink();
    void ShowLink();  // behind the cover
    // Behind the transition, to the FeatureLook "link".
    virtual void SetLinkLook(bool on);
    virtual void OpenGrid();
    virtual void ReadCoins() { linkFeature->coins.Read(Info()); }
    void HitAllLinkSymbols();

    engine::Ref<CoinLink> linkFeature;
    engine::Ref<Transition> linkTransition;

private:
    void CacheLinkJackpotCoins();
    engine::Routine LightCoins();

    float linkFeatureStartDelayWithoutHit = 0.3f, linkFeatureHitDuration = 2;
    float linkTransitionDelay = 0.2f, linkTransitionInDuration = 1, linkTransitionOutDuration = 1;
    float linkFeatureEndDelay = 1;
    float coinLightInterval = 0;      // between the reels whose coins light up; 0: all at once
    bool announcesGrandOnly = false;  // a link with the grand jackpot has no big win besides it
    EXPOSE(CoinLinkMachine, linkFeatureStartDelayWithoutHit, linkFeatureHitDuration, coinLightInterval,
           announcesGrandOnly, linkTransitionDelay, linkTransitionInDuration, linkTransitionOutDuration,
           linkFeatureEndDelay, linkTransition, LinkFeatureStartState, LinkFeatureEndState)
};

}  // namespace slots
