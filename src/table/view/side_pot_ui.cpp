/*
 * Puts the side pots that aren't zero into the slots in order and hides the slots left over; pots
 * beyond the shorter slot list aren't shown.
 */
#include "table/view/side_pot_ui.h"

#include "app/text/amounts.h"
#include "table/model/table_info.h"

namespace table {

void SidePotUI::SetSidePot(const std::vector<int64>& potList, const TableInfo& table) {
    const size_t slots = std::min(_goSidePots.size(), _textSidePots.size());
    size_t used = 0;
    for (size_t pot = 1; pot < potList.size() && used < slots; ++pot) {
        // {900, 0, 50} shows 50 in the first slot, without a gap.
        if (potList[pot] == 0) continue;
        _textSidePots[used++]->Set(
            app::DisplayChipText(potList[pot], table.mMoneyType, table.mIsShowBBChip, table.mBBValue));
    }
    for (size_t slot = 0; slot < slots; ++slot) _goSidePots[slot]->SetActive(slot < used);
}

}  // namespace table
