#pragma once

#include <string>
#include <string_view>
#include <type_traits>

#include "app/enums.h"
#include "net/packets/core/types.h"

// Chips, money and prizes as players read them. English counts in K, M, B, T and Q, all other languages in
// the myriads of East Asia.
//
// Amounts come as servers send them: gold and club chips in hundredths, everything else in whole units. Where
// a function takes the money type, it knows that; the others take whole units.
namespace app {

using packets::int32;
using packets::int64;

// --- Short: "1.5K", "1만 2345"
std::string DisplayChipText(int64 chips, MoneyType money, bool show_big_blinds = false, int64 big_blind = 0,
                            bool point = false);
std::string DisplayChipUnitText(int64 chips, MoneyType money);  // shows cents below 1
std::string DisplayBountyText(int64 chips, MoneyType money);    // no decimals, no second unit
std::string GetChipsUnit(int64 chips);
// Amounts of a hand's history are whole units, whatever was played for.
std::string HandHistoryChipText(int64 chips, bool show_big_blinds, int64 big_blind);

// --- With all digits: "1,234.56"
std::string DisplayChipTextCommmon(int64 chips, MoneyType money);

// Four digits at most, or all of them. Decimals are for English only.
std::string DisplayChipPirzeText(int64 chips, MoneyType money, bool full_size, bool decimals);

// A stack in big blinds: "25.5BB". `point` puts one behind the number. Without a big blind: "-".
std::string DisplayBBChipText(int64 chips, int64 big_blind, bool point = false);

// --- What the forms above are made of
enum class NumberUnit { kyung, jo, euk, man };  // 10^16, 10^12, 10^8, 10^4
std::string GetUnitString(NumberUnit unit);
std::string GetKRVMoney(int64 chips);    // two units
std::string GetKRVMoneyEN(int64 chips);  // one decimal, never rounded up
std::string GetKRVPrizeMoney(int64 chips);
std::string GetKRVBountyMoney(int64 chips);
// The way back from GetKRVMoney, in the same language.
int64 GetChipsFromKRVMoneyString(std::string_view text);

// --- Other sums
std::string GetMoneyUnit(int32 cents);                          // "$ 12.50"
int64 Calc_jackpot_prize(int32 rate, int64 accumulated_prize);  // the rate is in hundredths of a percent

// --- What is played for. Takes the kind of a table (_e_si_no) or of a tournament (_e_tour_type).
MoneyType GetMoneyType(int game);
MoneyType GetGameType(int game);  // tells tournament chips apart

template <class Game>
requires std::is_enum_v<Game> MoneyType GetMoneyType(Game game) { return GetMoneyType(int(game)); }
template <class Game>
requires std::is_enum_v<Game> MoneyType GetGameType(Game game) { return GetGameType(int(game)); }

}  // namespace app
