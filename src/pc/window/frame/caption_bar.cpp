/*
 * Works the drawn title bar: dragging it moves the window, its buttons minimise, maximise and
 * close it, and a further button switches the music. Gestures come from the drag handle through
 * OnGesture and go on to a CaptionMoves object, which is made on first use. The music picture
 * follows the stored setting, except right after a click, when it shows the state that was asked
 * for. OnCreated connects the handle and the setting listeners, so neither has any effect before
 * it has run.
 */
#include "pc/window/frame/caption_bar.h"

#include "app/delegate_manager.h"
#include "app/game_setting_manager.h"
#include "app/settings/change_setting.h"
#include "app/signal_manager.h"
#include "app/sound/sound_manager.h"
#include "pc/window/frame/window_component.h"

namespace pc {
namespace {

using app::GameSettingManager;
using engine::Sprites;

constexpr int kMusicButtonSound = 37;
constexpr int kMusicVolume = 30;

}  // namespace

void CaptionBar::OnCreated() {
    if (handle_) handle_->Moved.Add(this, &CaptionBar::OnGesture);
    // The music is switched elsewhere too, and the server may refuse what was pressed here.
    app::DelegateManager::Instance()->AddListener(app::eDelegateEnum::UpdateGameSetting, this,
                                                  &CaptionBar::ChangeBGMBtnImg);
    // Both listeners end in ChangeBGMBtnImg, which just redraws from the stored setting, so
    // hearing of one change twice does no harm.
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateGameSetting, this,
                                                &CaptionBar::OnSettings);
}

CaptionMoves* CaptionBar::Moves() {
    const auto window = WindowComponent::Instance();
    if (!window) return nullptr;
    // Made once and then kept, because what OnPointerDown notes must still be there for the drag
    // that follows. It can't be made earlier, as it needs the window.
    if (!moves_) moves_.emplace(window->GetWindow());
    return &*moves_;
}

void CaptionBar::OnGesture(const engine::Gesture& gesture) {
    using Kind = engine::Gesture::Kind;
    if (!Moves()) return;
    if (gesture.kind == Kind::Press) Moves()->OnPointerDown();
    // Only with the first movement: a click leaves a maximised window as it is.
    if (gesture.kind == Kind::Drag && !std::exchange(dragging_, true)) Moves()->OnBeginDrag();
    if (gesture.kind == Kind::Drag) Moves()->OnDrag();
    // The exchange reads and clears the flag in one step. A press and release without movement
    // never set it, so no ExitSizeMove is sent; PCTableWindow saves its place on that message.
    if (gesture.kind == Kind::DragEnd && std::exchange(dragging_, false))
        SendWindowMessage(WindowMessage::ExitSizeMove);
}

// --- The window's buttons

void CaptionBar::OnClickMinimize() {
    if (const auto window = WindowComponent::Instance())
        Window::ShowWindow(window->GetHandle(), ShowCommand::Minimize);
}

void CaptionBar::OnClickMaximize() {
    IsMaximized() ? RestoreSize() : Maximize();
    // Sent after the size has changed, so that whoever handles it finds the new state.
    SendWindowMessage(WindowMessage::Maximize);
}

void CaptionBar::OnClickClose() {
    // OnCloseButton is virtual and PCTableWindow has its own, so a click here need not close the
    // window at once.
    if (const auto window = WindowComponent::Instance()) window->OnCloseButton();
}

void CaptionBar::Maximize() {
    if (Moves()) Moves()->Maximize();
    RefreshMaximizeBtn();
}

void CaptionBar::RestoreSize() {
    if (Moves()) Moves()->RestoreSize();
    RefreshMaximizeBtn();
}

void CaptionBar::RefreshMaximizeBtn() {
    // The picture shows what the next click will do, not the present state: a maximised window
    // gets "icon_small".
    _imageMaximizeBtn->Set(Sprites::Find("caption", IsMaximized() ? "icon_small" : "icon_max"));
}

// --- Music

void CaptionBar::ShowBGMBtn() {
    if (_btnBGM) _btnBGM->SetActive(true);
    ChangeBGMBtnImg();
}

void CaptionBar::HideBGMBtn() {
    if (_btnBGM) _btnBGM->SetActive(false);
}

void CaptionBar::ChangeBGMBtnImg() { SetBgmImage(GameSettingManager::Instance()->IsBGM_New()); }

// Takes the state from the caller, so that a click can show the wanted state while the setting
// still holds the old one.
void CaptionBar::SetBgmImage(bool isOn) {
    _imgBgmOnOff->Set(Sprites::Find("icons", isOn ? "sound" : "sound-off"));
}

// The picture changes at once, the setting with the server's answer. The volume stays as it was, if it can be
// heard.
void CaptionBar::OnClick_CheckPlayBGM() {
    const bool on = !GameSettingManager::Instance()->IsBGM_New();
    const int volume = GameSettingManager::Instance()->GetsoundBgmSliderValue();
    app::SoundManager::Instance()->PlaySound(kMusicButtonSound);
    SetBgmImage(on);
    // Both values go in one request. A stored volume of 55 is sent as 55, while 0 becomes 30, so
    // that music switched on can be heard.
    app::RequestSettingChange({{"bgm_n", on}, {"bgm_value", volume > 0 ? volume : kMusicVolume}});
}

}  // namespace pc
