/*
 * Prepares a test screen whose data folder is a temporary one, with the shared data at hand. The
 * world must quit first, since members are destroyed only after the destructor's body.
 */
#pragma once

#include <gmock/gmock.h>

#include "app/data_manager.h"
#include "engine/base/files.h"
#include "tests/net/session/recording_host.h"
#include "tests/ui/popup/popup_test_screen.h"

namespace ui {

class MessagesTest : public PopupTest {
protected:
    MessagesTest() { setenv("XDG_DATA_HOME", folder.Path().c_str(), 1); }
    // Services are gone with the data folder.
    ~MessagesTest() override { world.Quit(); }

    app::DataManager& Data() { return *app::DataManager::Instance(); }

    engine::TempFolder folder;
    session::RecordingHost host;
};

}  // namespace ui
