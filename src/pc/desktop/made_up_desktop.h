// A desktop and a host that are nothing but their fields, for tests.
#pragma once
#include <map>
#include <string>

#include "pc/desktop/desktop.h"

namespace pc {

// The desktop's state is in public fields, so a test can set up monitors, cursor or foreground
// directly and read back what the calls have done. Windows should come from Open, which keeps
// `windows` and `stack` in step.
class MadeUpDesktop : public Desktop {
public:
    struct MadeUpWindow {
        int32_t process = 0;
        RECT rect;
        PixelSize frame_size;  // what the frame adds to the client area
        bool minimized = false;
        // Holds a value just while the window counts as maximized: the rectangle that Restore
        // brings back. No method here fills it, so a test has to.
        std::optional<RECT> before_maximized;
        // Only recorded; ClientSize goes by `frame_size`, whatever the frame is.
        WindowFrame frame = WindowFrame::Full;
        std::string title;
        // Only recorded too: Move takes a rectangle outside these limits as it is.
        PixelSize smallest, largest;
    };

    WindowHandle Open(RECT rect, int32_t process = 0);

    // One primary monitor, whose work area ends 40 pixels above its bottom edge.
    std::vector<MONITORINFOEX> monitors{{{0, 0, 1920, 1080}, {0, 0, 1920, 1040}, MONITORINFOEX::kPrimary}};
    Point cursor;
    bool foreign_key_held = false;
    std::map<WindowHandle, MadeUpWindow> windows;
    std::vector<WindowHandle> stack;  // the topmost last
    // Not derived from `stack`: raising a window without focus puts it on top and leaves this
    // alone.
    WindowHandle foreground = 0;
    WindowHandle last_handle = 0;  // the next window gets the one after it

    std::vector<MONITORINFOEX> Monitors() const override { return monitors; }
    Point Cursor() const override { return cursor; }
    bool IsForeignKeyHeld() const override { return foreign_key_held; }
    WindowHandle WindowOf(int32_t process) const override;
    WindowHandle Foreground() const override { return foreground; }
    std::optional<RECT> VisibleRect(WindowHandle window) const override;
    PixelSize ClientSize(WindowHandle window) const override;
    bool IsMinimized(WindowHandle window) const override;
    bool IsMaximized(WindowHandle window) const override;
    bool Move(WindowHandle window, const RECT& visible) override;
    bool Show(WindowHandle window, ShowCommand command) override;
    void Raise(WindowHandle window, bool with_focus) override;
    void SetTitle(WindowHandle window, std::string_view title) override;
    void SetFrame(WindowHandle window, WindowFrame frame) override;
    void SetSizeLimits(WindowHandle window, PixelSize smallest, PixelSize largest) override;
    bool Destroy(WindowHandle window) override;
};

class MadeUpWindowHost : public WindowHost {
public:
    WindowSettings settings;
    int64_t user_number = 1;
    // No value and an empty list are different answers, and the field starts without a value.
    std::optional<std::vector<TableWindowEntry>> table_windows;
    std::map<std::string, int> preferences;

    WindowSettings Settings() const override { return settings; }
    int64_t UserNumber() const override { return user_number; }
    std::optional<std::vector<TableWindowEntry>> TableWindows() const override { return table_windows; }
    // A key that was never set reads as 0, and asking doesn't add it.
    int GetInteger(std::string_view key) override;
    void SetInteger(std::string_view key, int value) override { preferences[std::string(key)] = value; }
};

}  // namespace pc
