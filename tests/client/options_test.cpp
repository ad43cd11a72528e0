/*
 * Checks that each command-line option lands in its own member, and that a mistake anywhere throws
 * instead of being passed over.
 */
#include "client/command_line/options.h"

#include <gtest/gtest.h>

namespace client {
namespace {

TEST(OptionsTest, AreReadOrRefused) {
    const Options options =
        Options::Read({"--headless", "--size", "1280x800", "--screen", "Shop", "--shot", "a.png", "--fresh",
                       "--server", "127.0.0.1:80", "--until", "LobbyHome"});
    EXPECT_TRUE(options.headless);
    EXPECT_EQ(options.width, 1280);
    EXPECT_EQ(options.height, 800);
    EXPECT_EQ(options.screen, "Shop");
    EXPECT_EQ(options.shot, "a.png");
    EXPECT_TRUE(options.fresh);
    EXPECT_EQ(options.server, "127.0.0.1:80");
    EXPECT_EQ(options.until, "LobbyHome");
    // In turn: an unknown option, a missing value, a size without a height, a size with a width of
    // 0, and a word that belongs to no option.
    for (const std::vector<std::string>& wrong : std::vector<std::vector<std::string>>{
             {"--sise", "1x1"}, {"--size"}, {"--size", "720"}, {"--size", "0x90000"}, {"Shop"}})
        EXPECT_THROW(Options::Read(wrong), std::runtime_error) << wrong[0];
}

}  // namespace
}  // namespace client
