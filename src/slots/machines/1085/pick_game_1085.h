#pragma once

#include "engine/core/component.h"
#include "engine/ui/alpha_group.h"
#include "slots/framework/bar/jackpots/jackpot_hud.h"
#include "slots/framework/effects/flights/flights.h"
#include "slots/machines/1085/pick_game_card_1085.h"

namespace slots::machine1085 {

class SlotMachine1085;

// Twelve cards, face down. The player turns one after the other until three are of a kind, and wins that
// symbol's jackpot. A card with a multiplier doubles the jackpot of its symbol.
class PickGame1085 : public engine::Component {
public:
    void Initialize(SlotMachine1085& machine);
    void Show() { GetObject().SetActive(true); }
    void Hide() { GetObject().SetActive(false); }
    engine::Routine Play();  // goes on with the cards that are open already

private:
    void Restore();
    void OnCardClick(PickGameCard1085& card);
    engine::Routine OpenCard(engine::Ref<PickGameCard1085> card);
    engine::Routine SendTrail(engine::Ref<PickGameCard1085> card);
    void UpdateExpectCards(const std::string& symbolID, float delay);
    void ExpectCards(const std::string& symbolID);
    void Reveal();
    void SetInteractable(bool isOn) { canvasGroup->SetTakesInput(isOn); }

    // --- The jackpots above the cards
    static int32 GetJackpotItemIndex(const std::string& symbolID);
    void DoubleJackpot(const std::string& symbolID);
    // One of them plays that state, the others are idle. No symbol: all are.
    void PlayJackpotHUD(const std::string& state = {}, const std::string& symbolID = {});

    engine::Ref<engine::AlphaGroup> canvasGroup;
    engine::Ref<JackpotHUD> jackpoHUD;
    std::vector<engine::Ref<PickGameCard1085>> cardList;
    engine::Ref<Flights> trails;
    std::string hitCardShakeTrigger = "pickGameHit";
    std::string pickSFX, pickMultiSFX, trailSFX, matching2SFX, matching3SFX;
    // Seconds
    float hitCardsDelay = 1, expectCardsDelay = 0.3f, expectCardsDelayOnRestore = 1, resultOpenDelay = 1,
          outroDelay = 0.3f, outroDuration = 0.5f, trailDelay = 1.3f, trailToIdleDelay = 0.5f;

    engine::Ref<SlotMachine1085> slotMachine;
    bool isEnd = false;
    std::map<std::string, int32> openCards;  // of each symbol
    EXPOSE(PickGame1085, canvasGroup, jackpoHUD, cardList, trails, hitCardShakeTrigger, pickSFX, pickMultiSFX,
           trailSFX, matching2SFX, matching3SFX, hitCardsDelay, expectCardsDelay, expectCardsDelayOnRestore,
           resultOpenDelay, outroDelay, outroDuration, trailDelay, trailToIdleDelay)
};

}  // namespace slots::machine1085
