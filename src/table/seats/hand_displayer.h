/*
 * Offers the hand banner in a normal and a run-it-twice form, which share one private Display.
 * SetPosition chooses where it appears and is independent of showing it.
 */
#pragma once

#include "engine/anim/animator_controller.h"
#include "engine/ui/text.h"
#include "net/packets/game/records.h"
#include "net/packets/shared/enums.h"

namespace table {

// The banner that names the winning hand. It leaves by itself.
class HandDisplayer : public engine::Component {
public:
    void SetPosition(packets::tour::_e_tour_type type);
    void DisplayHand(bool isShow, packets::_e_pkhand hand, packets::_e_pcard_in_hand handDetail,
                     bool isPlaySound);
    // Shorter: the next board follows.
    void DisplayHand_RIT(bool isShow, packets::_e_pkhand hand, packets::_e_pcard_in_hand handDetail,
                         bool isPlaySound);

private:
    // `states` is the prefix of the animation state's name, and the hand supplies the rest.
    void Display(std::string_view states, bool isShow, packets::_e_pkhand hand,
                 packets::_e_pcard_in_hand handDetail, bool isPlaySound);

    // Without it no banner shows and no sound plays.
    engine::Ref<engine::AnimatorController> _animation;
    engine::Ref<engine::Text> _textHand;
    // The first is what moves; the other two are the places it can be put under, by type of game.
    engine::Ref<engine::Object> _trEffect, _trHoldem, _trPickAndGo;
    EXPOSE(HandDisplayer, _animation, _textHand, _trEffect, _trHoldem, _trPickAndGo)
};

}  // namespace table
