#pragma once

#include <span>

#include "net/packets/lobby/shared/rankings.h"
#include "net/packets/shared/errors.h"
#include "sandbox/server/utc_text.h"

namespace sandbox {

// Of a user: the race to collect points in pick-and-goes before the time is up. Points are in hundredths.
class TimeAttack {
public:
    using Offer = packets::_s_png_time_attack_data;  // its time is in hours

    static std::span<const Offer> Offers();
    static int32_t PointsFor(int64_t buy_in, int place);

    packets::_e_lcs_err_t Start(int32_t offer, int64_t now);
    void Score(int64_t buy_in, int place, int64_t now) { Add(PointsFor(buy_in, place), now); }
    void Add(int32_t points, int64_t now);
    int64_t TakeReward(int32_t offer);  // 0 when there is none
    packets::_s_png_time_attack_info Info(int64_t now) const;

private:
    bool IsWon() const { return offer_ && points_ >= offer_->rank_point; }
    bool Runs(int64_t now) const { return offer_ && !IsWon() && now < end_; }

    const Offer* offer_ = nullptr;
    int32_t points_ = 0;
    int64_t end_ = 0;
};

}  // namespace sandbox
