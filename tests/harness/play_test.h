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
    explicit PlayTest(uint64_t seed = 1) : Playthrough(Running().test_suite_name(), seed) {}

    void TearDown() override {
        if (HasFailure())
            std::cout << "The screen: " << Shot(std::string("failed-") + Running().name()) << '\n';
    }

private:
    static const testing::TestInfo& Running() {
        return *testing::UnitTest::GetInstance()->current_test_info();
    }
};

}  // namespace harness
