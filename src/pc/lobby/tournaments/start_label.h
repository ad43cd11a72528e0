#pragma once

#include "engine/ui/text.h"

namespace pc {

// Heads a tournament's row with its local time of day, or with its day of the week where it starts in more
// than 24 hours. The line below it has the date then.
class StartLabel : public engine::Text {
public:
    void SetStart(int32_t unix_seconds);
    EXPOSE(StartLabel)
};

}  // namespace pc
