/*
 * Opens popups from small XML layouts, steps the world frame by frame and compares a string of
 * notes that the open, close and error callbacks append to, so the order of the events is tested
 * along with their number. The fixture writes the layouts to a temporary folder before a test
 * runs. A waiting component awaits first the start of closing and then the close, which shows
 * whether coroutines are resumed too. Opening needs frames to pass, while several closes are
 * checked straight after the call.
 */
#include "slots/framework/popups/popup_system.h"

#include "engine/base/files.h"
#include "engine/ui/layout.h"
#include "engine/ui/testing.h"
#include "tests/harness/log/errors.h"

namespace slots {
namespace {

struct PlainPopup : PopupBehaviour {
    EXPOSE(PlainPopup)
};
struct OtherPopup : PopupBehaviour {
    EXPOSE(OtherPopup)
};

struct Waiter : engine::Component {
    std::string seen;
    // The handle comes by value, so the coroutine keeps its own copy across both waits. The text
    // reads "closing closed" only if it was resumed from both.
    engine::Routine Watch(PopupObject<PlainPopup> popup) {
        co_await popup.WaitForStartClosing();
        seen += "closing ";
        co_await popup.WaitForClose();
        seen += "closed";
    }
    EXPOSE(Waiter)
};

class PopupSystemTest : public testing::Test, protected engine::TestScreen {
protected:
    PopupSystemTest() {
        // No layout is written for PopupMissing, which lets a test watch an open fail.
        for (const char* name : {"A", "B", "C"})
            engine::WriteFile(folder.Path() / fmt::format("Popup{}.xml", name), "<PlainPopup/>");
        engine::WriteFile(folder.Path() / "MovingPopup.xml",
                          "<PlainPopup class='Animator PopupAnimator' animations='slots_popups'/>");
        engine::Layouts::AddFolder(folder.Path());
        engine::Layouts::Forget();
    }
    // Notes its steps: "+A" open, "-A" closed, "!A" failed.
    PopupObject<PlainPopup> Open(const std::string& name) {
        auto popup = PopupSystem::Get()->Open<PlainPopup>("Popup" + name);
        // The callbacks run in later frames, when the string behind the reference may be gone, so
        // each keeps a copy of the name.
        popup.OnOpen([=, this] { notes += "+" + name; })
            .OnClose([=, this] { notes += "-" + name; })
            .OnError([=, this] { notes += "!" + name; });
        return popup;
    }
    void Step(int frames = 4) {
        for (int i = 0; i < frames; ++i) world.Step(1 / 60.0);
    }
    // Hands out the notes and empties them, so a check sees only the steps since the last one.
    std::string Notes() { return std::exchange(notes, {}); }

    engine::TempFolder folder;
    std::string notes;
};

TEST_F(PopupSystemTest, TheNewestAmongEqualsIsOnTop) {
    const auto low = Open("A").SetOrder(-1), first = Open("B"), second = Open("C");
    Step(10);
    EXPECT_EQ(PopupSystem::Get()->Count(), 3);
    EXPECT_TRUE(PopupSystem::Get()->IsOnTop(*second.GetPopup()));
    const auto place = [](const auto& popup) { return popup.GetPopup()->GetObject().SiblingIndex(); };
    EXPECT_LT(place(low), place(first));
    // The dimming panel has to lie between the top popup and the ones beneath it.
    const size_t dim = Find("BackgroundPanel").SiblingIndex();
    EXPECT_LT(place(first), dim);
    EXPECT_LT(dim, place(second));
    second.GetPopup()->Close();
    EXPECT_TRUE(PopupSystem::Get()->IsOnTop(*first.GetPopup()));
    PopupSystem::Get()->Clear(true, false);
    EXPECT_EQ(Notes(), "+A+B+C-C-A-B");
    world.StepFor(0.3);
    EXPECT_FALSE(Shows("BackgroundPanel"));
}

TEST_F(PopupSystemTest, OneClosedBeforeItIsOpenClosesThen) {
    Open("A").OnInitialize([](PlainPopup& popup) { popup.Close(); });
    Step();
    EXPECT_EQ(Notes(), "+A-A");
    EXPECT_EQ(PopupSystem::Get()->Count(), 0);
}

TEST_F(PopupSystemTest, ASequenceShowsOneAfterTheOther) {
    int ended = 0;
    PopupSystem::Get()->onSequeneceAllComplete.Add(&canvas, [&] { ended++; });
    harness::ExpectError("PopupMissing");
    auto first = Open("A").Sequence();
    Open("Missing").Sequence();
    auto last = Open("B").Sequence();
    auto beside = Open("C");
    Step(10);
    EXPECT_EQ(Notes(), "+A+C");
    // Its end brings on the missing one, which notes an error and a close and still lets B follow.
    first.GetPopup()->Close();
    Step(10);
    EXPECT_EQ(Notes(), "-A!Missing-Missing+B");
    EXPECT_EQ(ended, 0);
    last.GetPopup()->Close();
    EXPECT_EQ(ended, 1);
}

TEST_F(PopupSystemTest, CachedPopupsAreShownAgain) {
    PopupSystem& system = *PopupSystem::Get();
    system.AddCachedPopup<PlainPopup>("PopupA");
    auto popup = Open("A").Cache();
    Step();
    // Kept to tell whether the second open shows the same instance or builds another.
    const engine::Ref<PlainPopup> instance = popup.GetPopup();
    Waiter& waiter = canvas.Add<Waiter>();
    waiter.Start(waiter.Watch(popup));
    auto again = Open("A").Cache();  // closes the one that is open
    Step();
    EXPECT_EQ(Notes(), "+A-A+A");
    EXPECT_EQ(waiter.seen, "closing closed");
    EXPECT_EQ(again.GetPopup(), instance);
    // Leaving the cache doesn't destroy a popup that is shown; its next close does.
    system.RemoveCachedPopup("PopupA");
    EXPECT_TRUE(instance);
    instance->Close();
    EXPECT_FALSE(instance);
    harness::ExpectError("no such popup as PopupA");
    system.AddCachedPopup<OtherPopup>("PopupA");
    EXPECT_FALSE(system.ContainsCachedPopup("PopupA"));
    system.AddCachedPopup<PlainPopup>("PopupB");
    system.RemoveAllCachedPopups();
    EXPECT_FALSE(system.ContainsCachedPopup("PopupB"));
}

TEST_F(PopupSystemTest, TouchesStopWhileOneIsDelayed) {
    Open("A").SetDelay(2);
    Step();
    EXPECT_EQ(PopupSystem::Get()->Count(), 1);
    EXPECT_TRUE(Shows("BackgroundPanel"));
    PopupSystem::Get()->Clear(true, true);
    // Three seconds go past the delay of two, so a popup that was merely hidden would open here.
    world.StepFor(3);
    EXPECT_EQ(Notes(), "");
    Open("B");
    Step();
    EXPECT_EQ(Notes(), "+B");
    Waiter& waiter = canvas.Add<Waiter>();
    waiter.Start(waiter.Watch(Open("C").SetDelay(2).OnStartClosing([this] { notes += "~C"; })));
    Step();
    // B notes its close, while C, still in its delay, notes only the start of closing. The waiter
    // on C is resumed from both waits all the same.
    PopupSystem::Get()->Clear(true, false);
    Step();
    EXPECT_EQ(Notes(), "-B~C");
    EXPECT_EQ(waiter.seen, "closing closed");
}

TEST_F(PopupSystemTest, NobodyWaitsForOneThatWasRefused) {
    // Fills the system to its limit, so the next open is refused.
    for (size_t i = 0; i < PopupSystem::MAX_POPUP_COUNT; ++i) PopupSystem::Get()->Open<PlainPopup>("PopupA");
    harness::ExpectError("too many popups");
    Waiter& waiter = canvas.Add<Waiter>();
    waiter.Start(waiter.Watch(Open("B")));
    Step();
    EXPECT_EQ(waiter.seen, "closing closed");
    PopupSystem::Get()->Clear(true, true);
}

TEST_F(PopupSystemTest, AnAnimatedPopupStaysUntilItHasGoneOut) {
    Waiter& waiter = canvas.Add<Waiter>();
    auto popup = PopupSystem::Get()->Open<PlainPopup>("MovingPopup");
    popup.Cache();
    waiter.Start(waiter.Watch(popup));
    for (int turn = 0; turn < 2; ++turn) {
        world.StepFor(0.2);
        const engine::Ref<PlainPopup> shown = popup.GetPopup();
        ASSERT_TRUE(shown);
        shown->Close();
        // Going out takes longer than 0.2 and at most 0.5 seconds: the popup is still there now
        // and gone after the next 0.3.
        world.StepFor(0.2);
        EXPECT_TRUE(popup.GetPopup());
        if (turn == 0) EXPECT_EQ(waiter.seen, "closing ");
        world.StepFor(0.3);
        EXPECT_FALSE(popup.GetPopup());
        popup = PopupSystem::Get()->Open<PlainPopup>("MovingPopup");
    }
    EXPECT_EQ(waiter.seen, "closing closed");
}

}  // namespace
}  // namespace slots
