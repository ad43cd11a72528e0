#include "ui/popup/boxes/common_popup.h"

#include <algorithm>

#include "app/process_role.h"
#include "engine/ui/container.h"
#include "engine/ui/ui.h"
#include "studio/debug.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace ui {
namespace {

const PopupClass<CommonPopup> common(PopupType::CommonPopup);
const PopupClass<CustomCommonPopup> custom(PopupType::CustomCommonPopup);

engine::Vec2 AlignOf(TextAnchor anchor) {
    if (anchor == TextAnchor::TopLeft) return {0, 1};
    if (anchor == TextAnchor::Left) return {0, 0.5f};
    if (anchor == TextAnchor::Right) return {1, 0.5f};
    return {0.5f, 0.5f};
}

void Write(engine::Ref<engine::Text> text, const app::Words& words, std::string_view usual) {
    const std::string own = words.Text();
    if (own.empty())
        text->SetTerm(usual);
    else
        text->Set(own);
}

// Over a text that begins at the left. They keep the room for the close button at their right.
void AlignHeadingsLeft(engine::Ref<engine::Text> title, engine::Ref<engine::Text> subtitle) {
    for (const auto& text : {title, subtitle}) text->SetAlign({0, 0.5f});
    const auto headings = title ? title->GetObject().Parent()->Get<engine::Column>() : nullptr;
    if (!headings) return;
    auto padding = headings->Padding();
    padding.left = 10;  // as the text's
    headings->SetPadding(padding);
}

template <class Test>
bool AnotherIsOpen(const CommonPopup* popup, const Test& test) {
    const auto popups = PopupManager::Instance()->GetPopupController();
    return popups && std::ranges::any_of(popups->GetInstantiatePopupList(), [&](const auto& open) {
               const auto* other = dynamic_cast<const CommonPopup*>(open.Get());
               return other && other != popup && !other->IsClose() &&
                      test(other->GetUIController()->GetInfo());
           });
}

bool AnotherNoticeIsOpen(const CommonPopup* popup) {
    return AnotherIsOpen(popup, [](const CommonPopup::Info& info) {
        return info._layoutType == CommonPopup::ButtonLayoutType::SingleType;
    });
}

// As when several tables are lost at once. The first of them dims the screen: together they would hide it.
bool LiesOnItsLike(const CommonPopup& popup, const CommonPopup::Info& info) {
    return AnotherIsOpen(&popup,
                         [&](const auto& other) { return other.contents.Text() == info.contents.Text(); });
}

}  // namespace

bool CommonPopup::ShowPopup() {
    NoUseOnAosBack();
    // The overlay would block the buttons. Its time-out ends with it: a box is often all that a refused
    // request shows, and "no answer" must not follow it.
    PopupManager::Instance()->Uncover();
    const Info* info = GetParam().GetObject<Info>("common_info");
    if (!info) {
        studio::QNDebug::LogErr("CommonPopup::ShowPopup", "common_info is null !!");
        return false;
    }
    // At a table and at a slot machine, the game stays in sight.
    const bool in_game = Host().Scene() != SceneType::Lobby && Host().Scene() != SceneType::Intro;
    if (objDontTouch && (in_game || LiesOnItsLike(*this, *info)))
        if (auto ground = objDontTouch->Get<engine::Surface>()) ground->SetStyle("");
    SetPopupActionType(info->poupActionType);
    engine::Ui::Get().input.Renew(&GetObject());  // one that is open already asks something else now
    return uiController->SetInfo(*info, this) && InstantiatePopup::ShowPopup();
}

bool CommonPopup::MustAnswer() const { return uiController && uiController->MustAnswer(); }

// He plays on around one that covers nothing.
void CommonPopup::OnLateFrame() {
    using engine::Key;
    engine::UiInput& input = engine::Ui::Get().input;
    for (const Key key : {Key::Escape, Key::Return, Key::KeypadEnter})
        input.Offer(key, [&] {
            const auto button = uiController->ButtonFor(key != Key::Escape);
            if (IsClose() || !button || !input.Ready(button->GetObject(), key) || !Covers()) return false;
            button->Click();
            return true;
        });
}

// A phone's questions are answered by a touch alone.
engine::Ref<engine::Button> CommonPopup_UIController::ButtonFor(bool yes) const {
    const bool single = info_._layoutType == CommonPopup::ButtonLayoutType::SingleType;
    if (!single && !app::ProcessRole::isMultiClient) return {};
    const auto& label = single ? text_btnSingle : yes ? text_btn_Dual_Right : text_btn_Dual_Left;
    return label ? label->GetObject().GetAbove<engine::Button>() : engine::Ref<engine::Button>();
}

bool CommonPopup_UIController::MustAnswer() const {
    return info_.must_answer || info_.onClick_singleType_Button || info_.onClick_dualType_Left_Button ||
           info_.onClick_dualType_Right_Button;
}

void CommonPopup_UIController::OnCreated() {
    engine::Terms::Changed().Add(this, &CommonPopup_UIController::ShowTexts);
}

void CommonPopup_UIController::ShowTexts() {
    const std::string subtitle = info_.subTitle.Text();
    Write(_text_Title, info_.title, "common_notice");
    _text_SubTitle->Set(subtitle);
    _text_SubTitle->Show(!subtitle.empty());
    Write(_text_contents, info_.contents, "common_comingsoon");
    Write(text_btnSingle, info_.singleType_buttonName, "common_confirm");
    Write(text_btn_Dual_Left, info_.Left_dualType_ButtonName, "common_cancel");
    Write(text_btn_Dual_Right, info_.Right_dualType_ButtonName, "common_ok");
}

bool CommonPopup_UIController::SetInfo(const CommonPopup::Info& info, engine::Ref<CommonPopup> popup) {
    const bool single = info._layoutType == CommonPopup::ButtonLayoutType::SingleType;
    if (!single && info._layoutType != CommonPopup::ButtonLayoutType::DualType) return false;
    info_ = info;
    popup_ = popup;
    ShowTexts();
    if (!info.contents.Text().empty()) {
        _text_contents->SetAlign(AlignOf(info.txtAnchor));
        if (AlignOf(info.txtAnchor).x == 0) AlignHeadingsLeft(_text_Title, _text_SubTitle);
    }
    if (group_singleType) group_singleType->SetActive(single);
    if (group_dualType) group_dualType->SetActive(!single);
    btn_close->Show(!MustAnswer());
    return true;
}

void CommonPopup_UIController::Press(const std::function<void()>& own, CommonPopup::E_BUTTON_TYPE button) {
    // Whoever clears away several notices presses on in the same place. Each only needs its time to be seen.
    const bool clears = button == CommonPopup::Ok && AnotherNoticeIsOpen(popup_.Get());
    if (own) own();
    if (info_.onClick_Button) info_.onClick_Button(button, popup_);
    if (clears) engine::Ui::Get().input.Renew();
}

bool CustomCommonPopup::ShowPopup() {
    text_test->Set(GetParam().GetString("custom"));
    return CommonPopup::ShowPopup();
}

}  // namespace ui
