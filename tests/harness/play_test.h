#pragma once

#include <gtest/gtest.h>

#include "tests/harness/log/errors.h"
#include "tests/harness/playthrough.h"

namespace harness {

// A test of a whole flow. Where it fails, it leaves a picture of the screen.
//
//     class MenuTest : public harness::PlayTest {};
//
//     TEST_F(MenuTest, Opens) {
//         EnterLobby();
//         Press("_btn_Menu");
//         EXPECT_TRUE(Until([&] { return Sees("_button_transfer"); }));
//     }
class PlayTest : public testing::Test, public Playthrough {
protected:
    explicit PlayTest(uint64_t seed = 1, Device device = Device::kPhone)
        : Playthrough(Running().test_suite_name(), seed, device) {}

    void TearDown() override {
        if (!HasFailure()) return;
        const std::string name = std::string("failed-") + Running().name();
        std::cout << "The screen: " << (IsPc() ? ShotOfDesktop(name) : Shot(name)) << '\n';
    }

private:
    static const testing::TestInfo& Running() {
        return *testing::UnitTest::GetInstance()->current_test_info();
    }
};

// The same in the PC program's lobby.
class PcPlayTest : public PlayTest {
protected:
    explicit PcPlayTest(uint64_t seed = 1) : PlayTest(seed, Device::kPc) {}
};

}  // namespace harness
