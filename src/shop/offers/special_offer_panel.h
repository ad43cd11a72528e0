#pragma once

#include "engine/ui/toggle.h"
#include "shop/offers/offer_view.h"

namespace shop {

// One special offer within a popup. It hides when the offer ends.
class SpecialOfferPanel : public OfferView {
public:
    // The offer with that number. Answers false, and stays hidden, when there is none any more. With a time,
    // it was made to the player just now; without one, his standing counts.
    bool Show(int32_t number, const std::string& expire_date = {});
    engine::Event<> Expired;

    void UpdateInfo(Item offer) override;

private:
    void OnExpired() override;

    engine::Ref<engine::Text> _textKicker;
    EXPOSE(SpecialOfferPanel, _textKicker)
};

// The all-in offer, for the popup that tells a player who has lost everything.
class Revenge : public SpecialOfferPanel {
    EXPOSE(Revenge)
};

}  // namespace shop
