/*
 * Plays the link from its opening to the payout. InitState opens the grid and the totals from the
 * coins of the starting spin, so Setup and the coin data must come first. GameState then runs the
 * respins: what lands is held, new coins are added to the totals, and new lanterns draw values in.
 * ResultState counts all held values into the total once more, and ExitState closes everything and
 * empties the coin list.
 */
#include "slots/machines/1028/link_feature_1028.h"

#include "engine/anim/tween.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/reels/symbol.h"

namespace slots::machine1028 {

using engine::Routine;
using engine::Seconds;

constexpr char sndAppearR[] = "slot_held", sndAppearY[] = "slot_1028_bell", sndAbsorb[] = "slot_1028_draw",
               sndResultMoveStart[] = "slot_1028_draw", sndRecoverey[] = "slot_win_more";

void LinkFeature1028::Setup(SlotMachine& slotMachine) {
    slot = slotMachine;
    grid->valueOf = [this](int32 cell) {
        const CoinInfo* const coin = coinManager.GetCoinInfoByPos(cell);
        // Lanterns have no value text of their own; theirs is a badge that grows in Receive.
        if (!coin || coin->IsLantern()) return std::string();
        return CoinManager1028::CoinText(coin->value, slot->GetCurrentTotalBet());
    };
    grid->passingValue = [this] { return CoinManager1028::GetRandomCoinValue(slot->GetCurrentTotalBet()); };
    grid->OnHeld.Add(this, &LinkFeature1028::OnHeld);
    // What sticks lies above it, and goes on shining.
    linkDimPanel->SetParent(grid->GetObject(), engine::Keep::LocalPlace);
    linkDimPanel->SetPlace(engine::Placement::Fill());
}

void LinkFeature1028::ShowDim(float opacity) {
    Animate(*linkDimPanel, engine::Tween::Fade(opacity), {.seconds = 0.3});
}

void LinkFeature1028::InitState(const std::vector<std::string>& startSymbolIDList) {
    currentSpinCount = 0;
    grid->Open(slot->MainMachine(), startSymbolIDList);
    linkUI->SetActive(true);
    respins->Open(respins->Full());
    int64 start = 0;
    // Spin 0 is the one that started the link. What later respins bring is added as it lands.
    for (const CoinInfo& coin : coinManager.All())
        if (coin.spin == 0) start += coin.value;
    nextPlate->SetActive(true);
    nextWin->Open(start);
    allWin->Open(start);
}

// --- Respins

Routine LinkFeature1028::GameState() {
    const auto landing = [this](int32 respin) {
        // Remembered here because UpdateBN1Value and AbsorbCoinValueToNewLantenrs pick out what is
        // new by this number.
        currentSpinCount = respin;
        return coinManager.LandIn(respin);
    };
    co_await PlayRespins(*grid, *respins, landing, [this](int32 landed) { return AfterRespin(landed); });
}

void LinkFeature1028::OnHeld(int32 /*cell*/, Symbol& symbol) {
    SoundSystem::PlayEffect(symbol.symbolID == BN1 ? sndAppearR : sndAppearY);
    // Whatever sticks, coin or lantern, fills the respins up again.
    respins->Refill();
}

Routine LinkFeature1028::AfterRespin(int32 landed) {
    if (landed == 0) {
        co_await Seconds(spinDelay);
        co_return;
    }
    // Coins are counted before lanterns start, as a lantern also draws in coins that landed with
    // it.
    co_await UpdateBN1Value();
    co_await AbsorbCoinValueToNewLantenrs();
}

Routine LinkFeature1028::UpdateBN1Value() {
    int64 sum = 0;
    // Lanterns are left out, since MoveCoinValueToLantern adds to the total what they draw in.
    for (const CoinInfo& coin : coinManager.All())
        if (coin.spin == currentSpinCount && !coin.IsLantern()) sum += coin.value;
    if (sum == 0) co_return;
    nextWin->Add(sum);
    allWin->Add(sum);
    co_await Seconds(bn1UpdateDuration);
}

// Small ones first, so that large ones find them lit.
Routine LinkFeature1028::AbsorbCoinValueToNewLantenrs() {
    for (const std::string& id : {BN2, BN3})
        for (int32 pos = 0; pos < grid->GetCells().Count(); ++pos) {
            const CoinInfo* const lantern = coinManager.GetCoinInfoByPos(pos);
            if (!lantern || lantern->id != id || lantern->spin != currentSpinCount || !grid->IsHeld(pos))
                continue;
            ShowDim(1);
            co_await Seconds(AbsorbDelay);
            co_await MoveCoinValueToLantern(*lantern);
            co_await Seconds(absorbInterval);
        }
    ShowDim(0);
}

// Takes a copy, as the caller's pointer leads into the coin list and this routine waits many
// times.
Routine LinkFeature1028::MoveCoinValueToLantern(CoinInfo lantern) {
    if (Symbol* const symbol = grid->Held(lantern.pos)) symbol->SetVisual(SymbolVisualType::Hit);
    const std::vector<CoinInfo> infos = coinManager.AbsorbedBy(lantern);
    int64 absorbed = 0;
    for (size_t i = 0; i < infos.size(); ++i) {
        const CoinInfo& info = infos[i];
        if (i > 0 && infos[i - 1].id != info.id) co_await Seconds(absorbLanternGradeUPDelay);
        // Each spark carries the sum so far, not its own value. Values of 100, 50 and 200 make the
        // badge show 100, 150 and 350 as they arrive.
        absorbed += info.value;
        SoundSystem::PlayEffect(sndAbsorb);
        sparks->Fly(PlaceOf(info.pos), PlaceOf(lantern.pos), {.duration = absorbMoveDuration},
                    [this, pos = lantern.pos, absorbed] { Receive(pos, absorbed); });
        co_await Seconds(info.IsLantern() ? absorbBN2EachInterval : absorbBN1Interval);
    }
    co_await Seconds(absorbMoveDuration);
    // Sets the full sum once more after the last flight, so the badge is right even if no spark
    // has reported. A lantern that draws in nothing shows zero.
    Receive(lantern.pos, absorbed);
    allWin->Add(absorbed);
}

void LinkFeature1028::Receive(int32 pos, int64 value) {
    Symbol* const symbol = grid->Held(pos);
    if (!symbol) return;
    symbol->ShowBadge(SlotMachineUtils::ShortCoins(value));
    Pulse(*symbol);
}

// A cell that holds nothing has no symbol to fly from or to, so the place of the total stands in.
engine::Vec2 LinkFeature1028::PlaceOf(int32 pos) const {
    const Symbol* const symbol = grid->Held(pos);
    return symbol ? symbol->GetObject().WorldPosition() : allWin->Target();
}

// --- Collecting

Routine LinkFeature1028::ResultState() {
    // Kept before the total is opened anew, because the count below has to end at this very sum.
    const int64 sum = allWin->Coins();
    respins->Close();
    nextPlate->SetActive(false);
    allWin->Open();
    co_await Seconds(resultToalOpenDuration);
    for (const int32 pos : grid->HeldCells()) {
        const CoinInfo* const info = coinManager.GetCoinInfoByPos(pos);
        if (!info) continue;
        SoundSystem::PlayEffect(sndResultMoveStart);
        sparks->Fly(PlaceOf(pos), allWin->Target(), {.duration = resultbMoveDuration},
                    [this, value = info->value] { allWin->Add(value); });
        // Dimmed once its value is on the way, so the player sees what is still to come. All light
        // up again at the end.
        grid->Held(pos)->SetVisual(SymbolVisualType::Disable);
        co_await Seconds(info->IsLantern() ? resultLanternInterval : resultInterval);
    }
    co_await Seconds(resultbMoveDuration);
    // Sparks add to the total as they arrive, so it may be compared only after the last one.
    co_await sparks->WaitForAll();
    if (allWin->Coins() != sum) allWin->Add(sum - allWin->Coins());  // none flies while the machine is hidden
    for (const int32 pos : grid->HeldCells()) grid->Held(pos)->SetVisual(SymbolVisualType::Hit);
    SoundSystem::PlayEffect(sndRecoverey);
    co_await Seconds(resultEndDelay);
}

void LinkFeature1028::ExitState() {
    grid->Close();
    allWin->Close();
    linkUI->SetActive(false);
    // The grid reads its coin values from this list, so it is closed first. Entries left here
    // would mix with those of the next link.
    coinManager.Clear();
}

}  // namespace slots::machine1028
