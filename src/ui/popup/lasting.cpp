/*
 * Decides which popups outlast a general closing, and keeps a notice on the screen.
 * CloseFinishedPopups goes through the open popups and adds the kinds of those that need an answer
 * or are half written to the spared ones. Lasting remembers the popup it opened and hands it to
 * BringToFront for as long as that is open.
 */
#include "ui/popup/lasting.h"

#include "engine/ui/input_field.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace ui {

bool IsHalfWritten(const BasePopupMonoBehaviour& popup) {
    return std::ranges::any_of(popup.GetObject().GetAllBelow<engine::InputField>(),
                               [](const auto& field) { return !field->Get().empty(); });
}

void CloseFinishedPopups(std::vector<const PopupKind*> spared) {
    const auto popups = PopupManager::Instance()->GetPopupController();
    if (!popups) return;
    // The list holds kinds, not single popups: one half-written popup speaks for its whole kind.
    for (const auto& popup : popups->GetInstantiatePopupList())
        if (popup->MustAnswer() || IsHalfWritten(*popup)) spared.push_back(&popup->GetPopupType());
    PopupManager::Instance()->CloseAllPopup(spared);
}

void BringToFront(InstantiatePopup& popup) {
    const auto popups = PopupManager::Instance()->GetPopupController();
    if (!popups) return;
    engine::Object& object = popup.GetObject();
    const auto top = popups->GetTopParent();
    // Lasting comes here in each call, so each step first looks whether it is needed.
    if (top && object.Parent() != top.Get()) object.SetParent(*top, engine::Keep::LocalPlace);
    if (object.Parent()->Children().back().get() != &object) object.SetAsLast();
    if (popups->GetLastInstantiatePopup() != &popup)
        popups->_instantiatePopupController.RegisterInstantiatePopupInstance(popup);
}

std::function<void()> Lasting(const PopupKind& kind, std::function<void()> open) {
    // Copies of the returned function share this box, and with it the popup that one of them
    // opened.
    const auto box = std::make_shared<engine::Ref<InstantiatePopup>>();
    // Only a reference to the kind is kept, so the kind must outlive the function.
    return [&kind, open = std::move(open), box] {
        if (*box && !(*box)->IsClose()) return BringToFront(**box);
        const auto popups = PopupManager::Instance()->GetPopupController();
        if (!popups) return;
        // This may open nothing. The box then holds no open popup, and the next call tries again.
        open();
        for (const auto& popup : popups->_instantiatePopupController.All())
            if (popup->GetPopupType() == kind) *box = popup;  // the last one
    };
}

}  // namespace ui
