// How popups are opened, shown again, and closed.
#include <filesystem>
#include <fstream>

#include "app/game_ui_manager.h"
#include "engine/ui/input_field.h"
#include "tests/ui/popup/popup_test_screen.h"

namespace ui {
namespace {

// Adds a layout.
void Draw(const std::string& name, std::string_view xml) {
    const std::filesystem::path folder = testing::TempDir() + "popup_layouts";
    std::filesystem::create_directories(folder);
    // The temporary stream closes at the end of the statement, so the layout is complete on disk
    // before its folder is added.
    std::ofstream(folder / (name + ".xml")) << xml;
    engine::Layouts::AddFolder(folder);
}

using Action = PopupAction::ActionType;

// What a page opens within itself.
class ProbeSheet : public BasePopupMonoBehaviour {
    EXPOSE(ProbeSheet)
};

TEST_F(PopupTest, AnOpenPopupIsShownAgainWithItsNewParameters) {
    EXPECT_TRUE(Open(kInput, studio::QNVariant().AppendInt("n", 1)));
    EXPECT_TRUE(Open(kCalendar));
    const auto first = Get(kInput);
    EXPECT_TRUE(Open(kInput, studio::QNVariant().AppendString("m", "new")));
    EXPECT_EQ(Get(kInput), first);
    EXPECT_EQ(ProbePopup::alive, 2);
    // The new bag replaces the old one instead of being merged into it, so "n" is gone.
    EXPECT_FALSE(first->GetParam().IsExistKey("n"));
    // The calendar was opened later and lay in front. Siblings are drawn in order, so index 1 of
    // the two is the front.
    EXPECT_EQ(first->GetObject().SiblingIndex(), 1u);  // in front
    EXPECT_EQ(controller->GetLastInstantiatePopup(), first);
}

TEST_F(PopupTest, APopupThatIsOpenedAgainWhileItClosesStays) {
    for (const Action type : {Action::Fade, Action::Scale, Action::ToLeft, Action::ToTop}) {
        SCOPED_TRACE(PrintSetting(type));
        Open(kInput);
        world.StepFor(1);
        // The type is set on the open popup, so it decides how the popup leaves. Each one moves
        // something else: opacity, size or position.
        Get(kInput)->SetPopupActionType(type);
        Popups().ClosePopup(kInput);
        world.StepFor(0.2);
        // At 0.2 seconds the popup is half gone. Opening it must stop the closing and undo what it
        // has moved so far.
        Open(kInput);
        world.StepFor(1);
        ASSERT_TRUE(Get(kInput));
        EXPECT_TRUE(IsSeen(*Get(kInput)));
        EXPECT_FALSE(Get(kInput)->IsClose());
        EXPECT_EQ(Get(kInput)->GetObject().Scale(), (engine::Vec2{1, 1}));
        EXPECT_EQ(Get(kInput)->GetObject().LocalPosition(), (engine::Vec2{0, 0}));
    }
}

TEST_F(PopupTest, ClosingTellsTheEndOnceAndLeavesNothing) {
    Open(kInput);
    world.StepFor(1);
    EXPECT_EQ(ProbePopup::opened, 1);
    Popups().ClosePopup(kInput);
    // The popup is already closing; a second call may neither tell the end again nor upset the
    // first.
    Popups().ClosePopup(kInput);
    world.StepFor(1);
    EXPECT_EQ(ProbePopup::closed, 1);
    EXPECT_EQ(ProbePopup::alive, 0);
    // With nothing left to close, the call answers false.
    EXPECT_FALSE(Popups().ClosePopup(kInput));
}

TEST_F(PopupTest, PopupsMoveWhileTheGameStandsStill) {
    // Popups have to open and close by real time, as a scale of 0 would otherwise leave them
    // halfway for good.
    world.clock.SetScale(0);
    Open(kInput);
    world.StepFor(0.4);
    EXPECT_EQ(ProbePopup::opened, 1);
    Popups().ClosePopup(kInput);
    world.StepFor(0.4);
    EXPECT_EQ(ProbePopup::alive, 0);
}

TEST_F(PopupTest, TheGroundClosesAPopupUnlessItsLayoutForbidsIt) {
    // This kind has no class and opens as a placeholder, whose layout lets a press on the ground
    // close it.
    const PopupKind kind(99, "MiniGame");
    Open(kind);
    Popups().ShowMessageBox(MessageBoxPopup::E_MESSAGEBOX_TYPE::OK, {}, "stays");
    world.StepFor(1);
    // Presses the ground behind the popup and tells whether that closed it.
    const auto press = [&](const PopupKind& of) {
        Get(of)->GetObject().Find("objDontTouch")->Get<engine::Button>()->Click();
        world.StepFor(1);
        return !Get(of);
    };
    EXPECT_TRUE(press(kind));
    // ShowMessageBox makes a popup of this kind, and its layout keeps the ground from closing it.
    EXPECT_FALSE(press(PopupType::CommonPopup));
}

TEST_F(PopupTest, ContentFollowsTheScreensSize) {
    Draw("FullProbe", R"(<Node class="ProbePopup"><Node name="objRoot"><Text text="a"/></Node></Node>)");
    Popups().OpenPopup(kInput, std::move(studio::QNVariant().AppendString("Object_path", "FullProbe")));
    world.StepFor(1);
    const auto size = [&] { return Get(kInput)->GetObject().Find("objRoot")->Size(); };
    EXPECT_EQ(size(), (engine::Vec2{720, 1280}));
    // The second change comes 0.1 seconds after the first, so the content must settle on the last
    // size and not on one in between.
    world.SetScreenSize({1440, 1280});
    world.StepFor(0.1);
    world.SetScreenSize({1440, 2560});
    world.StepFor(0.5);
    // Measured against the canvas, whose units needn't be the screen's pixels.
    EXPECT_EQ(size(), canvas.Size());
    Popups().ClosePopup(kInput);
}

TEST_F(PopupTest, WhatCannotBeShownLeavesNothing) {
    // The probe turns down this parameter, so the popup has been made but must be removed again.
    EXPECT_FALSE(Open(kInput, studio::QNVariant().AppendObject("refuse", true)));
    EXPECT_FALSE(Popups().OpenPopup(kInput, {}));  // no template
    EXPECT_FALSE(Open(PopupType::Unknown));
    // Opening a notice may fail, but if it reports success the notice must really be there.
    EXPECT_FALSE(Open(PopupType::Notice) && !Popups().GetAlwaysPopup(PopupType::Notice));
    // A step of no time is enough for the refused popup to be gone.
    world.Step(0);
    EXPECT_EQ(ProbePopup::alive, 0);
    EXPECT_FALSE(Popups().IsShowInstantiatePopup());
}

TEST_F(PopupTest, AKindWithoutAClassOpensAsAPlaceholder) {
    const PopupKind kind(99, "MiniGame");
    EXPECT_TRUE(Open(kind, studio::QNVariant().AppendInt("index", 7)));
    EXPECT_TRUE(ShowsText("MiniGame"));
    // The placeholder writes out the parameters it was given, so one can see what the missing
    // popup would have received.
    EXPECT_NE(TextOf("mTextGiven").find("[index] : 7"), std::string::npos);
    world.StepFor(1);
    Press("btn_close");
    world.StepFor(1);
    EXPECT_FALSE(Get(kind));

    // Also when its path is the layout of another kind, or of no popup at all.
    for (const char* path : {"Common/SystemMessagePopup", "PopupButton"}) {
        // The layout exists but doesn't suit this kind, so the placeholder has to take its place.
        EXPECT_TRUE(Popups().OpenPopup(kind, studio::QNVariant().AppendString("Object_path", path)));
        EXPECT_TRUE(ShowsText("MiniGame")) << path;
        Popups().ClosePopup(kind);
        world.StepFor(1);
    }
}

TEST_F(PopupTest, AFullScreenPopupReplacesWhatLiesBelowIt) {
    Open(kShop);  // the first one is there at once, and closes nothing
    Open(kInput);
    Popups().ShowMessageBox(MessageBoxPopup::E_MESSAGEBOX_TYPE::OK, {}, "stays");
    world.StepFor(1);
    EXPECT_TRUE(Get(kInput));

    Open(kHero);
    // Read before any step, while the page still stands at its starting point on the right.
    EXPECT_GT(Get(kHero)->GetObject().LocalPosition().x, 0);  // a higher number comes from the right
    EXPECT_FALSE(Popups().OnAOSBack());                       // blocked until it is in place
    world.StepFor(1);
    // Once the new page is in place, the old page and the popup over it are gone. The message
    // stays, since somebody may still have to read it.
    EXPECT_FALSE(Get(kShop));
    EXPECT_FALSE(Get(kInput));
    EXPECT_TRUE(Get(PopupType::CommonPopup));

    Open(kShop);
    // Going back to the lower number, the page comes in from the left.
    EXPECT_LT(Get(kShop)->GetObject().LocalPosition().x, 0);
    EXPECT_TRUE(Popups().IsExistFullPopup());
}

TEST_F(PopupTest, ASceneChangeFreesTheBackKey) {
    Open(kShop);
    Open(kHero);
    // The second page is still sliding in and blocks the back key. It goes with its scene, so
    // nothing would ever lift the block unless the change does.
    NewScene();
    Open(kInput);
    // A popup ignores the back key just after it has opened, so it needs this time first.
    world.StepFor(0.5);
    EXPECT_TRUE(Popups().OnAOSBack());
    world.StepFor(1);
    EXPECT_EQ(ProbePopup::alive, 0);
}

TEST_F(PopupTest, TheBackKeyClosesTheLastPopupOrAsksToQuit) {
    Open(kInput);
    Open(kCalendar);
    Popups().ShowLoadingUI();
    // While the overlay is up, the back key must not close anything behind it.
    EXPECT_FALSE(Popups().OnAOSBack());
    EXPECT_FALSE(Popups().OnAOSBackInGame());
    Popups().HideLoadingUI();
    EXPECT_FALSE(Popups().OnAOSBack()) << "it has just come: the key was meant for what lay there before";
    world.StepFor(0.5);
    EXPECT_TRUE(Get(kCalendar));
    EXPECT_TRUE(Popups().OnAOSBack());
    world.StepFor(1);
    EXPECT_TRUE(Get(kInput));
    EXPECT_FALSE(Get(kCalendar));
    // The sheet belongs to the popup it lies in, so the first back key takes the sheet and the
    // next one the popup.
    Get(kInput)->GetObject().AddChild("sheet").Add<ProbeSheet>();
    EXPECT_TRUE(Popups().OnAOSBackInGame());
    world.StepFor(1);
    EXPECT_TRUE(Get(kInput)) << "the sheet over it goes first";
    EXPECT_TRUE(Popups().OnAOSBackInGame());
    world.StepFor(1);
    EXPECT_FALSE(Get(kInput));

    Open(kShop);
    const BasePopupMonoBehaviour& sheet = Get(kShop)->GetObject().AddChild("sheet").Add<ProbeSheet>();
    EXPECT_TRUE(Popups().OnAOSBack());
    world.StepFor(1);
    // The sheet is switched off and not destroyed, so the reference stays good while the shop is
    // open.
    EXPECT_FALSE(sheet.IsActive());
    EXPECT_TRUE(Get(kShop));
    EXPECT_FALSE(Popups().OnAOSBack()) << "now it is the page's turn";

    Open(kMain);
    world.StepFor(2);
    // On the main page the key closes nothing and brings up the question whether to quit.
    Popups().OnAOSBack();
    world.StepFor(1);
    EXPECT_FALSE(Popups().OnAOSBack());  // questions want an answer
    Press("btn_DualType_Right");
    EXPECT_EQ(quits, 1);
}

// The press that leaves the field may be on "Send", and must end there.
TEST_F(PopupTest, OneThatHeWritesInStaysUntilHeHasPressedSend) {
    Open(kInput);
    world.StepFor(1);
    auto& field = Get(kInput)->GetObject().AddChild("field").Add<engine::InputField>();
    field.Focus();
    // True means that the popup may be put aside. The field has the focus, but nothing is written
    // in it yet.
    EXPECT_TRUE(controller->PausePopup()) << "a caret alone keeps nobody waiting";
    ui.input.Feed(engine::TextEvent{"a"});
    EXPECT_FALSE(controller->PausePopup());
    // A press elsewhere takes the focus away, but the popup holds out a little longer: still at
    // 0.3 seconds, no more at 0.6.
    ui.input.Feed(engine::PointerEvent{engine::PointerEvent::Kind::Press, {1, 1}});
    EXPECT_FALSE(field.Focused());
    world.StepFor(0.3);
    EXPECT_FALSE(controller->PausePopup());
    world.StepFor(0.3);
    EXPECT_TRUE(controller->PausePopup());
}

TEST_F(PopupTest, WhatStandsAsideRunsOnAndComesBack) {
    Open(kInput);
    world.StepFor(1);
    const auto popup = Get(kInput);
    bool rang = false;
    // Set before the popup stands aside; its timers must go on while it is out of sight.
    popup->After(0.5, [&rang] { rang = true; });
    popup->StandAside(true);
    EXPECT_FALSE(popup->InSight() || popup->Covers());
    world.StepFor(1);
    EXPECT_TRUE(rang && popup->IsActive());
    popup->StandAside(false);
    EXPECT_TRUE(popup->InSight());
    popup->ClosePopup();
    // The popup is already closing. Standing aside now must not stop that, or it would stay behind
    // unseen.
    popup->StandAside(true);
    world.StepFor(1);
    EXPECT_FALSE(Get(kInput)) << "it was closing, and went";
}

TEST_F(PopupTest, TwoKindsOfOneNumberAreRefused) {
    const PopupKind kind(399, "Invitation");
    // The first kind still exists here, and two names under one number could not be told apart.
    EXPECT_THROW(PopupKind(399, "Farewell"), std::logic_error);
}

TEST_F(PopupTest, SeveralOfAKindAreAllKnown) {
    const auto ask = [&] { Popups().ShowMessageBox(MessageBoxPopup::E_MESSAGEBOX_TYPE::OK, {}, "text"); };
    ask();
    ask();
    world.StepFor(1);
    // Closes one of the two boxes. Looking up the kind afterwards must find the other, so one
    // entry per kind would not do.
    Popups().GetInstantiatePopup(PopupType::CommonPopup)->ClosePopup();
    world.StepFor(1);
    EXPECT_TRUE(Get(PopupType::CommonPopup));
    Popups().CloseAllPopup();  // leaves messages
    EXPECT_TRUE(Get(PopupType::CommonPopup));
    Popups().CloseAllMsgPopup();
    // No step follows, so closing the messages has to empty the screen at once.
    EXPECT_FALSE(Popups().IsShowInstantiatePopup());
}

TEST_F(PopupTest, PopupsInTheSceneComeBackAfterClosing) {
    // This popup is part of the scene and is switched off instead of destroyed. The second round
    // proves that it can be opened and closed again.
    for (int i = 0; i < 2; ++i) {
        EXPECT_TRUE(Popups().OpenPopup(PopupType::GiftBox, {}));
        const auto gift = Popups().GetAlwaysPopup(PopupType::GiftBox);
        EXPECT_TRUE(gift->GetObject().ActiveInTree());
        Press("btn_close");
        world.StepFor(1);
        EXPECT_FALSE(gift->GetObject().Active());
    }
}

// Keeps its popup for the next time.
class TablePopups : public TablePopupOwner {
public:
    // Makes the popup on the first call and uses it again later. The bag must be set before
    // ShowPopup, or the popup would show what it was given last time.
    bool OpenPopup(const PopupKind& kind, studio::QNVariant bag) override {
        if (!popup) {
            popup = dynamic_cast<TablePopup*>(
                MakePopup(kind, bag.GetString("Object_path"), GetObject(), PopupFamily::Table).Get());
            popup->SetTablePopupController(this);
        }
        popup->SetParam(std::move(bag));
        return popup->ShowPopup();
    }
    // Only hides the popup, since the same one is shown next time. The count has just grown, so
    // the answer is true.
    bool ClosePopup(engine::Ref<TablePopup> closed) override {
        closed->GetObject().SetActive(false);
        return ++returned > 0;
    }
    engine::Ref<TablePopup> popup;
    int returned = 0;
    EXPOSE(TablePopups)
};

TEST_F(PopupTest, ATablePopupGoesBackToItsTable) {
    auto& table = controller->GetParent()->AddChild("table").Add<TablePopups>();
    table.GetObject().SetPlace(engine::Placement::Fill());
    std::vector<std::pair<int, int64_t>> answers;
    const auto ask = [&] {
        ShowTableMessageBox(
            table, TableMessageBoxPopup::E_MESSAGEBOX_TYPE::YESNO,
            [&](int button, int64_t key) { answers.emplace_back(button, key); }, "Sit out?", 5);
        world.StepFor(1);
    };
    ask();
    EXPECT_TRUE(ShowsText("Sit out?"));
    Press("btn_yes");
    world.StepFor(1);
    EXPECT_EQ(table.returned, 1);
    EXPECT_FALSE(table.popup->GetObject().Active());

    ask();
    // The same popup was closed a moment ago, so opening has to bring back its looks and clear its
    // closed state.
    EXPECT_TRUE(IsSeen(*table.popup));
    EXPECT_FALSE(table.popup->IsClose());
    table.popup->ClosePopupImmediate();
    EXPECT_EQ(table.returned, 2);
    // Both answers carry the key 5 given to the box: 1 for "yes", and -1 for the closing without a
    // button.
    EXPECT_EQ(answers, (std::vector<std::pair<int, int64_t>>{{1, 5}, {-1, 5}}));
}

// Adds nothing to LobbyScreen; it gives the test a lobby to hand to the manager.
class MobileLobby : public app::LobbyScreen {
    EXPOSE(MobileLobby)
};

TEST_F(PopupTest, PopupsOfTheLobbyLieInItWhereThereIsOne) {
    Draw("LobbyProbe", R"(<Node class="ProbePopup" isMainLobbyRoot="true"/>)");
    // Opens the popup, notes what it hangs under and closes it at once, so the next call makes a
    // new one and chooses its parent afresh.
    const auto parent = [&](bool in_game) {
        studio::QNVariant bag;
        if (in_game) bag.AppendObject("isInGamePopup", true);
        Popups().OpenPopup(kTime, std::move(bag.AppendString("Object_path", "Lobby/LobbyProbe")));
        // The parent has to be read before the popup is closed.
        engine::Object* const found = Get(kTime)->GetObject().Parent();
        Get(kTime)->ClosePopupImmediate();
        return found;
    };
    EXPECT_EQ(parent(false), controller->GetParent().Get());  // and is seen

    auto& lobby = canvas.AddChild("lobby").Add<MobileLobby>();
    // Found by its name: lobby popups hang under this child, not under the lobby itself.
    engine::Object& root = lobby.GetObject().AddChild("_tr_mainpopup_root");
    app::GameUIManager::Instance()->SetLobby(&lobby);
    EXPECT_EQ(parent(false), &root);
    // A popup of the game stays with the controller, although a lobby exists and the layout asks
    // for its root.
    EXPECT_EQ(parent(true), controller->GetParent().Get());
}

}  // namespace
}  // namespace ui
