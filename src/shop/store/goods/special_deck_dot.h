#pragma once

#include "engine/core/component.h"

namespace shop {

// A dot on the tab of the card decks, while some are sold for a limited time only.
class SpecialDeckDot : public engine::Component {
public:
    void OnCreated() override;
    void OnShown() override { Redraw(); }

private:
    void Redraw();

    engine::Ref<engine::Object> _goSpecialAlertBadge;
    EXPOSE(SpecialDeckDot, _goSpecialAlertBadge)
};

}  // namespace shop
