/*
 * Works the settings screens of the phone and the PC client as a player would, and checks the
 * choice in three places: the manager, the sandbox server's document and the client after a
 * restart. The helpers at the top find controls by type or by name and move them off their present
 * value, whatever it is, so the tests needn't know the defaults. A choice goes first into a
 * pending document, reaches the server when the save button is pressed, and counts as the
 * manager's setting once that is accepted. The waits between these steps let the screen and the
 * link catch up, so the order of press, wait and check matters. Some tests script the server's
 * replies or cut the link to see which choices outlive a failed save.
 */
#include "sandbox/lobby/settings.h"
#include "app/config/game_config.h"
#include "app/game_setting_manager.h"
#include "app/settings/change_setting.h"
#include "app/settings/setting_members.h"
#include "engine/lists/list_view.h"
#include "engine/ui/input.h"
#include "engine/ui/slider.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "pc/lobby/shell/pc_lobby_main.h"
#include "sandbox/server/asked.h"
#include "sandbox/server/world.h"
#include "settings/options/bet_preset_option.h"
#include "settings/options/card_designs.h"
#include "settings/options/option_choice.h"
#include "settings/options/option_level.h"
#include "settings/options/pending.h"
#include "settings/panels/betting_set_input_controls.h"
#include "settings/panels/slide_up_panel.h"
#include "tests/harness/play_test.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_manager.h"

namespace settings {
namespace {

using app::SettingMember;
using engine::Json;
using engine::Object;

app::GameSettingManager& Manager() { return *app::GameSettingManager::Instance(); }

// --- As a player would, whatever is there now

engine::Ref<engine::Toggle> AnotherToggle(Object& below) {
    // Ends with the last toggle that is off, so that setting it makes a choice other than the
    // present one. With all of them on the result is null, and the callers use it at once: a group
    // must have one that is off.
    engine::Ref<engine::Toggle> last;
    for (const auto& toggle : below.GetAllBelow<engine::Toggle>())
        if (!toggle->On()) last = toggle;
    return last;
}

// Both the object and its component have to exist, since nothing is checked on the way. Where a
// part may be missing, as "toggle_" in Change, Find is asked first.
template <class T>
T& Part(Object& below, const char* name) {
    return *below.Find(name)->Get<T>();
}

// The event is raised by hand after the index is set, so that the listeners run for this choice
// even if the index is the one that was selected before, as it can be for game 0 in TurnCards.
void Pick(ui::ComboBox& box, int index) {
    box.SetSelect(index);
    box._OnChangeValue.Raise();
}

// The one list view serves every game in the combo box. So a game is picked first, then the list
// moves one card on from where it stands, and the move is finished before the next game takes the
// list over.
void TurnCards(Object& row) {
    auto& games = Part<ui::ComboBox>(row, "_cardComboBox");
    auto& cards = Part<engine::ListView>(row, "_loopListViewCardVariation");
    for (int game = 0; game < std::ssize(games.Items()); ++game) {
        Pick(games, game);
        cards.SnapTo(cards.Nearest() + 1);
        cards.FinishSnap();
    }
}

// Chooses the way to change an option by its actual class, the special rows first and the plain
// switch last. The screen is passed along because the panel of an OptionPick is looked up there
// and not below the option's row.
void Change(Option& option, Object& screen) {
    Object& row = option.GetObject();
    if (dynamic_cast<CardDesigns*>(&option)) return TurnCards(row);
    if (dynamic_cast<BetPresetOption*>(&option)) {
        auto& kind = Part<ui::ComboBox>(row, "_kind");
        // The four kinds go round: from 0 to 1, and from 3 back to 0, so the new one differs in
        // each case.
        return Pick(kind, (kind.GetSelectIndex() + 1) % 4);
    }
    if (dynamic_cast<OptionChoice*>(&option)) return AnotherToggle(row)->Set(true);
    if (dynamic_cast<OptionPick*>(&option)) {
        option.Perform("OnClickPick");
        const auto panel = screen.GetBelow<SlideUpPanel>();
        AnotherToggle(panel->GetObject())->Set(true);
        // Choosing in the panel needs the confirm button as well. The second after it gives the
        // panel time to go before the next option looks for one below the same screen.
        panel->OnClickConfirm();
        return harness::Playthrough::Current().Wait(1);
    }
    auto* toggle = row.Find("toggle_") ? row.Find("toggle_")->Get<engine::Toggle>().Get() : nullptr;
    if (!toggle) return;                              // it only shows the value
    // The keys here and in the next line follow a partner that ChangeAll changes in its own turn.
    // Flipping them too could bring the old value back, and ExpectSaved would find no difference.
    if (option.Key() == "showhotkey") return;         // goes with "hotkeyonoff"
    if (option.Key() == "nightnotification") return;  // goes with "notification", which stands above it
    toggle->Set(!toggle->On());
    // A level that was on is now off, which saves it as 0. One that was off gets 17, so the amount
    // changes in both directions and not just the switch.
    if (toggle->On() && dynamic_cast<OptionLevel*>(&option)) Part<engine::Slider>(row, "slider_").Set(17);
}

// The presets are gone through again with game 1 picked, besides those that the first loop finds.
// Should a preset be met in both loops, its kind moves two places out of four, say from 1 to 3,
// and still differs from the one before.
void ChangeAll(Object& screen) {
    for (const auto& option : screen.GetAllBelow<Option>()) Change(*option, screen);
    for (const auto& presets : screen.GetAllBelow<BetPresetsPanel>()) {
        presets->Perform("OnPickGame", int64_t(1));
        for (const auto& preset : presets->GetObject().GetAllBelow<BetPresetOption>())
            Change(*preset, screen);
    }
}

// Off, a level is saved as 0.
void SwitchLevelsOff() {
    // Five switches, each with its amount, go to the server without a screen. The amounts are
    // zeroed as well, so the saved document holds nothing a control could go back to. Callers wait
    // before they open a screen, to let the change arrive.
    app::RequestSettingChange({{"auto_rebuy", 0},
                               {"auto_rebuy_slider_value", 0},
                               {"aof_rebuy", 0},
                               {"aof_autorebuy", 0},
                               {"sound_effect", 0},
                               {"sound_effect_slider_value", 0},
                               {"voice", 0},
                               {"voice_value", 0},
                               {"bgm_n", 0},
                               {"bgm_value", 0}});
}

// Those that are off are switched on. Answers how many are more than 0 then.
int LevelsThatCount(Object& screen) {
    // Expects that a level has an amount above 0 as soon as it is switched on, though 0 was saved.
    // It leaves the levels on, and those are skipped next time, so the answers for several tabs
    // can be added up without counting one twice.
    int levels = 0;
    for (const auto& level : screen.GetAllBelow<OptionLevel>()) {
        auto& toggle = Part<engine::Toggle>(level->GetObject(), "toggle_");
        if (toggle.On() || level->Key() == "cd") continue;  // which keeps its amount
        toggle.Set(true);
        // Read after the switch has been set, since it is the switching on that has to lift the
        // amount from 0.
        const bool counts = Part<engine::Slider>(level->GetObject(), "slider_").Value() > 0;
        EXPECT_TRUE(counts) << level->Key();
        levels += counts;
    }
    return levels;
}

// Members without a control, and why.
const std::set<std::string> kWithoutControl = {"bgm",              // of earlier versions
                                               "smsnotification",  // no text messages are sent
                                               "showinside",
                                               "verticaltable",
                                               "tilesort",  // the same for everybody in this version
                                               "auto_chip_down",
                                               "auto_chip_down_value"};  // chosen at the table

class PhoneTest : public harness::PlayTest {
protected:
    // Each test starts in the lobby, signed in, because the settings they compare with are the
    // player's own.
    PhoneTest() { EnterLobby(); }
    // The wait stands before the lookup because the popup that is found is used at once, without a
    // check for null.
    Object& Open() {
        ui::ShowGameSettingPopup();
        Wait(1);
        return ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::GameSetting)->GetObject();
    }
    // Counts from the start of the sandbox, not from the last question, so a test has to compare
    // two readings.
    int Saves() { return Sandbox().parts.Get<sandbox::Asked>().Times<packets::P_Setting_Change_REQ>(); }
};

// Every member of the document differs from before, on the server too and after a restart.
void ExpectSaved(harness::Playthrough& play, const Json& before, const Json& chosen,
                 const std::set<std::string>& elsewhere) {
    // A page names in "elsewhere" the members for which it has no control. All others must differ,
    // so a member that is added without a control on the page fails here until it is given one or
    // listed as an exception.
    for (const SettingMember& member : SettingMember::All())
        if (!kWithoutControl.contains(member.key) && !elsewhere.contains(member.key))
            EXPECT_NE(chosen.at(member.key), before.at(member.key)) << "no control changes " << member.key;
    // The server keeps the document as text. It is parsed before the comparison, so that the
    // spacing in it doesn't count.
    EXPECT_EQ(Json::parse(play.Player().parts.Get<sandbox::Settings>().document), chosen);
    // After the restart the client has to get the document back through a new login, so this last
    // comparison can't be met by what was still in memory.
    play.Restart();
    play.EnterLobby();
    EXPECT_EQ(Manager().GetSettingData(), chosen);
}

TEST_F(PhoneTest, EachSettingIsChangedByItsControlAndIsThereAgainTheNextDay) {
    // A copy, since the manager's document is replaced by the save and the old values are needed
    // afterwards.
    const Json before = Manager().GetSettingData();
    Object& popup = Open();
    ChangeAll(popup);
    // Taken before the save button is pressed: this is what the player chose, and the server and
    // the next session are both held to it.
    const Json chosen = Manager().GetTempSettingData();
    Press("btnSaveSettings");
    Wait(2);
    ExpectSaved(*this, before, chosen,
                {"r_enterchk", "t_enterchk", "aof_enterchk", "tablehighlight", "hotkeyonoff", "showhotkey",
                 "autologin"});
}

TEST_F(PhoneTest, NothingIsSentWithoutAChange) {
    // The login may have sent something already, so only the difference counts.
    const int before = Saves();
    Open();
    for (const char* tab : {"tabCash", "tabTournament", "_goaoftoggle", "tabAccount", "tabGeneral"}) {
        Press(tab);
        Wait(0.5);
        EXPECT_FALSE(Sees("btnSaveSettings")) << tab;
    }
    // Leaving must raise no question either, as nothing is answered here and yet nothing may be
    // sent.
    Press("_btnBack");
    Wait(1);
    EXPECT_EQ(Saves(), before);
}

// With the page and its tab gone, the tab after it must still lead to its own page, which is known
// by the coupon button. The flag is cleared before the popup opens.
TEST_F(PhoneTest, WithoutAllInOrFoldItsPageIsPassedOver) {
    app::GameConfig::Current().isShowAOF = false;
    Open();
    EXPECT_FALSE(Sees("_goaoftoggle"));
    Press("tabAccount");
    Wait(0.5);
    EXPECT_TRUE(Sees("btnCoupon"));
}

TEST_F(PhoneTest, ARefusalAtATableLosesNothing) {
    ui::ShowGameSettingInGamePopup();
    Wait(1);
    // The script holds for one reply. The first save is refused, its message is closed with
    // btn_single, and the second press is accepted with the same choice still pending.
    Scenario("reply Setting_Change code -2001");
    settings::Change("emoji", 0);
    Press("btnSaveSettings");
    Wait(1);
    Press("btn_single");
    Press("btnSaveSettings");
    Wait(1);
    EXPECT_FALSE(Manager().IsEmoji());
    EXPECT_FALSE(Sees("tabBetting")) << "saved, it closes";
}

TEST_F(PhoneTest, ARefusalLosesNothing) {
    Open();
    Scenario("reply Setting_Change code -2001");
    settings::Change("emoji", 0);
    Press("btnSaveSettings");
    Wait(1);
    Press("btn_single");
    // Between the two presses the manager still has the saved value. The refused choice is only
    // pending, which is why a second press is enough to save it.
    EXPECT_TRUE(Manager().IsEmoji());
    Press("btnSaveSettings");
    Wait(1);
    EXPECT_FALSE(Manager().IsEmoji());
}

// With the request, or only its answer.
TEST_F(PhoneTest, ALostLinkTakesNoChoiceBack) {
    // In the first round the request arrives and its answer doesn't, so the server has the change.
    // In the second the link is gone before Send, so the server lacks it. Each round picks another
    // language and the other value for emoji, 0 and then 1, so the second one has something to
    // change after the first.
    for (const bool arrives : {true, false}) {
        const auto language = arrives ? app::Language::TC : app::Language::JP;
        Open();
        settings::Change("language", int(language));
        settings::Change("emoji", !arrives);
        if (arrives) {
            Scenario("reply Setting_Change never");
            Press("btnSaveSettings");
            Wait(0.5);
        }
        Scenario("drop links");
        if (!arrives) settings::Send();
        // Looks every 0.2 seconds for 10 seconds, because the message could come and go while the
        // client connects again. It may not be seen as long as changes are unsaved.
        for (int i = 0; i < 50; ++i) {
            Wait(0.2);
            EXPECT_FALSE(IsModified() && Sees(engine::Terms::Text("krv_set_saves")));
        }
        EXPECT_EQ(Manager().GetLanguage(), language);
        // The language must hold in the texts in use too, not only in the manager's document.
        EXPECT_EQ(engine::Terms::Current().name, packets::ToText(language));
        EXPECT_EQ(IsModified(), !arrives) << "what the server lacks can be saved again";
        Restart();
        EnterLobby();
        // This holds in the second round too, where the client restarts without the server having
        // got the choice.
        EXPECT_EQ(Manager().GetLanguage(), language);
    }
}

// Each login takes the account platform's word for it.
TEST_F(PhoneTest, AConsentThatThePlatformRefusesGoesBack) {
    // If the consent were given already, the change below would be none and the refusal would have
    // nothing to take back.
    ASSERT_FALSE(Manager().IsNotification());
    harness::ExpectError("Terms");
    Open();
    settings::Change("notification", 1);
    settings::Change("emoji", 0);
    Scenario("web /Brennick/F0001/PlayerData/SB1001/DeviceTerms status 500");
    Press("btnSaveSettings");
    Wait(2);
    EXPECT_FALSE(Manager().IsNotification());
    // Only the refused consent goes back. The emoji setting, saved with the same press, is kept.
    EXPECT_FALSE(Manager().IsEmoji());
    Do("expect text @notice_not_saved\npress btn_single");

    // The scripted failure is used up, so the consent goes through now. The second round leaves
    // the consent as it is and takes only the one for the night back, from 1 to 0.
    for (const int at_night : {1, 0}) {
        settings::Change("notification", 1);
        settings::Change("nightnotification", at_night);
        Press("btnSaveSettings");
        Wait(2);
        EXPECT_TRUE(Manager().IsNotification());
        EXPECT_EQ(Manager().IsNightNotification(), at_night);
    }
}

TEST_F(PhoneTest, ALostAnswerIsNoSave) {
    Open();
    settings::Change("notification", 1);
    Scenario("reply Setting_Change never");
    Press("btnSaveSettings");
    // Long enough for the client to stop waiting for the answer. The button must then be in sight
    // again, since the choice still counts as unsaved.
    Wait(11);
    EXPECT_TRUE(client::FindInSight("btnSaveSettings"));
    // With the link lost, the sign-in takes the platform's word, which knows of no consent.
    Scenario("reply Setting_Change never");
    Scenario("when Setting_Change drop links");
    Press("btnSaveSettings");
    Wait(5);
    EXPECT_FALSE(Manager().IsNotification());
    Do("expect text @notice_not_saved");
}

// Another window changes something while this one has changes of its own.
TEST_F(PhoneTest, AnOldDocumentNeverReplacesANewerOne) {
    Open();
    settings::Change("emoji", 0);
    settings::Change("cd", 1);
    // Back at its first value, "cd" is no change of this window any more. That leaves emoji as the
    // only one.
    settings::Change("cd", 0);
    // Stands for the other window: it saves "cd" and "viewflag" while emoji is pending here. Were
    // the save below to send this window's whole old document, "cd" would fall back to 0.
    app::RequestSettingChange({{"cd", 1}, {"viewflag", 1}});
    Wait(1);
    EXPECT_TRUE(Sees("btnSaveSettings"));
    Press("btnSaveSettings");
    Wait(1);
    EXPECT_FALSE(Manager().IsEmoji());
    EXPECT_TRUE(Manager().IsChipDown());
    EXPECT_TRUE(Manager().IsShowFlag());
}

TEST_F(PhoneTest, WhoLeavesIsAskedWhetherToKeepTheChanges) {
    // The round that drops the change has to come first: it leaves emoji on, so the second has
    // something to switch off. The rounds also leave in different ways, by the back button and by
    // the Escape key.
    for (const bool keeps : {false, true}) {
        Open();
        settings::Change("emoji", 0);
        Wait(0.1);
        if (keeps)
            Screen().PressKey(engine::Key::Escape);
        else
            Press("_btnBack");
        Wait(1);
        Press(keeps ? "btn_DualType_Right" : "btn_DualType_Left");
        Wait(1);
        EXPECT_FALSE(Sees("_btnBack"));
        EXPECT_EQ(Manager().IsEmoji(), !keeps);
    }
}

TEST_F(PhoneTest, ALevelComesBackWithItsSwitch) {
    Object& popup = Open();
    auto& toggle = Part<engine::Toggle>(*popup.Find("sound_effect"), "toggle_");
    toggle.Set(false);
    // Off means an amount of 0 in the pending document. Switching on again must bring back the
    // saved 30, or the document would differ from the saved one and ask to be saved.
    EXPECT_EQ(PendingNumber("sound_effect_slider_value"), 0);
    toggle.Set(true);
    EXPECT_FALSE(IsModified()) << "30 again, as it was saved";
}

TEST_F(PhoneTest, ALevelThatWasSavedOffBeginsWithOneThatCounts) {
    SwitchLevelsOff();
    Wait(1);
    // Five, one for each pair of switch and amount that SwitchLevelsOff sets to 0.
    EXPECT_EQ(LevelsThatCount(Open()), 5);
}

TEST_F(PhoneTest, TheKeypadTakesWhatIsAllowed) {
    const auto keypad = Open().GetBelow<BettingSetInputControls>(true);
    using Type = BettingSetInputControls::Type;
    using Game = BettingSetInputControls::GameType;
    // A key that would break a limit is dropped, and the amount isn't cut down to the largest one.
    // "1000" percent stays at 100 and doesn't become 999, "101" for Omaha stays at 10, and "99.95"
    // loses its second decimal. For the rebuy the dot is dropped too: "1.01" is read as 1, 0, 1,
    // and the last 1 would make 101, so 10 is left.
    const struct {
        Type type;
        Game game;
        const char* keys;  // x deletes
        float value;       // 0: nothing is reported
    } kCases[] = {
        {Type::BigBlind, Game::Holdem, "0100.5", 100},   {Type::BigBlind, Game::Holdem, "99.95", 99.9f},
        {Type::BigBlind, Game::Holdem, "2.", 2},         {Type::BigBlind, Game::Holdem, "12x", 1},
        {Type::BigBlind, Game::Holdem, "", 0},           {Type::PercentOfPot, Game::Holdem, "999", 999},
        {Type::PercentOfPot, Game::Holdem, "1000", 100}, {Type::PercentOfPot, Game::Omaha, "101", 10},
        {Type::AutoReBuy, Game::Holdem, "1.01", 10}};
    for (const auto& [type, game, keys, value] : kCases) {
        // Set to 0 for each case, so that a confirmation that reports nothing can be told from one
        // that does.
        float typed = 0;
        keypad->Show(
            "", type, {}, [&](auto&, auto, float number, auto) { typed = number; }, game);
        for (const char* key = keys; *key; ++key) {
            if (*key == '.')
                keypad->OnClickDotButton();
            else if (*key == 'x')
                keypad->OnClickDeleteButton();
            else
                keypad->OnClickNumericButton(*key - '0');
        }
        keypad->OnClickConfirm();
        EXPECT_EQ(typed, value) << keys;
    }
}

// The parameter is the scenario line that sets up the table.
class RebuyTest : public PhoneTest, public testing::WithParamInterface<const char*> {};

TEST_P(RebuyTest, FillsTheStackUp) {
    Scenario(GetParam());
    // The settings for both kinds of table are switched on, so the same steps serve the hold'em
    // and the all-in-or-fold table.
    app::RequestSettingChange(
        {{"auto_rebuy", 1}, {"auto_rebuy_slider_value", 100}, {"aof_rebuy", 1}, {"aof_autorebuy", 100}});
    Wait(1);
    const auto gold = [&] { return Player().Has(packets::_e_currency::gold).amount; };
    const int64_t before = gold();
    Do("press enterGameButton\nuntil _btnOK\ntry _btnEmptyState\nwait 0.5\nend\npress "
       "_btnOK",
       "sitting down", 240);
    Wait(1);
    // What sitting down took from the player's gold. It is the mark for the check at the end.
    const int64_t bought = before - gold();
    EXPECT_GT(bought, 0);
    // A hand costs a blind at least.
    Do("until fold/_actionBtns\ntry _toggleDirectJoin\nwait 0.3\nend\npress fold/_actionBtns", "playing",
       240);
    // Folding costs a blind, which leaves the stack short. More gold than at the start can only
    // have left the balance if the stack was filled up again.
    EXPECT_TRUE(Until([&] { return before - gold() > bought; }, 120));
}

INSTANTIATE_TEST_SUITE_P(Games, RebuyTest, testing::Values("table holdem 6", "table aof 4"));

// --- The PC page

class PcLevelTest : public harness::PcPlayTest {};

TEST_F(PcLevelTest, ALevelThatWasSavedOffBeginsWithOneThatCounts) {
    EnterLobby();
    SwitchLevelsOff();
    Wait(1);
    Do("press _btnETC\npress _btnSetting\nwait 0.5");
    int levels = 0;
    // The levels are spread over these tabs, and the last one lies within tabPlay, which is open
    // by then. Together they must make up the same five as on the phone.
    for (const char* tab : {"tabGeneral", "tabPlay", "subAllIn"}) {
        Press(tab);
        Wait(0.3);
        levels +=
            LevelsThatCount(pc::PCLobbyMain::Current()->Get_Page(pc::E_PCLOBBY_TYPE::SETTING)->GetObject());
    }
    EXPECT_EQ(levels, 5);
}

class PcTest : public harness::PcPlayTest {
protected:
    PcTest() {
        EnterLobby();
        Do("press _btnETC\npress _btnSetting\nwait 0.5");
    }
    // Looked up anew at each call, so no reference is kept while tabs change.
    Object& Page() { return pc::PCLobbyMain::Current()->Get_Page(pc::E_PCLOBBY_TYPE::SETTING)->GetObject(); }
};

TEST_F(PcTest, EachSettingIsChangedByItsControlAndIsThereAgainTheNextDay) {
    const Json before = Manager().GetSettingData();
    for (const char* tabs :
         {"tabGeneral", "tabPlay", "tabPlay subTournament", "tabPlay subAllIn", "tabTable"}) {
        // A path of one or two tabs, pressed in turn: "tabPlay subAllIn" opens the page and then
        // its part.
        std::istringstream names(tabs);
        for (std::string name; names >> name;) Press(name);
        Wait(0.3);
        ChangeAll(Page());
        Wait(0.2);
        // Every page is saved by itself. That is why the last comparison uses the manager's
        // document after all saves and not a pending one.
        Press("_gobtnSave");
        Wait(1);
    }
    ExpectSaved(*this, before, Manager().GetSettingData(), {"vibration"});
}

TEST_F(PcTest, TypedAmountsAreBroughtIntoTheirRange) {
    Press("tabPlay");
    Wait(0.3);
    // The cases build on each other. 2.57 is rounded to 2.6; 0.5 is too small and leaves that 2.6
    // in place; 1500 is brought down to 999.0; and "many" is no number, so 999.0 stays. In another
    // order the second and fourth would expect other values.
    const struct {
        const char* key;
        const char* typed;
        const char* saved;
    } kCases[] = {{"bet_pre_flop_3rd", "2.57", "BigBlind:2.6"},
                  {"bet_pre_flop_3rd", "0.5", "BigBlind:2.6"},
                  {"bet_pre_flop_3rd", "1500", "BigBlind:999.0"},
                  {"bet_pre_flop_3rd", "many", "BigBlind:999.0"}};
    for (const auto& [key, typed, saved] : kCases) {
        auto& field = Part<engine::InputField>(*Page().Find(key), "_field");
        // The focus is taken and given up around the typing, as a player would by leaving the
        // field. The pending text is read after that, and nothing is saved.
        field.Focus();
        field.Set(typed);
        field.Unfocus();
        Wait(0.1);
        EXPECT_EQ(PendingText(key), saved) << typed;
    }
}

TEST_F(PcTest, AChordCountsAlsoWithinOneFrame) {
    using engine::Key;
    Press("tabKeys");
    Press("hotkey_Fold/set_btn");
    const engine::KeyEvent kEvents[] = {
        {Key::LeftControl, true}, {Key::Z, true}, {Key::Z, false}, {Key::LeftControl, false}};
    // All four events are fed without a wait between them. By the end of the frame no key is held
    // any more, so the chord can only be found from the events themselves, in their order.
    for (const engine::KeyEvent& event : kEvents) engine::Ui::Get().input.Feed(event);
    Wait(0.1);
    EXPECT_EQ(Part<engine::Text>(*Page().Find("hotkey_Fold"), "_key").Get(), "Ctrl + Z");
}

}  // namespace
}  // namespace settings
