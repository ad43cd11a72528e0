// Alone in its folder: Xlib's macros, such as None, would break every source that is compiled with it.
#include "client/x11/restack.h"

#include <SDL_syswm.h>

namespace client {

bool RestackOnX11(SDL_Window* window) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11) return false;

    constexpr long kForTheUser = 2;  // a program's own wish may not pass the window that has the keyboard
    Display* const display = info.info.x11.display;
    XEvent event{};
    event.xclient.type = ClientMessage;
    event.xclient.window = info.info.x11.window;
    event.xclient.message_type = XInternAtom(display, "_NET_RESTACK_WINDOW", False);
    event.xclient.format = 32;
    event.xclient.data.l[0] = kForTheUser;
    event.xclient.data.l[1] = None;  // no sibling: above them all
    event.xclient.data.l[2] = Above;
    XSendEvent(display, DefaultRootWindow(display), False, SubstructureRedirectMask | SubstructureNotifyMask,
               &event);
    XFlush(display);
    return true;
}

}  // namespace client
