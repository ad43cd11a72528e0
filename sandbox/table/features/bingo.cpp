/*
 * Keeps a board of sixteen cards for each seat and plays it along with the hands. Renew deals a
 * board and shows it to its player, BeforeResult marks the hole cards and pays the lines, and
 * AfterHand replaces boards that have paid or run out of tries. That last step waits until clients
 * have shown the result, so players still see the line that won. All of it works on `boards_`,
 * where a board must be dealt before it is marked or counted.
 */
#include "sandbox/table/features/bingo.h"
#include "net/packets/game/jackpots.h"
#include "sandbox/server/world.h"
#include "sandbox/table/bank.h"
#include "sandbox/table/poker_table.h"

// At all-in-or-fold tables of more than two seats, hole cards that were not folded mark the board of their
// player. A line pays, and a board lasts for a number of hands.
namespace sandbox {
namespace {

using namespace packets;
using Code = _e_gcs_err_t;

constexpr int kCells = 16;
constexpr int32 kTries = 30;
constexpr int32 kHandsBeforeReset = 3;

struct Line {
    int first, step;
};
// The cells are numbered row by row, four to a row: step 1 is a row, step 4 a column, and the last
// two are the diagonals 0, 5, 10, 15 and 3, 6, 9, 12.
constexpr Line kLines[] = {{0, 1}, {4, 1}, {8, 1}, {12, 1}, {0, 4}, {1, 4}, {2, 4}, {3, 4}, {0, 5}, {3, 3}};

struct Board {
    List<_s_bingo_board_config> cells;
    int32 tries = kTries;
    int32 hands_before_reset = kHandsBeforeReset;

    // Needs a dealt board. A default one has no cells, and the indices here go up to 15.
    int64 Lines() const {
        return std::ranges::count_if(kLines, [&](const Line& line) {
            for (int i = 0; i < 4; ++i)
                if (!cells[size_t(line.first + i * line.step)].flag) return false;
            return true;
        });
    }
};

class Bingo : public Feature {
public:
    using Feature::Feature;

    void OnSeated(Seat& seat) override {
        if (IsPlayed()) Renew(seat);
    }

    void BeforeCards(HandInPlay& play) override {
        if (!IsPlayed()) return;
        for (const Hand::Player& player : play.hand().Players()) {
            if (play.Wishes(Wish::Bingo) && player.seat == play.cast().hero) {
                // The hero's own hole cards become what the first row lacks, so it is complete
                // once they are marked.
                Renew(play.SeatOf(player), player.cards);
            } else if (!boards_.contains(player.seat)) {
                Renew(play.SeatOf(player));
            }
        }
    }

    void BeforeResult(HandInPlay& play) override {
        if (!IsPlayed()) return;
        P_Bingo_Board_Prize_INFO prizes;
        for (const Hand::Player& player : play.hand().Players()) {
            if (!play.StillSits(player)) continue;
            const Seat& seat = play.SeatOf(player);
            // A folded hand marks nothing but still uses up one of the tries.
            Mark(seat, player.folded ? Cards() : player.cards);
            const int64 lines = std::min(boards_[seat.index].Lines(), kBingoMostLines);
            if (lines == 0) continue;
            // Two lines at a big blind of 200 pay 2 * 5 * 200 = 2,000.
            const int64 prize = lines * kBingoLineInBlinds * table_.stakes.big_blind;
            PayPrize(*seat.user, table_.currency(), prize);
            auto& won = seat.user->parts.Get<AllInOrFoldPrizes>();
            won.bingo_chips += prize;
            ++won.bingos;
            play.notes.prizes.push_back({player.seat, _e_game_log_code::bingo_winner, prize});
            prizes.list_data.push_back({seat.user->number, seat.index, prize});
        }
        // One message names all winners of the hand.
        if (!prizes.list_data.empty()) table_.ring().ToAll(prizes);
    }

    void AfterHand() override {
        for (const auto& [index, board] : boards_) {
            const Seat& seat = table_.ring().seats[size_t(index)];
            // Renew assigns to a key that is already there, so the loop over the map stays valid.
            if (seat.user && (board.tries == 0 || board.Lines() > 0)) Renew(seat);
        }
    }

    void Describe(P_Table_Data_INFO& table, const Seat* own) override {
        // Asks with contains first, since the index operator would add a board without cells.
        if (!own || !boards_.contains(own->index)) return;
        const Board& board = boards_[own->index];
        table.bingo_board_config_list = board.cells;
        table.remain_try_limit_count = board.tries;
        table.remain_reset_enable_count = board.hands_before_reset;
    }

    void OnReset(Watcher& watcher, const P_Bingo_Board_Reset_REQ&) {
        const Seat* seat = table_.ring().SeatOf(watcher.user);
        if (Respond(watcher, P_Bingo_Board_Reset_RES(), Check(seat))) Renew(*seat);
    }

private:
    bool IsPlayed() const { return table_.ring().seats.size() > 2; }

    Code Check(const Seat* seat) const {
        if (!seat) return Code::not_sitdown;
        const auto board = boards_.find(seat->index);
        // Refused without a board, and also on the last try, after which AfterHand deals a new one
        // anyway.
        if (board == boards_.end() || board->second.tries < 2) return Code::bingo_reset_error;
        // The count starts at 3 and falls by one with each marked hand, so a reset is open from
        // the third hand on.
        return board->second.hands_before_reset > 0 ? Code::bingo_reset_play_count_error : Code::no_error;
    }

    // The `missing` cards are all that the first row lacks.
    void Renew(const Seat& seat, const Cards& missing = {}) {
        Board& board = boards_[seat.index] = {};
        Deck deck(table_.Draw(UINT64_MAX), missing);
        // With two missing cards, cells 0 and 1 are open while 2 and 3 start marked. Without any,
        // the whole board starts open.
        for (int8 i = 0; i < kCells; ++i)
            board.cells.push_back(
                {i, uint16(deck.Deal()), !missing.empty() && i >= std::ssize(missing) && i < 4});
        P_Bingo_Board_Init_INFO info;
        info.list_data = board.cells;
        info.try_limit_count = board.tries;
        info.reset_enable_count = board.hands_before_reset;
        table_.ring().ToPlayer(seat, info);
    }

    void Mark(const Seat& seat, const Cards& cards) {
        Board& board = boards_[seat.index];
        P_Bingo_Board_Change_INFO info;
        for (auto& cell : board.cells) {
            // A cell marked in an earlier hand is skipped, so the message lists new marks only.
            if (cell.flag || !std::ranges::count(cards, cell.bingo_number)) continue;
            cell.flag = true;
            info.list_data.push_back(cell.bingo_index);
        }
        // Counts down even when no card fits, and the message goes out all the same to carry both
        // counters.
        info.try_limit_count = --board.tries;
        info.reset_enable_count = board.hands_before_reset = std::max(board.hands_before_reset - 1, 0);
        table_.ring().ToPlayer(seat, info);
    }

    std::map<int, Board> boards_;  // by seat
};

const FeatureKind bingo_kind(FeatureOrder::Prizes, Games::AllInOrFold, MakeFeature<Bingo>);
const Answers<PokerTable, Watcher> bingo_rows{AnswerBy(&Bingo::OnReset)};

}  // namespace
}  // namespace sandbox
