#pragma once

#include "engine/ui/surface.h"
#include "engine/ui/text.h"

namespace settings {

// A small table with its room, rail and cloth, as the real ones have them, and the cloth's name.
class TablePicture : public engine::Component {
public:
    enum class Kind { Cash, Tournament, Bounty };
    // A cloth that such tables don't have leaves the one before.
    void Draw(Kind kind, int cloth);

private:
    engine::Ref<engine::Surface> room_, rail_, cloth_;
    engine::Ref<engine::Text> name_;
    EXPOSE(TablePicture, room_, rail_, cloth_, name_)
};

}  // namespace settings
