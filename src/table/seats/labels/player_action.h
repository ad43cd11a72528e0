#pragma once

#include "engine/ui/image.h"
#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "net/packets/game/records.h"

namespace table {

// What a player did last: "Call", "Fold". Bounty tournaments have their own look.
class PlayerAction : public engine::Component {
public:
    void Set(bool isBountyTour);
    // The same action again changes nothing. What is no betting action hides the label.
    void SetAction(packets::_e_select_flag flag, bool isPlayFx);
    std::string Shown() const { return _text->IsActive() ? _text->Get() : ""; }

    void OnCreated() override;

private:
    void Draw();

    engine::Ref<engine::Surface> _bubble;
    engine::Ref<engine::Text> _text;
    engine::Ref<engine::Image> _imageBounty;
    bool mIsBountyTour = false;
    packets::_e_select_flag mFlag{};
    EXPOSE(PlayerAction, _bubble, _text, _imageBounty)
};

}  // namespace table
