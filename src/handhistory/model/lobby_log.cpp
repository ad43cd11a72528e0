/*
 * Turns the logged rows of one hand into a Hand in a single pass, in the order of the log. A row
 * is first tried as a marker; if it is none, it is read for the table and then, when its user is
 * known by then, for that player. Money is summed in hundredths and divided by 100 only when it is
 * handed out. Positions, wins, the viewer's change and the decision about the runs wait until the
 * rows are through, since they rest on sums and blinds from the whole log.
 */
#include <map>

#include "app/text/amounts.h"
#include "handhistory/model/amounts.h"
#include "handhistory/model/hand_builder.h"
#include "handhistory/model/positions.h"
#include "handhistory/model/read_hand.h"
#include "net/packets/lobby/shared/account.h"

namespace handhistory {
namespace {

using LobbyRow = packets::_s_game_history_depth_3_data;

// The service writes these too; the enumeration doesn't name them.
constexpr int32 kOtherFold = 147, kTournamentChange = 151;

// Both ends belong to the range, so a single code is written as {5, 5}.
struct CodeRange {
    int32 first, last;
    bool Has(int32 code) const { return code >= first && code <= last; }
};

// The ranges must not overlap: ReadAction looks through the whole table, so the last match would
// win.
constexpr std::pair<CodeRange, Action::Kind> kLobbyActions[] = {
    {{5, 5}, Action::Kind::SmallBlind},
    {{6, 6}, Action::Kind::BigBlind},
    {{8, 9}, Action::Kind::Post},
    {{240, 240}, Action::Kind::Straddle},
    {{241, 242}, Action::Kind::NoLookAllIn},
    {{101, 102}, Action::Kind::Bet},
    {{103, 104}, Action::Kind::Call},
    {{105, 106}, Action::Kind::Raise},
    {{107, 110}, Action::Kind::AllIn},
    {{111, 112}, Action::Kind::Check},
    {{113, 114}, Action::Kind::Fold},
    {{kOtherFold, kOtherFold}, Action::Kind::Fold},
};
// Bookkeeping, which stands in no street and no showdown.
constexpr CodeRange kNeverListed[] = {{11, 11},   {16, 29},   {119, 134}, {202, 202},
                                      {204, 204}, {207, 207}, {209, 210}, {226, 235}};
// 207 is also in kNeverListed, so ReadAboutPlayer has to read the winning hand before it leaves
// such a row.
constexpr CodeRange kWinningHands[] = {{205, 208}, {214, 219}};

template <size_t kCount>
bool IsAmong(const CodeRange (&ranges)[kCount], int32 code) {
    return std::ranges::any_of(ranges, [&](const CodeRange& range) { return range.Has(code); });
}

// Of "Sit & Go 500 GTD" a table of six keeps "500"; of "Buy-in 10 USD" a table of three first
// loses the last word and then keeps "10". A title without the opening words, or another table
// size, gives an empty text.
std::string BuyInOf(std::string_view title, Sub table_size) {
    const auto after = [&](std::string_view words) {
        const size_t at = title.find(words);
        return at == title.npos ? "" : title.substr(at + words.size());
    };
    if (table_size == Sub::max_6) {
        const std::string_view rest = after("Sit & Go ");
        return std::string(rest.substr(0, rest.find(" GTD")));
    }
    title = title.substr(0, title.rfind(' '));
    return std::string(table_size == Sub::max_3 ? after("Buy-in ") : "");
}

// Serves one hand: the sums start at 0 and are not reset, and the record is held by reference, so
// it must outlive the reader.
class LobbyLogReader : HandBuilder {
public:
    LobbyLogReader(const packets::_s_game_history_depth_2_data& record, int32 game_type, int64 viewer)
        : HandBuilder(record.hand_no, game_type, viewer), record_(record) {}

    Hand Read() {
        hand_.time = engine::ReadDate(record_.datetime);
        hand_.viewer_was_cared_for = record_.bbc_action == 1;
        for (const LobbyRow& row : record_.datas) {
            // The marker gets the pot as it stands before this row, in whole units, and a row
            // taken as a marker isn't read any further.
            if (PassMarker(Sub(row.sub_code_no_1), row.str_1, pot_ / 100)) continue;
            ReadAboutTable(row);
            if (ActionUserInfo* player = Player(row.user_no)) ReadAboutPlayer(row, *player);
        }
        GivePositions();
        for (ActionUserInfo& player : hand_.players) player.win = win_hundredths_[player.user_no] / 100;
        if (ActionUserInfo* own = Player(hand_.viewer)) own->change = OwnChange();
        // Even a single board was stored as a run, so the runs are dropped unless the count or a
        // showdown row says that there were several.
        if (record_.rit_cnt < 2 && !run_twice_) hand_.runs.clear();
        return Finish();
    }

private:
    void ReadAboutTable(const LobbyRow& row) {
        switch (Log(row.code_no)) {
            case Log::stage_start:
            case Log::stage_start_ante:
                ReadStakes(row.str_2);
                break;
            case Log::stage_dealer_info:
                // This row has to come before the seats, whose test for the dealer uses the
                // number.
                dealer_seat_ = ReadAmount(row.str_2);
                hand_.buy_in = BuyInOf(row.str_1, Sub(row.sub_code_no_1));
                break;
            case Log::stage_start_gamer_info:
                Seat(row.user_no, row.str_1);
                stacks_[row.user_no] = ReadHundredths(row.str_2, AmountIn::Digits);
                // Seat codes count on from seat_1, so dealer seat 3 is seat_1 + 2. If no seated
                // player matches, the button stays dead.
                if (row.sub_code_no_1 == int64(Sub::seat_1) - 1 + dealer_seat_) dead_dealer_ = false;
                break;
            case Log::board_card_info:
                hand_.board = ReadCards(row.str_1, kBoardCards);
                // hand_.board ends as the last board logged, while the runs get the boards in
                // order, up to kMostRuns.
                if (boards_ < kMostRuns) RunAt(boards_++).board = hand_.board;
                break;
            case Log::rit_result_pot_rake_info:
                // The log counts runs from 1 and run_ from 0; a number out of range leaves run_ as
                // it was.
                if (const int64 run = ReadAmount(row.str_1); run >= 1 && run <= int64(kMostRuns))
                    run_ = run - 1;
                break;
            case Log::rit_showdown_show_info:
                run_twice_ = true;
                break;
            case Log::user_img_Info:
                ReadLabels(row.str_1);
                break;
            default:
                break;
        }
    }

    // The switch and the tests after it are separate, so one row can take effect in several of
    // them. An ante leaves at once, and bookkeeping leaves before it can reach the showdown or the
    // actions.
    void ReadAboutPlayer(const LobbyRow& row, ActionUserInfo& player) {
        const auto code = Log(row.code_no);
        const int64 amount = ReadAmount(row.str_2);
        switch (code) {
            case Log::ante_info:
                return ReadAnte(row);
            case Log::deal_pocket_info:
                player.cards = ReadCards(row.str_2, kMostHoleCards);
                break;
            case Log::return_info_1:
            case Log::return_info_2:
                // What is returned to a player is taken out of the pot again.
                Add(pot_, -ReadHundredths(row.str_2));
                break;
            case Log::str_N:
                if (row.str_2.find("You won") != row.str_2.npos) AddWin(player, row.str_2);
                break;
            case Log::showdown_show_info_4:
            case Log::showdown_show_info_5:
                AddWin(player, row.str_2);
                break;
            case Log::bbc_accept:
            case Log::bbc_decline:
                AddCareDecision(row.user_no, code == Log::bbc_accept, row.str_2);
                break;
            case Log::showdown_bbc_show_info:
                player.care = WholeUnits(ReadAmount(row.str_2, AmountIn::Digits));
                break;
            case Log::jackpot_winner:
                player.jackpot = amount;
                break;
            case Log::bingo_winner:
                player.bingo = amount;
                break;
            case Log::bounty_winner:
                Add(bounties_[row.user_no], amount);
                player.bounty = WholeUnits(bounties_[row.user_no]);
                break;
            default:
                break;
        }
        if (IsBadBeatShare(code)) AddBadBeatShare(code, row.user_no, row.str_2);
        if (row.code_no == kTournamentChange && row.user_no == hand_.viewer) own_change_ = amount;
        if (IsAmong(kWinningHands, row.code_no)) ReadWinningHand(row, player);
        if (IsAmong(kNeverListed, row.code_no)) return;
        if (in_showdown_) AddToShowdown(row.user_no);
        ReadAction(row, amount);
    }

    void ReadAnte(const LobbyRow& row) {
        const int64 ante = ReadHundredths(row.str_2, AmountIn::Digits);
        Add(antes_, ante);
        Add(pot_, ante);
        // An ante that takes the whole stack is also listed as an all-in: with a stack of 500 and
        // an ante of 500, both in hundredths, the entry has the amount 5.
        if (ante >= stacks_[row.user_no])
            hand_.blinds.push_back({row.user_no, Action::Kind::AllIn, ante / 100});
    }

    void ReadAction(const LobbyRow& row, int64 amount) {
        Action action{row.user_no};
        for (const auto& [codes, kind] : kLobbyActions)
            if (codes.Has(row.code_no)) action.kind = kind;
        if (action.HasAmount()) action.amount = amount;
        if (action.HasAmount()) Add(pot_, ReadHundredths(row.str_2));
        // The text about time chips moves with the kind: str_4 when the action has an amount, else
        // str_3.
        if (CodeRange{101, 114}.Has(row.code_no))
            action.time_chips = TimeChipsIn(action.HasAmount() ? row.str_4 : row.str_3);
        if (action.IsBlind()) hand_.blinds.push_back(action);
        AddAction(action);
    }

    void AddWin(ActionUserInfo& player, std::string_view amount) {
        player.won = true;
        // Wins of 1050 and 250 hundredths add up to 1300, which Read hands out as 13; dividing
        // each first would give 12.
        Add(win_hundredths_[player.user_no], ReadHundredths(amount));
    }

    void ReadWinningHand(const LobbyRow& row, ActionUserInfo& player) {
        const MadeHand made{row.sub_code_no_2, row.str_4};
        if (made.code != 0) player.made = made;
        // run_ is -1 until a row names a run, so a hand without runs gets no run wins.
        if (run_ >= 0) AddRunWin(size_t(run_), {row.user_no, ReadAmount(row.str_3, AmountIn::Digits), made});
    }

    // The seats are logged from the small blind on.
    void GivePositions() {
        const auto paid = [&](Action::Kind kind, int64 user_no) {
            return std::ranges::any_of(hand_.blinds, [&](const Action& blind) {
                return blind.kind == kind && (user_no == 0 || blind.user_no == user_no);
            });
        };
        const size_t count = hand_.players.size();
        const bool dead_small_blind = !paid(Action::Kind::SmallBlind, 0);
        for (size_t i = 0; i < count; ++i) {
            const int64 user_no = hand_.players[i].user_no;
            Sub position = PositionAt(i, count, dead_small_blind, dead_dealer_);
            // What was paid overrules the table of positions. The later lines win, so a player
            // with both blinds counts as the small blind.
            if (count == 3 && paid(Action::Kind::Post, user_no)) position = Sub::seat_pos_co;
            if (paid(Action::Kind::BigBlind, user_no)) position = Sub::seat_pos_bb;
            if (paid(Action::Kind::SmallBlind, user_no)) position = Sub::seat_pos_sb;
            hand_.players[i].position = int32(position);
        }
    }

    // Only the hands of ring games come with their result.
    int64 OwnChange() const {
        // Without a win_loss text the change is the one from the viewer's kTournamentChange row,
        // or 0. Gold is divided by 100, so 1250 becomes 12.
        const int64 change = record_.win_loss.empty() ? own_change_ : ReadAmount(record_.win_loss);
        return app::GetGameType(hand_.game_type) == app::MoneyType::Gold ? change / 100 : change;
    }

    const packets::_s_game_history_depth_2_data& record_;
    std::map<int64, int64> stacks_, win_hundredths_;  // by user, in hundredths
    std::map<int64, int64> bounties_;                 // by user, as sent
    int64 pot_ = 0;                                   // in hundredths, so that fractions add up
    int64 own_change_ = 0, dealer_seat_ = 0;
    bool dead_dealer_ = true, run_twice_ = false;
    size_t boards_ = 0;
    int64 run_ = -1;  // whose results the rows tell now
};

}  // namespace

Hand ReadLobbyHand(const packets::_s_game_history_depth_2_data& record, int32 game_type, int64 viewer) {
    return LobbyLogReader(record, game_type, viewer).Read();
}

}  // namespace handhistory
