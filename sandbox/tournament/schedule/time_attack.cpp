/*
 * Lets a user take one offer at a time, gather points until it is won or its hours run out, and
 * collect the reward. No state is stored as such: IsWon and Runs work it out from the offer, the
 * points and the end. A won offer stays until TakeReward, even past its end.
 */
#include "sandbox/tournament/schedule/time_attack.h"

namespace sandbox {

std::span<const TimeAttack::Offer> TimeAttack::Offers() {
    // offer_ points into this array and Start compares addresses, so the array has to be static.
    static const Offer offers[] = {{1, 1, 1, 1'000, 500'000},     {2, 3, 2, 5'000, 3'000'000},
                                   {3, 3, 3, 25'000, 20'000'000}, {4, 2, 1, 2'500, 1'400'000},
                                   {5, 1, 2, 4'000, 2'400'000},   {6, 2, 2, 10'000, 7'000'000}};
    return offers;
}

// A buy-in of 1'000'000 gives 500, 250 and 100 for the first three places, and 0 for any other
// place.
int32_t TimeAttack::PointsFor(int64_t buy_in, int place) {
    constexpr int64_t kShares[] = {10, 5, 2};
    return place >= 1 && place <= 3 ? int32_t(buy_in * kShares[place - 1] / 20'000) : 0;
}

packets::_e_lcs_err_t TimeAttack::Start(int32_t offer, int64_t now) {
    using enum packets::_e_lcs_err_t;
    const auto found = std::ranges::find(Offers(), offer, &Offer::time_attack_unique_no);
    if (found == Offers().end()) return offer == 0 ? time_attack_unique_no_zero : time_attack_no_data;
    if (IsWon()) return time_attack_reward;
    if (Runs(now) && offer_ != &*found) return time_attack_using;
    // Naming the one that runs gives it up, so that the player can choose anew.
    if (Runs(now)) {
        offer_ = nullptr;
        return no_error;
    }
    offer_ = &*found;
    points_ = 0;
    end_ = now + offer_->time * 3600;
    return no_error;
}

void TimeAttack::Add(int32_t points, int64_t now) {
    if (Runs(now)) points_ += points;
}

int64_t TimeAttack::TakeReward(int32_t offer) {
    if (!IsWon() || offer_->time_attack_unique_no != offer) return 0;
    return std::exchange(offer_, nullptr)->reward;
}

packets::_s_png_time_attack_info TimeAttack::Info(int64_t now) const {
    constexpr int32_t kRunning = 1, kWon = 2, kReady = 3;
    // An offer that ran out unwon looks the same as none.
    if (!IsWon() && !Runs(now)) return {.state = kReady};
    return {offer_->time_attack_unique_no, points_, offer_->rank_point, IsWon() ? kWon : kRunning,
            UtcText(end_)};
}

}  // namespace sandbox
