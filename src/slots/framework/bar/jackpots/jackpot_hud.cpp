/*
 * Shows what the jackpots hold and lets the numbers creep on between two amounts of the server.
 * Each item keeps the amount last given in its coins, while its text may already be counting
 * towards a higher one. Amounts come from the delegate if there is one, else from the machine's
 * info. A changed bet renews only the delegate's amounts and the shared unit; the texts follow
 * with the next change of coins.
 */
#include "slots/framework/bar/jackpots/jackpot_hud.h"

#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/play/machine_wins.h"

namespace slots {

constexpr float kGlobalAnimTime = 60, kGlobalStartingPart = 0.01f;

void JackpotHUD::OnSlotMachineAwake() {
    slotMachine = GetObject().GetAbove<MachineWins>();
    UpdateJackpotUnitIndex();
}

void JackpotHUD::OnSlotMachineStart() {
    if (!slotMachine) return;
    slotMachine->OnTotalBetChange.Add(this, [this](int64) { OnTotalBetChangeListener(); });
    slotMachine->OnChangeJackpotCoins.Add(this, &JackpotHUD::OnChangeJackpotCoinsHandler);
    const std::vector<int64>& amounts = GetJackpotCoins();
    for (int32 i = 0; i < Count(); ++i) {
        // An item without an amount is hidden, so the list may be longer than what the machine
        // provides.
        GetJackpotItem(i)->GetObject().SetActive(size_t(i) < amounts.size());
        if (size_t(i) < amounts.size()) Restart(i, amounts[size_t(i)]);
    }
}

engine::Ref<JackpotItem> JackpotHUD::GetJackpotItem(int32 index) const {
    // An index out of range gives the nearest item. With an empty list, at() throws.
    return jackpotItemList.at(size_t(std::clamp(index, 0, std::max(Count() - 1, 0))));
}

// Unlike GetJackpotItem, an index past the end gives 0 here and not the last item's coins.
int64 JackpotHUD::GetCoins(int32 index) const { return index < Count() ? GetJackpotItem(index)->coins : 0; }

const std::vector<int64>& JackpotHUD::GetJackpotCoins() const {
    if (jackpotCoinsDelegate) return jackpotCoinsDelegate->JackpotCoins();
    const SlotMachineInfo& info = slotMachine->Info();
    return info.HasAverageTotalBet() && !info.averageFinalJackpotCoins.empty() ? info.averageFinalJackpotCoins
                                                                               : info.finalJackpotCoins;
}

int64 JackpotHUD::CalcCoinsWithStartingPercentage(int64 coins) const {
    const float part = useGlobalSettings ? kGlobalStartingPart : startingCoinPercentage;
    // With the global settings and a bet of 5,000, a jackpot of 1,000,000 counts on to 1,000,050.
    return coins + int64(part * float(slotMachine->GetCurrentTotalBet()));
}

// At what the server says, and on from there.
void JackpotHUD::Restart(int32 index, int64 coins) {
    SetCoins(index, coins, true, true);
    // Leaves the stored coins alone. If they took on this higher target, the server's next amount
    // could look like a fall and restart the count.
    SetCoins(index, CalcCoinsWithStartingPercentage(coins), false, false);
}

void JackpotHUD::SetCoins(int32 index, int64 coins, bool immediately) {
    SetCoins(index, coins, true, immediately);
    if (!immediately) SetCoins(index, CalcCoinsWithStartingPercentage(coins), false, false);
}

void JackpotHUD::SetCoins(int32 index, int64 coins, bool updateCoins, bool immediately) {
    if (index >= Count()) return;
    JackpotItem& item = *GetJackpotItem(index);
    if (updateCoins) item.coins = coins;
    if (!item.text) return;
    NumberOption option{.comma = item.useComma, .prefix = item.prefix, .suffix = item.suffix};
    if (!immediately) option.countingTime = useGlobalSettings ? kGlobalAnimTime : item.animationTime;
    // The optional is asked whether it holds a value, so unit index 0 counts as a shared unit as
    // well.
    option.useKMB = item.useKMB || kmbUnitIndex;
    option.kMBOption.kiloStartingPoint = kmbUnitIndex ? 0 : item.kiloStartingPoint;
    option.kMBOption.forceKMBUnitIndex = kmbUnitIndex;
    SetNumber(*item.text, SlotMachineUtils::CurrencyExchange(coins), option);
}

void JackpotHUD::OnTotalBetChangeListener() {
    // The delegate goes first, because the shared unit is worked out from its amounts.
    if (jackpotCoinsDelegate) jackpotCoinsDelegate->UpdateJackpotCoinsWhenBetChanged();
    UpdateJackpotUnitIndex();
}

void JackpotHUD::OnChangeJackpotCoinsHandler(int32 index, int64 coins, bool isReset) {
    if (jackpotCoinsDelegate) {
        jackpotCoinsDelegate->UpdateJackpotCoin(index);
        // The delegate's own amount replaces the one that came with the event.
        coins = jackpotCoinsDelegate->JackpotCoins().at(size_t(index));
    }
    // With 900,000 stored, an incoming 500,000 is shown at once and counted on from; 950,000 is
    // counted up to instead.
    const bool startsAnew = coins < GetCoins(index);  // somebody has won it
    if (isReset || startsAnew)
        Restart(index, coins);
    else
        SetCoins(index, coins, true, false);
}

void JackpotHUD::DetermineKMBUnit() {
    kmbUnitIndex.reset();
    const std::vector<int64>& amounts = GetJackpotCoins();
    for (int32 i = 0; i < std::min(Count(), int32(amounts.size())); ++i) {
        const int32 fits = GetJackpotItem(i)->maxLength;
        const int32 digits = StringUtils::DigitCount(
            std::max<int64>(SlotMachineUtils::CurrencyExchange(amounts[size_t(i)]), 0));
        if (fits == 0 || digits <= fits) continue;
        // The smallest unit that makes the number fit: with room for 6 digits, 8 digits give index
        // 0 and 10 digits give index 1. The first item that is too long decides for all.
        kmbUnitIndex = (digits - fits - 1) / 3;
        return;
    }
}

}  // namespace slots
