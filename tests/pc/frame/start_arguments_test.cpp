/*
 * Checks how the words of a command line become a window's start and how they are written out
 * again: role, keys, port, place and a slot machine's title. Read and Write are tested as a pair,
 * since what Write puts out must survive another Read unchanged. Words that name no usable window
 * have to end in an exception.
 */
#include "pc/window/start/start_arguments.h"

#include "client/command_line/options.h"

namespace pc {
namespace {

using Role = app::MultiClientType;
using Words = std::vector<std::string>;

TEST(StartArguments, ATableReadsItsKeyPortAndPlace) {
    // The later Port wins over the earlier one. A posY that is no number and a posX at the very
    // end, without a value, leave the 20 and the -10 as they are.
    Words words{"PCTable",
                "3",
                "-screen-width",
                "640",
                "-screen-height",
                "1003",
                "Port",
                "1",
                "Port",
                "7778",
                "-center_screen",
                "posX",
                "-10",
                "posY",
                "20",
                "posY",
                "high",
                "posX"};
    const StartArguments start = StartArguments::Read(words);
    EXPECT_EQ(start.role, Role::Table);
    EXPECT_EQ(std::tuple(start.gcKey, start.tableGCKey, start.port), std::tuple(3, 3, 7778));
    EXPECT_EQ(start.size, (PixelSize{640, 1003}));
    EXPECT_EQ(start.position, (Point{-10, 20}));
    EXPECT_FALSE(start.isHorizontal);
    EXPECT_EQ(StartArguments::Read(start.Write()).Write(), start.Write());

    words[0] = "PCTableHorizontal";
    EXPECT_TRUE(StartArguments::Read(StartArguments::Read(words).Write()).isHorizontal);
}

TEST(StartArguments, AMachinesTitleIsNeverTakenForAKeyARoleOrAnOption) {
    for (const char* title : {"PCTable", "Port", "--fresh", "Gold; rm -rf ~", ""}) {
        // Shared by all StartArguments, hence the clear at the end, which keeps this word out of
        // later tests.
        StartArguments::passedOn = {"--pc"};
        const StartArguments slot{.role = Role::Slot,
                                  .gcKey = 1052,
                                  .port = 7777,
                                  .slotId = 1052,
                                  .slotTitle = title,
                                  .isChristmasSkin = true,
                                  .slotVertical = 1};
        const client::Options options = client::Options::Read(slot.Write());
        const StartArguments read = StartArguments::Read(options.start);
        EXPECT_FALSE(options.fresh);
        EXPECT_EQ(read.slotTitle, title);
        EXPECT_EQ(read.Write(), slot.Write());
    }
    StartArguments::passedOn.clear();
}

TEST(StartArguments, ALaunchersTokensAreReadButNotPassedOn) {
    StartArguments start = StartArguments::Read(Words{"-LoginID", "river", "AccessToken", "xPCTablex"});
    EXPECT_EQ(start.role, Role::Lobby);
    EXPECT_EQ(start.loginID, "river");
    // The token contains PCTable, yet the role above stays Lobby.
    EXPECT_EQ(start.accessToken, "xPCTablex");
    start.role = Role::Table;
    const Words written = start.Write();
    EXPECT_EQ(std::ranges::count(written, "xPCTablex") + std::ranges::count(written, "river"), 0);
}

TEST(StartArguments, AWindowWithoutKeyOrPortIsRefused) {
    // 70000 is above 65535, the largest port there is.
    for (const Words& words : {Words{"PCTable"}, Words{"PCPopup", "Port", "7777"}, Words{"PCTable", "1"},
                               Words{"PCTable", "1", "Port", "70000"}})
        EXPECT_THROW(StartArguments::Read(words), std::runtime_error) << words.size();
}

}  // namespace
}  // namespace pc
