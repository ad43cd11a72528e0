#pragma once

#include "engine/ui/text.h"

namespace pc {

// The time that heads a tournament's row.
class Item_PC_MTT_State : public engine::Component {
public:
    void SetTimeInfoText(const std::string& timetext_) { text_timeInfo->Set(timetext_); }

private:
    engine::Ref<engine::Text> text_timeInfo;
    EXPOSE(Item_PC_MTT_State, text_timeInfo)
};

// The local time of day, or the day of the week of what starts in more than 24 hours. The line below it has
// the date then.
std::string StartText(int32_t unix_seconds);

}  // namespace pc
