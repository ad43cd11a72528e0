#pragma once

#include "pc/desktop/desktop.h"

namespace pc {

// The desktop as the lobby sees it. Where the system's knows only this process's window, the windows of the
// children are moved, shown and raised by messages, and asked about by what they last reported. The other end
// is WindowReporter.
class LinkedDesktop : public Desktop {
public:
    explicit LinkedDesktop(Desktop& own) : own_(own) {}

    WindowHandle Foreground() const override;
    std::optional<RECT> VisibleRect(WindowHandle window) const override;
    PixelSize ClientSize(WindowHandle window) const override;
    bool IsMinimized(WindowHandle window) const override;
    bool IsMaximized(WindowHandle window) const override { return own_.IsMaximized(window); }
    bool Move(WindowHandle window, const RECT& visible) override;
    bool Show(WindowHandle window, ShowCommand command) override;
    void Raise(WindowHandle window, bool with_focus) override;

    // Each process does these for its own window only.
    std::vector<MONITORINFOEX> Monitors() const override { return own_.Monitors(); }
    Point Cursor() const override { return own_.Cursor(); }
    bool IsForeignKeyHeld() const override { return own_.IsForeignKeyHeld(); }
    WindowHandle WindowOf(int32_t process) const override { return own_.WindowOf(process); }
    void SetTitle(WindowHandle window, std::string_view title) override { own_.SetTitle(window, title); }
    void SetFrame(WindowHandle window, WindowFrame frame) override { own_.SetFrame(window, frame); }
    void SetSizeLimits(WindowHandle window, PixelSize smallest, PixelSize largest) override {
        own_.SetSizeLimits(window, smallest, largest);
    }
    bool Destroy(WindowHandle window) override { return own_.Destroy(window); }
    void SetCursorShape(std::optional<SizingWindowSide> side) override { own_.SetCursorShape(side); }

private:
    Desktop& own_;
};

}  // namespace pc
