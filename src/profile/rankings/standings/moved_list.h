#pragma once

#include <utility>

#include "engine/lists/list_view.h"

namespace rankings {

// Whether the player has moved a list, which has come to rest since: then the rows in view are renewed.
class MovedList {
public:
    void Watch(engine::Component& owner, engine::ListView& list) {
        list.Moved.Add(&owner, [this](engine::Vec2) { moved_ = true; });
        list.DragBegan.Add(&owner, [this](const engine::Gesture&) { _isStartUpdate = false; });
        for (auto* end : {&list.DragEnded, &list.WheelTurned})
            end->Add(&owner, [this](const engine::Gesture&) { _isStartUpdate = true; });
    }
    // Ask it in each frame. It stays so until Clear.
    bool Rests() { return !std::exchange(moved_, false) && _isStartUpdate; }
    void Clear() { _isStartUpdate = false; }

private:
    bool _isStartUpdate = false;  // the player has let go
    bool moved_ = false;          // since the last frame
};

}  // namespace rankings
