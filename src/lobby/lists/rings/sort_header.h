#pragma once

#include <functional>
#include <vector>

#include "engine/ui/toggle.h"

namespace lobby {

// The heads of a list's columns. Each is a toggle that sorts when it changes: on is descending. A child of it
// named "arrow" shows at the head that sorted last, and points down, or up when it is turned.
//
//     header_.Add(this, toggle_blind, [this](bool descending) { SortByBlind(descending); });
class SortHeader {
public:
    // The header has to be a member of the owner. A missing toggle is passed over.
    void Add(engine::Tracked* owner, engine::Ref<engine::Toggle> head, std::function<void(bool)> sort);
    // The list is in its own order again. Nothing is reported.
    void Reset();

private:
    void Mark(engine::Ref<engine::Toggle> sorted);

    std::vector<engine::Ref<engine::Toggle>> heads_;
};

}  // namespace lobby
