#include "net/packets/game/hand_history.h"

#include <fmt/format.h>

#include "engine/data/dates.h"
#include "sandbox/server/world.h"
#include "sandbox/table/hand_packets.h"
#include "sandbox/table/poker_table.h"
#include "sandbox/table/scenes.h"

// The last hands of a table, as rows of codes and texts.
namespace sandbox {
namespace {

using namespace packets;
using Row = P_Hnd_Hst_Data::_s_data;
using Log = _e_game_log_code;
using Sub = _e_game_log_subcode;
using Flag = _e_select_flag;

Sub ActionOf(Flag flag) {
    static const std::map<Flag, Sub> kActions{
        {Flag::CO_BTN_FOLD, Sub::action_fold},         {Flag::CO_BTN_CHECK, Sub::action_check},
        {Flag::CO_BTN_CALL, Sub::action_call},         {Flag::CO_BTN_BET, Sub::action_bet},
        {Flag::CO_BTN_RAISE, Sub::action_raise},       {Flag::CO_BTN_ALLIN, Sub::action_allin},
        {Flag::CO_BTN_ALLIN_RAISE, Sub::action_allin},
    };
    return kActions.at(flag);
}

// The rows of a hand that is over, with everybody's cards.
class Writer {
public:
    Writer(const PokerTable& table, const HandInPlay& play) : table_(table), play_(play), hand_(play.hand()) {
        for (const Hand::Player& player : hand_.Players())
            stacks_[player.seat] = player.Chips() - Gain(player);
    }

    std::vector<Row> Write(const std::map<int, int64>& straddles) {
        const Hand::Stakes& stakes = table_.stakes;
        const Sub game =
            hand_.rules().hole_cards == 4 ? Sub::game_limit_om_pot_limit : Sub::game_limit_ho_no_limit;
        const auto now = engine::FromUnixSeconds(table_.world().clock.Utc());
        rows_.push_back({Log::hnd_hst_card_title,
                         game,
                         {},
                         engine::DateText(now, "yyyy-MM-dd HH:mm:ss"),
                         Money(stakes.small_blind) + "/" + Money(stakes.big_blind),
                         std::to_string(table_.number())});
        for (const Hand::Player& player : hand_.Players())
            if (player.ante > 0) Action(player, Sub::action_ante, player.ante);
        Blinds(Hand::Blind::Small, Sub::action_blind_sb, stakes.small_blind);
        Blinds(Hand::Blind::Big, Sub::action_blind_bb, stakes.big_blind);
        Blinds(Hand::Blind::Post, Sub::action_blind_post, stakes.big_blind);
        for (const auto& [seat, chips] : straddles) {
            Row& row = Action(hand_.At(seat), Sub::none, chips);
            row.logCode = Log::hnd_hst_card_detail_straddle;
            row.str_3 = Money(chips);
        }
        Streets();
        Results();
        return rows_;
    }

private:
    std::string Money(int64 chips) const {
        if (table_.currency() != _e_currency::gold) return std::to_string(chips);
        return chips % 100 == 0 ? std::to_string(chips / 100) : fmt::format("{:.2f}", double(chips) / 100);
    }
    int64 Gain(const Hand::Player& player) const {
        return hand_.Won(player.seat) + player.granted - player.paid;
    }

    Sub PositionOf(const Hand::Player& player) const {
        if (player.blind == Hand::Blind::Small) return Sub::seat_pos_sb;
        if (player.blind == Hand::Blind::Big) return Sub::seat_pos_bb;
        const auto& players = hand_.Players();
        const auto after = (&player - &hand_.At(table_.dealer()) + std::ssize(players)) % std::ssize(players);
        return after > 3 && after + 1 == std::ssize(players) ? Sub::seat_pos_co
                                                             : Sub(int(Sub::seat_pos_btn) + after);
    }

    Row& About(const Hand::Player& player, Log code, Sub what) {
        const User& user = *play_.SeatOf(player).user;
        return rows_.emplace_back(Row{.logCode = code,
                                      .subCode_1 = PositionOf(player),
                                      .subCode_2 = what,
                                      .str_1 = user.nickname,
                                      .user_no = user.number});
    }

    Row& Action(const Hand::Player& player, Sub action, int64 chips) {
        pot_ += chips;
        Row& row = About(player, Log::hnd_hst_card_detail, action);
        row.str_2 = Money(chips);
        row.str_3 = Money(stacks_[player.seat] -= chips);
        return row;
    }

    void Blinds(Hand::Blind blind, Sub action, int64 chips) {
        for (const Hand::Player& player : hand_.Players())
            if (player.blind == blind) Action(player, action, std::min(chips, stacks_[player.seat]));
    }

    void Marker(Sub street, size_t cards) {
        const Cards board(hand_.Board().begin(), hand_.Board().begin() + int(cards));
        rows_.push_back({Log::hnd_hst_card_table_state,
                         street,
                         {},
                         CardsText(board),
                         "",
                         Money(std::min(pot_, hand_.TotalPot()))});
    }

    void Streets() {
        constexpr std::pair<Sub, size_t> kStreets[] = {{Sub::table_state_bet_first, 0},
                                                       {Sub::table_state_bet_second, 3},
                                                       {Sub::table_state_bet_third, 4},
                                                       {Sub::table_state_bet_last, 5}};
        for (int street = 0; street < 4 && kStreets[street].second <= hand_.Board().size(); ++street) {
            Marker(kStreets[street].first, kStreets[street].second);
            for (const HandInPlay::Deed& deed : play_.deeds())
                if (deed.street == Hand::Street(street))
                    Action(hand_.At(deed.seat), ActionOf(deed.flag), deed.added);
        }
    }

    void Result(const Hand::Player& player, Log code, const Cards& board, int64 won, int64 gain) {
        Row& row =
            About(player, code, player.folded ? Sub::hand_fold : HandCode(MadeHand(player.cards, board)));
        row.str_2 = CardsText(player.cards);
        row.str_3 = CardsText(board);
        row.str_4 = fmt::format("{}{} {} {}", gain < 0 ? '-' : '+', Money(std::abs(gain)), Money(won),
                                Money(play_.SeatOf(player).care));
        if (!player.folded) row.str_5 = CardsText(BestFive(player.cards, board)).substr(0, 1);
    }

    void Results() {
        Marker(Sub::table_state_show, hand_.Board().size());
        const auto& runs = hand_.Runs();
        std::string flags;
        for (const Hand::Player& player : hand_.Players()) {
            if (player.folded || runs.size() == 1)
                Result(player, Log::hnd_hst_card_summary, hand_.Board(), hand_.Won(player.seat),
                       Gain(player));
            const User& user = *play_.SeatOf(player).user;
            flags += fmt::format("{}{}:0:{}", flags.empty() ? "" : ",", user.number, user.country);
        }
        for (size_t run = 0; runs.size() > 1 && run < runs.size(); ++run) {
            for (const Hand::Player* player : hand_.Contenders()) {
                const auto share = std::ranges::find(runs[run].shares, player->seat, &Hand::Share::seat);
                const int64 won = share == runs[run].shares.end() ? 0 : share->chips;
                Result(*player, Log(int(Log::hnd_hst_card_summary_rit_1) + int(run)), runs[run].board, won,
                       won - player->paid / std::ssize(runs));
            }
        }
        Marker(Sub::table_state_end, hand_.Board().size());
        rows_.push_back({Log::hnd_hst_card_user_img_Info, {}, {}, flags});
    }

    const PokerTable& table_;
    const HandInPlay& play_;
    const Hand& hand_;
    std::map<int, int64> stacks_;  // by seat, at the row that is written
    int64 pot_ = 0;
    std::vector<Row> rows_;
};

class HandHistory : public Feature {
public:
    using Feature::Feature;

    void BeforeCards(HandInPlay& play) override {
        straddles_.clear();
        for (const Hand::Player& player : play.hand().Players())
            if (player.blind == Hand::Blind::None && player.bet > 0) straddles_[player.seat] = player.bet;
    }

    void BeforeResult(HandInPlay& play) override {
        if (records_.size() == PokerTable::kHandsOfHistory) records_.pop_front();
        Record& record = records_.emplace_back(Record{play.number(), Writer(table_, play).Write(straddles_)});
        for (const Hand::Player& player : play.hand().Players())
            if (!play.LiesOpen(player)) record.hidden.insert(play.SeatOf(player).user->number);
    }

    void AfterResult(HandInPlay&) override {
        for (const Ring::Client& client : table_.ring().clients) {
            P_Hnd_Hst_Stage_End_Info info;
            info.data = SeenBy(records_.back(), client.watcher->user);
            client.watcher->Send(info);
        }
    }

    // The request names the hands that the client has. Its popup opens with the last push, so there is one.
    void OnList(Watcher& watcher, const P_Hnd_Hst_List_REQ& request) {
        Respond(watcher, P_Hnd_Hst_List_RES());
        P_Hnd_Hst_List_INFO info;
        for (const Record& record : records_) {
            if (std::ranges::count(request.stage_no_list, record.number) > 0) continue;
            if (info.data.stage_no != 0) watcher.Send(info);
            info.data = SeenBy(record, watcher.user);
        }
        info.isListEnd = true;
        watcher.Send(info);
    }

private:
    struct Record {
        int64 number;
        std::vector<Row> rows;
        std::set<int64> hidden;  // the users whose cards weren't shown
    };

    P_Hnd_Hst_Data SeenBy(const Record& record, const User& user) const {
        P_Hnd_Hst_Data data{record.number, record.rows};
        for (Row& row : data.data_list) {
            if (row.user_no == user.number) {
                row.str_1 += " y";
            } else if (row.logCode == Log::hnd_hst_card_summary && record.hidden.contains(row.user_no)) {
                row.str_2 = table_.rules().hole_cards == 4 ? "b b b b" : "b b";
                row.str_5.clear();
                if (row.subCode_2 != Sub::hand_fold) row.subCode_2 = Sub::none;
            }
        }
        return data;
    }

    std::map<int, int64> straddles_;  // of this hand, by seat
    std::deque<Record> records_;
};

const FeatureKind kind(FeatureOrder::Rest, Games::All, MakeFeature<HandHistory>);
const Answers<PokerTable, Watcher> rows{AnswerBy(&HandHistory::OnList)};

}  // namespace
}  // namespace sandbox
