#pragma once

#include "app/text/words.h"
#include "engine/core/component.h"
#include "pc/desktop/window.h"
#include "pc/link/messages/desktop.h"
#include "pc/window/frame/caption_bar.h"
#include "ui/popup/base_popup.h"

namespace pc {

// What the desktop, or the drawn frame, tells a window.
enum class WindowMessage {
    Close,         // the system's way to close it, such as Alt+F4
    Move,          // perhaps to another monitor
    ExitSizeMove,  // the player has let go of an edge or of the caption bar
    Maximize,      // or back again, by the caption bar's button
    PointerMove,   // into the window or within it
    PointerLeave,
    LeftButtonUp,
    RightButtonUp,
};

// To this process's window. While that has no component yet, Close ends the process.
void SendWindowMessage(WindowMessage message);

// What the windows of lobby, table, popup and slot machine share. A process has one. Until it is opened it is
// only a layout, which can be looked at without a desktop.
class WindowComponent : public engine::Component {
public:
    static engine::Ref<WindowComponent> Instance();  // the one that is open

    // Takes over the process's window. Needs a DesktopScope.
    virtual void Open() = 0;

    Window& GetWindow() { return mWindow; }
    WindowHandle GetHandle() const { return mWindow.GetHandle(); }
    bool IsFocus() const { return Window::IsFocus(GetHandle()); }
    bool IsIconic() const { return Window::IsIconic(GetHandle()); }
    RECT GetRect() const { return mWindow.GetWindowRect().value_or(RECT()); }
    int32_t GetWidth() const { return GetRect().Width(); }
    int32_t GetHeight() const { return GetRect().Height(); }
    RECT Centred(PixelSize size) const;  // on the window's monitor
    bool IsCursorInWindowArea() const;
    // Comes to the top, also when it was minimised; with or without the keyboard.
    void SetFocus(bool isFocus = true);

    // --- The keyboard, of which the lobby decides
    void SetPlayer(const P_Player_Wanted_INFO_PC& player);
    bool IsPlayerWanted() const { return player_._isWanted; }  // some table calls him, or has him deciding
    void ComeByItself();  // to the top, where he hasn't asked for it. The keyboard may follow
    void OnKeyboardDue();
    void OnFocusChanged(bool focused) override;
    void OnFrame() override;

    virtual void WndProc(WindowMessage message);
    // The cross of the plain caption bar.
    virtual void OnCloseButton() { OnClose(); }

    void OnHidden() override { StopAllRoutines(); }

protected:
    virtual void OnClose() = 0;
    virtual void SetMinMax() {}  // they depend on the monitor

    // Takes the system's caption off, and keeps the shape of this size from now on.
    void InitializeWindow(std::string_view title, PixelSize size, ShowCommand show = ShowCommand::Normal);
    // One question at a time: while its box stands, a second one isn't asked. A box that is swept away
    // without an answer frees the next one too.
    bool IsShowMsgPopup() const;
    engine::Ref<ui::InstantiatePopup> Ask(app::Words question, std::function<void()> yes);
    void DestroyWindow();  // and the process ends

    static constexpr double kKeyboardsWay = 1;  // seconds, at most, to a window that has asked for it
    P_Player_Wanted_INFO_PC player_;
    Window mWindow;
    engine::Ref<CaptionBar> _captionBar;

private:
    engine::Ref<ui::InstantiatePopup> question_;
    // Real times.
    double came_by_itself_ = -1;
    double keyboard_due_ = 0;  // until then it may still come
    EXPOSE(WindowComponent, _captionBar)
};

}  // namespace pc
