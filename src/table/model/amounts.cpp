/*
 * Checks chip amounts that come from packets, and writes amounts the way a given table shows them.
 */
#include "table/model/amounts.h"

#include "app/text/amounts.h"
#include "engine/base/log.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"

namespace table {

bool CheckAmount(std::string_view where, int64 amount) {
    // 255 amounts of this size still add up within an int64; 256 would make 2^63 and overflow.
    constexpr int64 kLargest = int64(1) << 55;  // leaves room for the sums of a hand
    if (amount >= 0 && amount <= kLargest) return true;
    engine::LogWarning("{}: {} is no amount of chips", where, amount);
    return false;
}

std::string ChipText(int64 gcKey, int64 amount, MoneyType moneyType) {
    const TablePtr table = TableCommonFuction::GetTableInfo(gcKey);
    // With no table under that key there is no big blind to count in.
    if (!table) return app::DisplayChipText(amount, moneyType);
    return app::DisplayChipText(amount, moneyType, table->mIsShowBBChip, table->mBBValue);
}

}  // namespace table
