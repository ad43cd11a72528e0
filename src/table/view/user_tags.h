#pragma once

#include <deque>
#include <optional>

#include "engine/core/component.h"
#include "table/model/types.h"

namespace table {

class SeatRing;

// Fetches the coloured tags and note marks that the player keeps on others, one request at a time.
class UserTags : public engine::Component {
public:
    void Ask(const std::vector<int64>& users, engine::Ref<SeatRing> ring);
    void Clear();
    // What isn't given stays as the seat has it.
    static void Show(SeatRing& ring, int64 user, std::optional<int32> tag, std::optional<bool> has_note);

private:
    engine::Routine Serve(engine::Ref<SeatRing> ring);

    std::deque<std::string> mUpdateUserTagQue;  // user numbers with commas between them
    engine::RoutineSlot serving_;
    EXPOSE(UserTags)
};

}  // namespace table
