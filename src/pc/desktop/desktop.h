// The two things that the placing of windows stands on: the system's desktop, and the program around it.
#pragma once
#include <functional>
#include <optional>
#include <string_view>
#include <vector>

#include "app/process_role.h"
#include "pc/desktop/screen_geometry.h"

namespace pc {

// NoActivate: shown behind the window in use, which keeps the keyboard.
enum class ShowCommand { Normal = 1, Maximized = 3, NoActivate = 4, Minimize = 6, Restore = 9 };
enum class SizingWindowSide { Left = 1, Right, Top, TopLeft, TopRight, Bottom, BottomLeft, BottomRight };
enum class WindowFrame { Full, NoMaximizeButton, NoCaption };  // each can be sized by its edges

// A handle may name a window of another of our processes. Calls on a window that is gone do nothing.
class Desktop {
public:
    virtual ~Desktop() = default;

    virtual std::vector<MONITORINFOEX> Monitors() const = 0;
    virtual Point Cursor() const = 0;
    // One that was pressed in another window. Its next repeat would come here as a new press.
    virtual bool IsForeignKeyHeld() const = 0;

    virtual WindowHandle WindowOf(int32_t process) const = 0;
    virtual WindowHandle Foreground() const = 0;
    // With the frame that can be seen, without shadows and unseen borders.
    virtual std::optional<RECT> VisibleRect(WindowHandle window) const = 0;
    virtual PixelSize ClientSize(WindowHandle window) const = 0;
    virtual bool IsMinimized(WindowHandle window) const = 0;
    // By the system itself, as with a key of the player's desktop. Restore ends that, too.
    virtual bool IsMaximized(WindowHandle window) const = 0;

    virtual bool Move(WindowHandle window, const RECT& visible) = 0;
    virtual bool Show(WindowHandle window, ShowCommand command) = 0;
    virtual void Raise(WindowHandle window, bool with_focus) = 0;
    virtual void SetTitle(WindowHandle window, std::string_view title) = 0;
    virtual void SetFrame(WindowHandle window, WindowFrame frame) = 0;
    virtual void SetSizeLimits(WindowHandle window, PixelSize smallest, PixelSize largest) = 0;
    virtual bool Destroy(WindowHandle window) = 0;

    // Over this process's window, the cursor says which side can be dragged. Nothing: the arrow.
    virtual void SetCursorShape(std::optional<SizingWindowSide>) {}
};

// None, as an argument, means "as this process and its settings say".
using WindowRole = app::MultiClientType;

struct WindowSettings {
    WindowRole multiClientType = WindowRole::Lobby;
    bool isLobbyHorizontal = false;
    bool IsHorizontalMode = false;
    bool isStreamingMode = false;
    bool isShowStreamingBar = false;
};

struct TableWindowEntry {
    int64_t displayNumber = 0;
    WindowHandle handle = 0;
};

// Asked whenever a value is needed: nothing in this folder keeps a copy.
class WindowHost {
public:
    virtual ~WindowHost() = default;

    virtual WindowSettings Settings() const = 0;
    virtual int64_t UserNumber() const = 0;
    // In display order. Nothing in a process that isn't the lobby's.
    virtual std::optional<std::vector<TableWindowEntry>> TableWindows() const = 0;

    // The stored preferences. A missing key is 0.
    virtual int GetInteger(std::string_view key) = 0;
    virtual void SetInteger(std::string_view key, int value) = 0;
    // No other process writes in between.
    virtual void InOneStep(const std::function<void()>& change) { change(); }
};

// While it lives, this folder works on the given desktop and host. There is one at a time.
class DesktopScope {
public:
    DesktopScope(Desktop& desktop, WindowHost& host);
    ~DesktopScope();
    DesktopScope(const DesktopScope&) = delete;
    DesktopScope& operator=(const DesktopScope&) = delete;
};

// Both throw std::logic_error outside a DesktopScope.
Desktop& CurrentDesktop();
WindowHost& CurrentWindowHost();

}  // namespace pc
