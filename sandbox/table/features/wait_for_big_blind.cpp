#include "sandbox/server/world.h"
#include "sandbox/table/poker_table.h"

// Who would have to post a blind is offered to wait for the big one instead, until dealt in.
namespace sandbox {
namespace {

using namespace packets;

class WaitForBigBlind : public Feature {
public:
    using Feature::Feature;

    void OnSeated(Seat& seat) override {
        offered_.insert(seat.index);
        table_.ring().ToPlayer(seat, Offer(seat));
    }

    void BeforeCards(HandInPlay& play) override {
        for (const Hand::Player& player : play.hand().Players())
            if (offered_.erase(player.seat))
                table_.ring().ToPlayer(play.SeatOf(player), Offer(play.SeatOf(player)));
    }

    void CatchUp(Watcher& watcher, const Seat* own) override {
        if (own && offered_.contains(own->index)) watcher.Send(Offer(*own));
    }

private:
    P_Wait_for_BB_INFO Offer(const Seat& seat) const {
        P_Wait_for_BB_INFO info;
        info.isShow = offered_.contains(seat.index);
        info.isCheck = info.isShow && seat.waits_for_big_blind;
        return info;
    }

    std::set<int> offered_;  // seats
};

const FeatureKind wait_for_big_blind_kind(FeatureOrder::Rest, Games::Betting, MakeFeature<WaitForBigBlind>);

}  // namespace
}  // namespace sandbox
