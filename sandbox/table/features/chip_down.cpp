/*
 * Moves chips from a stack back to the account, in two steps while a hand runs. OnAsk keeps a
 * request in `asked_`, BeforeResult turns requests and oversized stacks into entries of `due_`,
 * and AfterResult settles those. Between hands OnAsk settles at once. The amounts are fixed before
 * the result so that the hand can already say, through `auto_settle`, that settlements will
 * follow.
 */
#include "net/packets/game/jackpots.h"
#include "net/packets/game/seating.h"
#include "net/packets/lobby/system/limits.h"
#include "sandbox/server/world.h"
#include "sandbox/table/bank.h"
#include "sandbox/table/poker_table.h"

// Chips above the largest buy-in go back to the account: at all-in-or-fold tables when their player asks, and
// anywhere once a stack has passed the limit. Clients take a settlement for the end of the hand, so none is
// made while one runs.
namespace sandbox {
namespace {

using namespace packets;
using Code = _e_gcs_err_t;

constexpr int64 kLimitInBuyIns = 10;
constexpr int64 kHouseKeepsBuyIns = 3;

class ChipDown : public Feature {
public:
    using Feature::Feature;

    // A request belongs to the player who made it, not to the next one on the seat.
    void OnSeated(Seat& seat) override { asked_.erase(seat.index); }

    void BeforeResult(HandInPlay& play) override {
        // The limit decides whether chips go, not how many. With a largest buy-in of 20,000 it is
        // 200,000, and a stack of 210,000 gives back 190,000 and keeps 20,000.
        const int64 limit = (play.Wishes(Wish::Settle) ? 1 : kLimitInBuyIns) * most();
        for (const Seat& seat : table_.ring().seats) {
            if (!seat.user || seat.left || Excess(seat) <= 0) continue;
            // Tested first, so a stack over the limit loses all its excess even if its player
            // asked for less.
            if (seat.chips > limit) {
                P_Betting_Limit_INFO info;  // clients name it when they tell of the settlement
                info.ring_gold = limit;
                seat.user->Send(info);
                due_.push_back({seat.index, Excess(seat), _e_auto_settle_type::bet_limit});
            } else if (asked_.contains(seat.index)) {
                // The hand may have cost chips since the request, so the amount is cut to what is
                // allowed now.
                due_.push_back({seat.index, std::min(asked_[seat.index], Allowed(seat))});
            } else if (seat.house && IsAllInOrFold() && seat.chips > kHouseKeepsBuyIns * most()) {
                // House players don't ask. At all-in-or-fold tables they are cut to one buy-in
                // when they hold more than three.
                due_.push_back({seat.index, Excess(seat)});
            }
        }
        // A request counts for one hand, whether or not it led to a settlement.
        asked_.clear();
        play.auto_settle = !due_.empty();
    }

    void AfterResult(HandInPlay&) override {
        // The list is emptied before the loop, so no entry is settled again after the next hand.
        for (const Settlement& settlement : std::exchange(due_, {})) Settle(settlement);
    }

    void OnAsk(Watcher& watcher, const P_Chip_Down_Setting_REQ& request) {
        const Seat* seat = table_.ring().SeatOf(watcher.user);
        const Code code = Check(seat, request);
        P_Chip_Down_Setting_RES reply;
        // What a client asks by itself may have been settled since.
        const int64 chips = Succeeded(code) ? std::min(request.setting_chip, Allowed(*seat)) : 0;
        reply.setting_chip = chips;
        // An automatic request may find nothing to give back. It still succeeds, with 0 chips, and
        // the table hears nothing.
        if (!Respond(watcher, std::move(reply), code) || chips == 0) return;
        P_Chip_Down_Setting_INFO info;
        info.seat_index = seat->index;
        info.user_no = watcher.user.number;
        info.enable = true;
        table_.ring().ToAll(info);
        if (!table_.HandRuns()) return Settle({seat->index, chips});
        asked_[seat->index] = chips;
    }

private:
    struct Settlement {
        int8 seat;
        int64 chips;
        _e_auto_settle_type type = _e_auto_settle_type::chip_down;
    };

    bool IsAllInOrFold() const { return table_.rules().limit == Hand::Limit::AllInOrFold; }
    int64 most() const { return table_.option()._maxBuyinChip; }
    int64 Excess(const Seat& seat) const { return seat.chips - most(); }
    // At least a big blind, because Check accepts no smaller amount by hand. With a largest buy-in
    // of 20,000, a big blind of 200 and a stack of 20,050, this gives 200 and not 50.
    int64 Allowed(const Seat& seat) const {
        return Excess(seat) > 0 ? std::max(Excess(seat), table_.stakes.big_blind) : 0;
    }

    Code Check(const Seat* seat, const P_Chip_Down_Setting_REQ& request) const {
        if (!IsAllInOrFold()) return Code::invalid_table_option;
        if (!seat) return Code::not_sitdown;
        const bool fits =
            request.setting_chip >= table_.stakes.big_blind && request.setting_chip <= Allowed(*seat);
        // An automatic request passes with any positive amount, since OnAsk cuts it down
        // afterwards.
        return fits || (request.is_auto && request.setting_chip > 0) ? Code::no_error
                                                                     : Code::chip_down_min_max_error;
    }

    // Needs a seated user. What leaves the stack goes to the account in full, and `settled` adds
    // up such amounts for the seat.
    void Settle(const Settlement& settlement) {
        Seat& seat = table_.ring().seats[size_t(settlement.seat)];
        seat.chips -= settlement.chips;
        seat.settled += settlement.chips;
        PayIn(*seat.user, table_.currency(), settlement.chips);
        P_Auto_Settle_INFO info;
        info.seatIdx = seat.index;
        info.table_no = uint32(table_.number());
        info.settle_chip = settlement.chips;
        info.table_chip = seat.chips;
        info.auto_settle_type = settlement.type;
        table_.ring().ToAll(info);
    }

    std::map<int, int64> asked_;  // by seat, during this hand
    std::vector<Settlement> due_;
};

const FeatureKind chip_down_kind(FeatureOrder::ChipDown, Games::Ring, MakeFeature<ChipDown>);
const Answers<PokerTable, Watcher> chip_down_rows{AnswerBy(&ChipDown::OnAsk)};

}  // namespace
}  // namespace sandbox
