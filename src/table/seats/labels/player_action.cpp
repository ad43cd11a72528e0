/*
 * Draws a seat's latest action as a bubble whose style and wording come from a table. SetAction
 * stores the flag and pops the bubble up; Draw rebuilds the look from the stored flag and bounty
 * setting, so it can run again by itself when the terms change.
 */
#include "table/seats/labels/player_action.h"

#include "app/text/term.h"
#include "engine/anim/tween.h"

namespace table {

using namespace engine;

namespace {

struct Look {
    packets::_e_select_flag flag;
    const char* bubble;
    const char* term;
    // The style of the lettering; bet and raise replace it.
    const char* text = "seat-label";
};

using enum packets::_e_select_flag;
constexpr Look kLooks[] = {
    {CO_BTN_CHECK, "action_bubble_3", "action_check_u"},
    {CO_BTN_BET, "action_bubble_5", "common_bet", "badge-brass"},
    {CO_BTN_CALL, "action_bubble_4", "common_call"},
    {CO_BTN_RAISE, "action_bubble_5", "common_raise", "badge-brass"},
    {CO_BTN_FOLD, "action_bubble_1", "common_fold"},
    {CO_BTN_ALLIN, "action_bubble_2", "action_allin_l"},
    {CO_BTN_ALLIN_RAISE, "action_bubble_2", "action_allin_l"},
};

}  // namespace

void PlayerAction::OnCreated() { Terms::Changed().Add(this, &PlayerAction::Draw); }

void PlayerAction::Set(bool isBountyTour) {
    mIsBountyTour = isBountyTour;
    Draw();
}

void PlayerAction::SetAction(packets::_e_select_flag flag, bool isPlayFx) {
    // A repeat of the same action leaves the bubble alone, without a second pop.
    if (std::exchange(mFlag, flag) == flag) return;
    Draw();
    _bubble->GetObject().SetScale(0);
    Animate(*_bubble, Tween::Scale(1), {.seconds = isPlayFx ? 0.3 : 0, .ease = Ease::OutBack});
}

void PlayerAction::Draw() {
    // A flag that isn't in the table hides the bubble, which is also how an action is cleared.
    const Look* look = std::ranges::find(kLooks, mFlag, &Look::flag);
    _bubble->Show(look != std::end(kLooks));
    if (look == std::end(kLooks)) return;
    // In a bounty tournament a raise takes "action_bubble_5_bounty", so each bubble style needs
    // such a twin.
    _bubble->SetStyle(std::string(look->bubble) + (mIsBountyTour ? "_bounty" : ""));
    _imageBounty->Show(mIsBountyTour);
    _text->SetStyle(look->text);
    _text->Set(app::FillTerm(look->term, "!"));  // the Korean all-in has a place for it
}

}  // namespace table
