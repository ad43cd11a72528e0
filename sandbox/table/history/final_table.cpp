/*
 * Answers two /tv services, one naming the recorded hands and one giving a record as text. No hand
 * is stored: FinalHand plays it afresh from a seed made of the world's seed, the tournament and
 * the hand number, so within one world the same request brings the same cards. ReplayWriter then
 * walks through the PlayedHand in order of play, keeps the stacks of those still in, and fills one
 * Packer per event. A last Packer wraps these records and turns them into the text.
 */
#include "engine/data/encoding.h"
#include "net/packets/web/videos.h"
#include "sandbox/server/world.h"
#include "sandbox/table/hand_packets.h"
#include "sandbox/table/history/played_hand.h"
#include "sandbox/table/house_players.h"
#include "sandbox/web/routes.h"

// The record of a tournament's final table: its entrants under the hand number 0, and two of its hands.
namespace sandbox {
namespace {

using namespace packets;

constexpr int32 kRecordedHands[] = {5, 9};
constexpr Hand::Stakes kFinalStakes{5'000, 10'000, 1'000};
constexpr size_t kFinalists = std::size(kResidents);

// MessagePack values one after the other, each in its widest form.
class Packer {
public:
    // The fold over the comma writes the values from left to right, and the type of each picks its
    // PutOne. Nothing names a field, so the order of the arguments is the format.
    template <class... Values>
    Packer& Put(const Values&... values) {
        (PutOne(values), ...);
        return *this;
    }
    // Writes only the head; the `count` values have to follow from the caller.
    Packer& Array(size_t count) { return Head(0xdd, count, 4); }
    Packer& Binary(const std::string& binary) { return Head(0xc6, binary.size(), 4).Raw(binary); }
    Packer& Names() {
        return Put(5, 1, "Sunday Special", 2, "週日特別賽", 3, "周日特别赛", 4, "선데이 스페셜", 5,
                   "サンデースペシャル");
    }

    // As a QuickLZ block that is stored as it is, in Base64.
    std::string Text() const {
        // The head takes 9 bytes, this one and two sizes of 4, and the first size counts it in.
        // Sizes go lowest byte first, unlike in Head: 300 bytes give 35 01 00 00 for 309, then 2c
        // 01 00 00.
        std::string block = "\x46";
        for (const size_t size : {bytes.size() + 9, bytes.size()})
            for (int i = 0; i < 4; ++i) block += char(size >> 8 * i);
        return engine::ToBase64(block + bytes);
    }

    std::string bytes;

private:
    void PutOne(std::integral auto number) { Head(0xcf, uint64_t(number), 8); }
    void PutOne(const std::string& text) { Head(0xdb, text.size(), 4).Raw(text); }
    void PutOne(const Cards& cards) { Binary({cards.begin(), cards.end()}); }
    // Highest byte first, as MessagePack wants it: 300 in 4 bytes is 00 00 01 2c.
    Packer& Head(int kind, uint64_t number, int width) {
        bytes += char(kind);
        while (width-- > 0) bytes += char(number >> 8 * width);
        return *this;
    }
    Packer& Raw(const std::string& more) {
        bytes += more;
        return *this;
    }
};

std::vector<const User*> Finalists(World& world) {
    std::vector<const User*> users;
    for (size_t seat = 0; seat < kFinalists; ++seat) users.push_back(&AccountOf(world, HousePlayers()[seat]));
    return users;
}

// Worked out from the seat alone, so that the list of entrants and the replayed hands agree on the
// stacks.
int64 FinalStack(size_t seat) { return 180'000 + 47'000 * int64(seat * 5 % kFinalists); }

std::string EntrantsText(World& world, int32 tournament) {
    Packer body;
    body.Put(1, world.clock.Utc(), tournament).Names();
    body.Put(10'000'000'00, kFinalStakes.small_blind, kFinalStakes.big_blind, kFinalStakes.ante, kFinalists);
    size_t seat = 0;
    for (const User* user : Finalists(world)) body.Put(FinalStack(seat++), user->nickname, user->picture);
    body.Array(std::size(kRecordedHands));
    for (const int32 hand : kRecordedHands) body.Put(hand);
    return body.Text();
}

// Only hands that came to a showdown were kept.
PlayedHand FinalHand(World& world, int32 tournament, int32 number) {
    const HandSetting setting{number,       world.clock.Utc() - 86'400, 1,
                              "",           _e_si_no::HO_TOURNEY,       _e_currency::tq_chip,
                              kFinalStakes, number % int(kFinalists)};
    // Tries one seed after the other until a hand has a player who shows. Tournament and number
    // sit in the upper bits, so that the hands start their search at different seeds.
    for (uint64_t seed = world.seed ^ (uint64_t(tournament) << 32 | uint64_t(number) << 16);; ++seed) {
        std::vector<int64_t> stacks;
        // Built inside the loop, since PlayAlone leaves the final stacks of the last try in it.
        for (size_t seat = 0; seat < kFinalists; ++seat) stacks.push_back(FinalStack(seat));
        PlayedHand hand = PlayAlone(setting, Finalists(world), stacks, seed);
        if (std::ranges::any_of(hand.players, &PlayedHand::Player::shown)) return hand;
    }
}

class ReplayWriter {
    enum Kind { kTable = 2, kBet, kNotCalled, kHoleCards, kSummary = 9 };  // flop, turn and river lie between

public:
    explicit ReplayWriter(const PlayedHand& hand) : hand_(hand), time_(hand.time) {}

    // Table has to come first, as it fills `stacks_`. The records are gathered before the body is
    // begun because their number stands ahead of them. Time and records pile up, so a writer is
    // good for one call.
    std::string Write(int32 tournament) {
        Table(tournament);
        for (const auto& step : hand_.antes) Bet(step, 0);
        for (const auto& step : hand_.blinds) Bet(step, 1);
        for (size_t street = 0; street < hand_.rounds.size(); ++street) Round(street);
        Summary();
        Packer body;
        body.Put(tournament, hand_.number, records_.size());
        for (const auto& [kind, record] : records_) body.Put(kind, 0).Binary(record.bytes);
        return body.Text();
    }

private:
    // The result refers into `records_`, whose elements may move when it grows, so a record must
    // be complete before the next one is begun.
    Packer& Record(int kind, int seconds_later) {
        return records_.emplace_back(kind, Packer()).second.Put(kind, time_ += seconds_later);
    }
    const std::string& Name(int seat) const { return hand_.At(seat).user->nickname; }

    void Table(int32 tournament) {
        Packer& record = Record(kTable, 0).Put(tournament).Names();
        record.Put(hand_.number, kFinalists, hand_.stakes.small_blind, hand_.stakes.big_blind,
                   hand_.stakes.ante, hand_.dealer, hand_.players.size());
        for (const auto& player : hand_.players) {
            record.Put(player.seat, player.user->nickname, player.user->picture, player.start);
            stacks_[player.seat] = player.start;
        }
    }

    void Bet(const PlayedHand::Step& step, int seconds) {
        Record(kBet, seconds).Put(step.seat, Name(step.seat), uint32(step.flag), step.chips, step.stack);
        // Stack first, fold second: the other way round, the assignment would put the folded seat
        // back into the map.
        stacks_[step.seat] = step.stack;
        if (step.flag == _e_select_flag::CO_BTN_FOLD) stacks_.erase(step.seat);
    }

    void Round(size_t street) {
        const PlayedHand::Round& round = hand_.rounds[street];
        std::vector<Cards> hands;
        for (const auto& [seat, stack] : stacks_) hands.push_back(hand_.At(seat).cards);
        // Before the flop everyone gets 0. Both `hands` and the loop that writes them follow the
        // map's order of seats, so `chances[i]` belongs to the seat being written.
        const std::vector<int> chances =
            street == 0 ? std::vector<int>(hands.size()) : Chances(hands, round.board, {});

        // Streets 0 to 3 become the kinds 5 to 8.
        Packer& record = Record(kHoleCards + int(street), 2);
        if (street > 0) record.Put(round.board);
        record.Put(hands.size());
        size_t i = 0;
        for (const auto& [seat, stack] : stacks_)
            record.Put(seat, stack, Name(seat), chances[i++], hand_.At(seat).cards);
        for (const auto& step : round.steps) Bet(step, 2);
        if (const auto& back = round.uncalled)
            Record(kNotCalled, 1)
                .Put(back->seat, Name(back->seat), back->chips, stacks_[back->seat] = back->stack);
    }

    void Summary() {
        const Cards& board = hand_.runs.front().board;
        int64 pot = 0;
        for (const auto& player : hand_.players) pot += player.won;
        Packer& record = Record(kSummary, 3).Array(1).Put(pot, 0, board, stacks_.size());
        for (const auto& [seat, stack] : stacks_) {
            const PlayedHand::Player& player = hand_.At(seat);
            record.Put(seat, player.won, player.Chips(), Name(seat), player.cards,
                       uint32(MadeHand(player.cards, board)._uint_handResultHi));
        }
    }

    const PlayedHand& hand_;
    int64 time_;
    std::map<int, int64> stacks_;  // of the seats that haven't folded
    std::vector<std::pair<int, Packer>> records_;
};

KRVTV_FINAL_LOG_RES RecordedHands(User&, const KRVTV_FINAL_LOG_REQ&) {
    KRVTV_FINAL_LOG_RES reply;
    reply.list.emplace_back();
    for (const int32 hand : kRecordedHands) reply.list.emplace_back().hNo = hand;
    return reply;
}

KRVTV_FINAL_HAND_RES RecordedHand(User& user, const KRVTV_FINAL_HAND_REQ& request) {
    KRVTV_FINAL_HAND_RES reply;
    if (request.hNo == 0) reply.replay_log = EntrantsText(user.world, request.tiNo);
    // The writer keeps just a reference to the hand, a temporary that lives until the end of the
    // statement, so Write has to be called within it. For a number that is neither 0 nor recorded
    // the log is left as the reply was created.
    if (std::ranges::count(kRecordedHands, request.hNo) > 0)
        reply.replay_log = ReplayWriter(FinalHand(user.world, request.tiNo, request.hNo)).Write(request.tiNo);
    return reply;
}

const Routes final_table_routes{UserService<KRVTV_FINAL_LOG_REQ>("/tv", RecordedHands),
                                UserService<KRVTV_FINAL_HAND_REQ>("/tv", RecordedHand)};

}  // namespace
}  // namespace sandbox
