/*
 * Translates between the id of a coin, its value and the text for that value. GetLinkSymbolInfo
 * finds an id by asking GetValue about one candidate after the other, so both directions agree at
 * the present bet.
 */
#include "slots/machines/1052/coins/link_symbol_manager_1052.h"

#include "slots/framework/base/string_utils.h"
#include "slots/framework/info/slot_machine_utils.h"

namespace slots::machine1052 {
namespace {

constexpr int32 kFirst = 11, kFirstSticky = 22, kStickyWheel = 33, kWheel = 34, kAmounts = 6;

}  // namespace

// An id that isn't a number reads as 0 and so doesn't stay.
bool LinkSymbolManager1052::IsSticky(const std::string& id) {
    const int32 number = std::atoi(id.c_str());
    return number >= kFirstSticky && number <= kStickyWheel;
}

int64 LinkSymbolManager1052::GetValue(const std::string& id) const {
    const int32 number = std::atoi(id.c_str());
    if (number < kFirst || number > kWheel) return 0;
    if (IsWheelType(id)) return RespinInfo::kWheel;
    const int32 kind = number - (IsSticky(id) ? kFirstSticky : kFirst);
    // Jackpots become negative values: 17 is kind 6 and gives -1, 21 is kind 10 and gives -5. With
    // a badge, 28 is kind 6 too and also gives -1.
    if (kind >= kAmounts) return kAmounts - 1 - kind;
    const auto& coins = info.DirectPayData;  // in hundredths of the total bet
    const auto found = std::find(coins.syms.begin(), coins.syms.end(), number);
    const size_t place = size_t(found - coins.syms.begin());
    // Multiplied before it is divided: 25 hundredths of a bet of 50 give 12, where 50 / 100 first
    // would give 0.
    return place < coins.pays.size() ? coins.pays[place] * info.CurrentTotalBet() / 100 : 0;
}

std::string LinkSymbolManager1052::GetLinkSymbolInfo(int64 value, bool isSticky) const {
    if (value == RespinInfo::kWheel) return std::to_string(isSticky ? kStickyWheel : kWheel);
    const int32 first = isSticky ? kFirstSticky : kFirst;
    for (int32 kind = 0; kind < kFirstSticky - kFirst; ++kind)
        if (const std::string id = std::to_string(first + kind); GetValue(id) == value) return id;
    return std::to_string(first);  // of another bet: a coin all the same
}

std::string LinkSymbolManager1052::ValueText(int64 value) {
    constexpr const char* kJackpots[] = {"grand", "mega", "major", "minor", "mini"};
    if (value >= 0) {
        KMBOption option = StringUtils::GeneralKMBOption();
        option.minLength = 3;
        option.ignorZeroDecimalPoint = true;
        return StringUtils::ToKMB(SlotMachineUtils::CurrencyExchange(value), option);
    }
    // A negative grade turns into a huge unsigned number, so the one comparison below refuses both
    // ends and the text stays empty.
    const size_t grade = size_t(RespinInfo::GradeOf(value));
    return grade < std::size(kJackpots) ? kJackpots[grade] : "";
}

}  // namespace slots::machine1052
