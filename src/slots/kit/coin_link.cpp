/*
 * Plays a link of coins and collects it. Setup comes first and ties the grid to the coins;
 * InitState opens the grid and the counter, GameState runs the respins, ResultState brings the
 * worth of the coins into the total, and ExitState closes the grid. All of them share the member
 * coins, looked up by cell for texts, sounds and amounts, so it has to hold the present spin
 * before the respins begin.
 */
#include "slots/kit/coin_link.h"

#include "engine/data/random.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/symbol.h"
#include "slots/kit/jackpots.h"

namespace slots {

using engine::Ref;
using engine::Routine;
using engine::Seconds;

void CoinLink::Setup(SlotMachine& slotMachine) {
    slot = slotMachine;
    // Both functions look into coins only when the grid calls them, so they follow the coins and
    // the bet without another Setup.
    grid->valueOf = [this](int32 cell) {
        const LinkCoin* coin = coins.On(cell);
        return coin ? coin->text : std::string();
    };
    grid->passingValue = [this] { return coins.AnyText(slot->GetCurrentTotalBet()); };
    grid->OnHeld.Add(this, &CoinLink::OnCoinHeld);
}

// --- Respins

void CoinLink::InitState(const std::vector<std::string>& startSymbolIDList) {
    grid->Open(slot->MainMachine(), startSymbolIDList);
    respins->Open(respins->Full());
}

Routine CoinLink::GameState() {
    const auto pause = [this](int32 landed) -> Routine {
        // By default 0.5 s, or 0.7 s if anything has landed.
        co_await Seconds(spinDelay + (landed > 0 ? newCoinDelay : 0));
    };
    const auto landing = [this](int32 respin) {
        coinSoundIndex = 0;
        // Started, not awaited: the light runs over the held coins while the respin goes on.
        if (coinLightEffectInterval > 0) Start(LightHeldCoins());
        return coins.LandIn(respin);
    };
    co_await PlayRespins(*grid, *respins, landing, pause, isComplete);
}

Routine CoinLink::LightHeldCoins() {
    const Cells cells = grid->GetCells();
    for (int32 column = 0; column < cells.columns; ++column) {
        // The held cells are asked for again at each column, so a coin that lands ahead of the
        // light is still caught by it.
        for (const int32 cell : grid->HeldCells())
            if (cells.Column(cell) == column) Pulse(*grid->Held(cell));
        co_await Seconds(coinLightEffectInterval);
    }
}

void CoinLink::OnCoinHeld(int32 cell, Symbol& symbol) {
    constexpr int32 kHighest = 8;
    const LinkCoin* coin = coins.On(cell);
    // The first coin of a respin plays at 1.0, the second at 1.07, and from the ninth on the pitch
    // stays at 1.56.
    const float pitch = 1 + 0.07f * float(std::min(coinSoundIndex++, kHighest));
    // The counter is read before the Refill below. After it, a coin of the last respin would no
    // longer find 0 left, and savedSound would not play.
    SoundSystem::PlayEffect(coin && coin->IsJackpot() ? std::string("slot_scatter")
                            : respins->Left() > 0     ? std::string("slot_held")
                                                      : savedSound,
                            {.pitch = pitch});
    thunder->StrikeFromAbove(symbol.GetObject().WorldPosition(), 0.4f);
    respins->Refill();
}

// --- Collecting

Routine CoinLink::ResultState() {
    respins->Close();
    // The grand jackpot is collected either here or after the coins, not twice.
    // CollectGrandJackpot opens the total itself, so only the other branch has to.
    if (coins.Grand() && !grandComesLast) {
        co_await CollectGrandJackpot(true);
    } else {
        total->Open();
        co_await Seconds(resultDelay);
    }
    std::vector<Ref<Symbol>> symbols;
    for (const int32 cell : grid->HeldCells()) {
        symbols.push_back(grid->Held(cell));
        // A held cell without a coin adds nothing to the total, but its symbol still joins the
        // final hit.
        if (const LinkCoin* coin = coins.On(cell)) co_await CollectLinkSymbol(*coin, symbols.back());
    }
    if (coins.Grand() && grandComesLast) co_await CollectGrandJackpot(true);
    co_await HitAllCoins(std::move(symbols));
}

Routine CoinLink::CollectLinkSymbol(LinkCoin info, Ref<Symbol> symbol) {
    if (!symbol) co_return;
    symbol->SetVisual(SymbolVisualType::Hit);
    if (info.IsJackpot()) {
        SoundSystem::PlayEffect("slot_scatter");
        co_await Seconds(resultJacpotHitDelay);
        co_await WinJackpot(info.jackpot, info.coins);
    }
    SoundSystem::PlayEffect(info.IsJackpot() ? std::string("slot_win") : thunderSound);
    // The bolt and the wait below take the same time, so the symbol dims when the bolt's time is
    // up.
    thunder->Play(symbol->GetObject().WorldPosition(), total->Target(), resultIntervalNormal);
    total->Add(info.coins);
    co_await Seconds(resultIntervalNormal);
    if (symbol) symbol->SetVisual(SymbolVisualType::Disable);
}

Routine CoinLink::CollectGrandJackpot(bool isLink) {
    const LinkCoin* grand = coins.Grand();
    // Copied before the first wait, so the pointer into coins isn't used after it.
    const int64 amount = grand ? grand->coins : 0;
    co_await PlayGrandEffect(isLink ? grandEffectLinkDuration : grandEffectBaseDuration);
    // Before the coins, or without a link, the total may still be closed; after the coins it is
    // open already.
    if (!total->GetObject().Active()) total->Open();
    total->Add(amount, grandCountingTime);
    co_await WinJackpot(0, amount);
}

Routine CoinLink::WinJackpot(int32 grade, int64 amount) {
    // Grade 0 is the grand jackpot and is presented even if announcesJackpots is off. A lower
    // grade is then only lit for jackpotPopupEndDelay, without a presentation.
    if (grade == 0 || announcesJackpots) {
        co_await PresentJackpot(*slot, grade, amount);
        co_await Seconds(jackpotPopupEndDelay);
        co_return;
    }
    LightJackpot(*slot, grade);
    co_await Seconds(jackpotPopupEndDelay);
    LightJackpot(*slot, -1);
    ShowNextJackpot(*slot, grade);
}

// A storm over all cells.
Routine CoinLink::PlayGrandEffect(float seconds) {
    constexpr float kBetweenBolts = 0.08f;
    SoundSystem::PlayEffect(thunderSound);
    const ReelGroup& group = *slot->MainMachine().GetReelGroup();
    // Time is counted in waits: 1 s makes 13 rounds of 0.08 s. A round whose cell has no symbol
    // passes without a bolt.
    for (float passed = 0; passed < seconds; passed += kBetweenBolts) {
        const Ref<Symbol> symbol = SymbolOn(group, engine::RandomInteger(0, Cells::Of(group).Count()));
        if (symbol) thunder->StrikeFromAbove(symbol->GetObject().WorldPosition(), 0.35f);
        co_await Seconds(kBetweenBolts);
    }
}

Routine CoinLink::HitAllCoins(std::vector<Ref<Symbol>> symbols) {
    co_await Seconds(resultEndDuration);
    SoundSystem::PlayEffect("slot_win_more");
    // Lights together what CollectLinkSymbol has dimmed one by one.
    for (const Ref<Symbol>& symbol : symbols)
        if (symbol) symbol->SetVisual(SymbolVisualType::Hit);
    co_await Seconds(resultHitAllLinkDuration);
}

}  // namespace slots
