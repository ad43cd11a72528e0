/*
 * Shows how a player is doing at a table. SetUserInfo() draws the percentages and the call time
 * from the seat, then sends the request that fits the table's game; the Set_Info() overload for
 * the reply's type fills in the lines. FollowHands() repeats the request quietly whenever the hand
 * number changes. SetUserInfo() has to come before the replies, since it sets the currency in
 * which they are written.
 */
#include "profile/player/view/my_game_setting.h"

#include "app/game_kind.h"
#include "app/text/amounts.h"
#include "app/text/durations.h"
#include "app/text/term.h"
#include "engine/content/terms.h"
#include "engine/data/text_pattern.h"
#include "net/session/send.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/model/user_info.h"

namespace profile {
namespace {

using namespace packets;
using app::MoneyType;

// The order matters: AskForResult() uses these values as indexes into its table of requests.
enum class GameAtTable { None, Ring, SitAndGo, Tournament, PickAndGo, AllInOrFold };

// Names the game whose request a table understands. None means that nothing is asked.
GameAtTable GameOf(const table::TableInfo& table) {
    using enum tour::_e_tour_type;
    const _e_si_no game = table.mSiNumber;
    if (app::IsRingGame(game)) return GameAtTable::Ring;
    if (app::IsAOFGame(game)) return GameAtTable::AllInOrFold;
    if (!app::IsTounamentGame(game)) return GameAtTable::None;
    // PLO tournaments count as Tournament whatever their tour type, so this comes before the
    // switch.
    if (app::IsPLOGame(game)) return GameAtTable::Tournament;
    switch (table.mTourType) {
        case sng_game:
            return GameAtTable::SitAndGo;
        case png_game:
            return GameAtTable::PickAndGo;
        case mtt_game:
        case mtt_game_poker_chip:
            return GameAtTable::Tournament;
        default:
            return GameAtTable::None;
    }
}

// A tournament's chips have no worth. Its prices are in what it is entered with.
MoneyType MoneyOf(const table::TableInfo& table) {
    // Outside tournaments only gold and poker chips are kept as a currency; other kinds are
    // written without one.
    if (table.mMoneyType != MoneyType::Tournament)
        return table.mMoneyType == MoneyType::Gold || table.mMoneyType == MoneyType::Poker_Chip
                   ? table.mMoneyType
                   : MoneyType::None;
    if (!app::IsTounamentGame(table.mSiNumber)) return MoneyType::None;
    return app::IsTableCurrencyPokerChip(table.mSiNumber) ? MoneyType::Poker_Chip : MoneyType::Gold;
}

// The requests differ in type and packet id but share user_no, which takes the user number
// narrowed to 32 bits.
template <class Request>
void AskTable(int64 gcKey, int64 user, bool quiet) {
    Request request;
    request.user_no = int32(user);
    session::SendRequest(gcKey, request, Request::kPid, nullptr, quiet);
}

void AskForResult(const table::TableInfo& table, int64 user, bool quiet) {
    // One entry for each GameAtTable value, in the same order. A new game needs its entry at the
    // same place.
    constexpr void (*kRequests[])(int64, int64, bool) = {
        nullptr,
        AskTable<P_RG_Profile_REQ>,
        AskTable<P_SNG_Profile_REQ>,
        AskTable<P_MTT_Profile_REQ>,
        AskTable<P_PNG_Profile_REQ>,
        AskTable<P_AOF_Profile_REQ>,
    };
    if (const auto ask = kRequests[size_t(GameOf(table))]) ask(table.mGCKey, user, quiet);
}

std::string Count(int32 number) { return number < 1 ? "-" : engine::NumberText(number, "#,##0"); }

// What stays of something that can be bought so many times: a maximum below 0 is none at all.
std::string Bought(const std::string& price, int32 bought, int32 most) {
    // With a price of "500" and 2 bought, a maximum of 5 gives "500 [2/5]", a negative one "500
    // [2]", and 0 a dash.
    if (most == 0) return "-";
    return most < 0 ? fmt::format("{} [{}]", price, bought) : fmt::format("{} [{}/{}]", price, bought, most);
}

// With a maximum, re_buyin_cur_cnt is read as what is left: 5 at most and 3 now make 2 rebuys.
// Without one it is the number of rebuys itself.
int32 Rebuys(const P_MTT_Profile_RES& reply) {
    return reply.re_buyin_max_cnt > 0 ? reply.re_buyin_max_cnt - reply.re_buyin_cur_cnt
                                      : reply.re_buyin_cur_cnt;
}

}  // namespace

// Adds up entry, rebuys and re-entries. A buyin of 100 with buyin_cnt 2 makes an entry of 200; a
// re_buyin of 50 with a maximum of 3 and 1 left adds 100; re_entry_cur_cnt 3 adds two more
// entries, 400. The total is 700. The current re-entry count includes the first entry, hence the
// minus one. Add-ons are not part of the sum.
int64 TotalBuyIn(const P_MTT_Profile_RES& reply) {
    const int64 entry = reply.buyin * (reply.buyin_cnt == 2 ? 2 : 1);
    const int64 rebuys = reply.re_buyin_max_cnt == 0 ? 0 : reply.re_buyin * Rebuys(reply);
    const bool entered_again = reply.re_entry_max_cnt > 0 && reply.re_entry_cur_cnt > 0;
    return entry + rebuys + (entered_again ? entry * (reply.re_entry_cur_cnt - 1) : 0);
}

void MyGameSetting::SetUserInfo(const table::TableInfo& table, const table::UserInfo& player) {
    // Chips() writes amounts in this currency, so it is set before any reply is drawn.
    money_ = MoneyOf(table);
    _textName->Set(table.mName);
    // Removes the lines of the player shown before, until the reply brings new ones.
    ShowLines({});
    const int32 left = player.GetCurrentCallTime();
    const auto show_call_time = [this] {
        const int32 seconds = call_time_.Seconds();
        _textCallTime->Set(
            seconds < 1 ? "" : app::FillTerm("game_profile_ct", app::GetTimeStringSecond(seconds, false)));
    };
    call_time_.Start(left, left, show_call_time, {}, 1);
    if (GameOf(table) == GameAtTable::AllInOrFold)
        ShowPercents({{"profile_allin", player._allIn},
                      {"profile_ats", player._ats},
                      {"profile_fold", player._fold},
                      {"profile_fta", player._fta}});
    else
        ShowPercents({{"profile_vpip", player._vpip},
                      {"profile_pfr", player._pfr},
                      {"profile_cbet", player._cbet},
                      {"profile_3bet", player._3bet},
                      {"profile_wtsd", player._wtsd},
                      {"profile_wmsd", player._wmsd}});

    // This first request isn't quiet, while the repeated ones are.
    AskForResult(table, player._userNumber, false);
    FollowHands(table.mGCKey, table.mHandNumber, player._userNumber);
}

// Every hand changes the result.
void MyGameSetting::FollowHands(int64 gcKey, int64 hand, int64 user) {
    // Without this the timer of the player shown before would go on asking as well.
    CancelCall(follows_);
    follows_ = Every(1, [gcKey, hand, user]() mutable {
        const auto table = table::TableInfoManager::Instance()->GetTableInfoByGCKey(gcKey);
        // The exchange stores the new hand number while comparing the old one, so each change that
        // is noticed sends one request. The table is looked up by key every second, and while it
        // can't be found nothing is sent.
        if (table && std::exchange(hand, table->mHandNumber) != table->mHandNumber)
            AskForResult(*table, user, true);
    });
}

std::string MyGameSetting::Chips(int64 amount) const { return app::DisplayChipText(amount, money_); }

// The sign is put in front of a difference that isn't negative: 500 paid and 300 now give a minus
// and Chips(200). Breaking even gets a plus.
StatisticsBlock::Line MyGameSetting::WinLoss(int64 buyin, int64 now) const {
    return {"profile_win_loss", now < buyin ? "-" + Chips(buyin - now) : "+" + Chips(now - buyin)};
}

void MyGameSetting::Set_Info(const P_RG_Profile_RES& reply) {
    _textName->Set(reply.table_name);
    ShowLines({WinLoss(reply.buyin_chip, reply.cur_chip)});
}

void MyGameSetting::Set_Info(const P_AOF_Profile_RES& reply) {
    _textName->Set(reply.table_name);
    ShowLines({WinLoss(reply.buyin_chip, reply.cur_chip),
               {"profile_jackpots", Count(reply.jackpot_cnt)},
               {"profile_jackpot_prizes", Chips(reply.jackpot_chip)},
               {"profile_bingos", Count(reply.bingo_cnt)},
               {"profile_bingo_prizes", Chips(reply.bingo_chip)}});
}

std::vector<StatisticsBlock::Line> MyGameSetting::Stacks(const _s_tour_profile_data& data) const {
    // Chips() would be wrong here: money_ is what the tournament is entered with, not what is
    // played with.
    const auto stack = [](int64 chips) { return app::DisplayChipText(chips, MoneyType::None); };
    return {{"profile_largest_stack", stack(data.max_chip)},
            {"profile_smallest_stack", stack(data.min_chip)},
            {"profile_knocked_out",
             std::to_string(data.eliminate_cnt) + engine::Terms::Text("sys_notices_mans")}};
}

void MyGameSetting::ShowStacks(const _s_tour_profile_data& data) {
    _textName->Set(data.name);
    ShowLines(Stacks(data));
}

void MyGameSetting::Set_Info(const P_MTT_Profile_RES& reply) {
    _textName->Set(reply.data.name);
    const auto price = [&](int64 amount) {
        // A price below 1 is replaced by a term, so no zero amount appears.
        return amount < 1 ? engine::Terms::Text("krv_ticketbox_title") : Chips(amount);
    };
    // The re-entry line takes the first entry off the count: a current count of 3 with a maximum
    // of 5 shows [2/5]. A negative maximum gives a dash here, while for rebuys and add-ons
    // Bought() then shows the count alone.
    std::vector<Line> lines{
        {"profile_buyin", Chips(TotalBuyIn(reply))},
        {"profile_rebuy", Bought(price(reply.re_buyin), Rebuys(reply), reply.re_buyin_max_cnt)},
        {"profile_reentry", reply.re_entry_max_cnt < 1
                                ? "-"
                                : Bought(Chips(reply.buyin * reply.buyin_cnt), reply.re_entry_cur_cnt - 1,
                                         reply.re_entry_max_cnt)},
        {"profile_addon", Bought(price(reply.addon), reply.addon_cur_cnt, reply.addon_max_cnt)}};
    for (const Line& line : Stacks(reply.data)) lines.push_back(line);
    // The bounty is the eighth line and comes last, so the others keep their places without it.
    // ShowLines() draws no more lines than the layout has.
    if (reply.is_bounty_tour)
        lines.push_back({"profile_bounty", reply.bounty_chip < 1 ? "-" : Chips(reply.bounty_chip)});
    ShowLines(lines);
}

}  // namespace profile
