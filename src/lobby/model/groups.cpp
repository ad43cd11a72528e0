/*
 * Works out what a row of the group lists says and whether a group passes a filter. The group's
 * service decides the currency of its amounts and the seat count behind a tag. A recommendation
 * compares the group with the option found for the player's balance, and a race mark depends on
 * the order of the races.
 */
#include "lobby/model/groups.h"

#include <algorithm>
#include <sstream>

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/text/amounts.h"
#include "engine/data/numbers.h"
#include "net/packets/lobby/shared/rankings.h"

namespace lobby {
namespace {

// Tag 1 is 6 seats, or 4 in an all-in-or-fold service, which has no size for tag 2. The result is
// 0 where a tag has no size.
int SeatsOfTag(const Service& service, int32_t tag) {
    constexpr int kUsual[] = {2, 6, 9}, kAllInOrFold[] = {2, 4, 0};
    if (tag < 0 || tag > 2) return 0;
    return (service.IsAllInOrFold() ? kAllInOrFold : kUsual)[tag];
}

bool IsListed(int32_t option, const std::string& numbers) {
    // Whole numbers are compared, so 1 isn't found in "12,15".
    std::istringstream list(numbers);
    for (std::string number; std::getline(list, number, ',');)
        if (engine::NumberOr0<int32_t>(number) == option) return true;
    return false;
}

}  // namespace

Title TitleOf(const std::string& name) {
    if (name.find("Recommend") == name.npos) return {name, false};
    const size_t gap = name.find('_');
    if (gap == name.npos) return {name, true};
    // The title lies between the first underscore and the next: "Recommend_Harbour_2" gives
    // "Harbour".
    const std::string rest = name.substr(gap + 1);
    return {rest.substr(0, rest.find('_')), true};
}

std::string BlindsText(int64_t small_blind, int64_t big_blind, app::MoneyType money) {
    return app::DisplayChipText(small_blind, money) + "/" + app::DisplayChipUnitText(big_blind, money);
}

std::string BlindsText(const Group& group) {
    return BlindsText(group.sb, group.bb, ServiceOf(group.si_no).money);
}

std::string BuyInText(const Group& group) {
    return app::DisplayChipText(group.min_buyin, ServiceOf(group.si_no).money);
}

bool IsRecommended(const Group& group) {
    using packets::_e_currency;
    const int64_t balance = app::AccountManager::Instance()->GetCurrency(
        ServiceOf(group.si_no).ForPokerChips() ? _e_currency::poker_chip : _e_currency::gold);
    const auto* section = app::DataManager::Instance()->GetRecommendOption(group.si_no, balance, false);
    // Without an option for this balance nothing is recommended; otherwise both the buy-in and the
    // size have to match.
    return section && section->min_buyin == group.min_buyin && section->max_seat == group.max_seat;
}

bool PassesTags(const Group& group, const std::vector<int32_t>& tags) {
    const Service& service = ServiceOf(group.si_no);
    return tags.empty() || std::any_of(tags.begin(), tags.end(), [&](int32_t tag) {
               // A size of 0 is ruled out first, as it would match the 0 that SeatsOfTag gives for
               // an unknown tag.
               return group.max_seat != 0 && SeatsOfTag(service, tag) == group.max_seat;
           });
}

int GetIconIndex(const RakeRaces& races, const Group& group) {
    for (const auto& race : races) {
        const int mark = int(race.channel_type);
        // An empty list of ids stands for all groups. Such a race with mark 0 is passed over, and
        // the search goes on.
        if (race.channel_id_list.empty()) {
            // A race for all groups leaves out the tables for two.
            if (mark != 0) return group.max_seat < 3 ? 0 : mark;
        } else if (IsListed(group.game_option_No, race.channel_id_list)) {
            return mark;
        }
    }
    return 0;
}

}  // namespace lobby
