/*
 * Tells whether the present bet can win the grand jackpot, and shows the sum that the respins add
 * up, starting from an empty text.
 */
#include "slots/machines/1043/slot_ui_1043.h"

#include "slots/framework/base/numbers/set_number.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/machines/1043/slot_machine_1043.h"

namespace slots::machine1043 {

bool SlotUI1043::HasGrandJackpotChance() const {
    const SlotMachineInfo& info = GetObject().GetAbove<SlotMachine1043>()->Info();
    // Only the highest range qualifies: with 5 ranges, a bet of grade 5 does and one of grade 4
    // doesn't.
    return info.GetBenefitGrade(info.TotalBetIndex) == info.GetBenefitRangeCount();
}

void SlotUI1043::LinkStart() {
    nextWins->GetObject().SetActive(true);
    SetNextWins(0);
}

void SlotUI1043::SetNextWins(int64 value) {
    nextWinValue = value;
    if (value == 0) return nextWinsText->Set({});
    const KMBOption shortened = StringUtils::GeneralKMBOption(10'000);
    SetNumber(*nextWinsText, value, {.prefix = "×", .useKMB = true, .kMBOption = shortened});
}

}  // namespace slots::machine1043
