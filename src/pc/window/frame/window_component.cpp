#include "pc/window/frame/window_component.h"

#include "app/text/program.h"
#include "engine/ui/ui.h"
#include "pc/desktop/window_moves.h"
#include "pc/window/frame/caption_bar.h"
#include "pc/window/frame/window_reporter.h"
#include "ui/popup/popup_manager.h"

namespace pc {
namespace {

engine::Ref<WindowComponent> opened;

}  // namespace

void SendWindowMessage(WindowMessage message) {
    if (opened)
        engine::RunGuarded("WndProc", [&] { opened->WndProc(message); });
    else if (message == WindowMessage::Close)
        app::ApplicationQuit();
}

engine::Ref<WindowComponent> WindowComponent::Instance() { return opened; }

void WindowComponent::InitializeWindow(std::string_view title, PixelSize size, ShowCommand show) {
    opened = this;
    mWindow.Initialize(title, size.width, size.height, show);
    SetMinMax();
}

RECT WindowComponent::Centred(PixelSize size) const {
    const Point centre = GlobalFunctionPC::GetMonitorCenterPosition(GetHandle());
    return RECT::At({centre.X - size.width / 2, centre.Y - size.height / 2}, size);
}

bool WindowComponent::IsCursorInWindowArea() const {
    const RECT rect = GetRect();
    const Point cursor = Window::GetCursorPos();
    return rect.Left < cursor.X && cursor.X < rect.Right && rect.Top < cursor.Y && cursor.Y < rect.Bottom;
}

void WindowComponent::SetFocus(bool isFocus) {
    Window::Restore(GetHandle());
    Window::BringWindowToTopWithFocus(GetHandle(), isFocus);
}

// --- The keyboard

void WindowComponent::SetPlayer(const P_Player_Wanted_INFO_PC& player) {
    if (player._windowsGone != player_._windowsGone) engine::Ui::Get().input.NoteUncovered();
    player_ = player;
    engine::Ui::Get().input.lies_behind = player._isBehind;
}

void WindowComponent::ComeByItself() {
    came_by_itself_ = engine::World::Get().clock.RealTime();
    SetFocus(false);
    engine::Ui::Get().input.Renew();
}

// Where both come by themselves, what is pressed until half a second after the keyboard is there was meant
// for another window, and so was a key that is held so long. What he has gone to by a key, or has seen for a
// while, takes keys at once.
void WindowComponent::OnKeyboardDue() {
    constexpr double kTogether = 0.3;  // on a busy machine
    const double now = engine::World::Get().clock.RealTime();
    keyboard_due_ = now - came_by_itself_ < kTogether ? now + kKeyboardsWay : 0;
}

void WindowComponent::OnFrame() {
    if (engine::World::Get().clock.RealTime() >= keyboard_due_) return;
    engine::Ui::Get().input.Renew();
    if (IsFocus() && !CurrentDesktop().IsForeignKeyHeld()) keyboard_due_ = 0;
}

void WindowComponent::OnFocusChanged(bool focused) {
    engine::UiInput& input = engine::Ui::Get().input;
    if (!focused) input.LoseKeyboard();
    input.lies_behind = false;
    // Where he has clicked himself, the click counts, and so does what follows it.
    if (focused && player_._isWriting) input.BreakOffTyping();
}

void WindowComponent::WndProc(WindowMessage message) {
    if (message == WindowMessage::LeftButtonUp && player_._isBehind) {
        SetPlayer({._windowsGone = player_._windowsGone});  // he has come here
        WindowReporter::ReportUsed();
    }
    if (message == WindowMessage::Close) OnClose();
    if (message == WindowMessage::Move) SetMinMax();
    // Also on a move: tiling and saved layouts end the maximised state without a hand on the window.
    if ((message == WindowMessage::Move || message == WindowMessage::ExitSizeMove) && _captionBar)
        _captionBar->RefreshMaximizeBtn();
}

bool WindowComponent::IsShowMsgPopup() const { return bool(question_); }

engine::Ref<ui::InstantiatePopup> WindowComponent::Ask(app::Words question, std::function<void()> yes) {
    using Box = ui::MessageBoxPopup;
    if (IsShowMsgPopup()) return question_;
    const auto answer = [this, yes = std::move(yes)](int button) {
        question_ = {};
        if (button == Box::Yes) yes();
    };
    question_ =
        ui::PopupManager::Instance()->ShowMessageBox(Box::E_MESSAGEBOX_TYPE::YESNO, ui::Answer(this, answer),
                                                     std::move(question), {}, {}, {}, ui::TextAnchor::Left);
    Window::Restore(GetHandle());
    return question_;
}

void WindowComponent::DestroyWindow() {
    mWindow.DestroyWindow();
    app::ApplicationQuit();
}

}  // namespace pc
