// The grid of buttons.
#include "engine/content/terms.h"
#include "lobby/home/home_channels.h"
#include "lobby/home/widgets/item_lobby_button.h"
#include "lobby/home/widgets/lobby_grid_view.h"
#include "net/packets/lobby/ranking/general.h"
#include "net/packets/lobby/shared/account.h"
#include "tests/lobby/widgets/home_test.h"

namespace lobby {
namespace {

// As the server numbers them.
_s_lobby_button Button(int type, int sub, int tag = 0, int width = 1) {
    // The three numbers at the end differ from one another so that what opens tells which one was
    // used: the row with type 3 and sub 2 expects "MTT_ListPopup 46", which is tag_no, not 57 or
    // 17.
    _s_lobby_button button;
    button.button_title = "Button";
    button.size_width = width;
    button.button_type = type;
    button.sub = sub;
    button.tag = tag;
    button.tour_no = 57;
    button.tag_no = 46;
    button.slot_no = 17;
    return button;
}

// Each row runs the whole way from the server's button to the popup: conversion, grid, tap. The
// text compared is the popup's name, then the values from its bag in the order in which Opened()
// reads them. So "MultiTablePopup 1 8 1 4" is index 1, gameType 8, isFocused 1 and tag 4. Tag 3 is
// expected to arrive as a word where tag 4 arrives as a number.
TEST_F(HomeTest, AButtonLeadsWhereTheServerSays) {
    const struct {
        _s_lobby_button button;
        const char* opens;
    } rows[] = {
        {Button(1, 1), "MultiTablePopup 0 0 0"},
        {Button(1, 3), "MultiTablePopup 3 6 0"},
        {Button(1, 7), "SlotListPopup"},
        {Button(9, 3), "MultiTablePopup 0 0 0"},  // a type that we don't know
        {Button(2, 101, 3), "MultiTablePopup 0 0 1 isFocused"},
        {Button(2, 106, 4), "MultiTablePopup 1 8 1 4"},
        {Button(2, 7), "MTT_ListPopup currency 0"},
        {Button(2, 202), "MTT_ListPopup currency 0"},
        {Button(2, 205), "MTT_ListPopup currency 2"},
        {Button(2, 301, 4), "SlotListPopup hot"},
        {Button(3, 0), "MTT_ListPopup currency 1"},
        {Button(3, 2), "MTT_ListPopup 46"},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(fmt::format("type {} sub {}", row.button.button_type, row.button.sub));
        const auto grid = Build<LobbyGridView>();
        grid->GenerateButtons({LobbyButtonFactory::ConvertToLobbyButton(row.button)});
        world.StepFor(0.1);
        Press(grid->GetObject().GetBelow<Item_LobbyButton>()->GetObject().Name());
        EXPECT_EQ(Opened(), row.opens);
        // Press finds a button by its name, so this row's grid has to be gone before the next row
        // builds its own.
        grid->GetObject().Destroy();
        world.StepFor(0.1);
    }
}

class GridTest : public HomeTest {
protected:
    // Line and column of each button, on each page.
    std::string Places(std::initializer_list<int> widths) {
        // Lays out one button per width and writes each as line digit, column digit and a space,
        // with "| " between pages. GenerateButtons is called on the same grid each time, so a
        // second call also checks that the new list replaces the old one.
        std::vector<LobbyButton> buttons;
        for (const int width : widths)
            buttons.push_back(LobbyButtonFactory::ConvertToLobbyButton(Button(1, 1, 0, width)));
        grid->GenerateButtons(buttons);
        world.StepFor(0.1);
        std::string places;
        const engine::Object& pager = grid->GetObject().GetBelow<engine::SwipePager>()->GetObject();
        // A line is four columns wide, so a width of 4 fills it.
        const float cell = pager.Size().x / 4;
        for (const auto& page : pager.Children()) {
            if (!places.empty()) places += "| ";
            for (const auto& button : page->Children()) {
                // Positions are measured from the middle of the page to the middle of the button.
                // Half the width is taken off to get the left edge; the height stays that of the
                // middle.
                const engine::Vec2 left{button->LocalPosition().x - button->Size().x / 2,
                                        button->LocalPosition().y};
                // Both are moved to the page's upper left corner and rounded to whole steps, 140
                // for a line and one cell for a column. On a page 800 wide a cell is 200, and a
                // button 400 wide at x = 200 has its left edge at 0, which gives (0 + 400) / 200 =
                // column 2.
                places += fmt::format("{}{} ", std::lround((page->Size().y / 2 - left.y) / 140),
                                      std::lround((left.x + page->Size().x / 2) / cell));
            }
        }
        return places;
    }
    engine::Ref<LobbyGridView> grid = Build<LobbyGridView>();
};

TEST_F(GridTest, ButtonsFillLinesAndPages) {
    // Two and two fill the first line. The single one starts the second, where a width of 4 no
    // longer fits, so that one goes to the third.
    EXPECT_EQ(Places({2, 2, 1, 4}), "00 02 10 20 ");
    EXPECT_EQ(Places({1, 1, 1, 4, 3}), "00 01 02 10 20 ");  // 3 is no width: one column
    EXPECT_FALSE(Shows("paginationParent"));
    // Three full lines make a page, so the last two buttons start a second one, and now there is
    // something to page through.
    EXPECT_EQ(Places({4, 4, 4, 1, 2}), "00 10 20 | 00 01 ");
    EXPECT_TRUE(Shows("paginationParent"));
    // The same grid goes back to one page, and the pagination has to disappear again.
    EXPECT_EQ(Places({1}), "00 ");
    EXPECT_FALSE(Shows("paginationParent"));
}

TEST_F(GridTest, WithoutTheServersListThereAreSevenGames) {
    // The titles come from the terms, so the language is set before the list is made. It is set
    // for the whole program, so it is put back at the end; the checks between are EXPECT, not
    // ASSERT, so that a failure doesn't skip that.
    engine::Terms::SetLanguage("KO");
    grid->GenerateButtons(LobbyButtonFactory::CreateDefaultLobbyButtonList());
    EXPECT_EQ(grid->GetObject().GetAllBelow<Item_LobbyButton>().size(), 7u);
    EXPECT_TRUE(ShowsText("토너먼트"));
    engine::Terms::SetLanguage("EN");
}

TEST_F(GridTest, RacesAreMarked) {
    // The second button is made directly as a PLO_P game, the first comes from the server's
    // numbers. marks() writes one sign per button in this order.
    LobbyButton poker_chips{.title = "P", .size = LobbyButtonSize::Medium, .subType = LinkType::PLO_P};
    grid->GenerateButtons({LobbyButtonFactory::ConvertToLobbyButton(Button(1, 1, 0, 2)), poker_chips});
    const auto marks = [&] {
        std::string shown;
        for (const auto& button : grid->GetObject().GetAllBelow<Item_LobbyButton>())
            shown += button->GetObject().Find("raceIcon")->Active() ? "+" : "-";
        return shown;
    };
    // An answer without races comes first, to show that the second button's mark doesn't depend on
    // one.
    RakeRaceCame.Raise({});
    EXPECT_EQ(marks(), "-+");  // games with poker chips always have one
    P_GENERAL_Event_Ranking_Exists_RES races;
    races.is_nlh_rake_race = true;
    RakeRaceCame.Raise(races);
    EXPECT_EQ(marks(), "++");
}

TEST_F(GridTest, AnOperatorsPictureCoversOurs) {
    engine::Picture picture(2, 2);
    // The answer has to be in place before the buttons are made, as it is their making that leads
    // to the request for the picture.
    http.Answer("-mainlobby/cup.png", picture.EncodePng());
    _s_lobby_button button = Button(2, 101, 0, 2);
    button.img_name = "cup.png";
    grid->GenerateButtons({LobbyButtonFactory::ConvertToLobbyButton(button)});
    // The picture arrives through the main queue, so the queue is worked off until our own image
    // is hidden.
    EXPECT_TRUE(engine::DrainMainQueueUntil([&] { return !Shows("gameImage"); }));
}

}  // namespace
}  // namespace lobby
