/*
 * Shows the safes that land on the reels, sends their trails to the vaults and pays what they
 * hold. While no vault is open, a bouncing reel opens its safes and lets sparks fly from them. In
 * a feature HandOutPrizes must first match the server's list to cells, because the later steps
 * look prizes up through PrizeAt. HitAndTrailVaultSymbols then shows them on the safes, and
 * ResultVaultsBonus pays them; with red on, the paying step also opens the doors. Through
 * openingReels and vaultTrailEffectCountList the routines know which trails are still to come.
 */
#include "engine/data/random.h"
#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/kit/cells.h"
#include "slots/kit/jackpots.h"
#include "slots/machines/1049/slot_machine_1049.h"

// Safes on the reels: their doors, the trails to the vaults, and what they hold in free spins.
namespace slots::machine1049 {

using engine::Ref;
using engine::Routine;

constexpr char ID_SYMBOL_VAULT_RED[] = "21", ID_SYMBOL_VAULT_GREEN[] = "22", ID_SYMBOL_VAULT_PURPLE[] = "23",
               ID_SYMBOL_VAULT_GOLDEN[] = "24";

// The golden safe, like any other symbol, gives None: it belongs to no vault, so it sends no trail
// to one.
static VaultFeature VaultOf(const Symbol& symbol) {
    const std::string& id = symbol.symbolID;
    return id == ID_SYMBOL_VAULT_RED      ? VaultFeature::Red
           : id == ID_SYMBOL_VAULT_GREEN  ? VaultFeature::Green
           : id == ID_SYMBOL_VAULT_PURPLE ? VaultFeature::Purple
                                          : VaultFeature::None;
}

static const char* AppearSFX(const Symbol& symbol) {
    switch (VaultOf(symbol)) {
        case VaultFeature::Red:
            return "slot_1049_safe_red";
        case VaultFeature::Green:
            return "slot_1049_safe_green";
        case VaultFeature::Purple:
            return "slot_1049_safe_purple";
        case VaultFeature::None:
            break;
    }
    return "slot_1049_safe_gold";
}

// From the lowest row up.
std::vector<Ref<Symbol>> SlotMachine1049::VaultSymbols(int32 reelIndex) const {
    const BaseReel& reel = *GetCurrentReelGroup().GetReel(reelIndex);
    std::vector<Ref<Symbol>> safes;
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row) {
        const Ref<Symbol> symbol = reel.GetMainSymbol(row);
        // A bonus symbol without the safe component is left out, so callers can use the result of
        // Of without a check.
        if (symbol && symbol->isBonus && VaultSymbol1049::Of(*symbol)) safes.push_back(symbol);
    }
    return safes;
}

void SlotMachine1049::ResetVaultBonusSymbols() {
    for (int32 reel = 0; reel < GetCurrentReelGroup().Column(); ++reel)
        for (const Ref<Symbol>& safe : VaultSymbols(reel)) VaultSymbol1049::Of(*safe)->HideAllItems();
}

// --- Doors and trails

void SlotMachine1049::OnReelStateEndHandler(int32 reelIndex, ReelState state, BaseReel& reel) {
    if (!reel.IsActive() || currentFeatureInfo.IsNudge(reelIndex)) return;
    const std::vector<Ref<Symbol>> safes = state == ReelState::Slowdown || state == ReelState::Bounce
                                               ? VaultSymbols(reelIndex)
                                               : std::vector<Ref<Symbol>>();
    if (safes.empty()) return;
    if (state == ReelState::Slowdown) {
        for (const Ref<Symbol>& safe : safes) SoundSystem::PlayEffect(AppearSFX(*safe));
        return;
    }
    if (IsOn(VaultFeature::Red)) return;  // they open one by one, with what they hold
    // Counted before any trail of this reel starts, so OnVaultTrailEnd can tell which landing is
    // the last for its vault.
    for (const Ref<Symbol>& safe : safes) ++vaultTrailEffectCountList[VaultOf(*safe)];
    // In a feature only the doors open here; the trails wait for HitAndTrailVaultSymbols.
    // Otherwise the routine does both.
    if (vaultsOn != 0)
        OpenVaultSymbolsByReel(reelIndex);
    else
        Start(OpenVaultSymbolsAndPlayTrailEffect(reelIndex));
}

void SlotMachine1049::OpenVaultSymbolsByReel(int32 reelIndex) {
    for (const Ref<Symbol>& safe : VaultSymbols(reelIndex)) VaultSymbol1049::Of(*safe)->Open(vaultsOn != 0);
    SoundSystem::PlayEffect("slot_1049_door");
}

Routine SlotMachine1049::OpenVaultSymbolsAndPlayTrailEffect(int32 reelIndex) {
    const float pace = IsTurbo() ? 0.25f : 1;
    // Raised from before the first wait until the routine ends, so that
    // WaitForEndOfVaultTrailEffect does not look for trails that have not taken off yet.
    ++openingReels;
    const AtEnd opened([this] { --openingReels; });
    co_await WaitForSeconds(vaultFullOpenDelay * pace, true);
    OpenVaultSymbolsByReel(reelIndex);
    co_await WaitForSeconds(vaultHalfFullOpenAfterDelay * pace, true);
    PlayVaultTrailEffectByReel(reelIndex);
}

void SlotMachine1049::PlayVaultTrailEffectByReel(int32 reelIndex) {
    const BaseReel& reel = *GetCurrentReelGroup().GetReel(reelIndex);
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row) {
        const Ref<Symbol> symbol = reel.GetMainSymbol(row);
        const VaultFeature vault = VaultOf(*symbol);
        if (vault == VaultFeature::None) continue;
        // With a feature on, a safe without a prize shuts when its spark lands; in normal play
        // nothing closes here.
        const bool closes = vaultsOn != 0 && PrizeAt(reelIndex, row).vaultBonusType == VaultBonusType::None;
        const auto arrive = [this, vault,
                             safe = closes ? VaultSymbol1049::Of(*symbol) : Ref<VaultSymbol1049>()] {
            if (safe) safe->Close();  // it holds nothing
            OnVaultTrailEnd(vault);
        };
        const engine::Vec2 start = symbol->GetObject().WorldPosition(),
                           end = vaultHUD->GetVaultPosition(vault);
        SoundSystem::PlayEffect("slot_1049_spark");
        PlayItems(start, end);
        // When Fly gives back nothing, the arrival is run at once. Otherwise the count of the
        // vault would not come down and its last landing would be missed.
        if (!vaultTrails->Fly(start, end, {.duration = IsTurbo() ? 0.2f : 0.45f}, arrive)) arrive();
    }
}

// Small sparks follow the first one, each a little astray.
void SlotMachine1049::PlayItems(engine::Vec2 start, engine::Vec2 end) {
    // The followers start 0.1, 0.2 and 0.3 seconds later, each up to 14 units off the start on
    // both axes, and end at the same point. They carry no arrival callback, so they do not touch
    // the trail count.
    constexpr int32 kItems = 3;
    constexpr float kInterval = 0.1f;
    constexpr double kAstray = 14;
    for (int32 i = 1; i <= kItems; ++i) {
        const engine::Vec2 offset{float(engine::RandomFraction(-kAstray, kAstray)),
                                  float(engine::RandomFraction(-kAstray, kAstray))};
        const Ref<engine::Object> item = vaultTrailItems->Fly(
            start + offset, end, {.delay = kInterval * float(i), .duration = IsTurbo() ? 0.2f : 0.4f});
        if (item) item->SetScale(float(engine::RandomFraction(0.8, 1.2)));
    }
}

// The last one of a vault turns its door, if the server says so.
void SlotMachine1049::OnVaultTrailEnd(VaultFeature vault) {
    const VaultPotInfo1049& pot = currentFeatureInfo.GetVaultPot(vault);
    // Lowered on every landing, before any branch can return. With two safes the first leaves 1
    // and at most makes the vault react, the second leaves 0 and may upgrade it.
    const bool isLast = --vaultTrailEffectCountList[vault] <= 0;
    if (pot.isMaxStep) {
        if (!isLast) return;
        // The top step is set through Skip, since Upgrade ignores it. The click is heard only when
        // the vault was not there already.
        if (vaultHUD->GetCurrentStep(vault) != VaultHUD1049::MAX_STEP)
            SoundSystem::PlayEffect("slot_1049_click");
        vaultHUD->Skip(vault, VaultHUD1049::MAX_STEP);
    } else if (isLast && pot.isUpgrade) {
        vaultHUD->Upgrade(vault, pot.currentStep);
    } else {
        vaultHUD->Hit(vault);
    }
}

Routine SlotMachine1049::WaitForEndOfVaultTrailEffect() {
    // The order matters: a reel still opening has no trails in the air, so waiting for those first
    // could end too early.
    co_await engine::Until([this] { return openingReels == 0; });
    co_await vaultTrails->WaitForAll();
}

// --- What the safes hold

// The server lists it reel by reel, each from its lowest row.
void SlotMachine1049::HandOutPrizes() {
    // Cleared even when no prizes follow, so that those of the last spin cannot be paid again.
    prizes.clear();
    if (!IsOn(VaultFeature::Red) && !IsOn(VaultFeature::Green)) return;
    const Cells cells = Cells::Of(GetCurrentReelGroup());
    const std::vector<int32>& syms = Info().GetSyms();
    // The list has entries only for cells that hold something, so the cursor moves on just at
    // those. If golden safes lie at reel 0, row 2 and at reel 3, row 0, they get the first and the
    // second entry. Walking in another order would hand prizes to the wrong safes.
    auto next = currentFeatureInfo.bonusVaultSymbolInfoList.begin();
    for (int32 reel = 0; reel < cells.columns; ++reel) {
        for (int32 row = 0; row < cells.rows && next != currentFeatureInfo.bonusVaultSymbolInfoList.end();
             ++row) {
            const size_t cell = size_t(cells.At(reel, row));
            const std::string id = cell < syms.size() ? std::to_string(syms[cell]) : std::string();
            const bool holds =
                id == ID_SYMBOL_VAULT_GOLDEN || (id == ID_SYMBOL_VAULT_GREEN && IsOn(VaultFeature::Green));
            if (holds) prizes[{reel, row}] = *next++;
        }
    }
}

// Cells without an entry yield a default Prize, which the callers treat as an empty safe.
SlotMachine1049::Prize SlotMachine1049::PrizeAt(int32 reelIndex, int32 row) const {
    const auto prize = prizes.find({reelIndex, row});
    return prize == prizes.end() ? Prize() : prize->second;
}

// In the green and purple vaults: reel by reel, or all at once for who is in a hurry.
Routine SlotMachine1049::HitAndTrailVaultSymbols() {
    std::vector<int32> reels;
    for (int32 reel = 0; reel < GetCurrentReelGroup().Column(); ++reel)
        if (!VaultSymbols(reel).empty()) reels.push_back(reel);
    if (reels.empty()) co_return;
    if (!IsForceStop() && !IsTurbo()) co_await WaitForSeconds(hitPurpleAndGreenStartDelay, true);
    co_await WaitForEndOfMapTrailEffect();
    for (const int32 reel : reels) {
        // In a hurry the reels run side by side, and the wait below covers their trails but not
        // the pause that ends each of them.
        if (IsForceStop() || IsTurbo())
            Start(HitAndTrailVaultSymbolsForResultStart(reel));
        else
            co_await HitAndTrailVaultSymbolsForResultStart(reel);
    }
    co_await WaitForEndOfVaultTrailEffect();
}

Routine SlotMachine1049::HitAndTrailVaultSymbolsForResultStart(int32 reelIndex) {
    for (const Ref<Symbol>& safe : VaultSymbols(reelIndex)) VaultSymbol1049::Of(*safe)->HitGold();
    {
        // The inner block ends the count once the trails have started, so showing the prizes and
        // the pause after that do not hold up WaitForEndOfVaultTrailEffect.
        ++openingReels;
        const AtEnd opened([this] { --openingReels; });
        co_await WaitForSeconds(vaultCoinHitDuration, true);
        PlayVaultTrailEffectByReel(reelIndex);
    }
    const BaseReel& reel = *GetCurrentReelGroup().GetReel(reelIndex);
    for (int32 row = 0; row < reel.mainSymbolsLength; ++row)
        if (const auto safe = VaultSymbol1049::Of(*reel.GetMainSymbol(row)))
            safe->Set(PrizeAt(reelIndex, row));
    co_await WaitForSeconds(IsOn(VaultFeature::Green) ? hitGreenInterval : hitPurpleInterval, true);
}

// --- Paying it

Routine SlotMachine1049::ResultVaultsBonus() {
    if (!IsOn(VaultFeature::Red) && !IsOn(VaultFeature::Green)) co_return;
    const ReelGroup& reels = GetCurrentReelGroup();
    // Decided once, so a stop that comes midway cannot switch from one way of paying to the other.
    // Red is never paid at once because its doors are still shut.
    const bool isAtOnce = !IsOn(VaultFeature::Red) && (IsForceStop() || IsTurbo());
    if (isAtOnce) co_await ResultVaultBonusAll();
    // Rows run from the top down here, although row 0 is the lowest.
    for (int32 reel = 0; !isAtOnce && reel < reels.Column(); ++reel)
        for (int32 row = reels.mainSymbolsLength - 1; row >= 0; --row)
            co_await ResultVaultBonusBySymbol(reel, row);
    if (!prizes.empty()) co_await WaitForSeconds(vaultResultEndDelay, true);
}

// All at once, for who is in a hurry.
Routine SlotMachine1049::ResultVaultBonusAll() {
    // Prizes of a kind are added up and counted once: 500 and 300 coins become a single win of
    // 800. Nothing is paid until all trails have landed.
    int64 coins = 0, spins = 0;
    for (const auto& [cell, prize] : prizes) {
        if (prize.vaultBonusType == VaultBonusType::DP) coins += prize.origin;
        if (prize.vaultBonusType == VaultBonusType::ExtraSpin) spins += prize.origin;
        PlayVaultBonusTrailEffect(*GetCurrentReelGroup().GetReel(cell.first)->GetMainSymbol(cell.second),
                                  prize);
    }
    co_await vaultBonusTrails->WaitForAll();
    if (spins > 0) co_await ResultVaultBonusFreeGame(int32(spins));
    if (coins > 0) co_await ResultVaultBonusDP(coins);
}

Routine SlotMachine1049::ResultVaultBonusBySymbol(int32 reelIndex, int32 row) {
    const Prize prize = PrizeAt(reelIndex, row);
    const Ref<Symbol> symbol = GetCurrentReelGroup().GetReel(reelIndex)->GetMainSymbol(row);
    const Ref<VaultSymbol1049> safe = symbol ? VaultSymbol1049::Of(*symbol) : Ref<VaultSymbol1049>();
    // Cells without a safe end here before any wait, so the walk over the reels does not linger on
    // them.
    if (!safe) co_return;
    if (IsOn(VaultFeature::Red)) {
        const float pace = IsTurbo() ? 0.5f : 1;
        SoundSystem::PlayEffect("slot_1049_door");
        safe->Open(true);
        co_await WaitForSeconds(resultRedOpenDuration * pace, true);
        safe->Set(prize);
        co_await WaitForSeconds(resultRedBonusDuration * pace, true);
    }
    if (prize.vaultBonusType == VaultBonusType::None) co_return;
    if (!IsOn(VaultFeature::Red)) co_await WaitForSeconds(resultPurpleAndGreenBonusDuration, true);
    PlayVaultBonusTrailEffect(*symbol, prize);
    co_await vaultBonusTrails->WaitForAll();
    SoundSystem::PlayEffect("slot_coin");
    if (prize.vaultBonusType == VaultBonusType::DP) co_await ResultVaultBonusDP(prize.origin);
    if (prize.vaultBonusType == VaultBonusType::ExtraSpin)
        co_await ResultVaultBonusFreeGame(int32(prize.origin));
    if (prize.IsLetter()) co_await ResultVaultBonusJackpot(prize);
}

void SlotMachine1049::PlayVaultBonusTrailEffect(const Symbol& symbol, const Prize& prize) {
    const BottomUI* const bar = MachineUI();
    if (!bar || prize.vaultBonusType == VaultBonusType::None) return;
    // The meaning of origin depends on the kind: coins for DP, a number of spins for ExtraSpin,
    // the place in the word for a letter.
    const engine::Vec2 target =
        prize.IsLetter() ? expandedJackpotHUD->GetJackpotPosition(prize.Word(), int32(prize.origin))
        : prize.vaultBonusType == VaultBonusType::ExtraSpin ? bar->GetFreeSpinPosition()
                                                            : bar->GetTotalWinCoinsPosition();
    SoundSystem::PlayEffect("slot_1049_spark");
    const Ref<engine::Object> flying = vaultBonusTrails->Fly(symbol.GetObject().WorldPosition(), target);
    if (!flying) return;
    if (const auto text = flying->GetBelow<engine::Text>(true)) text->Set(VaultSymbol1049::TextOf(prize));
}

Routine SlotMachine1049::ResultVaultBonusDP(int64 winCoin) {
    // The old total is read before the new one is sent. With 1,200 on the bar and a prize of 300
    // it goes to 1,500; without a bar the prize stands alone.
    const int64 total = MachineUI() ? MachineUI()->GetTotalWinCoins() + winCoin : winCoin;
    DispatchWinCoins(winCoin, resultBonusWinCoinsDuration, WinGrade::Normal);
    DispatchTotalWinCoins(total, resultBonusWinCoinsDuration);
    co_await WaitForSeconds(resultBonusWinCoinsDelay, true);
}

Routine SlotMachine1049::ResultVaultBonusFreeGame(int32 extraSpinCount) {
    // Only the total grows: 10 free spins and a prize of 2 make 12, while the current count is
    // sent unchanged.
    freespinTotalCountWhenSpinStart += extraSpinCount;
    OnChangeFreespins.Raise(Info().FreespinCurrentCount, freespinTotalCountWhenSpinStart);
    co_await WaitForSeconds(resultBonusWinExtraDelay, true);
}

// A letter, and perhaps the last one of its word.
Routine SlotMachine1049::ResultVaultBonusJackpot(Prize prize) {
    const Jackpot word = prize.Word();
    expandedJackpotHUD->SetJackpotActive(word, int32(prize.origin));
    co_await WaitForSeconds(resultBonusWinJackpotDelay, true);
    if (!expandedJackpotHUD->IsJackpotTriggered(word)) co_return;
    const auto& wins = Info().GetSpinResult().totalWinInfoList;
    const auto win = std::ranges::find(wins, int32(word), &WinInfo::jackpot);
    // The amount comes from the spin result, so without an entry for the word there is nothing to
    // present.
    if (win == wins.end()) co_return;
    const int64 coins = (*win)->winCoins,
                total = MachineUI() ? MachineUI()->GetTotalWinCoins() + coins : coins;
    expandedJackpotHUD->WinAnimation(word);
    co_await WaitForSeconds(jackpotWinAnimDuration, true);
    co_await PresentJackpot(*this, int32(word), coins);
    OnJackpotClosed.Raise(coins, int32(word));
    co_await CountWin(WinGrade::None, coins, total);
    // The letters go out only after the count, which leaves the word empty for its next round.
    expandedJackpotHUD->SetAllJackpotsActive(word, 0);
}

}  // namespace slots::machine1049
