#pragma once

#include "engine/ui/text.h"
#include "ui/widgets/parts/countdown.h"

namespace social {

// Keeps saying how long something can still be used: "3 days left", that there is no limit, or that it has
// expired. `end` is a server's date.
void ShowTimeLeft(ui::Countdown& countdown, engine::Ref<engine::Text> text, const std::string& end);

}  // namespace social
