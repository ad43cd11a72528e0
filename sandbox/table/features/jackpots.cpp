/*
 * Feeds the jackpot pools and pays the prizes when a hand ends. Both features work in
 * BeforeResult: they add a big blind to the pool of the table's kind of game, which all tables of
 * that kind in the world share, and then look at the contenders of a showdown. A hit is first
 * recorded in the jackpot history, then the prize is taken from the pool, paid, noted in the play
 * and announced to the ring and the lobby. Piggies don't touch the pool; their levels belong to
 * the seats of one table.
 */
#include "net/packets/game/jackpots.h"
#include "net/packets/lobby/ring/jackpots.h"
#include "sandbox/lobby/jackpots.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/server/world.h"
#include "sandbox/table/bank.h"
#include "sandbox/table/features/bingo.h"
#include "sandbox/table/features/jackpot_history.h"
#include "sandbox/table/hand_packets.h"
#include "sandbox/table/poker_table.h"

// The three jackpots. Their prizes go to the account, not to the stack.
//
// - Bad beat, where there is betting: four of a kind or better loses. Its player gets half, the winner a
//   quarter, and the others who were dealt in share the rest.
// - All-in-or-fold: a straight flush made with both hole cards.
// - Piggy, also there: every showdown that a player wins fills it by a level, and one more breaks it.
namespace sandbox {
namespace {

using namespace packets;

using Log = _e_game_log_code;

// The first five wins raise the level from 0 to 5, and the sixth finds it full and breaks it.
constexpr int32 kFullPiggy = 5;
// A full piggy holds 5 * 2 = 10 big blinds, which is 10,000 at a big blind of 1,000.
constexpr int64 kPiggyLevelInBlinds = 2;
// When the history is full, the oldest hand leaves for each new one. Record tests for exactly this
// size, which is enough as long as the starting hands don't exceed it.
constexpr size_t kHandsOfHistory = 400;

// A hand that everybody but one has folded has a single contender, and no jackpot can be won with
// it.
bool IsShowdown(const Hand& hand) { return hand.Contenders().size() > 1; }

// To everybody who is in the lobby.
template <class Push>
void Proclaim(const PokerTable& table, const User& winner, int64 prize) {
    // The packet is filled once, and only the table's name is worded anew for each receiver.
    Push push;
    push.table_no = table.number();
    push.user_no = winner.number;
    push.nickname = winner.nickname;
    push.img_name = winner.picture;
    push.flag = winner.country;
    push.prize_currency = table.currency();
    push.prize = prize;
    for (const auto& [number, user] : table.world().users()) {
        if (!user.lobby) continue;
        push.channel_name = Say(table.world().GetUser(number), table.Name());
        user.lobby->Send(push);
    }
}

// With the winner first, and nobody paid yet.
JackpotHand& Record(const PokerTable& table, const HandInPlay& play, const Hand::Player& winner) {
    // The winner is recognised by address, so it has to be the hand's own player and not a copy.
    // Those who folded are entered without cards, which keeps their hands out of the history. The
    // caller fills in parts and prizes through the returned reference.
    auto& history = JackpotHistory(table.world());
    if (history.size() == kHandsOfHistory) history.pop_back();
    JackpotHand& record = history.emplace_front(JackpotHand{table.option(), play.number(), table.Name(),
                                                            table.world().clock.Utc(), play.hand().Board()});
    for (const Hand::Player& player : play.hand().Players()) {
        const auto place = &player == &winner ? record.players.begin() : record.players.end();
        record.players.insert(
            place, {play.SeatOf(player).user, player.seat, player.folded ? Cards() : player.cards});
    }
    return record;
}

class BadBeatJackpot : public Feature {
public:
    using Feature::Feature;

    void BeforeResult(HandInPlay& play) override {
        auto& pools = table_.world().parts.Get<JackpotPools>();
        // Every hand feeds the pool, also one that ends without a showdown.
        pools.pools[table_.option()._si_no] += table_.stakes.big_blind;
        const Hand& hand = play.hand();
        if (!IsShowdown(hand)) return;
        // Sorted by value, the best hand comes first and the one it beat second. If several tie
        // for second, the stable sort leaves the first of the contenders there, and he gets the
        // loser's share.
        auto best = hand.Contenders();
        std::ranges::stable_sort(best, std::greater(),
                                 [&](const Hand::Player* player) { return hand.ValueOf(*player); });
        // When the two best hands are equal, they split the pot and nobody has lost with the
        // strong hand.
        if (hand.ValueOf(*best[0]) == hand.ValueOf(*best[1])) return;
        const P_CardHand beaten = MadeHand(hand, *best[1]);
        // The beaten hand also has to use both hole cards: four of a kind lying on the board, or
        // made with one hole card, doesn't count.
        if (beaten._uint_handResultHi < _e_pkhand::CX_PKHAND_FOURCARD ||
            beaten._uint_pcard_in_handResultHi != _e_pcard_in_hand::PIH_TWO)
            return;
        Pay(play, Record(table_, play, *best[1]), best[0]->seat, pools.TakePrize(table_.option()._si_no));
    }

private:
    // Expects the record with the loser first. The prize is divided over its players, and one
    // packet then tells the ring of all the shares.
    void Pay(HandInPlay& play, JackpotHand& record, int winner_of_pot, int64 prize) {
        P_Bad_Beat_Jackpot_INFO info;
        for (JackpotHand::Player& player : record.players) {
            const int32 type = &player == &record.players.front() ? 1 : player.seat == winner_of_pot ? 2 : 3;
            // Types 1, 2 and 3 are the loser, the winner of the pot and the others. Adding them to
            // the first log code works only while the three codes follow one another in that
            // order.
            player.part = Log(int(Log::bad_beat_jackpot_winner) + type - 1);
            // A prize of 1,000 among five players gives 500, 250 and 1,000 / (4 * 3) = 83 for each
            // of the other three; the remainder isn't paid. With two players nobody is of type 3,
            // so the division by zero isn't reached.
            player.prize = prize / (type == 1 ? 2 : type == 2 ? 4 : 4 * (std::ssize(record.players) - 2));
            // The record holds its users as const, so the account to pay is fetched from the seat.
            User& user = *play.SeatOf(play.hand().At(player.seat)).user;
            PayPrize(user, table_.currency(), player.prize);
            play.notes.prizes.push_back({player.seat, player.part, player.prize});

            auto& data = info.datas.emplace_back();
            data.seatIdx = uint8(player.seat);
            data.table_no = table_.number();
            data.user_no = user.number;
            data.si_no = table_.option()._si_no;
            data.nickname = user.nickname;
            data.img_name = user.picture;
            data.prize_currency = table_.currency();
            data.prize = player.prize;
            data.bbj_reward_type = type;
            // The others' hands aren't shown, and the folded ones have no cards here to evaluate.
            if (type == 3) continue;
            data.handResultHi = MadeHand(player.cards, record.board)._uint_handResultHi;
            data.card_num = BestFive(player.cards, record.board);
        }
        table_.ring().ToAll(info);
        const JackpotHand::Player& loser = record.players.front();
        Proclaim<P_RingGame_Bad_Beat_Jackpot_Winner_Prize_INFO>(table_, *loser.user, loser.prize);
    }
};

// Tables of two seats have neither.
class AllInOrFoldJackpots : public Feature {
public:
    using Feature::Feature;

    // Levels are kept by seat, so a newcomer would otherwise take over the piggy of whoever sat
    // there before.
    void OnSeated(Seat& seat) override { piggies_.erase(seat.index); }

    void BeforeCards(HandInPlay& play) override {
        if (!play.Wishes(Wish::Piggy)) return;
        // Filling the hero's piggy before the cards are dealt makes a won showdown in this very
        // hand break it.
        piggies_[play.cast().hero] = kFullPiggy;
        table_.ring().ToAll(PiggyOf(table_.ring().seats[size_t(play.cast().hero)]));
    }

    // Jackpots and piggies are judged separately for each contender, so one player can win both in
    // the same hand. If several make a straight flush, each gets a record of his own and takes his
    // prize in turn. The lists are collected and sent once, after the loop.
    void BeforeResult(HandInPlay& play) override {
        if (table_.ring().seats.size() == 2) return;
        table_.world().parts.Get<JackpotPools>().pools[table_.option()._si_no] += table_.stakes.big_blind;
        const Hand& hand = play.hand();
        if (!IsShowdown(hand)) return;
        P_Jackpot_Prize_INFO jackpots;
        P_AoF_Omaha_Jackpot_Prize_INFO broken;
        for (const Hand::Player* player : hand.Contenders()) {
            const Seat& seat = play.SeatOf(*player);
            const P_CardHand made = MadeHand(hand, *player);
            if (made._uint_handResultHi >= _e_pkhand::CX_PKHAND_STRAIGHTFLUSH &&
                made._uint_pcard_in_handResultHi == _e_pcard_in_hand::PIH_TWO)
                jackpots.list_data.push_back({seat.user->number, seat.index, PayJackpot(play, *player)});
            // A share of a split pot counts as a win; a loser's piggy keeps its level.
            if (hand.Won(seat.index) == 0) continue;
            if (piggies_[seat.index] == kFullPiggy) {
                broken.list_data.push_back({seat.user->number, seat.index, BreakPiggy(seat)});
            } else {
                ++piggies_[seat.index];
                table_.ring().ToAll(PiggyOf(seat));
            }
        }
        if (!jackpots.list_data.empty()) table_.ring().ToAll(jackpots);
        if (!broken.list_data.empty()) table_.ring().ToAll(broken);
    }

    // Somebody who joins or returns learns the level of his own piggy, if there is anything in it.
    // Onlookers have no seat and get nothing.
    void CatchUp(Watcher& watcher, const Seat* own) override {
        if (own && piggies_[own->index] > 0) watcher.Send(PiggyOf(*own));
    }

private:
    int64 InPiggy(const Seat& seat) {
        return piggies_[seat.index] * kPiggyLevelInBlinds * table_.stakes.big_blind;
    }

    P_Piggy_Prize_INFO PiggyOf(const Seat& seat) {
        P_Piggy_Prize_INFO info;
        info.list_data.push_back({seat.user->number, seat.index, piggies_[seat.index], InPiggy(seat)});
        return info;
    }

    int64 BreakPiggy(const Seat& seat) {
        // The worth follows from the level, so it has to be read before the level is set to zero.
        const int64 prize = InPiggy(seat);
        piggies_[seat.index] = 0;
        PayPrize(*seat.user, table_.currency(), prize);
        // The house breaks one every few minutes, which is no news.
        if (!seat.house) Proclaim<P_RingGame_AoF_Omaha_Jackpot_Winner_Prize_INFO>(table_, *seat.user, prize);
        return prize;
    }

    // Record puts this player first, so the front entry is the one to complete with part and
    // prize. The totals in AllInOrFoldPrizes belong to the account and are what the player's
    // profile shows.
    int64 PayJackpot(HandInPlay& play, const Hand::Player& player) {
        User& user = *play.SeatOf(player).user;
        JackpotHand::Player& winner = Record(table_, play, player).players.front();
        winner.part = Log::jackpot_winner;
        winner.prize = table_.world().parts.Get<JackpotPools>().TakePrize(table_.option()._si_no);
        PayPrize(user, table_.currency(), winner.prize);
        auto& won = user.parts.Get<AllInOrFoldPrizes>();
        won.jackpot_chips += winner.prize;
        ++won.jackpots;
        play.notes.prizes.push_back({player.seat, winner.part, winner.prize});
        Proclaim<P_RingGame_Jackpot_Winner_Prize_INFO>(table_, user, winner.prize);
        return winner.prize;
    }

    std::map<int, int32> piggies_;  // their levels, by seat
};

const FeatureKind bad_beat(FeatureOrder::Prizes, Games::Betting, MakeFeature<BadBeatJackpot>);
const FeatureKind all_in_or_fold(FeatureOrder::Prizes, Games::AllInOrFold, MakeFeature<AllInOrFoldJackpots>);

}  // namespace
}  // namespace sandbox
