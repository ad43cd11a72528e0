/*
 * Lets Return and the keypad's Enter press the confirm button of a popup. Each call offers both
 * keys to the input with a handler that looks for the button, clicks it and tells whether the key
 * was used.
 */
#include "pc/window/frame/question_keys.h"

#include "app/hot_keys.h"
#include "engine/ui/button.h"
#include "engine/ui/ui.h"
#include "pc/window/frame/table_helpers.h"
#include "table/screen/table_popup_controller.h"

namespace pc {
namespace {

bool Confirms(const engine::Button& button) {
    return button.Role() == engine::ButtonRole::Confirm && button.GetObject().ActiveInTree() &&
           button.Interactable();
}

// Takes the first confirm button that is visible and can be pressed. False leaves the key unused,
// and AnswerAtTable then tries the next popup.
bool Answer(const ui::BasePopupMonoBehaviour& popup, engine::Key key) {
    const auto buttons = popup.GetObject().GetAllBelow<engine::Button>();
    const auto yes = std::ranges::find_if(buttons, [](const auto& button) { return Confirms(*button); });
    if (yes == buttons.end() || !engine::Ui::Get().input.Ready((*yes)->GetObject(), key)) return false;
    (*yes)->Click();
    return true;
}

// The program's popups lie over the table's, and take their keys themselves. Notices leave theirs to what
// they lie over.
bool AnswerAtTable(engine::Key key) {
    const auto popups = GlobalFunctionPC::GetTablePopupController();
    if (!popups || app::DoesPopupCover()) return false;
    const auto open = popups->Open();
    // The search runs from the end of the list and stops at the first popup that answers, so one
    // key clicks at most one button.
    return std::any_of(open.rbegin(), open.rend(), [key](const auto& popup) {
        return (popup->MustAnswer() || popup->Covers()) && Answer(*popup, key);
    });
}

template <class Use>
void OfferEnter(const Use& use) {
    for (const engine::Key key : {engine::Key::Return, engine::Key::KeypadEnter})
        engine::Ui::Get().input.Offer(key, [&] { return use(key); });
}

}  // namespace

void AnswerByKeys() { OfferEnter(AnswerAtTable); }

void AnswerByKeys(const ui::BasePopupMonoBehaviour& popup) {
    OfferEnter([&popup](engine::Key key) { return Answer(popup, key); });
}

}  // namespace pc
