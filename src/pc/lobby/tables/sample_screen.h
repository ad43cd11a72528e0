#pragma once

#include <functional>

#include "pc/lobby/tables/table_list_host.h"

namespace pc {

// "./run --pc --screen NAME" shows the screen of that layout by itself. `fill` opens it, and tells it what a
// server would have sent.
struct SampleScreen {
    SampleScreen(const char* layout, std::function<void(TableListHost&)> fill);
};

}  // namespace pc
