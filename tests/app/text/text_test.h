/*
 * Gives date and text tests a fixed language and time zone, and undoes both afterwards.
 */
#pragma once

#include <ctime>

#include "engine/content/terms.h"
#include "tests/app/player_test.h"

namespace app {

// In English, on a device in London.
class TextTest : public PlayerTest {
protected:
    TextTest() {
        engine::Terms::SetLanguage("EN");
        SetZone("Europe/London");
    }
    ~TextTest() override {
        engine::Terms::SetLanguage("EN");
        // The zone is an environment variable of the whole process, so later tests would inherit
        // it.
        unsetenv("TZ");
        tzset();
    }

    static void SetZone(const char* zone) {
        setenv("TZ", zone, 1);
        tzset();
    }
};

}  // namespace app
