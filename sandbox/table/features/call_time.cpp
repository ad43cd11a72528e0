/*
 * Runs a countdown of three minutes for a seat, started by its player or by a wish of the hand,
 * and tells the table when it starts and when it ends. An entry in `calls_` stays after its timer
 * has run out. That is how CatchUp can tell a returning player that the time is over. The entry
 * goes when somebody sits down on the seat.
 */
#include "net/packets/game/features.h"
#include "sandbox/server/world.h"
#include "sandbox/table/poker_table.h"

// A player announces to leave in a few minutes, and everybody sees them run out.
namespace sandbox {
namespace {

using namespace packets;
using namespace std::chrono_literals;
using Code = _e_gcs_err_t;

constexpr auto kCallTime = 3min;

class CallTime : public Feature {
public:
    using Feature::Feature;

    void BeforeCards(HandInPlay& play) override {
        if (play.Wishes(Wish::CallTime)) Start(table_.ring().seats[size_t(play.cast().rival)]);
    }

    // Whoever sits down must not inherit the call of the player before.
    void OnSeated(Seat& seat) override { calls_.erase(seat.index); }

    void CatchUp(Watcher& watcher, const Seat* own) override {
        P_Call_Time_Data_INFO info;
        for (const auto& [seat, call] : calls_)
            if (call.timer.Runs()) info.seatDataList.push_back({int8(seat), table_.SecondsUntil(call.ends)});
        if (!info.seatDataList.empty()) watcher.Send(info);
        // An entry whose timer no longer runs means that the call has ended, which only its own
        // player is told here.
        if (!own || !calls_.contains(own->index) || Runs(*own)) return;
        P_Call_Time_Data_INFO ended;
        ended.is_call_time_end = true;
        watcher.Send(ended);
    }

    void OnStart(Watcher& watcher, const P_Call_Time_Start_REQ&) {
        const Seat* seat = table_.ring().SeatOf(watcher.user);
        // A running call can't be started afresh, but one that has ended can.
        const Code code = !seat ? Code::not_sitdown : Runs(*seat) ? Code::invalid_time : Code::no_error;
        P_Call_Time_Start_RES reply;
        reply.remainTime = uint16(kCallTime / 1s);
        if (Respond(watcher, std::move(reply), code)) Start(*seat);
    }

private:
    struct Call {
        // Kept beside the timer to work out the seconds left for clients that come later.
        Clock::Duration ends{0};
        Timer timer;
    };

    bool Runs(const Seat& seat) const {
        return calls_.contains(seat.index) && calls_.at(seat.index).timer.Runs();
    }

    void Start(const Seat& seat) {
        Call& call = calls_[seat.index];
        call.ends = table_.world().clock.Now() + kCallTime;
        // The seat's index is copied, since the callback runs long after the reference passed to
        // Start is gone.
        call.timer.Start(table_.world().clock, kCallTime, [this, index = seat.index] {
            P_Call_Time_Data_INFO info;
            info.isEnd = info.is_call_time_end = true;
            info.seatDataList.push_back({index, 0});
            table_.ring().ToAll(info);
        });
        P_Call_Time_Start_INFO info;
        info.seatIdx = seat.index;
        info.remainTime = table_.SecondsUntil(call.ends);
        table_.ring().ToAll(info);
    }

    std::map<int, Call> calls_;  // by seat
};

const FeatureKind call_time_kind(FeatureOrder::Rest, Games::Ring, MakeFeature<CallTime>);
const Answers<PokerTable, Watcher> call_time_rows{AnswerBy(&CallTime::OnStart)};

}  // namespace
}  // namespace sandbox
