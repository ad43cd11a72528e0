/*
 * Rebuilds one hand from a flat list of coded records. Reader goes through them once, in order,
 * and fills a JackpotHand; cards, labels and results reach only players added by an earlier
 * record, so the order of the list matters. The finished hand then tells where a player sits when
 * the ring is turned to the winner, and which hole cards to dim.
 */
#include "table/jackpots/jackpot_hand.h"

#include <algorithm>

#include "app/text/hands.h"
#include "engine/data/numbers.h"
#include "handeval/hand_evaluator.h"
#include "handhistory/model/amounts.h"
#include "handhistory/model/labels.h"

namespace table {
namespace {

using Kind = JackpotHand::Kind;

// Values of c_no. 135 to 142 are used as a range, and 250 to 252 equal values of BBJSTATE, which
// ReadBadBeat relies on when it casts.
enum Code {
    kHandNumber = 1,
    kTitle = 3,
    kSeat = 4,
    kHoleCards = 11,
    kFirstMadeHand = 135,
    kLastMadeHand = 142,
    kBoard = 204,
    kLabels = 232,
    kBadBeatWinner = 250,
    kOpponent = 251,
    kBystander = 252,
    kAllInOrFoldWinner = 302,
};
constexpr int32 kPotWon[] = {205, 206, 216, 217};
constexpr int32 kFirstSeat = 10061, kSeats = 9;
constexpr size_t kBoardCards = 5, kMostHoleCards = 4;

// One element of the list. A member may be missing or null, and a number may come as a text.
struct Record {
    explicit Record(const engine::Json& json) : json_(json) {}
    std::string Text(const char* member) const { return engine::MemberText(json_, member); }
    int64 Number(const char* member) const { return engine::NumberOr0<int64>(Text(member)); }

private:
    // Only a reference, so a Record must not outlive the list element it was made from.
    const engine::Json& json_;
};

class Reader {
public:
    Reader(JackpotHand& hand, int64 subject) : hand_(hand), subject_(subject) {}

    void Read(const Record& record) {
        const int64 code = record.Number("c_no");
        if (code == kHandNumber) hand_.handNumber = record.Text("str1");
        if (code == kTitle) hand_.title = record.Text("str1");
        if (code == kSeat) AddPlayer(record);
        if (code == kBoard) AddBoard(app::GetCardIndex(record.Text("str1")));
        if (code == kLabels) ReadLabels(record.Text("str1"));
        if (code == kAllInOrFoldWinner && hand_.kind == Kind::AllInOrFold) SetWinner(record);
        // Several players can have this record, but only the subject's sets winner and prize. If
        // there is none, winner stays -1.
        if (code == kBadBeatWinner && hand_.kind == Kind::BadBeat && record.Number("ui_no") == subject_)
            SetWinner(record);

        JackpotUserInfo* player = Player(record.Number("ui_no"));
        if (player && code == kHoleCards) {
            player->holeCards = app::GetCardIndex(record.Text("str2"));
            player->holeCards.resize(std::min(player->holeCards.size(), kMostHoleCards));
        }
        if (player && hand_.kind == Kind::BadBeat) ReadBadBeat(record, code, *player);
    }

private:
    // The cast is valid because hand_ refers to a non-const hand. The pointer holds only until the
    // next AddPlayer, which may move the players.
    JackpotUserInfo* Player(int64 number) { return const_cast<JackpotUserInfo*>(hand_.Find(number)); }

    void AddPlayer(const Record& record) {
        const int64 code = record.Number("cs_no1");
        // Codes 10061 to 10069 give seats 0 to 8, so 10064 is seat 3. With another code the player
        // is still added, but with seat -1.
        const bool seated = code >= kFirstSeat && code < kFirstSeat + kSeats;
        hand_.players.push_back(
            {record.Number("ui_no"), record.Text("str1"), seated ? int32(code - kFirstSeat) : -1});
    }

    // All-in-or-fold records repeat the board from its first card; those of a bad beat add to it.
    void AddBoard(const std::vector<uint16>& cards) {
        std::vector<uint16>& board = hand_.board;
        if (hand_.kind == Kind::AllInOrFold) {
            // A record of three cards sets places 0 to 2, and a later one of five writes all five.
            // A shorter record after a longer one leaves the remaining cards alone.
            const size_t count = std::min(cards.size(), kBoardCards);
            board.resize(std::max(board.size(), count));
            std::copy_n(cards.begin(), count, board.begin());
            return;
        }
        // With five cards on the board, one more makes 5 + 1 = 6 and marks a later run. The flag
        // stays set, so from then on no card is added and ReadBadBeat takes no more made hands or
        // pots.
        later_run_ |= board.size() + cards.size() > kBoardCards;
        if (!later_run_) board.insert(board.end(), cards.begin(), cards.end());
    }

    void ReadLabels(const std::string& text) {
        for (JackpotUserInfo& player : hand_.players)
            handhistory::ReadLabel(text, player.userNumber, player.label, player.nation);
    }

    void SetWinner(const Record& record) {
        hand_.winner = record.Number("ui_no");
        hand_.winnerName = record.Text("str1");
        hand_.prize = handhistory::ReadAmount(record.Text("str2"));
    }

    void ReadBadBeat(const Record& record, int64 code, JackpotUserInfo& player) {
        // The state is set ahead of the check for a later run, so it is taken from records of each
        // run. Among the winners the subject becomes winner1 and the others winner2.
        if (code == kBadBeatWinner)
            player.state = player.userNumber == subject_ ? BBJSTATE::winner1 : BBJSTATE::winner2;
        if (code == kOpponent || code == kBystander) player.state = BBJSTATE(code);
        const bool won = std::count(std::begin(kPotWon), std::end(kPotWon), code) > 0;
        if (later_run_ || !(won || (code >= kFirstMadeHand && code <= kLastMadeHand))) return;
        player.madeHand =
            app::GetHandString(int(record.Number("cs_no2")), record.Text(won ? "str4" : "str2"), false);
        // A later made-hand record may replace the text, but it does not take back a pot already
        // won.
        player.wonPot |= won;
    }

    JackpotHand& hand_;
    const int64 subject_;
    bool later_run_ = false;  // the records speak of a second board from here on
};

}  // namespace

JackpotHand JackpotHand::Read(const engine::Json& list, Kind kind, int64 subject) {
    JackpotHand hand{kind};
    Reader reader(hand, subject);
    if (list.is_array())
        for (const engine::Json& record : list) reader.Read(Record(record));
    return hand;
}

const JackpotUserInfo* JackpotHand::Find(int64 userNumber) const {
    const auto found = std::find_if(players.begin(), players.end(),
                                    [&](const auto& player) { return player.userNumber == userNumber; });
    return found == players.end() ? nullptr : &*found;
}

int32 JackpotHand::DisplaySeat(const JackpotUserInfo& player, int32 seatCount) const {
    if (player.seat < 0 || player.seat >= seatCount) return -1;
    const JackpotUserInfo* first = Find(winner);
    // With the winner in seat 3 of 4, seat 3 gives (3 - 3 + 4) % 4 = 0 and seat 0 gives (0 - 3 +
    // 4) % 4 = 1; adding seatCount keeps the sum from going below zero. If the winner is not among
    // the players, nothing is turned.
    const int32 turn = first ? std::clamp(first->seat, 0, seatCount - 1) : 0;
    return (player.seat - turn + seatCount) % seatCount;
}

bool JackpotHand::IsDimmed(const JackpotUserInfo& player, size_t card) const {
    if (kind != Kind::BadBeat) return false;
    // Hands of up to two cards are dimmed whole or not at all; only larger ones are evaluated card
    // by card. `card` must be a valid index, as it is used unchecked below.
    if (player.holeCards.size() <= 2) return player.state == BBJSTATE::rest_of_player;
    if (player.state == BBJSTATE::none || player.state == BBJSTATE::rest_of_player) return true;
    handeval::_s_rank_res rank;
    handeval::HandEvaluator::OM_Calc_Rank(
        {{player.holeCards.begin(), player.holeCards.end()}, {board.begin(), board.end()}}, rank);
    return std::count(rank.cCardMade.begin(), rank.cCardMade.end(), player.holeCards[card]) == 0;
}

}  // namespace table
