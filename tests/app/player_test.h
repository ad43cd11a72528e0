/*
 * Points XDG_DATA_HOME at a temporary folder and gives the recording host and ProcessRole the same
 * role, so that tests start out alike.
 */
#pragma once

#include <gmock/gmock.h>

#include "app/process_role.h"
#include "engine/base/files.h"
#include "engine/ui/testing.h"
#include "tests/net/session/recording_host.h"

namespace app {

// A phone with an empty data folder.
class PlayerTest : public testing::Test, protected engine::TestWorld {
protected:
    PlayerTest() {
        setenv("XDG_DATA_HOME", folder.Path().c_str(), 1);
        SetRole(session::Role::phone);
    }
    // Quits while the folder and the host still exist.
    ~PlayerTest() override { world.Quit(); }

    void SetRole(session::Role role) {
        host.SetRole(role);
        ProcessRole::Set(role);
    }

    engine::TempFolder folder;
    session::RecordingHost host;
};

}  // namespace app
