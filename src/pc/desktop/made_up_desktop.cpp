/*
 * Keeps imaginary windows in a map by handle, with the same handles in a vector that gives their
 * order from bottom to top. Open adds a handle to both and Destroy takes it from both; WindowOf
 * relies on that, since `at` throws for a stacked handle that the map lacks. The foreground is a
 * record of its own, which Raise and Destroy change. The setters check the handle first, because
 * `operator[]` would otherwise add a window.
 */
#include "pc/desktop/made_up_desktop.h"

namespace pc {

WindowHandle MadeUpDesktop::Open(RECT rect, int32_t process) {
    // Counting up before use makes the first handle 1, so 0 stays free to mean no window.
    windows[++last_handle] = {process, rect};
    stack.push_back(last_handle);
    return last_handle;
}

WindowHandle MadeUpDesktop::WindowOf(int32_t process) const {
    // Searched from the back, so of several windows of one process the topmost is found.
    const auto found = std::find_if(stack.rbegin(), stack.rend(), [&](WindowHandle window) {
        return windows.at(window).process == process;
    });
    return found == stack.rend() ? 0 : *found;
}

std::optional<RECT> MadeUpDesktop::VisibleRect(WindowHandle window) const {
    if (!windows.contains(window)) return std::nullopt;
    return windows.at(window).rect;
}

PixelSize MadeUpDesktop::ClientSize(WindowHandle window) const {
    if (!windows.contains(window)) return {};
    const MadeUpWindow& found = windows.at(window);
    return {found.rect.Width() - found.frame_size.width, found.rect.Height() - found.frame_size.height};
}

bool MadeUpDesktop::IsMinimized(WindowHandle window) const {
    return windows.contains(window) && windows.at(window).minimized;
}

bool MadeUpDesktop::IsMaximized(WindowHandle window) const {
    return windows.contains(window) && windows.at(window).before_maximized;
}

bool MadeUpDesktop::Move(WindowHandle window, const RECT& visible) {
    if (!windows.contains(window)) return false;
    windows[window].rect = visible;
    return true;
}

bool MadeUpDesktop::Show(WindowHandle window, ShowCommand command) {
    if (!windows.contains(window)) return false;
    // Every command but Minimize clears the flag, NoActivate included.
    windows[window].minimized = command == ShowCommand::Minimize;
    // The exchange empties `before_maximized` as it hands back the old rectangle, so IsMaximized
    // is false afterwards.
    if (command == ShowCommand::Restore && IsMaximized(window))
        windows[window].rect = *std::exchange(windows[window].before_maximized, {});
    const auto used = std::ranges::find(stack, foreground);
    // Puts the window directly below the foreground one: with a stack of 1, 2, 3 and 3 in front,
    // showing 1 gives 2, 1, 3.
    if (command == ShowCommand::NoActivate && foreground != window && used != stack.end()) {
        std::erase(stack, window);
        // Searched again because the erase has shifted the handles and made `used` invalid.
        stack.insert(std::ranges::find(stack, foreground), window);
    }
    return true;
}

void MadeUpDesktop::Raise(WindowHandle window, bool with_focus) {
    if (std::erase(stack, window) == 0) return;
    stack.push_back(window);
    if (with_focus) foreground = window;
}

void MadeUpDesktop::SetTitle(WindowHandle window, std::string_view title) {
    if (windows.contains(window)) windows[window].title = title;
}

void MadeUpDesktop::SetFrame(WindowHandle window, WindowFrame frame) {
    if (windows.contains(window)) windows[window].frame = frame;
}

void MadeUpDesktop::SetSizeLimits(WindowHandle window, PixelSize smallest, PixelSize largest) {
    if (!windows.contains(window)) return;
    windows[window].smallest = smallest;
    windows[window].largest = largest;
}

// The next one below gets its keyboard, as the window manager sees to.
bool MadeUpDesktop::Destroy(WindowHandle window) {
    std::erase(stack, window);
    if (foreground == window) foreground = stack.empty() ? 0 : stack.back();
    return windows.erase(window) > 0;
}

int MadeUpWindowHost::GetInteger(std::string_view key) {
    const auto found = preferences.find(std::string(key));
    return found == preferences.end() ? 0 : found->second;
}

}  // namespace pc
