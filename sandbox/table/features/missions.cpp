/*
 * Credits each finished hand to the people who played it. AfterResult picks the players who count
 * and passes them to Count, which turns the hand into mission steps and, on gold tables, into rake
 * points and perhaps a refill. The progress is kept with the user and not with the table, so it
 * carries over from one table to another.
 */
#include "sandbox/missions/missions.h"
#include "net/packets/game/players.h"
#include "sandbox/shop/purchase/offers.h"
#include "sandbox/table/bank.h"
#include "sandbox/table/poker_table.h"

// Hands advance missions, the beginners' road and the rake-back. Who has nothing left gets some gold, three
// times a day.
namespace sandbox {
namespace {

using namespace packets;
using Rule = _e_mission_rule;

// The count holds for the stored day only; Refill starts it again when the day differs.
struct Refills {
    int64 day = 0;
    int count = 0;
};

class Missions : public Feature {
public:
    using Feature::Feature;

    void AfterResult(HandInPlay& play) override {
        if (table_.TournamentNumber() != 0) return;
        for (const Hand::Player& player : play.hand().Players()) {
            const Seat& seat = play.SeatOf(player);
            // House players have no missions, and a player who has left his seat during the hand
            // gets nothing for it.
            if (seat.house || !play.StillSits(player)) continue;
            if (Watcher* watcher = WatcherOf(*seat.user)) Count(play, player, *watcher);
        }
    }

private:
    Watcher* WatcherOf(const User& user) const {
        for (const Ring::Client& client : table_.ring().clients)
            if (&client.watcher->user == &user) return client.watcher;
        return nullptr;
    }

    // Any game that is neither all-in-or-fold nor one of the two OM kinds counts as NLH.
    Rule Where() const {
        using enum _e_si_no;
        const _e_si_no game = table_.option()._si_no;
        if (game == HO_AOF || game == HO_AOF_SECOND) return Rule::AOF;
        return game == OM_NORMAL || game == OM_SECOND ? Rule::PLO : Rule::NLH;
    }

    void Count(HandInPlay& play, const Hand::Player& player, Watcher& watcher) {
        User& user = watcher.user;
        const int64 won = play.hand().Won(player.seat);
        // A gold win of 5,000 advances the three tasks by 1, 1 and 5,000. A lost hand advances
        // only the first, since amounts of zero are skipped.
        const std::pair<int32_t, int64> deeds[] = {
            {kPlayHands, 1},
            {kWinHands, won > 0},
            {kWinGold, table_.currency() == _e_currency::gold ? won : 0}};
        bool completed = false;
        for (const auto& [task, amount] : deeds) {
            if (amount <= 0) continue;
            // The |= still calls Advance for every task after one has been completed, and a single
            // message covers them all.
            completed |= Advance(user, Where(), task, amount);
            AdvanceRoad(user, Where(), task, amount, watcher.Key());
        }
        if (completed) {
            P_Mission_Clear_INFO cleared;
            cleared.table_no = table_.number();
            watcher.Send(cleared);
        }
        if (table_.currency() != _e_currency::gold) return;
        EarnRakePoints(user, 5);
        const Seat& seat = play.SeatOf(player);
        // Broke means an empty stack, nothing in adds and less than kPoor on the account. This has
        // to be tested after the result, when the winnings are in the stack.
        if (seat.chips == 0 && seat.adds == 0 && user.Has(_e_currency::gold).amount < kPoor) Refill(watcher);
    }

    static constexpr int64 kPoor = 100'000, kRefill = 1'000'000;

    static void Refill(Watcher& watcher) {
        constexpr int kMostRefills = 3;
        User& user = watcher.user;
        Refills& refills = user.parts.Get<Refills>();
        // Days are counted in UTC, so the refills start again at midnight UTC.
        const int64 today = user.world.clock.Utc() / 86'400;
        if (refills.day != today) refills = {today, 0};
        P_Allin_Reward_Info news;
        // The type is chosen before the count goes up. Otherwise the third refill, shown as "3/3",
        // would already be announced as the end.
        news.type = refills.count < kMostRefills ? popuplist::allin_reward_info : popuplist::allin_reward_end;
        if (refills.count < kMostRefills) {
            news.balance = kRefill;
            news.nickname = std::to_string(++refills.count) + "/" + std::to_string(kMostRefills);
            PayPrize(user, _e_currency::gold, kRefill);
        }
        // The offer goes out with either type, also when there is no more gold to give.
        std::tie(news.product_num, news.product_expire_dt) = OfferComeback(user);
        watcher.Send(news);
    }
};

const FeatureKind missions_kind(FeatureOrder::Rest, Games::All, MakeFeature<Missions>);

}  // namespace
}  // namespace sandbox
