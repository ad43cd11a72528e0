/*
 * Lets the player to act buy fifteen more seconds with a chip, within a stock that refills over
 * time. OnUse checks the request, takes the chip from account and stock, starts the refill,
 * replies, and then calls Use, which extends the turn and tells the table. House players enter at
 * Use directly and so spend nothing. Stocks are kept by seat and come into being full when first
 * looked up, while used_in_turn_ starts again with every turn.
 */
#include "net/packets/game/jackpots.h"
#include "sandbox/server/world.h"
#include "sandbox/table/poker_table.h"

// A time chip makes a turn longer. It comes out of the account, and a table allows only a few in a while.
namespace sandbox {
namespace {

using namespace packets;
using namespace std::chrono_literals;
using Code = _e_gcs_err_t;

constexpr int32 kMost = 3;
constexpr auto kAdds = 15s;
constexpr auto kRecharge = 5min;

class TimeChips : public Feature {
public:
    using Feature::Feature;

    void OnSeated(Seat& seat) override {
        // Dropping the entry is enough: StockInfo in the next line creates a new one with three
        // chips.
        stocks_.erase(seat.index);
        table_.ring().ToPlayer(seat, StockInfo(seat));
    }

    // The table data has cleared it.
    void CatchUp(Watcher& watcher, const Seat* own) override {
        if (own) watcher.Send(StockInfo(*own));
    }

    void OnTurn(HandInPlay& play) override {
        const Seat& seat = table_.ring().seats[size_t(play.Asked())];
        used_in_turn_ = 0;
        if (seat.house && (play.Wishes(Wish::TimeChip) || table_.Draw(200) == 0)) Use(seat);
    }

    void OnUse(Watcher& watcher, const P_Time_Chip_Use_REQ&) {
        const Seat* seat = table_.ring().SeatOf(watcher.user);
        P_Time_Chip_Use_RES reply;
        const Code code = Check(seat);
        if (Succeeded(code)) {
            watcher.user.Add(_e_currency::time_chip, -1);
            Stock& stock = stocks_[seat->index];
            --stock.count;
            // A refill that runs is left alone, so a second chip used two minutes later does not
            // push back the first one's return.
            if (!stock.recharge.Runs()) Recharge(*seat);
            reply.after_time_chip = watcher.user.Has(_e_currency::time_chip).amount;
            reply.time_chip_seq = watcher.user.Has(_e_currency::time_chip).sequence;
            reply.ingame_time_chip_count = stock.count;
            // Read after Recharge, which may just have set the time.
            reply.charge_remain_time_count = table_.SecondsUntil(stock.next);
        }
        if (Respond(watcher, std::move(reply), code)) Use(*seat);
    }

private:
    struct Stock {
        int32 count = kMost;
        Clock::Duration next{0};
        Timer recharge;
    };

    Code Check(const Seat* seat) {
        if (!seat) return Code::not_sitdown;
        if (!table_.hand() || table_.hand()->Asked() != seat->index) return Code::time_chip_use_state;
        // The table's stock is looked at before the account, so its error wins if both are empty.
        if (stocks_[seat->index].count == 0) return Code::time_chip_ingame_lack;
        return seat->user->Has(_e_currency::time_chip).amount > 0 ? Code::no_error : Code::time_chip_lack;
    }

    P_Time_Chip_INFO StockInfo(const Seat& seat) {
        const Stock& stock = stocks_[seat.index];
        P_Time_Chip_INFO info;
        info.time_chip_type = table_.TournamentNumber() ? _e_time_chip_type::tour : _e_time_chip_type::ring;
        info.cur_count = stock.count;
        info.max_count = kMost;
        info.remain_time_count = table_.SecondsUntil(stock.next);
        return info;
    }

    void Use(const Seat& seat) {
        P_Time_Chip_Use_INFO info;
        info.seatIdx = seat.index;
        info.user_no = seat.user->number;
        info.accumulate_time_chip_count = ++used_in_turn_;
        // Filed under the number of deeds so far, which is the index that the coming move will
        // get. A second chip in the same turn overwrites the count with 2.
        table_.hand()->notes.time_chips[table_.hand()->deeds().size()] = used_in_turn_;
        info.total_use_remain_time_count = int32(table_.hand()->AddTime(kAdds).count());
        table_.ring().ToAll(info);
    }

    void Recharge(const Seat& seat) {
        Stock& stock = stocks_[seat.index];
        stock.next = table_.world().clock.Now() + kRecharge;
        // The callback keeps references to the stock and the seat. Entries of a std::map stay
        // where they are when others come or go, so the stock's reference holds as long as its
        // entry does.
        stock.recharge.Start(table_.world().clock, kRecharge, [this, &seat, &stock] {
            // One chip returns at a time: from 1, the stock is 2 after five minutes and 3 after
            // ten, where the refill stops. Recharge comes before the packet so that it carries the
            // new time.
            if (++stock.count < kMost) Recharge(seat);
            P_Time_Chip_Charge_INFO info;
            info.ingame_time_chip_count = stock.count;
            info.remain_time_count = table_.SecondsUntil(stock.next);
            table_.ring().ToPlayer(seat, info);
        });
    }

    std::map<int, Stock> stocks_;  // by seat
    int32 used_in_turn_ = 0;
};

const FeatureKind time_chips_kind(FeatureOrder::Rest, Games::All, MakeFeature<TimeChips>);
const Answers<PokerTable, Watcher> time_chips_rows{AnswerBy(&TimeChips::OnUse)};

}  // namespace
}  // namespace sandbox
