/*
 * Translates SDL's events into the pointer, key and text events that UiInput is fed. TakeSdlEvents
 * works through SDL's queue, as far as its rule for key presses lets it, and hands each event to
 * its callback. FeedSdlEvent turns one event into ours and answers whether it was input. For keys
 * it asks KeyOfSdl, which looks the code up in a table of ranges. Nothing is kept here between
 * calls: what has to wait stays in SDL's queue.
 */
#include "engine/input/sdl_events.h"

#include <SDL.h>

namespace engine {
namespace {

// A run of codes that goes up by one in both numberings, so one entry does for all of it.
// SDLK_KP_3 is 2 behind SDLK_KP_1, which gives 257 + 2 = 259.
struct Range {
    int first, last;  // SDL's codes that follow one another
    Key key;          // ours for the first
};

// SDL counts the keypad's digits from 1 to 9 and then 0, ours begin with 0.
constexpr Range kRanges[] = {
    {SDLK_BACKSPACE, SDLK_TAB, Key::Backspace},
    {SDLK_RETURN, SDLK_RETURN, Key::Return},
    {SDLK_PAUSE, SDLK_PAUSE, Key::Pause},
    {SDLK_ESCAPE, SDLK_ESCAPE, Key::Escape},
    {SDLK_AC_BACK, SDLK_AC_BACK, Key::Escape},
    {SDLK_SPACE, SDLK_z, Key::Space},  // the characters themselves
    {SDLK_DELETE, SDLK_DELETE, Key::Delete},
    {SDLK_KP_0, SDLK_KP_0, Key::Keypad0},
    {SDLK_KP_1, SDLK_KP_9, static_cast<Key>(257)},
    {SDLK_KP_PERIOD, SDLK_KP_PERIOD, Key::KeypadPeriod},
    {SDLK_KP_DIVIDE, SDLK_KP_ENTER, Key::KeypadDivide},  // divide, multiply, minus, plus, enter
    {SDLK_KP_EQUALS, SDLK_KP_EQUALS, Key::KeypadEquals},
    {SDLK_UP, SDLK_UP, Key::Up},
    {SDLK_DOWN, SDLK_DOWN, Key::Down},
    {SDLK_RIGHT, SDLK_RIGHT, Key::Right},
    {SDLK_LEFT, SDLK_LEFT, Key::Left},
    {SDLK_INSERT, SDLK_INSERT, Key::Insert},
    {SDLK_HOME, SDLK_HOME, Key::Home},
    {SDLK_END, SDLK_END, Key::End},
    {SDLK_PAGEUP, SDLK_PAGEUP, Key::PageUp},
    {SDLK_PAGEDOWN, SDLK_PAGEDOWN, Key::PageDown},
    {SDLK_F1, SDLK_F12, Key::F1},
    {SDLK_F13, SDLK_F15, static_cast<Key>(294)},
    {SDLK_NUMLOCKCLEAR, SDLK_NUMLOCKCLEAR, Key::NumLock},
    {SDLK_CAPSLOCK, SDLK_CAPSLOCK, Key::CapsLock},
    {SDLK_SCROLLLOCK, SDLK_SCROLLLOCK, Key::ScrollLock},
    {SDLK_RSHIFT, SDLK_RSHIFT, Key::RightShift},
    {SDLK_LSHIFT, SDLK_LSHIFT, Key::LeftShift},
    {SDLK_RCTRL, SDLK_RCTRL, Key::RightControl},
    {SDLK_LCTRL, SDLK_LCTRL, Key::LeftControl},
    {SDLK_RALT, SDLK_RALT, Key::RightAlt},
    {SDLK_LALT, SDLK_LALT, Key::LeftAlt},
    {SDLK_RGUI, SDLK_RGUI, static_cast<Key>(312)},
    {SDLK_LGUI, SDLK_LGUI, static_cast<Key>(311)},
};

// Ours are 0 for left, 1 for right and 2 for the rest, so the middle and the side buttons can't be
// told apart.
int ButtonOf(int sdl_button) {
    return sdl_button == SDL_BUTTON_LEFT ? 0 : sdl_button == SDL_BUTTON_RIGHT ? 1 : 2;
}

// SDL makes a mouse event of every finger too, which is left out here.
bool IsFinger(const SDL_Event& event) {
    // SDL_Event is a union: `which` is read only from the member that the type says is filled.
    return (event.type == SDL_MOUSEMOTION && event.motion.which == SDL_TOUCH_MOUSEID) ||
           ((event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_MOUSEBUTTONUP) &&
            event.button.which == SDL_TOUCH_MOUSEID);
}

}  // namespace

Key KeyOfSdl(int code) {
    for (const Range& range : kRanges)
        if (code >= range.first && code <= range.last)
            return static_cast<Key>(static_cast<int>(range.key) + code - range.first);
    return Key::None;
}

void TakeSdlEvents(bool typing, const std::function<void(const SDL_Event&)>& take) {
    const auto look = [](SDL_Event& event, SDL_eventaction action) {
        return SDL_PeepEvents(&event, 1, action, SDL_FIRSTEVENT, SDL_LASTEVENT) > 0;
    };
    bool key_down = false;
    // SDL_PeepEvents only looks at the queue and doesn't gather anything new, so this has to come
    // first.
    SDL_PumpEvents();
    for (SDL_Event event; look(event, SDL_PEEKEVENT);) {
        const bool presses = !typing && event.type == SDL_KEYDOWN && !event.key.repeat;
        // The second press has only been peeked at, so it stays in the queue with all that is
        // behind it. Of A down, A up, B down, this call hands over the first two.
        if (presses && std::exchange(key_down, true)) break;
        look(event, SDL_GETEVENT);
        take(event);
    }
}

bool FeedSdlEvent(UiInput& input, const SDL_Event& event, Vec2 window_pixels, float pixels_per_point) {
    if (IsFinger(event)) return true;
    using Kind = PointerEvent::Kind;
    const auto pixel = [&](int x, int y) { return Vec2{x * pixels_per_point, y * pixels_per_point}; };
    switch (event.type) {
        case SDL_MOUSEMOTION:
            input.Feed(PointerEvent{Kind::Move, pixel(event.motion.x, event.motion.y)});
            return true;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            input.Feed(PointerEvent{event.type == SDL_MOUSEBUTTONDOWN ? Kind::Press : Kind::Release,
                                    pixel(event.button.x, event.button.y), ButtonOf(event.button.button)});
            return true;
        case SDL_MOUSEWHEEL: {
            int x = 0, y = 0;
            // The wheel event is given the pointer's present place, in the same units as the mouse
            // events.
            SDL_GetMouseState(&x, &y);
            input.Feed(
                PointerEvent{Kind::Wheel, pixel(x, y), 0, {event.wheel.preciseX, event.wheel.preciseY}});
            return true;
        }
        case SDL_FINGERDOWN:
        case SDL_FINGERUP:
        case SDL_FINGERMOTION: {
            const Kind kind = event.type == SDL_FINGERDOWN ? Kind::Press
                              : event.type == SDL_FINGERUP ? Kind::Release
                                                           : Kind::Move;
            // Fingers come as a part of the window, from 0 to 1, and not in points: 0.5 across
            // 1080 pixels is 540.
            const Vec2 part{event.tfinger.x, event.tfinger.y};
            input.Feed(PointerEvent{kind, part * window_pixels, 0, {}, event.tfinger.fingerId});
            return true;
        }
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            // A key that we have no number for is fed to nobody, but it was input all the same.
            if (const Key key = KeyOfSdl(event.key.keysym.sym); key != Key::None)
                input.Feed(KeyEvent{key, event.type == SDL_KEYDOWN, event.key.repeat != 0});
            return true;
        case SDL_TEXTINPUT:
            input.Feed(TextEvent{event.text.text});
            return true;
        case SDL_TEXTEDITING:
            // The flag tells text that is still being composed from text that is typed.
            input.Feed(TextEvent{event.edit.text, true});
            return true;
        default:
            return false;
    }
}

}  // namespace engine
