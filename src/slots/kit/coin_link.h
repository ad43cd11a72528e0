#pragma once

#include "slots/framework/base/sound/sound_player.h"
#include "slots/kit/collected_total.h"
#include "slots/kit/lightning.h"
#include "slots/kit/link_coins.h"
#include "slots/kit/respins.h"

namespace slots {

// A link of coins: shows the respins that the server has sent, then collects the coins one by one. It also
// collects a grand jackpot that is won without any respin.
class CoinLink : public engine::Component {
public:
    void Setup(SlotMachine& slotMachine);
    void InitState(const std::vector<std::string>& startSymbolIDList);
    engine::Routine GameState();  // the respins
    engine::Routine ResultState();
    void ExitState() { grid->Close(); }
    void SkipSpin() { grid->Hurry(forceStopReelTimeRate); }

    engine::Routine CollectGrandJackpot(bool isLink);
    engine::Routine CollectLinkSymbol(LinkCoin info, engine::Ref<Symbol> symbol);
    engine::Routine HitAllCoins(std::vector<engine::Ref<Symbol>> symbols);  // the end of every collection
    void CloseTotal() { total->Close(); }
    int32 Respins() const { return respins->Full(); }
    LinkGrid& Grid() const { return *grid; }

    // The link has its coins together, though cells are open.
    std::function<bool()> isComplete;
    LinkCoins coins;  // of the present spin

private:
    void OnCoinHeld(int32 cell, Symbol& symbol);
    engine::Routine LightHeldCoins();
    engine::Routine PlayGrandEffect(float seconds);
    engine::Routine WinJackpot(int32 grade, int64 amount);

    std::string thunderSound = "slot_held", savedSound = "slot_held";  // savedSound: by the last respin
    bool grandComesLast = false;                                       // it is collected after the coins
    bool announcesJackpots = true;                                     // also those below the grand one
    float coinLightEffectInterval = 0;  // between the columns of a light that runs over held coins; 0: none
    float forceStopReelTimeRate = 1;
    float newCoinDelay = 0.2f, spinDelay = 0.5f;
    float resultDelay = 1, resultIntervalNormal = 1, resultEndDuration = 0.5f;
    float resultJacpotHitDelay = 1.5f, resultHitAllLinkDuration = 1, jackpotPopupEndDelay = 1;
    float grandEffectBaseDuration = 1, grandEffectLinkDuration = 1;
    float grandCountingTime = 2;

    engine::Ref<LinkGrid> grid;
    engine::Ref<RespinCounter> respins;
    engine::Ref<CollectedTotal> total;
    engine::Ref<Lightning> thunder;
    engine::Ref<SlotMachine> slot;
    int32 coinSoundIndex = 0;  // coins of this respin: each sounds higher
    EXPOSE(CoinLink, thunderSound, savedSound, grandComesLast, announcesJackpots, coinLightEffectInterval,
           forceStopReelTimeRate, newCoinDelay, spinDelay, resultDelay, resultIntervalNormal,
           resultEndDuration, resultJacpotHitDelay, resultHitAllLinkDuration, jackpotPopupEndDelay,
           grandEffectBaseDuration, grandEffectLinkDuration, grandCountingTime, grid, respins, total, thunder)
};

}  // namespace slots
