/*
 * Gives the PC code its view of the monitors and its hold on this process's one SDL window.
 * Methods that take a handle check it first, so a foreign or destroyed window yields an empty
 * answer and no change. Showing takes two steps: Show notes the wish, and Appear fulfils it before
 * drawing, when the frame's moves are made. For stacking, focus and the list of monitors, X11
 * helpers do what SDL does differently or not at all.
 */
#include "client/sdl_desktop.h"

#include <SDL.h>
#include <unistd.h>

#include "client/x11/restack.h"

namespace client {
namespace {

using pc::PixelSize;
using pc::RECT;

constexpr int32_t kLongestSide = 16384;  // that SDL gives a window

RECT RectOf(const SDL_Rect& rect) { return RECT::At({rect.x, rect.y}, {rect.w, rect.h}); }

SDL_SystemCursor CursorOf(std::optional<pc::SizingWindowSide> side) {
    using enum pc::SizingWindowSide;
    if (side == Left || side == Right) return SDL_SYSTEM_CURSOR_SIZEWE;
    if (side == Top || side == Bottom) return SDL_SYSTEM_CURSOR_SIZENS;
    if (side == TopLeft || side == BottomRight) return SDL_SYSTEM_CURSOR_SIZENWSE;
    // Left over are the other diagonal and no side at all: an empty optional equals none of the
    // sides above, and gets the arrow.
    return side ? SDL_SYSTEM_CURSOR_SIZENESW : SDL_SYSTEM_CURSOR_ARROW;
}

}  // namespace

SdlDesktop::SdlDesktop(SDL_Window* window) : window_(window), handle_(getpid()) {}

// SDL ignores the null that is still here if no shape was ever set.
SdlDesktop::~SdlDesktop() { SDL_FreeCursor(cursor_); }

void SdlDesktop::Appear() {
    // The exchange uses the wish up, whatever follows. The test for 0 also guards the rectangle
    // below, which a destroyed window doesn't have.
    if (!std::exchange(appearing_, false) || handle_ == 0 || (SDL_GetWindowFlags(window_) & SDL_WINDOW_SHOWN))
        return;
    // SDL counts a move from before the window had its frame from that frame's corner, and so twice.
    const pc::Point corner = VisibleRect(handle_)->Corner();
    SDL_PumpEvents();
    if (stays_behind_) KeepFromKeyboardOnX11(window_);
    SDL_SetHint(SDL_HINT_WINDOW_NO_ACTIVATION_WHEN_SHOWN, stays_behind_ ? "1" : "0");
    SDL_ShowWindow(window_);
    if (stays_behind_) GoBehindOnX11(window_);
    SDL_PumpEvents();
    SDL_SetWindowPosition(window_, corner.X, corner.Y);
}

// --- Questions

std::vector<pc::MONITORINFOEX> SdlDesktop::Monitors() const {
    std::vector<pc::MONITORINFOEX> monitors = MonitorsOnX11(window_);
    if (!monitors.empty()) return monitors;
    for (int display = 0; display < SDL_GetNumVideoDisplays(); ++display) {
        SDL_Rect whole, work;
        if (SDL_GetDisplayBounds(display, &whole) != 0) continue;
        // A monitor whose usable part is unknown counts as usable throughout, while one without
        // bounds is left out.
        if (SDL_GetDisplayUsableBounds(display, &work) != 0) work = whole;
        if (SDL_RectEmpty(&work)) continue;  // it is switched off
        monitors.push_back({RectOf(whole), RectOf(work), display == 0 ? pc::MONITORINFOEX::kPrimary : 0});
    }
    return monitors;
}

pc::Point SdlDesktop::Cursor() const {
    pc::Point cursor;
    SDL_GetGlobalMouseState(&cursor.X, &cursor.Y);
    return cursor;
}

bool SdlDesktop::IsForeignKeyHeld() const { return HoldsForeignKeyOnX11(window_); }

SdlDesktop::Handle SdlDesktop::Foreground() const {
    // 0 says only that this window lacks the keyboard, not whether another of our processes or
    // another program has it.
    return SDL_GetWindowFlags(window_) & SDL_WINDOW_INPUT_FOCUS ? handle_ : 0;
}

std::optional<RECT> SdlDesktop::VisibleRect(Handle window) const {
    if (!IsOwn(window)) return std::nullopt;
    pc::Point corner;
    SDL_GetWindowPosition(window_, &corner.X, &corner.Y);
    return RECT::At(corner, ClientSize(window));
}

PixelSize SdlDesktop::ClientSize(Handle window) const {
    PixelSize size;
    if (IsOwn(window)) SDL_GetWindowSize(window_, &size.width, &size.height);
    return size;
}

bool SdlDesktop::IsMinimized(Handle window) const {
    return IsOwn(window) && (SDL_GetWindowFlags(window_) & SDL_WINDOW_MINIMIZED);
}

bool SdlDesktop::IsMaximized(Handle window) const {
    return IsOwn(window) && (SDL_GetWindowFlags(window_) & SDL_WINDOW_MAXIMIZED);
}

// --- Changes

bool SdlDesktop::Move(Handle window, const RECT& visible) {
    const PixelSize size = visible.Size();
    // Each side has to be from 1 to 16384. 0 x 600 or 800 x 20000 is refused before anything
    // changes.
    if (!IsOwn(window) || std::min(size.width, size.height) < 1 ||
        std::max(size.width, size.height) > kLongestSide)
        return false;
    // The window manager can maximise by itself, and then lets nobody move the window.
    if (IsMaximized(window)) SDL_RestoreWindow(window_);
    // Read after the restoring, which may have changed it. Size and corner are then set only where
    // they differ.
    const RECT before = *VisibleRect(window);
    if (size != before.Size()) {
        // The lower limit has to give way first. With one of 800 x 600, SDL would hold a tile of
        // 400 x 300 at 800 x 600.
        ApplyLimits(size);
        SDL_SetWindowSize(window_, size.width, size.height);
    }
    if (visible.Corner() != before.Corner()) SDL_SetWindowPosition(window_, visible.Left, visible.Top);
    return true;
}

bool SdlDesktop::Show(Handle window, pc::ShowCommand command) {
    if (!IsOwn(window)) return false;
    // Minimising and restoring act at once. Any other command for a window that isn't minimised
    // waits for Appear, which leaves a window alone that is already shown.
    if (command == pc::ShowCommand::Minimize)
        SDL_MinimizeWindow(window_);
    else if (IsMinimized(window) || command == pc::ShowCommand::Restore)
        SDL_RestoreWindow(window_);
    else
        appearing_ = true;
    // One NoActivate is enough: a later command doesn't take it back.
    stays_behind_ = stays_behind_ || command == pc::ShowCommand::NoActivate;
    return true;
}

void SdlDesktop::Raise(Handle window, bool with_focus) {
    if (!IsOwn(window)) return;
    if (with_focus) {
        SDL_RaiseWindow(window_);
        if (SDL_GetWindowFlags(window_) & SDL_WINDOW_SHOWN) ActivateOnX11(window_);
        return;
    }
    // SDL's own raising takes the keyboard, from a table where the player may be typing an amount.
    if (RestackOnX11(window_)) return;
    // The way without X11's help: switching this on lifts the window, and switching it off keeps
    // it from staying above other programs.
    SDL_SetWindowAlwaysOnTop(window_, SDL_TRUE);
    SDL_SetWindowAlwaysOnTop(window_, SDL_FALSE);
}

void SdlDesktop::SetTitle(Handle window, std::string_view title) {
    // SDL wants a text that ends in a null, which a string_view doesn't promise, hence the copy.
    if (IsOwn(window)) SDL_SetWindowTitle(window_, std::string(title).c_str());
}

void SdlDesktop::SetFrame(Handle window, pc::WindowFrame frame) {
    if (IsOwn(window))
        SDL_SetWindowBordered(window_, frame == pc::WindowFrame::NoCaption ? SDL_FALSE : SDL_TRUE);
}

void SdlDesktop::SetSizeLimits(Handle window, PixelSize smallest, PixelSize) {
    if (!IsOwn(window)) return;
    // Keeps the full limit, even where ApplyLimits passes on less, so that a later call can raise
    // SDL's again.
    smallest_ = smallest;
    ApplyLimits(ClientSize(window));
}

// The limits are for the player's hand, but SDL holds every change to them: tiles are smaller, and a
// maximised window is larger. So it hears only a lower limit that fits; the drawn edges keep both.
void SdlDesktop::ApplyLimits(PixelSize size) {
    const PixelSize now = ClientSize(handle_);
    // With a smallest size of 800 x 600, a window of 1000 x 700 that is to become 400 x 300 gets
    // the limit 400 x 300. On the way back it keeps that, as the present size counts too, until a
    // later call finds it larger. SDL refuses a limit of 0, hence the 1.
    const PixelSize least{std::max(1, std::min({smallest_.width, size.width, now.width})),
                          std::max(1, std::min({smallest_.height, size.height, now.height}))};
    PixelSize set;
    SDL_GetWindowMinimumSize(window_, &set.width, &set.height);
    if (least != set) SDL_SetWindowMinimumSize(window_, least.width, least.height);
}

bool SdlDesktop::Destroy(Handle window) {
    if (!IsOwn(window)) return false;
    SDL_HideWindow(window_);
    // The SDL window is only hidden; destroying it is left to its owner. From here on IsOwn is
    // false for every handle, and Appear won't show the window again.
    handle_ = 0;
    return true;
}

void SdlDesktop::SetCursorShape(std::optional<pc::SizingWindowSide> side) {
    SDL_Cursor* const cursor = SDL_CreateSystemCursor(CursorOf(side));
    SDL_SetCursor(cursor);
    // The old cursor goes only after the new one is set, since SDL would switch to its default on
    // freeing the one in use.
    SDL_FreeCursor(std::exchange(cursor_, cursor));
}

}  // namespace client
