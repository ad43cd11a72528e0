/*
 * Builds a message box from its type, texts and callback, and returns it, or null if what Create
 * gives is not a CommonPopup.
 */
#include "ui/popup/popup_manager.h"

namespace ui {

engine::Ref<CommonPopup> PopupManager::ShowMessageBox(MessageBoxPopup::E_MESSAGEBOX_TYPE type,
                                                      MessageBoxPopup::OnCloseMessageBox callback,
                                                      app::Words message, app::Words title,
                                                      app::Words confirm, app::Words cancel,
                                                      TextAnchor align) {
    using Type = MessageBoxPopup::E_MESSAGEBOX_TYPE;
    CommonPopup::Info info;
    if (type == Type::YESNO || type == Type::CONFIRMCANCEL)
        info._layoutType = CommonPopup::ButtonLayoutType::DualType;
    info.title = std::move(title);
    info.contents = std::move(message);
    info.txtAnchor = align;
    info.singleType_buttonName = confirm;
    info.Right_dualType_ButtonName = std::move(confirm);
    info.Left_dualType_ButtonName = std::move(cancel);
    // Has to be read before the callback is moved into the click handler below.
    info.must_answer = bool(callback);
    info.onClick_Button = [callback = std::move(callback)](int button, engine::Ref<CommonPopup> box) mutable {
        box->ClosePopup();
        // The box is closed before the answer is given, so the callback can open another one. The
        // exchange empties the stored callback, so a second click in the same box answers nothing.
        if (const auto answered = std::exchange(callback, {})) answered(button);
    };
    const auto box = Create(PopupType::CommonPopup, ShowCommonPopup.Bag(std::move(info)));
    return dynamic_cast<CommonPopup*>(box.Get());
}

}  // namespace ui
