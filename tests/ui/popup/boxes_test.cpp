// Message boxes, the overlay and the black screen.
#include "engine/ui/input_field.h"
#include "tests/ui/popup/popup_test_screen.h"

namespace ui {
namespace {

using BoxType = MessageBoxPopup::E_MESSAGEBOX_TYPE;

class BoxTest : public PopupTest {
protected:
    // Opens a box that notes its answer and waits until it is in place. The answers add up over
    // several calls unless the test clears them.
    void Ask(BoxType type) {
        Popups().ShowMessageBox(
            type, [this](int button) { answers.push_back(button); }, "<b>text</b>");
        world.StepFor(1);
    }
    std::vector<int> answers;
};

TEST_F(BoxTest, EachButtonHasItsAnswer) {
    // The answer tells which button was pressed: 0 for a single one, 1 for the right and 2 for the
    // left of two. MAX names no layout of its own and gets the single button.
    const struct {
        BoxType type;
        const char* button;
        int answer;
    } cases[] = {{BoxType::OK, "btn_single", 0},           {BoxType::YESNO, "btn_DualType_Right", 1},
                 {BoxType::YESNO, "btn_DualType_Left", 2}, {BoxType::CONFIRMCANCEL, "btn_DualType_Right", 1},
                 {BoxType::CONFIRM, "btn_single", 0},      {BoxType::MAX, "btn_single", 0}};
    for (const auto& one : cases) {
        answers.clear();
        Ask(one.type);
        EXPECT_TRUE(ShowsText("<b>text</b>"));  // as it stands
        EXPECT_FALSE(Shows("btn_close"));       // somebody waits for the answer
        const auto button = Find(one.button).Get<engine::Button>();
        button->Click();
        // The first click has already begun to close the box, so this one must not add a second
        // answer.
        button->Click();
        EXPECT_EQ(answers, std::vector{one.answer});
        world.StepFor(1);
        EXPECT_FALSE(Popups().IsShowInstantiatePopup());
    }
}

TEST_F(BoxTest, ANoticeHasUsualTextsAndACloseButton) {
    Popups().ShowMessageBox(BoxType::OK, {}, "");
    world.StepFor(1);
    EXPECT_EQ(TextOf("_text_Title"), engine::Terms::Text("common_notice"));
    EXPECT_EQ(TextOf("_text_contents"), engine::Terms::Text("common_comingsoon"));
    EXPECT_EQ(TextOf("btn_single"), engine::Terms::Text("common_confirm"));
    // Nobody waits for an answer here, since no callback was given; that is why this box has a
    // close button and those above have none.
    Press("btn_close");
    world.StepFor(1);
    EXPECT_FALSE(Popups().IsShowInstantiatePopup());
}

// On a PC, the player may choose another language beside it.
TEST_F(BoxTest, AnOpenOneFollowsTheLanguage) {
    engine::Terms::Merge("key,EN,KO\nbox_seats,Leave {0} seats?,{0}석에서 나갈까요?", "test");
    // Say keeps the key together with its argument, so the open box can build its text anew in
    // another language. The title is plain text and has to stay as it is.
    Popups().ShowMessageBox(
        BoxType::YESNO, [](int) {}, app::Say("box_seats", 2), "Kim's table", app::Say("common_ok"));
    world.StepFor(1);
    engine::Terms::SetLanguage("KO");
    EXPECT_EQ(TextOf("_text_contents"), "2석에서 나갈까요?");
    EXPECT_EQ(TextOf("btn_DualType_Right"), engine::Terms::Text("common_ok"));
    EXPECT_EQ(TextOf("_text_Title"), "Kim's table");
    // Switching back must work too, and the number 2 has to survive both changes.
    engine::Terms::SetLanguage("EN");
    EXPECT_EQ(TextOf("_text_contents"), "Leave 2 seats?");
}

TEST_F(BoxTest, ACommonPopupLeavesClosingToItsCallbacks) {
    std::string calls;
    ShowCommonPopup({._layoutType = CommonPopup::ButtonLayoutType::DualType,
                     .onClick_dualType_Left_Button = [&] { calls += "left "; },
                     .onClick_Button = [&](int button, auto) { calls += std::to_string(button); }});
    world.StepFor(1);
    Press("btn_DualType_Left");
    world.StepFor(1);
    // The button's own callback runs first, then the common one with the button's number, 2 for
    // the left.
    EXPECT_EQ(calls, "left 2");
    EXPECT_TRUE(Get(PopupType::CommonPopup));
}

TEST_F(BoxTest, BoxesOfOneTextDimTheScreenOnce) {
    // Looks at the ground of the newest box: an empty style means that it adds no dimming of its
    // own.
    const auto dims = [&] {
        const auto box = controller->GetLastInstantiatePopup();
        return !box->GetObject().Find("objDontTouch")->Get<engine::Surface>()->Style().empty();
    };
    const auto ask = [&](const char* text) {
        Popups().ShowMessageBox(
            BoxType::YESNO, [](int) {}, text);
        return dims();
    };
    EXPECT_TRUE(ask("lost"));
    // An open box with the same text already dims the screen. A second layer would make it darker
    // with every repeat.
    EXPECT_FALSE(ask("lost"));
    EXPECT_FALSE(ask("lost"));
    EXPECT_TRUE(ask("another"));
    // ClosePopup only starts the closing, and no step follows, so the old boxes are still there
    // when the next one asks. They must not count any more.
    for (const auto& box : controller->GetInstantiatePopupList()) box->ClosePopup();
    EXPECT_TRUE(ask("lost")) << "those that close dim no longer";
}

TEST_F(BoxTest, TheKeyThatEndsATextAnswersNothingElse) {
    auto& chat = canvas.AddChild("chat").Add<engine::InputField>();
    chat.Focus();
    Ask(BoxType::OK);
    ui.input.Feed(engine::TextEvent{"a"});  // he writes on
    // The first Return ends the text and gives no answer; the second finds no text being written
    // and presses the box's button.
    for (const size_t answered : {0u, 1u}) {
        PressKey(engine::Key::Return);
        world.StepFor(0.1);
        EXPECT_EQ(answers.size(), answered);
    }

    // Half a text, and he has stopped: the box lies over it.
    world.StepFor(1);
    // The first sibling lies at the back, so the box opened next covers the field.
    chat.GetObject().SetAsFirst();
    chat.Focus();
    ui.input.Feed(engine::TextEvent{"b"});
    Ask(BoxType::OK);
    // With the second inside Ask, 1.5 seconds have passed since the last letter. The writer counts
    // as having stopped, so Return now goes to the box.
    world.StepFor(0.5);
    PressKey(engine::Key::Return);
    world.StepFor(0.1);
    // One answer from the loop above and one from this box, since Ask doesn't clear the list.
    EXPECT_EQ(answers.size(), 2u);
    EXPECT_TRUE(chat.Focused());
}

TEST_F(BoxTest, AnAnswerIsDroppedWithItsOwner) {
    auto& owner = canvas.AddChild("owner").Add<engine::Widget>();
    // Answer ties the callback to the owner, so it can't run on an object that is gone.
    Popups().ShowMessageBox(BoxType::OK, Answer(&owner, [this](int button) { answers.push_back(button); }),
                            "");
    world.StepFor(1);
    owner.GetObject().Destroy();
    // No step lies between Destroy and this press: the tie has to be cut at once, while the box
    // itself can still be pressed.
    Press("btn_single");
    EXPECT_TRUE(answers.empty());
}

TEST_F(BoxTest, AMessageBoxTellsHowItWasClosed) {
    const auto open = [&](BoxType type) {
        // ShowMessageBox makes popups of the kind CommonPopup, so this kind is opened directly,
        // with its type and callback in the bag.
        Popups().OpenPopup(PopupType::MessageBox,
                           std::move(studio::QNVariant()
                                         .AppendString("Object_path", "MessageBoxPopup")
                                         .AppendObject("Type", type)
                                         .AppendObject<MessageBoxPopup::OnCloseMessageBox>(
                                             "callback", [this](int button) { answers.push_back(button); })));
        world.StepFor(1);
    };
    open(BoxType::CONFIRM);
    EXPECT_FALSE(Shows("_goYESNO"));
    Press("btn_confirm_only");
    world.StepFor(1);
    open(BoxType::YESNO);
    Press("btn_no");
    world.StepFor(1);
    open(BoxType::OK);
    Get(PopupType::MessageBox)->ClosePopupImmediate();
    // 0 is the single confirm button and 2 is "no". The -1 comes from closing without any button,
    // so whoever waits still hears of the end.
    EXPECT_EQ(answers, (std::vector{0, 2, -1}));
}

TEST_F(BoxTest, TimedBoxesCloseASecondAfterTheirTime) {
    // A time of 2 ends at 3 seconds: the box is still open at 2.9 and closing at 3.1. A time of 0,
    // as in the next line, sets no end.
    ShowSmallMessageBox(0, "small", 2);
    ShowSystemMessage("stays", 0);
    world.StepFor(2.9);
    EXPECT_FALSE(Get(PopupType::SmallMessageBox)->IsClose());
    Get(PopupType::SmallMessageBox)->GetObject().SetActive(false);  // the player's turn doesn't stop its time
    world.StepFor(0.2);
    EXPECT_TRUE(Get(PopupType::SmallMessageBox)->IsClose());
    world.StepFor(20);
    EXPECT_FALSE(Get(PopupType::SmallMessageBox));
    // The system message is still open, but the back key finds nothing that it may close.
    EXPECT_FALSE(Popups().OnAOSBackInGame());
    EXPECT_TRUE(Get(PopupType::SystemMessage));
}

// --- The overlay

class OverlayTest : public BoxTest {
protected:
    // The overlay can be up and block presses before its spinner appears, so this is asked apart
    // from IsShowLoadingUI.
    bool Spins() { return Shows("_goLoadingImage"); }
};

TEST_F(OverlayTest, AnUnansweredRequestOffersToTryAgain) {
    const struct {
        SceneType scene;
        const char* button;
        // Points to the fixture's counter for the way out that the button stands for.
        int* counted;
    } cases[] = {{SceneType::Lobby, "btn_DualType_Right", &reconnects},
                 {SceneType::Intro, "btn_DualType_Right", &retries},
                 {SceneType::Lobby, "btn_DualType_Left", &quits}};
    for (const auto& one : cases) {
        scene = one.scene;
        Popups().ShowLoadingUIWaitingForResponse(10);
        world.StepFor(9.9);
        EXPECT_TRUE(Popups().IsShowLoadingUI());
        // In the Intro scene the overlay blocks without showing its spinner.
        EXPECT_EQ(Spins(), one.scene != SceneType::Intro);
        world.StepFor(1);
        EXPECT_FALSE(Popups().IsShowLoadingUI());
        Press(one.button);
        // Reconnecting waits about three seconds for a sign of the server first, so the count is
        // read after that wait.
        world.StepFor(3.1);  // a sign of the server would be enough
        EXPECT_EQ(*one.counted, 1);
        world.StepFor(1);
    }
}

// The PC program goes on after one lost answer.
TEST_F(OverlayTest, AWindowAsksOnlyWhenTheServerIsSilent) {
    scene = SceneType::GameRoom;
    app::ProcessRole::Set(session::Role::table);
    const auto asks = [this] { return Popups().IsShowInstantiatePopup(); };
    Popups().ShowLoadingUIWaitingForResponse(10);
    world.StepFor(11);
    EXPECT_FALSE(Popups().IsShowLoadingUI() || asks());
    // After ten seconds without an answer a window first asks for a sign of the server, and shows
    // no question yet.
    EXPECT_EQ(signs, 1);
    Popups().HideLoadingUI();  // as the sign does
    world.StepFor(5);
    EXPECT_FALSE(asks());

    Popups().ShowLoadingUIWaitingForResponse(10);
    // Ten seconds for the answer and about three for the sign, which doesn't come this time; then
    // the question appears.
    world.StepFor(14);
    const auto question = controller->GetLastInstantiatePopup();
    ASSERT_TRUE(question);
    EXPECT_FALSE(question->Covers()) << "he plays on around it";
    Popups().ShowLoadingUIWaitingForResponse(10);  // what he asks for now, too, waits for a sign
    Popups().Uncover();                            // as a window does that comes forward
    Ask(BoxType::OK);
    Press("btn_single");  // it lies on top
    world.StepFor(20);
    // Pressing the other box must not answer the question, and neither the new wait nor the twenty
    // seconds may take it away. It is tested for null first, as it may be gone.
    EXPECT_TRUE(question && !question->IsClose());
    Press("btn_single");
    world.StepFor(3.1);
    EXPECT_EQ(reconnects, 1);
}

TEST_F(OverlayTest, AnAnswerEndsTheQuestionAndCutsNoLink) {
    scene = SceneType::Lobby;
    Popups().ShowLoadingUIWaitingForResponse(10);
    world.StepFor(11);
    ASSERT_TRUE(Popups().IsShowInstantiatePopup());
    world.StepFor(3);
    // The question is already on screen, but a sign has been asked for as well, so a server that
    // is alive can end it.
    EXPECT_EQ(signs, 1) << "the answer itself may be lost for good";
    Popups().HideLoadingUI();  // as each answer does
    world.StepFor(5);
    EXPECT_FALSE(Popups().IsShowInstantiatePopup());
    EXPECT_EQ(signs, 1);

    Popups().ShowLoadingUIWaitingForResponse(10);
    world.StepFor(11);
    Press("btn_DualType_Right");
    world.StepFor(1);
    // The player has chosen to reconnect, but this answer comes within the three seconds of
    // waiting, so the link must stay.
    Popups().HideLoadingUI();
    world.StepFor(5);
    EXPECT_EQ(reconnects, 0);
    EXPECT_FALSE(Popups().IsShowLoadingUI());
}

TEST_F(OverlayTest, NothingCanBePressedFromTheCallOn) {
    Ask(BoxType::OK);
    Popups().ShowLoadingUIWaitingForResponse(10);
    // No step follows the call: the overlay has to catch presses from that moment, long before the
    // spinner shows.
    EXPECT_THROW(Press("btn_single"), std::runtime_error);
    Popups().HideLoadingUI();
    Press("btn_single");
    EXPECT_EQ(answers.size(), 1u);
}

TEST_F(OverlayTest, AnOlderTimeNeverHidesANewerOverlay) {
    Popups().ShowLoadingUIWithTimeOut(3);
    Popups().ShowLoadingUIWaitingForResponse(10);
    // At 5 seconds the first overlay's limit of 3 has passed, but the newer one runs to 10 and
    // must stay.
    world.StepFor(5);
    EXPECT_TRUE(Popups().IsShowLoadingUI());
    // Hides after 2 seconds, not now. The overlay shown next replaces that plan, so it is still up
    // after 9 seconds.
    Popups().HideLoadingUI(false, 2);
    Popups().ShowLoadingUIWaitingForResponse(10);
    world.StepFor(9);
    EXPECT_TRUE(Popups().IsShowLoadingUI());
    Popups().HideLoadingUI();
    EXPECT_FALSE(Popups().IsShowLoadingUI());
    // Far beyond the limit of 10: hiding must also have called off the question that would follow
    // it.
    world.StepFor(20);
    EXPECT_FALSE(Popups().IsShowInstantiatePopup());  // nobody offers to try again
}

TEST_F(OverlayTest, ALockedOverlayNeedsALockedHide) {
    Popups().ShowLoadingUI(true);
    Popups().HideLoadingUI();
    EXPECT_TRUE(Popups().IsShowLoadingUI());
    Popups().HideLoadingUI(true);
    EXPECT_FALSE(Popups().IsShowLoadingUI());
    {
        // The guard's overlay lasts as long as this block, and its destructor takes it away.
        WaitGuard wait;
        EXPECT_TRUE(Popups().IsShowLoadingUI());
    }
    EXPECT_FALSE(Popups().IsShowLoadingUI());
}

TEST_F(OverlayTest, TheSpinnerPutsNoticesAwayButNoQuestions) {
    Popups().ShowMessageBox(BoxType::OK, {}, "notice");
    Popups().ShowMessageBox(
        BoxType::OK, [](int) {}, "question");
    // The spinner appears at about 3 seconds. A box without a callback is put away then, while one
    // with a callback stays, as somebody needs its answer.
    Popups().ShowLoadingUIWaitingForResponse(10);
    world.StepFor(2.9);
    EXPECT_FALSE(Spins());
    EXPECT_TRUE(ShowsText("notice"));
    world.StepFor(0.2);
    EXPECT_TRUE(Spins());
    EXPECT_FALSE(ShowsText("notice"));
    EXPECT_TRUE(ShowsText("question"));
}

TEST_F(OverlayTest, TheBlackScreenHidesAChange) {
    int changes = 0;
    // Game time stands still, yet the black screen has to run its course.
    world.clock.SetScale(0);
    // The change waits until the screen is black: not yet after 1.9 seconds, done by 2.4, when the
    // black is gone again.
    controller->FadeAuto(2, [&] { ++changes; });
    EXPECT_TRUE(Shows("_canvasGroup"));
    world.StepFor(1.9);
    EXPECT_EQ(changes, 0);
    world.StepFor(0.5);
    EXPECT_EQ(changes, 1);
    EXPECT_FALSE(Shows("_canvasGroup"));
    // With no time to fade, the change runs inside the call, before any step.
    controller->FadeAuto(0, [&] { ++changes; });
    EXPECT_EQ(changes, 2);
}

}  // namespace
}  // namespace ui
