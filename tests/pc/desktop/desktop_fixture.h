#pragma once
#include <gmock/gmock.h>
#include <unistd.h>

#include "pc/desktop/made_up_desktop.h"
#include "pc/desktop/window.h"

namespace pc {

inline void PrintTo(const RECT& rect, std::ostream* out) {
    *out << rect.Width() << "x" << rect.Height() << " at " << rect.Left << "," << rect.Top;
}
inline void PrintTo(const PixelSize& size, std::ostream* out) { *out << size.width << "x" << size.height; }

inline RECT At(int x, int y, int width, int height) { return RECT::At({x, y}, {width, height}); }

// Left of the primary monitor, upright, and without a task bar.
inline constexpr MONITORINFOEX kTallMonitor{{-1080, 0, 0, 1920}, {-1080, 0, 0, 1920}};

// One monitor of 1920 x 1080 with a task bar of 40, and this process's window on it.
class DesktopFixture : public testing::Test {
protected:
    DesktopFixture() {
        desktop.Open(At(100, 50, 560, 1000), getpid());
        window.Initialize("Table", 560, 1000);
    }

    MadeUpDesktop::MadeUpWindow& Own() { return desktop.windows.at(window.GetHandle()); }
    RECT RectOf(WindowHandle handle) { return desktop.windows.at(handle).rect; }

    MadeUpDesktop desktop;
    MadeUpWindowHost host;
    DesktopScope scope{desktop, host};
    Window window;
};

}  // namespace pc
