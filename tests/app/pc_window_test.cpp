/*
 * Feeds key events to a table window and reads what the hot keys made of them from a story that
 * the screen writes. The path runs from the input through HotKeyManager to the screen's handlers,
 * and the process role, the player's own seat, a focused field or a popup can stop it on the way.
 * Further tests follow the streaming mode from its switch to the table or lobby screen, and the
 * flags that belong to a role. Time moves only when a test steps the world, so the time limits can
 * be checked from both sides.
 */
#include "app/delegate_manager.h"
#include "app/game_ui_manager.h"
#include "app/hot_keys.h"
#include "app/streaming_mode.h"
#include "engine/ui/input_field.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "tests/app/player_test.h"

namespace app {
namespace {

using engine::Key;

// Every handler adds a word and a space to the story, so a test compares order and number of calls
// in one string.
struct WindowScreen : GameTableScreen {
    std::string story;
    void RefreshInGameOption(bool) override {}
    bool ToggleStreamingMode(int64_t gc_key, bool on) override {
        story += fmt::format("{}{} ", on ? "cover " : "show ", gc_key);
        return true;
    }
    void ShowStreamingBar(bool on) override { story += on ? "bar " : "no bar "; }
    void OnKey(HotKeyType type) { story += packets::ToText(type) + " "; }
    void OnNumber(eNumericPad key) { story += packets::ToText(key) + " "; }
};

// A table window of the PC program.
class PcWindowTest : public PlayerTest {
protected:
    // The members declared further down are already built when this body runs, so screen and keys
    // can be used here.
    PcWindowTest() {
        SetRole(session::Role::table);
        GameUIManager::Instance()->SetGameTableUI(&screen);
        keys.Pressed.Add(&screen, &WindowScreen::OnKey);
        keys.OnEventInputNumericDelegate.Add(&screen, &WindowScreen::OnNumber);
        keys.Load();
    }

    // Until this is called there is no table for the keys to play. The seat stays shared with the
    // test, which can later take it from the player by changing mIsMySeat.
    void Open() {
        table->mIndex = 1;
        table->mGCKey = 5;
        table->AddSeatInfo(seat);
        table::TableInfoManager::Instance()->AddTableInfo(table);
    }
    // Pressed and let go one after the other, the first one held all the time. Answers what came of it.
    std::string Type(std::vector<Key> held) {
        // A step after each event gives every press and release a frame of its own.
        for (const Key key : held) {
            ui.input.Feed(engine::KeyEvent{key, true});
            world.Step(0.02);
        }
        // Let go in reverse, so a modifier outlasts the key it was held for.
        for (auto key = held.rbegin(); key != held.rend(); ++key) {
            ui.input.Feed(engine::KeyEvent{*key, false});
            world.Step(0.02);
        }
        // Taking the story empties it. Type({}) therefore sends no key and just fetches what has
        // gathered since.
        return std::exchange(screen.story, {});
    }

    WindowScreen& screen = world.ServiceRoot().AddChild("screen").Add<WindowScreen>();
    HotKeyManager& keys = *HotKeyManager::Instance();
    const table::TablePtr table = std::make_shared<table::TableInfo>();
    const table::SeatPtr seat = std::make_shared<table::SeatInfo>(table::SeatInfo{.mIsMySeat = true});
};

TEST_F(PcWindowTest, OnAPhoneARealKeyboardTypesAmountsAndNothingElse) {
    Open();
    SetRole(session::Role::phone);
    EXPECT_EQ(Type({Key('5')}), "Number5 ");
    EXPECT_EQ(Type({Key::Backspace}), "BackSpace ");
    // On a PC window these two would call and clear the amount.
    EXPECT_EQ(Type({Key::X}) + Type({Key::Escape}), "");
}

// Then no other window may take the keyboard.
TEST_F(PcWindowTest, HeWritesUntilHeHasBeenThroughForASecond) {
    Open();
    auto& field = world.ServiceRoot().AddChild("field").Add<engine::InputField>();
    // Three ways to be writing: typing an amount, typing into a field, and setting the hot keys.
    // Each ends with its last sign of writing, from which the loop below measures.
    const std::function<void()> ways[] = {
        [&] { Type({Key('5')}); },
        [&] {
            field.Focus();
            world.StepFor(2);
            EXPECT_FALSE(keys.IsWriting()) << "a caret alone";
            ui.input.Feed(engine::TextEvent{"a"});
            // Text in a focused field keeps him writing for as long as he thinks; covering the
            // window ends that after the usual second. The field is uncovered again so that
            // Unfocus() starts the last second.
            world.StepFor(9);  // half a text, and he thinks
            EXPECT_TRUE(keys.IsWriting());
            ui.input.lies_behind = true;
            world.StepFor(1.1);
            EXPECT_FALSE(keys.IsWriting()) << "another window covers it";
            ui.input.lies_behind = false;
            world.StepFor(0.1);
            field.Unfocus();
        },
        [&] {
            keys.mIsSetting = true;
            world.StepFor(2);
            EXPECT_TRUE(keys.IsWriting());
            keys.mIsSetting = false;
        },
    };
    for (const auto& write : ways) {
        EXPECT_FALSE(keys.IsWriting());
        write();
        // The limit is caught from both sides: 0.8 seconds are still writing, 0.8 + 0.3 = 1.1 are
        // not.
        world.StepFor(0.8);
        EXPECT_TRUE(keys.IsWriting());
        world.StepFor(0.3);
        EXPECT_FALSE(keys.IsWriting());
    }
    Type({Key('5')});
    // A key that plays ends the writing at once, without waiting for the second to pass.
    Type({Key::X});
    EXPECT_FALSE(keys.IsWriting()) << "he has played";
}

TEST_F(PcWindowTest, KeysPlayTheTable) {
    EXPECT_EQ(Type({Key::X}), "") << "no table yet";
    Open();
    EXPECT_EQ(Type({Key::X}), "CheckCall ");
    EXPECT_EQ(Type({Key::RightControl, Key('1')}), "BettingButton1 ") << "and no digit is typed";
    // Both presses arrive before a single step, and then both releases, so the pair has to be
    // recognised within one frame.
    for (const bool down : {true, false}) {  // both keys at once
        for (const Key key : {Key::LeftControl, Key('2')}) ui.input.Feed(engine::KeyEvent{key, down});
        world.Step(0.02);
    }
    EXPECT_EQ(Type({}), "BettingButton2 ");
    // The digit is still down when Ctrl goes up. It must not turn into a typed 3 then; the later
    // press of 3 alone does type one.
    for (const bool down : {true, false}) {  // the modifier is let go first
        for (const Key key : {Key::LeftControl, Key('3')}) {
            ui.input.Feed(engine::KeyEvent{key, down});
            world.Step(0.02);
        }
    }
    EXPECT_EQ(Type({}) + Type({Key('3')}), "BettingButton3 Number3 ");
    // Shift doesn't take the key away from its plain binding, so both actions come, the plain one
    // first. With Ctrl above, the digit alone did nothing.
    keys.AddHotKey(HotKeyType::Exit, Key::LeftShift, Key::X);
    EXPECT_EQ(Type({Key::LeftShift, Key::X}), "CheckCall Exit ");
    keys.AddHotKey(HotKeyType::RaiseAllin, Key::None, Key::Z);
    keys.AddHotKey(HotKeyType::Sitout, Key::None, Key::C);
    keys.AddHotKey(HotKeyType::AddUnit2, Key::None, Key('m'));
    // RaiseAllin leads to nothing here, and AddUnit2 reaches the screen as NumberM.
    EXPECT_EQ(Type({Key::Z}) + Type({Key::C}) + Type({Key('m')}), "Sitout NumberM ");
    table->mPcIsSitout = true;
    EXPECT_EQ(Type({Key::C}), "");

    // Without a seat of his own neither hot keys nor digits do anything.
    seat->mIsMySeat = false;
    EXPECT_EQ(Type({Key::X}) + Type({Key('1')}), "");
    seat->mIsMySeat = true;
    auto& chat = world.ServiceRoot().AddChild("chat").Add<engine::InputField>();
    ui.input.SetFocus(&chat);
    EXPECT_EQ(Type({Key::X}), "") << "it is written into the field";
    ui.input.SetFocus(nullptr);
    EXPECT_EQ(Type({Key::X}), "CheckCall ");
    const auto popup = DoesPopupCover.Replace([] { return true; });
    EXPECT_EQ(Type({Key::X}), "");
}

// What plays ends his writing where a table lies over it. Words and amounts are full of the others.
TEST_F(PcWindowTest, AKeyThatMayBeALetterPlaysNothing) {
    const auto plays = [this](Key key) { return ui.input.Plays(key); };
    keys.AddHotKey(HotKeyType::CheckCall, Key::None, Key('5'));
    keys.AddHotKey(HotKeyType::Raise, Key::LeftControl, Key('r'));
    // The 5 is bound to an action and still doesn't count, since it may belong to an amount. The r
    // is bound together with Ctrl, which isn't held yet.
    for (const Key key : {Key('5'), Key('k'), Key('r'), Key('a'), Key::Return, Key::Backspace, Key::Escape})
        EXPECT_FALSE(plays(key)) << KeyName(key);
    EXPECT_TRUE(plays(Key('`')) && plays(Key::Up));
    // While Ctrl is held an r can't be a letter, so its binding counts; k has none and still
    // doesn't. The binding names the left Ctrl, but the right one serves as well.
    ui.input.Feed(engine::KeyEvent{Key::RightControl});
    EXPECT_TRUE(plays(Key('r')) && !plays(Key('k')));
    ui.input.Feed(engine::KeyEvent{Key::RightControl, false});
    keys.mIsSetting = true;
    EXPECT_FALSE(plays(Key('`')));
    keys.mIsSetting = false;
    SetRole(session::Role::phone);
    EXPECT_FALSE(plays(Key('`')));
}

TEST_F(PcWindowTest, OtherKeysTypeAmounts) {
    Open();
    std::string typed;
    // The keypad types the same digits as the upper row, and Delete does the work of Backspace.
    for (const Key key : {Key('7'), Key::Keypad0, Key('.'), Key::Delete, Key::Escape}) typed += Type({key});
    EXPECT_EQ(typed, "Number7 Number0 NumberDot BackSpace Clear ");
    keys.AddHotKey(HotKeyType::Fold, Key::None, Key('7'));
    EXPECT_EQ(Type({Key('7')}), "") << "neither a fold nor a digit";
}

TEST_F(PcWindowTest, KeysHaveNames) {
    keys.AddHotKey(HotKeyType::Exit, Key::LeftControl, Key('f'));
    EXPECT_EQ(keys.GetHotKeyText(HotKeyType::Exit, false), "Ctrl + F");
    // The flag breaks the text before the plus sign, for narrow buttons or the like; a binding of
    // one key has nothing to break and stays as it is.
    EXPECT_EQ(keys.GetHotKeyText(HotKeyType::Exit, true), "Ctrl\n+F");
    EXPECT_EQ(keys.GetHotKeyText(HotKeyType::Fold, true), "`");
    EXPECT_EQ(keys.GetHotKeyText(HotKeyType::TileSort, false), "");
    EXPECT_EQ(KeyName(Key::Keypad9) + KeyName(Key::F12) + KeyName(Key::None) + KeyName(Key::Up), "Num9F12Up");
}

TEST_F(PcWindowTest, StreamingCoversTheCardsOnceTheTableIsThere) {
    auto& mode = *StreamingMode::Instance();
    // While the mode is off, neither asking for the bar nor switching off again reaches the
    // screen.
    mode.ShowStreamingBar(true);
    mode.SetStreamingMode(false);
    EXPECT_EQ(screen.story, "") << "it was off";
    mode.SetStreamingMode(true);
    // Two seconds pass without a table and nothing is covered. Once it is there the cover follows
    // within 1.1 seconds, named by the table's key 5, and the bar comes after it.
    world.StepFor(2);
    EXPECT_EQ(screen.story, "no bar ");
    Open();
    world.StepFor(1.1);
    EXPECT_EQ(screen.story, "no bar cover 5 bar ");
}

TEST_F(PcWindowTest, TheLobbyTellsOthersAboutStreaming) {
    struct Lobby : LobbyScreen {
        std::vector<bool> told;
        void OnStreamingMode(bool on) override { told.push_back(on); }
    };
    auto& lobby = world.ServiceRoot().AddChild("lobby").Add<Lobby>();
    GameUIManager::Instance()->SetLobby(&lobby);
    auto& mode = *StreamingMode::Instance();
    SetRole(session::Role::phone);
    // On a phone the mode changes without the lobby being told.
    mode.SetStreamingMode(true);
    EXPECT_TRUE(mode.IsStreamingMode());
    SetRole(session::Role::lobby);
    mode.SetStreamingMode(false);
    // The second false changes nothing and isn't passed on, so two calls out of three are told.
    mode.SetStreamingMode(false);
    mode.SetStreamingMode(true);
    EXPECT_EQ(lobby.told, (std::vector{false, true}));
    EXPECT_TRUE(mode.IsShowStreamingBar());
}

TEST(ProcessRoleTest, OneProfileSetsAllFlags) {
    using session::Role;
    for (const Role role : {Role::phone, Role::lobby, Role::table, Role::popup, Role::slot}) {
        ProcessRole::Set(role);
        EXPECT_EQ(ProcessRole::Get(), role);
        EXPECT_EQ(ProcessRole::isMultiClient, role != Role::phone);
        EXPECT_EQ(ProcessRole::isLobbyHorizontal, role == Role::lobby);
        EXPECT_EQ(ProcessRole::IsLobby(), role == Role::lobby);
        EXPECT_EQ(ProcessRole::IsTable(), role == Role::table);
        // Relies on the order of the enumeration: table, popup and slot must stand behind lobby.
        EXPECT_EQ(ProcessRole::IsChild(), role > Role::lobby);
    }
}

}  // namespace
}  // namespace app
