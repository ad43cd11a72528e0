#pragma once

#include "engine/ui/text.h"

namespace lobby {

// What stands in the place of a list without rows: that it is empty, or that it hasn't come.
class ListNotice {
public:
    // The list was asked for. If it doesn't come in time, `clear` takes its rows away from under the text.
    void Await(engine::Component& owner, engine::Ref<engine::Text> text, std::function<void()> clear);
    void Came(int entries, const char* if_empty);
    void Stop() { watch_.Stop(); }

private:
    engine::Routine Watch(std::function<void()> clear);

    engine::Ref<engine::Text> text_;
    engine::RoutineSlot watch_;
};

}  // namespace lobby
