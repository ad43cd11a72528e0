#pragma once
#include <cstdint>
#include <functional>
#include <string>

#include "engine/base/geometry.h"
#include "engine/platform/platform.h"

namespace engine {

// Another program of the desktop, which makes letters of several keys, as Korean and Japanese need it. It
// shows its choices by itself.
class InputMethod {
public:
    struct Key {  // in X11's numbers
        uint32_t symbol = 0, code = 0, modifiers = 0;
        bool down = true;
    };
    struct Composed {  // replaces what was composed before; an empty text ends it
        std::string text;
        size_t caret = 0;                         // characters before it
        size_t clause_begin = 0, clause_end = 0;  // of those that are being converted
    };
    struct Listener {
        std::function<void(const Composed&)> composed;
        std::function<void(const std::string&)> typed;  // in place of what was composed
    };

    static InputMethod& Native();
    virtual ~InputMethod() = default;

    // A field is being written in, and then no longer. What is composed at the end is the field's: it is
    // neither typed nor composed any further. Restart is the same for who goes on in that field.
    virtual void Begin(Listener listener) = 0;
    virtual void End() = 0;
    virtual void Restart() = 0;
    // The choices stand beside the caret. Pixels of the desktop.
    virtual void PlaceAt(const Rect& caret) = 0;
    // Whether the key is a part of what is written, and has no other meaning. Its texts have come by then.
    virtual bool Takes(const Key& key) = 0;
    // Once a frame, for texts that come later.
    virtual void Poll() = 0;
};

}  // namespace engine
