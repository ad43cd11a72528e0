#include <gtest/gtest.h>
#include <stdlib.h>

#include <optional>

#include "engine/base/files.h"

namespace {

// What is stored stays out of the player's own folder, and in memory: waiting for a disk takes most of the
// time.
class DataFolder : public testing::Environment {
    void SetUp() override {
        if (std::filesystem::exists("/dev/shm")) setenv("TMPDIR", "/dev/shm", 1);
        folder_.emplace();
        setenv("XDG_DATA_HOME", folder_->Path().c_str(), 1);
    }
    void TearDown() override { folder_.reset(); }

    std::optional<engine::TempFolder> folder_;
};
const auto* const kFolder = testing::AddGlobalTestEnvironment(new DataFolder);

}  // namespace
