#include "client/x11/method_key.h"

#include <SDL_events.h>
#include <SDL_syswm.h>
#include <X11/Xutil.h>

namespace client {

std::optional<engine::InputMethod::Key> MethodKeyOnX11(const SDL_Event& event) {
    if (event.type != SDL_SYSWMEVENT || event.syswm.msg->subsystem != SDL_SYSWM_X11) return {};
    XEvent x11 = event.syswm.msg->msg.x11.event;
    // Xlib makes up a key without a code, to hand over the letter that a dead key and another one have given.
    if ((x11.type != KeyPress && x11.type != KeyRelease) || x11.xkey.keycode == 0) return {};
    constexpr unsigned kKernelsCode = 8, kModifiersAndButtons = 0x1FFF;
    KeySym symbol = NoSymbol;
    XLookupString(&x11.xkey, nullptr, 0, &symbol, nullptr);
    return engine::InputMethod::Key{.symbol = static_cast<uint32_t>(symbol),
                                    .code = x11.xkey.keycode - kKernelsCode,
                                    .modifiers = x11.xkey.state & kModifiersAndButtons,
                                    .down = x11.type == KeyPress};
}

}  // namespace client
