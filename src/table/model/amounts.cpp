#include "table/model/amounts.h"

#include "engine/base/log.h"

namespace table {

bool CheckAmount(std::string_view where, int64 amount) {
    constexpr int64 kLargest = int64(1) << 55;  // leaves room for the sums of a hand
    if (amount >= 0 && amount <= kLargest) return true;
    engine::LogWarning("{}: {} is no amount of chips", where, amount);
    return false;
}

}  // namespace table
