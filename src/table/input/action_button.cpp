/*
 * Gives one large button its caption and its deed, both chosen by the flag that Set stores with
 * the server's offer. OnClick maps the flag to an action: fold, check, call and the all-ins go
 * through NetworkSend to the panel's SendSelect, bet and raise open the betting controls, and the
 * show or muck choices put the controls away. Reset hides the button and clears the offer and the
 * flag, so it no longer stands for an action.
 */
#include "table/input/action_button.h"

#include "app/text/amounts.h"
#include "app/text/program.h"
#include "engine/content/terms.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/table_info.h"

namespace table {

using enum packets::_e_select_flag;
using engine::Terms;
using packets::_e_select_flag;

std::string CaptionWithAmount(std::string_view term, std::string_view amount) {
    if (amount.empty()) return Terms::Text(term);
    // Holds a size tag, so the caption has to be set with SetRich; the amount gets size 22 on
    // mobile and 17 elsewhere.
    return fmt::format("{}\n<size={}>{}</size>", Terms::Text(term), app::IsMobileDevice() ? 22 : 17, amount);
}

void ActionButton::Set(SelectPtr info, _e_select_flag flag) {
    // Both are stored before the caption is built, which reads them, and the button appears last,
    // with its new text.
    info_ = std::move(info);
    mFlag = flag;
    UpdateUIButtonText();
    Show(true);
}

void ActionButton::Reset() {
    Show(false);
    info_ = nullptr;
    mFlag = {};
}

void ActionButton::UpdateUIButtonText() {
    const TablePtr table = Table();
    if (!info_ || !table) return;
    const auto with = [&](const char* term, int64 amount) {
        _textAction->SetRich(CaptionWithAmount(
            term, app::DisplayChipText(amount, table->mMoneyType, table->mIsShowBBChip, table->mBBValue)));
    };
    const packets::P_Select& offer = info_->_rSelect;
    switch (mFlag) {
        case CO_BTN_FOLD:
            return _textAction->SetTerm("common_fold");
        case CO_BTN_CHECK:
            return _textAction->SetTerm("action_check_u");
        // Bet and raise show no amount, as it is still to be chosen in the betting controls.
        case CO_BTN_BET:
            return _textAction->SetTerm("common_bet");
        case CO_BTN_RAISE:
            return _textAction->SetTerm("common_raise");
        case CO_BTN_CALL:
            return with("common_call", offer._long_betChip);
        case CO_BTN_ALLIN:
            return with("action_allin_u", offer._long_betChip);
        case CO_BTN_ALLIN_RAISE:
            return with("action_allin_u",
                        offer._long_maxRaiseChip ? offer._long_maxRaiseChip : offer._long_raiseChip);
        case CO_BTN_SHOWCARDS:
            return _textAction->Set("Show Cards");
        case CO_BTN_YOULOSTMUCK:
            return _textAction->Set("Muck");
        case CO_BTN_YOUWONDONTSHOW:
            return _textAction->Set("Don't Show");
        default:
            return _textAction->Set("N/A");
    }
}

void ActionButton::OnClick() {
    switch (mFlag) {
        case CO_BTN_FOLD:
            return Fold();
        case CO_BTN_CHECK:
            return Check();
        case CO_BTN_CALL:
            return Call();
        case CO_BTN_BET:
        case CO_BTN_RAISE:
            return ShowBettingControls();
        case CO_BTN_ALLIN:
            return Allin();
        case CO_BTN_ALLIN_RAISE:
            return AllinRaise();
        case CO_BTN_SHOWCARDS:
            return ShowCard();
        case CO_BTN_YOULOSTMUCK:
        case CO_BTN_YOUWONDONTSHOW:
            return Muck();
        default:
            return;
    }
}

void ActionButton::Fold() { NetworkSend(CO_BTN_FOLD, 0); }
void ActionButton::Check(float delayTime) { NetworkSend(CO_BTN_CHECK, 0, delayTime); }
void ActionButton::Call(float delayTime) { NetworkSend(CO_BTN_CALL, Offer()._long_betChip, delayTime); }
void ActionButton::Allin() { NetworkSend(CO_BTN_ALLIN, Offer()._long_maxRaiseChip); }
void ActionButton::AllinRaise() { NetworkSend(CO_BTN_ALLIN_RAISE, Offer()._long_maxRaiseChip); }

const packets::P_Select& ActionButton::Offer() const {
    // Static because a reference to it is returned; without an offer the amounts are then those of
    // an empty one.
    static const packets::P_Select nothing;
    return info_ ? info_->_rSelect : nothing;
}

void ActionButton::NetworkSend(_e_select_flag flag, int64 betValue, float delayTime) {
    // Restart replaces a send that still waits: fold during a delayed check, and the fold alone
    // goes out.
    mCorNetworkSend.Restart(*this, SendLater(flag, betValue, delayTime));
}

// Only a shown button can start a routine, and hiding ends it.
engine::Routine ActionButton::SendLater(_e_select_flag flag, int64 betValue, float delayTime) {
    if (delayTime > 0) co_await engine::Seconds(delayTime);
    Panel().SendSelect(info_, packets::_e_bet_action::Normal, flag, betValue);
}

void ActionButton::ShowBettingControls() {
    NHPLOInputController& panel = Panel();
    // An offer that has been answered, perhaps by a reserved action, must not open the controls
    // again.
    if (!info_ || !IsShow() || panel.IsAnswered(info_)) return;
    panel.SetControls(InputController::Betting);
}

void ActionButton::ShowCard() {
    // The controls close only if OnClickShowCard answers true; otherwise they stay as they are.
    if (IsShow() && Panel().OnClickShowCard(-1)) Panel().SetControls(InputController::None);
}

void ActionButton::Muck() {
    if (IsShow()) Panel().SetControls(InputController::None);
}

}  // namespace table
