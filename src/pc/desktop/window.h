// The one window of this process, with its size limits and its ratio; and what can be asked of any window.
#pragma once
#include "pc/desktop/desktop.h"

namespace pc {

class Window {
public:
    // Finds this process's window. When there is none, the handle stays 0 and everything below does nothing.
    void Initialize(std::string_view windowName, int32_t width, int32_t height,
                    ShowCommand nCmdShow = ShowCommand::Normal);
    WindowHandle GetHandle() const { return hMainWindow; }
    std::optional<RECT> GetWindowRect() const { return GetWindowRectangle(hMainWindow); }
    // Of the commands only Minimize has an effect here.
    bool MoveWindow(const RECT& visible, ShowCommand nCmdShow = ShowCommand::Normal);
    bool DestroyWindow() { return CurrentDesktop().Destroy(hMainWindow); }

    void SetMinSize(PixelSize size);
    void SetMaxSize(PixelSize size);
    PixelSize GetMinSize() const { return windowMinSize; }
    PixelSize GetMaxSize() const { return windowMaxSize; }
    // The client area's width by its height. Anything but a positive number is ignored.
    void SetAspectRatio(float ratio);
    float GetAspectRatio() const { return aspectRatio; }

    // What becomes of the rectangle to which the player drags a side: within the limits, and of the ratio.
    RECT ResizingScreen(SizingWindowSide side, const RECT& proposed) const;

    void DisableCaption() { CurrentDesktop().SetFrame(hMainWindow, WindowFrame::NoCaption); }
    void DisableMaximizeButton() { CurrentDesktop().SetFrame(hMainWindow, WindowFrame::NoMaximizeButton); }
    void SetWindowStyle() { DisableCaption(); }  // each window draws its own caption bar

    static WindowHandle GetWindowHandleFromProcessId(int32_t id) { return CurrentDesktop().WindowOf(id); }
    static std::optional<RECT> GetWindowRectangle(WindowHandle handle);
    static bool MoveWindow(WindowHandle handle, const RECT& visible, ShowCommand nCmdShow);
    static void BringWindowToTopWithFocus(WindowHandle handle, bool setFocus);
    static void Restore(WindowHandle handle);
    static bool ShowWindow(WindowHandle handle, ShowCommand cmd) {
        return CurrentDesktop().Show(handle, cmd);
    }
    static bool IsFocus(WindowHandle handle) {
        return handle != 0 && handle == CurrentDesktop().Foreground();
    }
    static bool IsIconic(WindowHandle handle) { return CurrentDesktop().IsMinimized(handle); }
    static Point GetCursorPos() { return CurrentDesktop().Cursor(); }

    // What the primary monitor's work area lacks in height.
    static int32_t GetTaskBarHeight();
    // The monitor that shows most of the window, or else the nearest. Nothing only when there is no monitor,
    // which is logged as an error of `caller`.
    static std::optional<MONITORINFOEX> MonitorFromWindow(WindowHandle handle, std::string_view caller);
    static std::optional<MONITORINFOEX> MonitorFromPoint(Point point, std::string_view caller);
    // A monitor's edges don't count.
    static bool IsIncludeScreen(int32_t x, int32_t y);

    RECT prevScreenSize;  // where Initialize found the window

private:
    WindowHandle hMainWindow = 0;
    PixelSize windowMinSize{180, 320};
    PixelSize windowMaxSize{900, 1600};
    float aspectRatio = 1;
};

}  // namespace pc
