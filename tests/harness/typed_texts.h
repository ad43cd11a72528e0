#pragma once

#include <string>
#include <vector>

#include "engine/core/ref.h"

namespace engine {
class InputField;
}

namespace harness {

// What the player has typed into pages and popups, and hasn't sent yet. Whatever else happens, it must stay.
// Each process of a PC has its own.
class TypedTexts {
public:
    static TypedTexts& Here();

    void Begin();            // he types on in the field that has the keyboard
    void Note();             // he has just typed
    void Forget();           // he has just done what may take them: pressed elsewhere, or gone back
    std::string TakeLost();  // names one that is gone or changed, once; otherwise empty

private:
    struct Typed {
        engine::Ref<engine::InputField> field;
        std::string name, text;
    };

    std::vector<Typed> typed_;
};

}  // namespace harness
