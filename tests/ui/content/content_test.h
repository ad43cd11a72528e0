#pragma once

#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/base/main_queue.h"
#include "engine/http/scripted_http.h"
#include "tests/ui/popup/popup_test_screen.h"

namespace app {

// A phone with an empty data folder, and a web that says what the test wants.
class ContentTest : public ui::PopupTest {
protected:
    ContentTest() { setenv("XDG_DATA_HOME", folder.Path().c_str(), 1); }

    // Files are checked and written by another thread.
    bool Until(const std::function<bool()>& holds) {
        const bool held = engine::DrainMainQueueUntil(holds);
        world.StepFor(0.5);  // what has been opened has arrived
        return held;
    }
    bool Says(const std::string& text) {
        return Until([&] { return ShowsText(text); });
    }

    engine::TempFolder folder;
    engine::ScriptedHttp http;
};

}  // namespace app
