// Players, servers and scenes do everything at any moment. Whatever the order, what was opened last is seen,
// what was closed is gone, and each question is answered once.
#include <random>
#include <set>

#include "tests/ui/popup/popup_test_screen.h"

namespace ui {
namespace {

using Action = PopupAction::ActionType;

// Plays random actions on the popups and keeps a simple model beside them: open_ holds the kinds
// that ought to be there, answers_ counts the callbacks of each question, and answered_ says which
// questions were pressed. Popups and model change in the same action but are compared only when
// all is still.
class RandomTest : public PopupTest {
protected:
    static constexpr const PopupKind* kLayered[] = {&kInput, &kCalendar, &kTime};
    static constexpr const PopupKind* kFullScreen[] = {&kShop, &kHero};

    // Gives 0 to limit - 1, so limit must be above zero. A plain remainder gives the same numbers
    // with each standard library, which the library's own distributions don't promise.
    int Below(int limit) { return static_cast<int>(random_() % static_cast<unsigned>(limit)); }
    const PopupKind& Any() {
        return full_screen_ && Below(4) == 0 ? *kFullScreen[Below(2)] : *kLayered[Below(3)];
    }

    void OpenOne() {
        const PopupKind& kind = Any();
        if (kind.IsFullScreen()) full_screen_used_ = true;
        ASSERT_TRUE(Open(kind));
        if (Below(2)) Get(kind)->SetPopupActionType(Action(Below(8)));
        open_.insert(kind.number);
    }
    void CloseOne(bool at_once) {
        const PopupKind& kind = Any();
        if (const auto popup = Get(kind)) at_once ? popup->ClosePopupImmediate() : popup->ClosePopup();
        // Erased even while the popup is still closing, since the model tells what should be left
        // in the end.
        open_.erase(kind.number);
    }
    void PressBackKey() {
        const auto last = controller->GetLastInstantiatePopup();
        // Read before the key is pressed, as the press may take the popup away. None of the kinds
        // opened here has the number 0, so erasing 0 changes nothing.
        const int number = last ? last->GetPopupType().number : 0;
        if (Popups().OnAOSBackInGame()) open_.erase(number);
    }
    void CloseAll() {
        Popups().CloseAllPopup();
        open_.clear();
    }
    void ChangeScene() {
        NewScene();
        open_.clear();
    }
    void Ask() {
        // The index is also the text of the box, which is how AnswerOne knows which entry to mark.
        // The callback keeps the index and no reference, because push_back may move the elements.
        const size_t question = answers_.size();
        answers_.push_back(0);
        answered_.push_back(0);
        Popups().ShowMessageBox(
            MessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO, [this, question](int) { ++answers_[question]; },
            std::to_string(question));
    }
    // The one in front, perhaps twice, and perhaps while it closes.
    void AnswerOne() {
        const auto boxes = canvas.GetAllBelow<CommonPopup_UIController>();
        if (boxes.empty()) return;
        // Set to 1 and not raised, as two presses on one box must still make one answer.
        answered_[std::stoul(boxes.back()->GetInfo().contents.Text())] = 1;
        for (int i = Below(2); i >= 0; --i) boxes.back()->Perform("OnClick_DualButton_Right");
    }

    void DoAnything() {
        // Of 100 draws 30 open, 25 close one popup, and the last 21 let 0 to 0.099 seconds pass,
        // so that actions also fall in the middle of animations.
        const int what = Below(100);
        if (what < 30) return OpenOne();
        if (what < 50) return CloseOne(false);
        if (what < 55) return CloseOne(true);
        if (what < 60) return PressBackKey();
        if (what < 65) return Ask();
        if (what < 72) return AnswerOne();
        if (what < 73) return CloseAll();
        if (what < 74) return ChangeScene();
        if (what < 75) return Popups().CloseAllMsgPopup();
        if (what < 77) return SetAside(true);
        if (what < 79) return SetAside(false);
        world.Step(Below(100) / 1000.0);
    }

    // As for the player's turn.
    void SetAside(bool aside) {
        for (const auto& popup : controller->GetInstantiatePopupList())
            if (!popup->GetPopupType().IsFullScreen()) popup->StandAside(aside);
    }

    void CheckWhenAllIsStill() {
        SetAside(false);
        world.StepFor(0.5);
        int seen = 0;
        for (const PopupKind* kind :
             {kLayered[0], kLayered[1], kLayered[2], kFullScreen[0], kFullScreen[1]}) {
            const auto popup = Get(*kind);
            // A full-screen popup may have taken the place of others, so in such a round a missing
            // popup is excused. One that is there must still be in open_.
            const bool replaced = !popup && full_screen_used_;
            ASSERT_TRUE(replaced || bool(popup) == open_.contains(kind->number)) << kind->name;
            if (!popup) continue;
            ++seen;
            EXPECT_TRUE(IsSeen(*popup) && !popup->IsClose()) << kind->name;
        }
        // A higher count would mean a probe that lives on though the manager no longer finds it.
        EXPECT_EQ(ProbePopup::alive, seen);
        // A question nobody pressed is 0 on both sides. A 2 against 1 is a doubled answer, a 0
        // against 1 a lost one.
        EXPECT_EQ(answers_, answered_);
    }

    void EndRound() {
        Popups().CloseAllPopup();
        Popups().CloseAllMsgPopup();
        world.StepFor(0.5);
        EXPECT_EQ(ProbePopup::alive, 0);
        // Catches what alive can't, since that counts probes and no message boxes.
        EXPECT_EQ(controller->GetParent()->ChildCount(), 0u);
        open_.clear();
        full_screen_used_ = false;
    }

    // The fixed seed makes a failure come again with the same actions.
    std::mt19937 random_{20};
    bool full_screen_ = false;
    bool full_screen_used_ = false;
    std::set<int> open_;
    std::vector<int> answers_, answered_;
};

TEST_F(RandomTest, NothingIsLostStuckDoubledOrLeaked) {
    for (int round = 0; round < 200 && !HasFailure(); ++round) {
        full_screen_ = round % 2;
        for (int i = 1; i <= 500 && !HasFailure(); ++i) {
            DoAnything();
            if (i % 50 == 0) CheckWhenAllIsStill();
        }
        EndRound();
    }
}

}  // namespace
}  // namespace ui
