#pragma once

#include <string_view>

#include "table/model/types.h"

namespace table {

// False, and a line in the log, for a number from a packet that can't be an amount of chips.
bool CheckAmount(std::string_view where, int64 amount);

// An amount as that table writes it: shortened, or in big blinds.
std::string ChipText(int64 gcKey, int64 amount, MoneyType moneyType);

}  // namespace table
