// Badges that games bring: for big pots, and for winning three hands in a row.
#include "net/packets/game/players.h"
#include "sandbox/profile/player/profiles.h"
#include "sandbox/table/poker_table.h"

namespace sandbox {
namespace {

constexpr int kBigPots = 2, kOnFire = 3;  // their numbers in the table of achievements

class Badges : public Feature {
public:
    using Feature::Feature;

    void AfterResult(HandInPlay& play) override {
        for (const Hand::Player& player : play.hand().Players()) {
            // A hand after which the player is gone neither lengthens nor ends the row.
            if (!play.StillSits(player)) continue;
            const Seat& seat = play.SeatOf(player);
            const int64_t won = play.hand().Won(player.seat);
            // Kept by user number and not by seat, so the row survives a change of seats. A new
            // player starts at 0.
            int& in_a_row = in_a_row_[seat.user->number];
            // Getting back no more than was paid ends the row: 400 paid and 400 won sets it to 0.
            in_a_row = won > player.paid ? in_a_row + 1 : 0;
            if (won > 100 * table_.stakes.big_blind) Give(seat, kBigPots);
            // Given at 3, 6, 9 and so on. Zero is also divisible by three, hence the first test.
            if (in_a_row > 0 && in_a_row % 3 == 0) Give(seat, kOnFire);
        }
    }

private:
    void Give(const Seat& seat, int achievement) {
        const EarnedBadge earned = AddBadge(*seat.user, achievement);
        packets::P_Achievement_info badge;
        badge.list_data.push_back({achievement, 1, earned.total});
        table_.ring().ToPlayer(seat, badge);
        // The badge itself has been announced by now. What follows is only for a total that
        // reached a new frame.
        if (earned.new_frame == 0) return;
        packets::P_Achievement_frame_info frame;
        frame.achievement_no = achievement;
        frame.badge_total_cnt = earned.total;
        frame.frame_level = earned.new_frame;
        table_.ring().ToPlayer(seat, frame);
    }

    std::map<int64_t, int> in_a_row_;  // hands won, by player
};

const FeatureKind badges(FeatureOrder::Rest, Games::Betting, MakeFeature<Badges>);

}  // namespace
}  // namespace sandbox
