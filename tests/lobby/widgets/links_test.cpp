// Where links lead.
#include "app/text/term.h"
#include "app/toasts.h"
#include "lobby/home/widgets/links/slot_entry.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/slot/slots.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/session/way_back.h"
#include "tests/harness/log/errors.h"
#include "tests/lobby/widgets/home_test.h"
#include "ui/openers/rewards.h"

namespace lobby {
namespace {

// A link carries a category, a game, a text and an owner, and Follow() gives what it opened as
// text, empty if nothing did. Numbers that aren't known and words open nothing in a game list, but
// a word in place of a tournament's number still leads to the tournament list. A tag is passed on
// for AOF_P, as the last 4 in "MultiTablePopup 3 7 1 4", but not for PNG, where the 9 doesn't
// appear.
TEST_F(HomeTest, LinksOpenTheListTheyMean) {
    const struct {
        LinkData link;
        const char* opens;
    } rows[] = {
        // By the server's number for a game
        {{Link::GameList, LinkType::NONE, "1", {}}, "MultiTablePopup 5 3 1"},
        {{Link::GameList, LinkType::NONE, "101", {}}, "MultiTablePopup 0 0 1"},
        {{Link::GameList, LinkType::NONE, "102", {}}, "MultiTablePopup 1 1 0"},
        {{Link::GameList, LinkType::NONE, "106", {}}, "MultiTablePopup 1 8 1"},
        {{Link::GameList, LinkType::NONE, "301", {}}, "SlotListPopup"},
        {{Link::GameList, LinkType::NONE, "151", {}}, ""},
        {{Link::GameList, LinkType::NONE, "999", {}}, ""},
        {{Link::GameList, LinkType::NONE, "word", {}}, ""},
        // By the game, and a tag to filter by
        {{Link::GameList, LinkType::NLH, "", {}}, "MultiTablePopup 0 0 0"},
        {{Link::GameList, LinkType::AOF_P, "4", {}}, "MultiTablePopup 3 7 1 4"},
        {{Link::GameList, LinkType::PNG, "9", {}}, "MultiTablePopup 4 4 1"},
        {{Link::GameList, LinkType::MTT, "", {}}, "MTT_ListPopup currency 0"},
        {{Link::GameList, LinkType::MTT_P, "", {}}, "MTT_ListPopup currency 2"},
        {{Link::Notice, LinkType::PLO, "7", {}}, "MultiTablePopup 1 1 1"},
        {{Link::Notice, LinkType::NONE, "7", {}}, ""},
        {{Link::Tournament, LinkType::MTT, "", {}}, "MTT_ListPopup currency 1"},
        {{Link::Tournament, LinkType::MTT_TAG, "46", {}}, "MTT_ListPopup 46"},
        {{Link::Tournament, LinkType::MTT_No, "word", {}}, "MTT_ListPopup currency 0"},
        {{Link::Tournament, LinkType::MTT_TAG_P, "46", {}}, ""},
        {{Link::Slot, LinkType::SLOT, "", {}}, "SlotListPopup"},
        {{Link::Slot, LinkType::SLOT, "hot", {}}, "SlotListPopup hot"},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(fmt::format("{} {} \"{}\"", int(row.link.LinkCategory), int(row.link.LinkType),
                                 row.link.AdditionalData));
        // Follow() closes what it has found, so each row starts with no popup left from the one
        // before.
        EXPECT_EQ(Follow(row.link), row.opens);
    }
}

TEST_F(HomeTest, OneTournamentIsAskedForByItsNumber) {
    // Without a popup to look at, the request is the only trace of this link, so a connection is
    // needed first.
    Connect();
    EXPECT_EQ(Follow({Link::Tournament, LinkType::MTT_No, "57", {}}), "");
    EXPECT_THAT(Sent(), ElementsAre("MTT_Lobby_Banner_REQ"));
    // The link holds the number as text, and the request has to carry it as the number 57.
    EXPECT_EQ(Last<P_MTT_Lobby_Banner_REQ>().tour_no, 57);
}

TEST_F(HomeTest, PagesOfTheLobbyNeedTheLobbyOfPhones) {
    // The same link is followed twice, before and after the lobby is opened, so that the lobby is
    // the only difference.
    EXPECT_EQ(Follow({.LinkCategory = Link::Live}), "");
    Open();
    // Closes whatever came up together with the lobby, which would otherwise be counted as opened
    // by the link.
    Opened();
    EXPECT_EQ(Follow({.LinkCategory = Link::Live}), "LiveEventPopup");
    world.StepFor(1);
    LobbyLinkNavigator::Instance()->Navigate({.LinkCategory = Link::Tutorial});
    // Opened() doesn't read the key "Type", so the bag is looked at directly.
    EXPECT_EQ(BagOf(ui::PopupType::NewsListPopup).GetInt("Type"), 2);
}

TEST_F(HomeTest, ArticlesComeWhileTheirOwnerIsShown) {
    // Announced beforehand, because the first number below, "12a", is reported as an error.
    harness::ExpectError("Invalid news number");
    http.Answer("/news", R"({"result":0,"title":"Sunday special"})");
    // The link names this widget as its owner, and the article may appear only while it is shown.
    auto& owner = canvas.AddChild("owner").Add<engine::Widget>();
    const auto open = [&](const char* number) {
        LobbyLinkNavigator::Instance()->Navigate({Link::News, LinkType::NONE, number, &owner});
    };
    open("12a");
    world.StepFor(0.1);
    // A number with a letter behind it is refused as a whole. It isn't read as 12, and no request
    // goes out.
    EXPECT_EQ(http.Requests().size(), 0u);

    open("12");
    world.StepFor(0.1);
    EXPECT_EQ(Opened(), "NewsInfoPopup");

    open("12");
    // Hidden after the link is followed but before the world moves on, so the owner is gone by the
    // time the article would open.
    owner.Hide();
    world.StepFor(0.1);
    EXPECT_EQ(Opened(), "");
}

TEST_F(HomeTest, AWebAddressOpensItsPage) {
    // The page opens in the web view and not as a popup, so the text from Follow() says nothing
    // here and is dropped.
    Follow({Link::Url, LinkType::NONE, "https://news.test/cup", {}});
    EXPECT_TRUE(web_view.Showing());
}

// --- Slot machines

class SlotEntryTest : public HomeTest {
protected:
    // Starts each test as a signed-in, connected player for whom machine 17 is the only one in the
    // list. The members below have their initial values before this body runs, so the toast
    // handler can count from the start.
    SlotEntryTest() {
        Connect();
        session::WayBack::Instance()->OnSignedIn();
        Data().SlotListInfo.resize(1);
        Data().SlotListInfo[0].slot_id = 17;
        app::Toast::Wanted().Add(&canvas, [this](const app::Toast&) { ++toasts; });
    }
    // The type is NONE here, which means one machine by its number; with SLOT the same category
    // opens the list, as the rows further up show. The step gives the link time to take effect
    // before the test looks.
    void Enter(const char* slot) {
        LobbyLinkNavigator::Instance()->Navigate({Link::Slot, LinkType::NONE, slot, &owner});
        world.StepFor(0.1);
    }
    // What the player sees after the answer.
    std::string Refused(_e_loss_limit_type limit, const char* until = "") {
        // Asks to enter the one machine there is and then plays the server's part by handing in
        // the reply. With no message on the screen the result is an empty text, so a caller can
        // tell silence from a refusal.
        Enter("17");
        P_SLOT_LOSS_LIMIT_RES reply;
        reply.loss_limit_type = limit;
        reply.loss_limite_block_end_date = until;
        Receive(reply);
        return Shows("_text_contents") ? TextOf("_text_contents") : "";
    }

    engine::Widget& owner = canvas.AddChild("owner").Add<engine::Widget>();
    int toasts = 0;
};

TEST_F(SlotEntryTest, AMachineThatIsntThereLeadsToTheList) {
    // 18 isn't in the list, which holds 17 alone. That is settled without asking the server: the
    // list opens, one toast appears and nothing is sent.
    Enter("18");
    EXPECT_EQ(Opened(), "SlotListPopup");
    EXPECT_EQ(toasts, 1);
    EXPECT_THAT(Sent(), IsEmpty());
}

TEST_F(SlotEntryTest, WhoMayLoseMoreGoesToTheMachine) {
    // The tests have no slot scene to load, so going there ends in this error. What counts is what
    // the scene manager was told before, which is checked at the end.
    harness::ExpectError("There is no scene SlotScene");
    Enter("17");
    EXPECT_THAT(Sent(), ElementsAre("SLOT_LOSS_LIMIT_REQ"));
    // A reply with its default values names no limit and lets the player in.
    Receive(P_SLOT_LOSS_LIMIT_RES());
    world.StepFor(2);  // the screen fades
    EXPECT_EQ(app::SceneManager::Instance()->mSlotId, 17);
    EXPECT_TRUE(app::SceneManager::Instance()->enteredSlotScene);
    EXPECT_EQ(toasts, 0);
}

TEST_F(SlotEntryTest, WhoHasLostTooMuchIsToldSo) {
    // "soon" can't be read as a date, so this is the message without an end. It serves as the
    // measure for the two that follow.
    const std::string without_end = Refused(_e_loss_limit_type::Excess, "soon");
    EXPECT_NE(without_end, "");
    // Two popups are open, the message and the list behind it, and Opened() puts their names
    // together without a space. It also closes them, which clears the way for the next refusal.
    EXPECT_EQ(Opened(), "CommonPopupSlotListPopup");
    const std::string with_end = Refused(_e_loss_limit_type::Excess, "2024-03-07 09:05:00");
    // With a readable date the same message is followed by an empty line and the end of the block:
    // 2024-03-07 09:05:00 becomes month 3, day 7 and "09:05", without year or seconds.
    EXPECT_EQ(with_end, without_end + "\n\n" + app::FillTerm("krv_regulation_excess_main2", 3, 7, "09:05"));
    Opened();
    world.StepFor(1);
    // No date is given this time, so the text has to be exactly the one without an end, although
    // the kind of limit differs.
    EXPECT_EQ(Refused(_e_loss_limit_type::arrival), without_end)
        << "the machines' limit, not the card games'";
    EXPECT_EQ(toasts, 0);  // it would lie over what tells the reason
}

}  // namespace
}  // namespace lobby
