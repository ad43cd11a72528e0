#pragma once

#include <functional>

#include "app/text/words.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "ui/popup/boxes/message_box_popup.h"
#include "ui/popup/opener.h"

namespace ui {

namespace PopupType {
inline const PopupKind CommonPopup{179, "CommonPopup", {.always_new = true, .stays = true, .on_top = true}};
inline const PopupKind CustomCommonPopup{180, "CustomCommonPopup", {.always_new = true}};
}  // namespace PopupType

// How texts are aligned, by the numbers that screens and servers use.
enum class TextAnchor { TopLeft = 257, Left = 513, Center = 514, Right = 516, MidlineCenter = 4098 };

class CommonPopup_UIController;

// The general dialog: a title, a text, and one or two buttons. A pressed button only tells the callbacks,
// which decide whether to close it. For simple questions use PopupManager::ShowMessageBox.
class CommonPopup : public InstantiatePopup {
public:
    enum class ButtonLayoutType { SingleType, DualType };
    using E_BUTTON_TYPE = MessageBoxPopup::E_BUTTON_TYPE;
    using enum MessageBoxPopup::E_BUTTON_TYPE;

    // Empty texts give the usual ones: "Notice", "OK", "Cancel". All are shown as they stand, without markup.
    struct Info {
        ButtonLayoutType _layoutType = ButtonLayoutType::SingleType;
        app::Words title;
        app::Words subTitle;
        app::Words contents;
        TextAnchor txtAnchor = TextAnchor::Left;
        app::Words singleType_buttonName;
        std::function<void()> onClick_singleType_Button;
        app::Words Right_dualType_ButtonName;
        app::Words Left_dualType_ButtonName;
        std::function<void()> onClick_dualType_Right_Button;
        std::function<void()> onClick_dualType_Left_Button;
        std::function<void(E_BUTTON_TYPE, engine::Ref<CommonPopup>)> onClick_Button;
        PopupAction::ActionType poupActionType = PopupAction::ActionType::Fade;
        // Somebody waits for the answer: there is no way out but the buttons. So it is, too, when one of them
        // has a callback of its own.
        bool must_answer = false;
    };

    bool ShowPopup() override;
    bool MustAnswer() const override;
    engine::Ref<CommonPopup_UIController> GetUIController() const { return uiController; }

    void OnLateFrame() override;  // late, so that the same key closes nothing behind it

private:
    engine::Ref<CommonPopup_UIController> uiController;
    EXPOSE(CommonPopup, uiController)
};

// What is written on a common popup, and its buttons.
class CommonPopup_UIController : public engine::Component {
public:
    void OnCreated() override;
    // Answers whether the record can be shown.
    bool SetInfo(const CommonPopup::Info& info, engine::Ref<CommonPopup> popup);
    const CommonPopup::Info& GetInfo() const { return info_; }
    bool MustAnswer() const;
    // That Return and Escape press: both a notice's only one, and on a PC a question's "yes" and "no".
    engine::Ref<engine::Button> ButtonFor(bool yes) const;

private:
    void OnClick_Close() { popup_->ClosePopup(); }
    void OnClick_SingleButton() { Press(info_.onClick_singleType_Button, CommonPopup::Ok); }
    void OnClick_DualButton_Left() { Press(info_.onClick_dualType_Left_Button, CommonPopup::No); }
    void OnClick_DualButton_Right() { Press(info_.onClick_dualType_Right_Button, CommonPopup::Yes); }
    void ShowTexts();
    void Press(const std::function<void()>& own, CommonPopup::E_BUTTON_TYPE button);

    engine::Ref<engine::Text> _text_Title, _text_SubTitle, _text_contents;
    engine::Ref<engine::Text> text_btnSingle, text_btn_Dual_Left, text_btn_Dual_Right;
    engine::Ref<engine::Button> btn_close;
    engine::Ref<engine::Object> group_singleType, group_dualType;
    CommonPopup::Info info_;
    engine::Ref<CommonPopup> popup_;

    EXPOSE(CommonPopup_UIController, _text_Title, _text_SubTitle, _text_contents, text_btnSingle,
           text_btn_Dual_Left, text_btn_Dual_Right, btn_close, group_singleType, group_dualType,
           OnClick_Close, OnClick_SingleButton, OnClick_DualButton_Left, OnClick_DualButton_Right)
};

// With one more text.
class CustomCommonPopup : public CommonPopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<engine::Text> text_test;
    EXPOSE(CustomCommonPopup, text_test)
};

inline const Opener ShowCommonPopup{PopupType::CommonPopup,
                                    InSlotScene("Common/SlotCommonPopup", "Common/CommonPopup"),
                                    key::Boxed<CommonPopup::Info>("common_info")};
inline const Opener ShowCustomCommonPopup{PopupType::CustomCommonPopup, "Common/CustomCommonPopup",
                                          key::Boxed<CommonPopup::Info>("common_info"), key::Text("custom")};

}  // namespace ui
