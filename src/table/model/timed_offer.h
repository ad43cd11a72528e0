#pragma once

#include <memory>

#include "engine/core/world.h"

namespace table {

// What the server asks the player for a limited time. Whoever answered, and was refused, is asked again with
// it.
template <class P>
class TimedOffer {
public:
    void Keep(std::shared_ptr<const P> offer, double seconds) {
        offer_ = std::move(offer);
        ends_ = engine::World::Get().clock.RealTime() + seconds;
    }
    // A copy that has so many seconds left, or null when it is too late for an answer. `seconds`: its field.
    template <class Seconds>
    std::shared_ptr<P> Left(Seconds P::*seconds) const {
        const double left = ends_ - engine::World::Get().clock.RealTime();
        if (!offer_ || left < 1) return nullptr;
        const auto offer = std::make_shared<P>(*offer_);
        (*offer).*seconds = Seconds(left);
        return offer;
    }

private:
    std::shared_ptr<const P> offer_;
    double ends_ = 0;  // real time
};

}  // namespace table
