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

// The program's popups lie over the table's, and take their keys themselves.
engine::Ref<ui::TablePopup> PopupOnTop() {
    const auto popups = GlobalFunctionPC::GetTablePopupController();
    const auto last = popups ? popups->GetLastPopup() : nullptr;
    const bool answers = last && last->InSight() && (last->MustAnswer() || last->Covers());
    return answers && !app::DoesPopupCover() ? last : nullptr;
}

}  // namespace

void AnswerByKeys() {
    if (const auto popup = PopupOnTop()) AnswerByKeys(*popup);
}

// What is being typed, or was gone to by Tab, has these keys first.
void AnswerByKeys(const ui::BasePopupMonoBehaviour& popup) {
    using engine::Key;
    const engine::UiInput& input = engine::Ui::Get().input;
    const Key key = input.WentDown(Key::KeypadEnter) ? Key::KeypadEnter : Key::Return;
    if (!input.WentDown(key) || input.Focus()) return;
    const auto buttons = popup.GetObject().GetAllBelow<engine::Button>();
    const auto yes = std::ranges::find_if(buttons, [](const auto& button) { return Confirms(*button); });
    if (yes != buttons.end() && input.Ready((*yes)->GetObject(), key)) (*yes)->Click();
}

}  // namespace pc
