// The words that all of the table's code shares.
#pragma once

#include <memory>

#include "app/enums.h"
#include "net/packets/core/types.h"

namespace table {

using packets::int16;
using packets::int32;
using packets::int64;
using packets::int8;
using packets::uint16;
using packets::uint32;
using packets::uint8;

using app::MoneyType;
using app::RunItTwiceBoard;
using app::SeatRingType;

struct Card;
struct SeatInfo;
struct TableInfo;
struct UserInfo;

using TablePtr = std::shared_ptr<TableInfo>;
using SeatPtr = std::shared_ptr<SeatInfo>;
using UserPtr = std::shared_ptr<UserInfo>;

}  // namespace table
