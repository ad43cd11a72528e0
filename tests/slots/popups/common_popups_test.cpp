/*
 * Opens the popups that machines share and checks when they close, what they show and how often
 * they answer. Open goes through PopupSystem, which hands the popup to the given function for its
 * Initialize, and then lets a few frames pass. From there the tests advance the world's clock and
 * press buttons by name. Many of them count callbacks, since a press, a second press and the end
 * of the time can all try to close the same popup.
 */
#include "engine/base/files.h"
#include "engine/content/terms.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/popups/big_win_popup.h"
#include "slots/framework/popups/buy_feature_popup.h"
#include "slots/framework/popups/choice_popup.h"
#include "slots/framework/popups/free_spin_popup.h"
#include "slots/framework/popups/message_popup.h"
#include "slots/framework/popups/paytable_popup.h"
#include "slots/framework/popups/popup_system.h"
#include "slots/framework/popups/result_popups.h"
#include "slots/framework/popups/slot_notification_view.h"

namespace slots {
namespace {

class CommonPopupsTest : public testing::Test, protected engine::TestScreen {
protected:
    // The rate is static and shared by all tests, so it is set here; with 1, amounts are shown as
    // they are given.
    CommonPopupsTest() { SlotMachine::exchangeRate = 1; }

    // Opened, and past its first frames.
    template <class T>
    engine::Ref<T> Open(const std::string& name, std::function<void(T&)> initialize) {
        // The returned reference goes empty if the popup is destroyed, so a test can hold it while
        // the world steps on.
        auto popup = PopupSystem::Get()->Open<T>(name);
        popup.OnInitialize(std::move(initialize)).Cache();
        world.StepFor(0.1);
        return popup.GetPopup();
    }
    bool IsOpen(const std::string& name) { return PopupSystem::Get()->IsOpen(name); }
};

TEST_F(CommonPopupsTest, ABigWinClosesInItsTime) {
    struct Case {
        bool closes, skip;
        double seconds;       // 0: it waits for the player
        bool is_new = false;  // the reels have turned since the last one
    };
    // In turn: closes by itself after 8 seconds, is skipped after 1, waits for the player, and
    // shows a win that was already told, which takes 2.5 seconds although it isn't asked to close.
    for (const Case& c : {Case{true, false, 8, true}, Case{false, true, 1, true}, Case{false, false, 0, true},
                          Case{false, false, 2.5}}) {
        SCOPED_TRACE(c.seconds);
        if (c.is_new) PopupSystem::Get()->ForgetToldWin();
        Open<BigWinPopup>("CommonBigWinPopup",
                          [&](BigWinPopup& popup) { popup.Initialize(84'000, c.closes, {}, false, c.skip); });
        // A tenth of a second in, the amount is still counting up, unless it is skipped or the win
        // was told before.
        EXPECT_EQ(TextOf("coinsText/text") == "84,000", c.skip || !c.is_new);
        EXPECT_FALSE(Shows("share"));
        // Together with the 0.1 seconds in Open this stops 0.1 short of the time: 0.1 + 7.8 = 7.9
        // of 8. The popup must still be open then, and gone 0.8 later.
        world.StepFor(c.seconds > 0 ? c.seconds - 0.2 : 20);
        EXPECT_TRUE(IsOpen("CommonBigWinPopup"));
        EXPECT_EQ(TextOf("coinsText/text"), "84,000");
        if (c.seconds == 0) Press("confirm");
        world.StepFor(0.8);
        EXPECT_FALSE(IsOpen("CommonBigWinPopup"));
        world.StepFor(0.5);
    }
}

TEST_F(CommonPopupsTest, SharingAWinLeavesItOpen) {
    int shared = 0;
    Open<BigWinPopup>("CommonEpicWinPopup", [&](BigWinPopup& popup) {
        popup.Initialize(
            84'000, false, [&] { shared++; }, false, false);
    });
    world.StepFor(1);
    Press("share");
    EXPECT_EQ(shared, 1);
    // The press calls back and leaves the whole amount on show, but only the player can close the
    // popup.
    EXPECT_EQ(TextOf("coinsText/text"), "84,000");
    EXPECT_TRUE(IsOpen("CommonEpicWinPopup"));
}

TEST_F(CommonPopupsTest, OnlyTheFirstChoiceCounts) {
    std::vector<int32> chosen;
    const auto open = [&](bool closes) {
        return Open<ChoicePopup>("ChoicePopup", [&, closes](ChoicePopup& popup) {
            popup.Initialize([&](int32 index) { chosen.push_back(index); }, closes, false);
        });
    };
    const engine::Ref<ChoicePopup> popup = open(false);
    const auto buttons = popup->GetObject().GetAllBelow<engine::Button>();
    ASSERT_EQ(buttons.size(), 2u);
    // Opened without a time limit, so nothing is chosen however long it waits.
    world.StepFor(20);
    buttons[1]->Click();
    // The popup is already closing with choice 1, so this click must not add a 0.
    buttons[0]->Click();
    world.StepFor(2);
    EXPECT_EQ(chosen, std::vector<int32>{1});
    EXPECT_FALSE(IsOpen("ChoicePopup"));
    open(true);  // the same instance; the time runs out on the last choice
    const auto closer = popup->GetObject().Get<PopupAutoCloser>();
    // While paused, 30 seconds don't count towards the limit. Once it goes on, 18 are enough to
    // choose index 1 again without a click.
    closer->SetSystemPause(true);
    world.StepFor(30);
    EXPECT_TRUE(IsOpen("ChoicePopup"));
    closer->SetSystemPause(false);
    world.StepFor(18);
    EXPECT_EQ(chosen, (std::vector<int32>{1, 1}));
}

TEST_F(CommonPopupsTest, FeaturesCloseOnceTheirTimeIsUpOrThePlayerGoesOn) {
    int closed = 0;
    // Counts closings of all popups, so each step below has to raise the number by exactly one.
    PopupSystem::Get()->onPopupClose.Add(&canvas, [&](PopupBehaviour&) { closed++; });
    const auto spins = [&](bool closes) {
        Open<FreeSpinPopup>("CommonFreeSpinPopup",
                            [=](FreeSpinPopup& popup) { popup.Initialize(12, closes, false, true); });
    };
    spins(true);
    EXPECT_EQ(TextOf("freeSpinCountText"), "12");
    world.StepFor(6);
    EXPECT_EQ(closed, 1);
    spins(false);
    world.StepFor(20);
    EXPECT_EQ(closed, 1);
    Press("start");
    // A second press while it closes must not close it twice.
    Press("start");
    world.StepFor(1);
    EXPECT_EQ(closed, 2);
    spins(true);
    // With the 0.1 seconds in Open the press comes at 4.95, and both ways of closing meet.
    world.StepFor(4.85);
    Press("start");  // the time would be up while it closes
    world.StepFor(0.4);
    EXPECT_EQ(closed, 3);

    Open<ResultWinPopup>("CommonResultWinPopup",
                         [](ResultWinPopup& popup) { popup.Initialize(640'000, true, {}); });
    world.StepFor(0.9);
    // Brings the full amount at once instead of letting it count on.
    Press("confirm");
    EXPECT_EQ(TextOf("coinsText"), "640,000");
    world.StepFor(10);
    EXPECT_EQ(closed, 4);
}

TEST_F(CommonPopupsTest, ACountCanStandOnLabelsThatClimb) {
    engine::TempFolder folder;
    engine::WriteFile(
        folder.Path() / "ClimbingPopup.xml",
        "<FreeSpinPopup class='PopupAutoCloser' freeSpinTextType='TextList'>"
        "<Text name='freespinTextList'/><Text name='freespinTextList'/><Text name='freespinTextList'/>"
        "<Text name='freespinTextList'/></FreeSpinPopup>");
    engine::Layouts::AddFolder(folder.Path());
    engine::Layouts::Forget();
    const auto popup = Open<FreeSpinPopup>(
        "ClimbingPopup", [](FreeSpinPopup& shown) { shown.Initialize(12, false, false, false); });
    std::string seen;
    for (const auto& label : popup->GetObject().GetAllBelow<engine::Text>())
        seen += fmt::format("{} {} {}, ", label->Get(), label->GetObject().LocalPosition().x,
                            label->GetObject().LocalPosition().y);
    // Twelve needs three of the four labels: a plus sign and two digits. They stand 100 apart
    // around the middle, each 10 higher than the one before, and the spare label is not among
    // those found.
    EXPECT_EQ(seen, "+ -100 0, 1 0 10, 2 100 20, ");
}

TEST_F(CommonPopupsTest, APurchaseIsAnsweredOnce) {
    std::string answers;
    // Captured by reference below, so a change made here later reaches the next popup that is
    // opened.
    BuyFeatureOptions options;
    const auto open = [&] {
        return Open<BuyFeaturePopup>("BuyFeaturePopup", [&](BuyFeaturePopup& popup) {
            popup.Initialize(options, 1'234'567, [&](bool buys) { answers += buys ? "yes " : "no "; });
        });
    };
    engine::Ref<BuyFeaturePopup> popup = open();
    EXPECT_EQ(TextOf("priceText"), "1.23M");
    popup->Perform("Purchase");
    // Comes while the purchase is closing the popup and must not add a "no".
    popup->Perform("Cancel");
    world.StepFor(1);
    // A machine may write prices in its own way, in each language.
    options.coinDisplay.popup = [](int64 coins) {
        // Reads the language at each call. The price can only follow a switch if the popup runs
        // this again, which is checked below without opening it anew.
        return fmt::format("{} {}", engine::Terms::Current().name, coins);
    };
    popup = open();
    EXPECT_EQ(TextOf("priceText"), "EN 1234567");
    engine::Terms::SetLanguage("KO");
    EXPECT_EQ(TextOf("priceText"), "KO 1234567");
    engine::Terms::SetLanguage("EN");
    popup->Perform("Cancel");
    EXPECT_EQ(answers, "yes no ");
}

TEST_F(CommonPopupsTest, AMessageWithoutAButtonTextHasNoButton) {
    for (const std::string button : {"OK", ""}) {
        Open<MessagePopup>("CommonMessagePopup",
                           [=](MessagePopup& popup) { popup.Initialize("Title", "Text", button); });
        world.StepFor(1);
        EXPECT_EQ(Shows("buttonText"), !button.empty());
    }
}

TEST_F(CommonPopupsTest, APaytableTurnsItsPages) {
    engine::TempFolder folder;
    for (const char* page : {"One", "Two", "Three"})
        engine::WriteFile(
            folder.Path() / fmt::format("Page{}.xml", page),
            fmt::format("<Node class='PaytablePage' title='common_ok'><Text text='{}'/></Node>", page));
    engine::Layouts::AddFolder(folder.Path());
    engine::Layouts::Forget();
    PaytableInfo info;
    for (const char* page : {"PageOne", "PageTwo", "PageThree"}) info.Add({page});
    // The first name comes twice: when the popup is opened again, its tabs must be made anew and
    // not added to the old ones, so there are 3 each time.
    for (const char* name : {"PaytablePopup", "PaytablePopup_Portrait", "PaytablePopup"}) {
        SCOPED_TRACE(name);
        const auto popup = Open<PaytablePopup>(name, [&](PaytablePopup& shown) { shown.Initialize(info); });
        const auto tabs = popup->GetObject().GetAllBelow<engine::Toggle>();
        ASSERT_EQ(tabs.size(), 3u);
        const auto pages = popup->GetObject().GetBelow<engine::SwipePager>();
        world.StepFor(1);
        EXPECT_TRUE(tabs[0]->On());
        EXPECT_FALSE(Find("prev").Get<engine::Button>()->Interactable());
        Press("next");
        world.StepFor(1);
        EXPECT_TRUE(tabs[1]->On());
        // Choosing a tab moves the pager as well. Pages count from 0, so 2 is the last one and
        // "next" is switched off.
        tabs[2]->Set(true);
        world.StepFor(1);
        EXPECT_EQ(pages->Page(), 2);
        EXPECT_FALSE(Find("next").Get<engine::Button>()->Interactable());
        popup->Close();
        world.StepFor(1);
    }
    // The same popup, now of a machine with lines.
    const PaytableLines lines{{{1, 1, 1}, {0, 1, 2}}, 3};
    const auto popup =
        Open<PaytablePopup>("PaytablePopup", [&](PaytablePopup& shown) { shown.Initialize(info, lines); });
    // The lines get a tab of their own after the three pages.
    EXPECT_EQ(popup->GetObject().GetAllBelow<engine::Toggle>().size(), 4u);
    EXPECT_EQ(popup->GetObject().GetBelow<PaylineChart>(true)->Lines().rows, lines.rows);
    popup->Close();
    world.StepFor(1);
    // With neither pages nor lines there is nothing to show, and the popup closes by itself.
    Open<PaytablePopup>("PaytablePopup", [](PaytablePopup& shown) { shown.Initialize({}); });
    world.StepFor(1);
    EXPECT_FALSE(IsOpen("PaytablePopup"));
}

TEST_F(CommonPopupsTest, ANewerNoticeStaysItsWholeTime) {
    const engine::Ref<SlotNotificationView> view = engine::Layouts::Build<SlotNotificationView>(canvas);
    view->Initialize();
    int closed = 0;
    view->Open("one", true, [&] { closed++; });
    world.StepFor(1.5);
    // Replaces the first notice after 1.5 seconds and starts the time again. At 3 seconds "two"
    // has stood for 1.5 and must still be there; at 4 it is gone.
    view->Open("two", true, [&] { closed++; });
    world.StepFor(1.5);
    EXPECT_EQ(TextOf("messageText"), "two");
    world.StepFor(1);
    // Two notices were given a callback, but the view closed once, so only one call is made.
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(Shows("messageText"));
    view->Open("stays", false);
    // A notice without a time limit has to be closed by hand, but its button isn't there from the
    // start.
    EXPECT_FALSE(Shows("closeButton"));
    world.StepFor(10);
    Press("closeButton");
    world.StepFor(0.3);
    EXPECT_FALSE(Shows("messageText"));
}

}  // namespace
}  // namespace slots
