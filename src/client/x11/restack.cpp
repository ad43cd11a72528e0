// Alone in its folder: Xlib's macros, such as None, would break every source that is compiled with it.
#include "client/x11/restack.h"

#include <SDL_events.h>
#include <SDL_keyboard.h>
#include <SDL_mouse.h>
#include <SDL_syswm.h>
#include <SDL_video.h>
#include <X11/Xatom.h>
#include <X11/extensions/Xrandr.h>

#include <algorithm>
#include <bit>
#include <cstdlib>
#include <string_view>

namespace client {
namespace {

// SDL reads the version in info to learn which layout the caller was built with, so it must be set
// before the call. After false, the X11 handles in info mustn't be used.
bool IsOnX11(SDL_Window* window, SDL_SysWMinfo& info) {
    SDL_VERSION(&info.version);
    return SDL_GetWindowWMInfo(window, &info) && info.subsystem == SDL_SYSWM_X11;
}

// As a request of the user: a program's own may be refused while another window has the keyboard.
bool AskManager(SDL_Window* window, const char* request, long first, long second) {
    SDL_SysWMinfo info;
    if (!IsOnX11(window, info)) return false;

    constexpr long kForTheUser = 2;
    Display* const display = info.info.x11.display;
    XEvent event{};
    event.xclient.type = ClientMessage;
    event.xclient.window = info.info.x11.window;
    event.xclient.message_type = XInternAtom(display, request, False);
    event.xclient.format = 32;
    event.xclient.data.l[0] = kForTheUser;
    // What the two numbers mean depends on the request: a sibling window and a stacking mode for
    // _NET_RESTACK_WINDOW, a time and the asker's active window for _NET_ACTIVE_WINDOW.
    event.xclient.data.l[1] = first;
    event.xclient.data.l[2] = second;
    // Window managers listen on the root window with these two masks, so the message goes there
    // and not to the window itself. A true result says that it was sent, not that the manager
    // obeyed.
    XSendEvent(display, DefaultRootWindow(display), False, SubstructureRedirectMask | SubstructureNotifyMask,
               &event);
    // Xlib buffers requests; without the flush, this one could wait for some later call.
    XFlush(display);
    return true;
}

// What the window manager tells all programs, such as the window in use: up to four numbers.
std::vector<long> TellsOfDesktop(Display* display, const char* name, Atom kind) {
    Atom type = None;
    int format = 0;
    unsigned long count = 0, rest = 0;
    unsigned char* value = nullptr;
    // The length of 4 counts 32-bit units, but Xlib hands each over as a long, even where that has
    // 64 bits. A property that is missing or of another kind leaves count at 0, which gives an
    // empty list.
    XGetWindowProperty(display, DefaultRootWindow(display), XInternAtom(display, name, False), 0, 4, False,
                       kind, &type, &format, &count, &rest, &value);
    const long* const numbers = reinterpret_cast<const long*>(value);
    const std::vector<long> told(numbers, numbers + count);
    // Xlib may allocate a buffer even for an empty property, so the pointer decides here and not
    // the count.
    if (value) XFree(value);
    return told;
}

// The window in use, or None.
::Window ActiveWindow(Display* display) {
    const std::vector<long> active = TellsOfDesktop(display, "_NET_ACTIVE_WINDOW", XA_WINDOW);
    return active.empty() ? None : ::Window(active[0]);
}

// The part of the monitor that has room for windows. The manager's work area is a single one for all monitors
// together. Where it lacks more than a panel takes, the panel lies on another one.
pc::RECT Within(const std::vector<long>& work_area, const pc::RECT& monitor) {
    // Without a manager that tells its work area, the whole monitor counts as free.
    if (work_area.size() < 4) return monitor;
    const auto area =
        pc::RECT::At({int(work_area[0]), int(work_area[1])}, {int(work_area[2]), int(work_area[3])});
    const pc::RECT part{std::max(area.Left, monitor.Left), std::max(area.Top, monitor.Top),
                        std::min(area.Right, monitor.Right), std::min(area.Bottom, monitor.Bottom)};
    constexpr float kLeast = 0.85f;
    // With a work area of 3840 x 1040 from the origin, a monitor of 1920 x 1080 there keeps 1040
    // rows, more than 918, and gets the part. One beside it with 1440 rows would need more than
    // 1224, so it is given whole. A monitor outside the area has a negative overlap and is given
    // whole too.
    const bool is_room = part.Width() > kLeast * monitor.Width() && part.Height() > kLeast * monitor.Height();
    return is_room ? part : monitor;
}

}  // namespace

float ScaleOnX11() {
    constexpr double kOrdinary = 96;  // dots per inch
    if (SDL_GetCurrentVideoDriver() != std::string_view("x11")) return 1;
    Display* const display = XOpenDisplay(nullptr);
    const char* const dots = display ? XGetDefault(display, "Xft", "dpi") : nullptr;
    // The text belongs to the display's connection, so it is read before that is closed. 144 dots
    // give 1.5; 72 give 0.75, which the clamp raises to 1, as it does the 0 that atof makes of
    // text without a number.
    const double scale = dots ? std::atof(dots) / kOrdinary : 1;
    if (display) XCloseDisplay(display);
    return static_cast<float>(std::clamp(scale, 1.0, 4.0));
}

void KeepFromKeyboardOnX11(SDL_Window* window) {
    SDL_SysWMinfo info;
    if (!IsOnX11(window, info)) return;
    Display* const display = info.info.x11.display;
    // Xlib takes data of format 32 as longs, so a 32-bit variable would be too small where a long
    // has 64 bits.
    const unsigned long never_used = 0;  // the system's word for a window that nobody has asked for
    XChangeProperty(display, info.info.x11.window, XInternAtom(display, "_NET_WM_USER_TIME", False),
                    XA_CARDINAL, 32, PropModeReplace, reinterpret_cast<const unsigned char*>(&never_used), 1);
}

void GoBehindOnX11(SDL_Window* window) {
    SDL_SysWMinfo info;
    if (!IsOnX11(window, info)) return;
    const ::Window active = ActiveWindow(info.info.x11.display);
    // The active window serves as the sibling to go below. If there is none, or it is this window
    // itself, there is nothing to ask for.
    if (active != None && active != info.info.x11.window)
        AskManager(window, "_NET_RESTACK_WINDOW", long(active), Below);
}

bool RestackOnX11(SDL_Window* window) {
    return AskManager(window, "_NET_RESTACK_WINDOW", None, Above);  // no sibling: above them all
}

void ActivateOnX11(SDL_Window* window) { AskManager(window, "_NET_ACTIVE_WINDOW", CurrentTime, None); }

// Compares the buttons that SDL believes pressed with those that the X server reports, and sends a
// release for each that only SDL still holds.
void EndLostPressOnX11(SDL_Window* window) {
    const unsigned pressed = SDL_GetMouseState(nullptr, nullptr);
    SDL_SysWMinfo info;
    if (pressed == 0 || !IsOnX11(window, info)) return;

    Display* const display = info.info.x11.display;
    ::Window root = None, child = None;
    int x = 0, y = 0, x_within = 0, y_within = 0;
    unsigned held = 0;
    if (!XQueryPointer(display, info.info.x11.window, &root, &child, &x, &y, &x_within, &y_within, &held))
        return;
    for (const unsigned button : {Button1, Button2, Button3}) {
        // SDL and X both number left, middle and right from 1 to 3. For Button3 the shift is 2,
        // which turns Button1Mask into Button3Mask.
        if (!(pressed & SDL_BUTTON(button)) || (held & (Button1Mask << (button - Button1)))) continue;
        XEvent event{};
        event.xbutton.type = ButtonRelease;
        event.xbutton.window = info.info.x11.window;
        event.xbutton.root = root;
        event.xbutton.button = button;
        // With an empty mask, the server delivers the event to the client that created the window.
        // SDL thus meets it in its own queue, and its button state changes only when it next takes
        // events.
        XSendEvent(display, info.info.x11.window, False, NoEventMask, &event);
    }
}

std::vector<pc::MONITORINFOEX> MonitorsOnX11(SDL_Window* window) {
    SDL_SysWMinfo info;
    if (!IsOnX11(window, info)) return {};
    Display* const display = info.info.x11.display;
    int unused = 0, major = 0, minor = 0, count = 0;
    // XRRGetMonitors came with version 1.5 of the extension. The pairs compare major first: 1.4 is
    // turned away, 2.0 is let through.
    if (!XRRQueryExtension(display, &unused, &unused) || !XRRQueryVersion(display, &major, &minor) ||
        std::pair(major, minor) < std::pair(1, 5))
        return {};

    // The property has four numbers for each virtual desktop; the four that are read belong to the
    // first.
    const std::vector<long> work_area = TellsOfDesktop(display, "_NET_WORKAREA", XA_CARDINAL);
    XRRMonitorInfo* const found = XRRGetMonitors(display, DefaultRootWindow(display), True, &count);
    std::vector<pc::MONITORINFOEX> monitors;
    for (int i = 0; found && i < count; ++i) {
        const auto whole = pc::RECT::At({found[i].x, found[i].y}, {found[i].width, found[i].height});
        monitors.insert(found[i].primary ? monitors.begin() : monitors.end(),
                        {whole, Within(work_area, whole)});
    }
    if (found) XRRFreeMonitors(found);
    // The primary monitor was inserted at the front. If the server marks none, the first in its
    // list takes the flag.
    if (!monitors.empty()) monitors[0].dwFlags = pc::MONITORINFOEX::kPrimary;
    return monitors;
}

bool HasKeyboardOnX11(SDL_Window* window) {
    SDL_SysWMinfo info;
    if (!IsOnX11(window, info)) return false;
    ::Window holder = None;
    int unused = 0;
    // Asks the server directly instead of waiting for SDL's events. The holder may also be no
    // window at all, which compares as false.
    XGetInputFocus(info.info.x11.display, &holder, &unused);
    return holder == info.info.x11.window;
}

bool HoldsForeignKeyOnX11(SDL_Window* window) {
    SDL_SysWMinfo info;
    if (!IsOnX11(window, info)) return false;
    char keys[32];  // a bit for each
    XQueryKeymap(info.info.x11.display, keys);
    int held = 0, count = 0;
    for (const char eight : keys) held += std::popcount(static_cast<unsigned char>(eight));
    const Uint8* const heard = SDL_GetKeyboardState(&count);
    // X and SDL number the keys differently, so only the totals are compared: two held at the
    // server and one known to SDL give true.
    return held > std::count(heard, heard + count, SDL_PRESSED);
}

}  // namespace client
