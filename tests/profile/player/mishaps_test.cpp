// Profiles in the real client, where something goes wrong. The tours walk the main ways.
#include <filesystem>
#include <fstream>

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/player_keys.h"
#include "app/serialization.h"
#include "app/text/term.h"
#include "engine/base/files.h"
#include "engine/platform/scripted.h"
#include "engine/store/preferences.h"
#include "engine/ui/input_field.h"
#include "engine/ui/layout.h"
#include "profile/model/achievements.h"
#include "profile/player/popups/pc_mini_profile.h"
#include "profile/player/popups/profile_popup.h"
#include "sandbox/profile/player/profiles.h"
#include "sandbox/server/world.h"
#include "sandbox/social/people/people.h"
#include "social/model/relations.h"
#include "social/model/seat_tags.h"
#include "tests/harness/play_test.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"

namespace profile {
namespace {

using Scene = ui::enums::ProfilePopup::E_SCENE_TYPE;

// Drives the client's profile popups from the lobby while scripted replies fail, come late or
// don't come, and compares what is on screen with what the sandbox holds for the player.
// Scenario() decides how later requests are answered and Do() presses and reads widgets, so the
// order of the two calls settles which request meets the mishap. A script with "always" lasts
// until it is set to normal, while one without it is spent by a single request. NoteOn() and
// Memo() give the two ends of most checks here: the stored note and the one displayed.
class ProfileTest : public harness::PlayTest {
protected:
    void SetUp() override { EnterLobby(); }

    int64_t Somebody(size_t index) { return sandbox::KnownPlayers(Sandbox())[index]->number; }
    // Returns a reference, so a test can both lay down a note before a profile opens and read back
    // what the client has saved.
    std::string& NoteOn(int64_t user) { return Player().parts.Get<sandbox::ProfileBook>().marks[user].note; }
    // Gives "(hidden)" while the field isn't in sight, so that Until() can poll it before the
    // popup has come up.
    std::string Memo() {
        const engine::Object* field = client::FindInSight("_memoInput");
        return field ? field->Get<engine::InputField>()->Get() : "(hidden)";
    }
    void Open(int64_t user) { ui::ShowProfilePopup(Scene::Lobby, user, 0); }
};

TEST_F(ProfileTest, ALateReplyNeverFillsAnotherPlayersProfile) {
    const int64_t first = Somebody(0), second = Somebody(1);
    NoteOn(first) = "about the first";
    NoteOn(second) = "about the second";
    // The first profile is asked for at 0 seconds and answered at about 3. By then it has been
    // closed and the second, opened at about 1.5, is on screen.
    Scenario("web /profile always late 3\nreply User_Achievement late 3");
    Open(first);
    Wait(1);
    // Must come before the second profile opens, so that its own reply is quick and the older one
    // is the only latecomer.
    Scenario("web /profile normal");
    Press("_btnCloseProfile");
    Wait(0.5);
    Open(second);
    ASSERT_TRUE(Until([&] { return Memo() == "about the second"; }, 5));
    // Outlasts the three seconds of delay. Without this wait the test would end before the late
    // reply could do any harm.
    Wait(5);
    EXPECT_EQ(Memo(), "about the second");
    Do("expect text " + sandbox::KnownPlayers(Sandbox())[1]->nickname);
}

TEST_F(ProfileTest, ANoteIsSavedOnClosingAndNeverBeforeItWasRead) {
    const int64_t user = Somebody(0);
    NoteOn(user) = "old";
    Scenario("web /profile always status 500");
    Open(user);
    Wait(2);
    // The note couldn't be read, so the field is there but locked. If it could be edited, closing
    // would save a text that had never included "old".
    EXPECT_FALSE(client::CanBePressed(*client::FindInSight("_memoInput")));
    Do("press _btnCloseProfile\nwait 1");
    EXPECT_EQ(NoteOn(user), "old");

    Scenario("web /profile normal");
    Open(user);
    ASSERT_TRUE(Until([&] { return Memo() == "old"; }, 5));
    // Typing goes on behind the text that was read. The characters ; % + and = mean something in
    // encoded web text, so they show whether the note survives the way there and back.
    Do("press _memoInput\ntype ; 100% + x=y\nwait 0.5\npress _btnCloseProfile\nwait 1");
    // Opening again reads the note from the service, so the check covers saving and loading, not
    // just what the field still held.
    Open(user);
    EXPECT_TRUE(Until([&] { return Memo() == "old; 100% + x=y"; }, 5)) << Memo() << ", " << NoteOn(user);
}

TEST_F(ProfileTest, APlayerInShortHasHandsForEachGame) {
    // Built straight from its layout under the popups' parent, without the popup manager, so the
    // test holds the panel itself and can call its handlers.
    const auto panel = engine::Layouts::Build<PC_MiniProfile>(
        *ui::PopupManager::Instance()->GetPopupController()->GetParent());
    panel->ShowPopup(Somebody(0));
    Wait(1);
    Do("expect text " + sandbox::KnownPlayers(Sandbox())[0]->nickname);
    // Searches inside this panel only, and anew on each call, so it reads the text as it is after
    // a change of game.
    const auto hands = [&] { return panel->GetObject().Find("_textWinPlayed")->Get<engine::Text>()->Get(); };
    EXPECT_NE(hands(), "-");
    // Calls the click handler by name. The number of the first game must give way to the dash, or
    // the hands of one game would pass for those of another.
    panel->Perform("OnClickGame", int64_t(PC_MiniProfile::E_GAME_TYPE::OFC));
    EXPECT_EQ(hands(), "-");
    Press("_buttonFollow");
    Wait(1);
    EXPECT_TRUE(Sees("_buttonUnFollow"));
}

TEST_F(ProfileTest, ButtonsNeverActOnThePlayerWhoWasShownBefore) {
    const int64_t first = Somebody(0), second = Somebody(1);
    Open(first);
    // Shows that these buttons do appear for a loaded profile. Otherwise their absence further
    // down would prove nothing.
    Do("expect widget _buttonMessage\nexpect widget _btnReport");
    Scenario("web /profile always late 2");
    Open(second);
    Wait(0.5);
    // Half a second into a delay of two, nothing is known about the second player yet, so buttons
    // left from the first must be gone.
    for (const char* button : {"_buttonFollow", "_buttonUnFollow", "_buttonMessage", "_btnReport"})
        EXPECT_FALSE(client::FindInSight(button)) << button;
    // Blocking is offered before the profile has arrived, and needs only the number the popup was
    // opened with. The two checks below tell whose number was used.
    Do("press _buttonBlock\nexpect widget _buttonRelease");
    EXPECT_EQ(int(sandbox::BondsOf(Player()).With(second)), social::kBlocked);
    EXPECT_NE(int(sandbox::BondsOf(Player()).With(first)), social::kBlocked);
}

// The service tells the tag's name later than the player closes the profile.
TEST_F(ProfileTest, ANoteLeavesTheColourAlone) {
    const int64_t user = Somebody(0);
    int32 tag = 0;
    // Catches the tag that is passed on to the seats. It starts at 0, so a 3 at the end can only
    // have come through this call.
    const auto seats = social::RefreshTag.Replace([&](int64_t, int32 shown, bool, bool) { tag = shown; });
    Open(user);
    Do("press _memoInput\ntype bluffs\nwait 0.5");
    const auto popup = ui::PopupManager::Instance()->Find<ProfilePopup>();
    // Set after the profile has loaded, so the delay meets only the requests that follow: those
    // for the tag and for saving on closing.
    Scenario("web /profile always late 2");
    popup->DisplayTag(3);
    // Closing comes before the delayed answer. The five seconds leave room for it to arrive and
    // for the seats to be told without the popup.
    Do("press _btnCloseProfile\nwait 5");
    EXPECT_EQ(tag, 3);
}

TEST_F(ProfileTest, WhatFailedOrWasInterruptedComesLater) {
    const int64_t user = Somebody(0);
    NoteOn(user) = "old";
    const std::string name = sandbox::KnownPlayers(Sandbox())[0]->nickname;
    Scenario("web /profile always status 500");
    Open(user);
    Do("expect text @profile_failed");
    // Has to be in place before the retry is pressed, since the reply must still be under way when
    // the popup is hidden.
    Scenario("web /profile always late 1");
    Do("press _btnRetry\nexpect no text @profile_failed");
    // At a table, the player's turn hides whatever lies over it.
    engine::Object& popup =
        ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::ProfilePopup)->GetObject();
    // The reply takes one second and the popup stays hidden for three, so it arrives while the
    // popup is inactive. Everything must be there once it is shown again.
    popup.SetActive(false);
    Wait(3);
    popup.SetActive(true);
    Do("expect text " + name + "\nexpect text @profile_vpip");
    EXPECT_EQ(Memo(), "old");
}

TEST_F(ProfileTest, NewBadgesAreNewUntilTheyWereSeen) {
    using Badge = packets::_s_achievement_badge_data;
    // The list is stored under the player's own ID, and must be there before the hero page is
    // opened for the badges to be compared with it.
    engine::StoredPreferences().SetText("BadgeTotalList" + app::PlayerKeys::userID,
                                        packets::ToJsonText(app::Serialization<Badge>{{{1, 3, 3}}}));
    // Visiting the hero page without opening its achievements leaves the three badges new.
    Do("press menuHero\nwait 1\npress menuLobby\nwait 1");
    EXPECT_EQ(NewBadges::Count(1), 3);
    // Only showing the tab and then leaving it makes them old. The +3 must still be visible while
    // the player looks.
    Do("press menuHero\npress tabAchievements\nexpect text +3\nwait 3\npress menuLobby\nwait 1");
    EXPECT_FALSE(NewBadges::Any());
}

TEST_F(ProfileTest, ANameCanOnlyBeChangedOnceItsPriceIsKnown) {
    // An error code and a reply that doesn't come are told in different words, but both must leave
    // the change button out of sight.
    const struct {
        std::string mishap, told;
        const char* term;
    } kMishaps[] = {
        {"code -2001", "Something went wrong. Please try again. (-2001)", "error_message_default"},
        {"never", "@network_delay_error", "network_delay_error"}};
    for (const auto& [mishap, told, term] : kMishaps) {
        SCOPED_TRACE(mishap);
        Scenario("reply Edit_NickName_Before " + mishap);
        ui::ShowProfileChangeNickPopup(app::AccountManager::Instance()->userName);
        Do("wait 15\npress _inputNickname\ntype xyz77\nwait 1");  // the waiting is over by then
        EXPECT_FALSE(Sees("_btnChange"));
        Do("expect text " + told);
        // The message has to follow a change of language while it is shown. EN comes last, so the
        // client is left in the language of the literal text above.
        for (const std::string language : {"KO", "EN"}) {
            Do("language " + language + "\nwait 0.5");
            EXPECT_TRUE(client::SeesText(app::FillTerm(term, -2001))) << language;
        }
        Scenario("reply Edit_NickName_Before normal");
        Do("press _btnTryAgain\nwait 1");
        // The name typed during the failure still counts: once the price is known, the button
        // works without typing again.
        EXPECT_TRUE(client::CanBePressed(*client::FindInSight("_btnChange")));
        Do("key Escape\nwait 1");
    }
}

TEST_F(ProfileTest, ANameWhoseAnswerWasLostIsHisAndPaidForOnce) {
    // Reads the balance the sandbox holds, not the client's copy, so a charge the client wasn't
    // told about shows as well.
    const auto diamonds = [&] { return Player().Has(packets::_e_currency::jewel).amount; };
    const auto before = diamonds();
    ui::ShowProfileChangeNickPopup(app::AccountManager::Instance()->userName);
    Do("wait 1\npress _inputNickname\ntype xyz77\nwait 0.5");
    Scenario("reply Edit_NickName never");
    Do("press _btnChange\nwait 0.5\npress _btnConfirm\nwait 2");
    Scenario("reply Edit_NickName normal");
    // Makes the name xyz778. Even a different name must wait, since a second request now could be
    // paid for on top of the first.
    Do("press _inputNickname\ntype 8\nwait 0.5");
    EXPECT_FALSE(client::CanBePressed(*client::FindInSight("_btnChange"))) << "the answer may still come";
    Wait(12);
    // The sandbox carried out the change and merely kept silent. After the waiting, the client has
    // to find out and report success.
    EXPECT_EQ(Player().nickname, "xyz77");
    // The first change is free here and the next one, below, costs 30. A second charge would
    // therefore show in either balance.
    EXPECT_EQ(diamonds(), before);
    Do("expect text @nickname_change_complete\npress btn_single\nexpect no widget _btnChange");
    EXPECT_EQ(app::AccountManager::Instance()->userName, "xyz77");

    // The same with a lost link.
    ui::ShowProfileChangeNickPopup("xyz77");
    Scenario("reply Edit_NickName never");
    Scenario("when Edit_NickName drop links");
    Do("press _inputNickname\ntype abc77\npress _btnChange\npress _btnConfirm\nwait 12");
    Do("expect text @nickname_change_complete\npress btn_single\nexpect no widget _btnChange");
    EXPECT_EQ(diamonds(), before - 30);

    // Nobody knows: he may try again.
    ui::ShowProfileChangeNickPopup("abc77");
    Scenario("reply Edit_NickName never");
    // With profiles failing too, the client can't look up whether the name was taken. The popup
    // stays open with its price of 30.
    Scenario("web /profile always status 500");
    Do("press _inputNickname\ntype def77\npress _btnChange\npress _btnConfirm\nwait 12\nexpect in _goPrice "
       "30");
}

TEST_F(ProfileTest, ANameThatIsRefusedCanBeTriedAgainUnlessItIsntAllowed) {
    ui::ShowProfileChangeNickPopup(app::AccountManager::Instance()->userName);
    Do("wait 1\npress _inputNickname\ntype xyz77\nwait 0.5");
    // The code that locks the button comes last, because each round begins by pressing it.
    for (const auto& [code, again] : {std::pair(-2001, true), {-5615, true}, {-5602, false}}) {
        Scenario("reply Edit_NickName code " + std::to_string(code));
        Do("press _btnChange\nwait 0.5\npress _btnConfirm\nwait 1");
        EXPECT_EQ(client::CanBePressed(*client::FindInSight("_btnChange")), again) << code;
    }
    // Another name, xyz778, unlocks the button after -5602. The scripted refusals are spent, so
    // this request goes through.
    Do("press _inputNickname\ntype 8\nwait 0.5\npress _btnChange\nwait 0.5\npress _btnConfirm\nwait 1");
    EXPECT_EQ(Player().nickname, "xyz778");
}

TEST_F(ProfileTest, TheLossLimitIsThePlayersOwn) {
    Player().parts.Get<sandbox::ProfileBook>().limit_changes = 1;
    Do("press menuHero\nexpect text 5M (1/2)");
}

TEST_F(ProfileTest, ARefusedLossLimitLeavesTheOldOne) {
    const auto& data = *app::DataManager::Instance();
    Scenario("push Setting_Day_Loss_Limit_RES {\"cnt\": 2, \"loss_std\": 5000000}");
    Wait(0.5);
    EXPECT_EQ(data._limitChangeCount, 2);
    // Checked to be above zero, so that the comparison after the refusal can't be met by two
    // zeros.
    const auto money = data._limitChangeMoney;
    EXPECT_GT(money, 0);
    // The refusal carries neither a count nor a sum. Copying its fields regardless would wipe the
    // 2 and the money set before.
    Scenario("push Setting_Day_Loss_Limit_RES {\"errCd\": " +
             std::to_string(int(packets::_e_lcs_err_t::setting_day_loss_limit_false)) + "}");
    Wait(0.5);
    EXPECT_EQ(data._limitChangeCount, 2);
    EXPECT_EQ(data._limitChangeMoney, money);
}

TEST_F(ProfileTest, OnlyPicturesAreUploadedAndTheirFilesStayAsTheyAre) {
    const std::filesystem::path good = Shot("a-picture"), broken = good.parent_path() / "broken.png";
    const std::string bytes = *engine::ReadFile(good);
    // The first 200 bytes keep the start of a picture but not the rest. The temporary stream
    // closes at the end of the statement, so the file is complete before it is chosen.
    std::ofstream(broken) << bytes.substr(0, 200);
    engine::ScriptedGallery gallery;
    ui::ShowProfileChangeImagePopup();

    gallery.file = broken;
    Do("press _btnUpload\nexpect text @profile_picture_unreadable\npress btn_single");
    // The broken file must be turned down in the client: nothing has reached the sandbox.
    EXPECT_EQ(Player().parts.Get<sandbox::ProfileBook>().pictures, 0);

    gallery.file = good;
    // Spent by one upload, so the same picture goes through on the second try without another
    // script.
    Scenario("web /blob status 500");
    Do("wait 1\npress _btnUpload\nexpect text @profile_picture_refused\npress btn_single");
    EXPECT_TRUE(app::AccountManager::Instance()->avatarImageName.empty());

    Do("wait 1\npress _btnUpload\nwait 2\npress _goChangeBtn\nwait 2");
    EXPECT_EQ(app::AccountManager::Instance()->avatarImageName, Player().picture);
    // The stored name ends in .jpg, and the last check compares the chosen file byte for byte with
    // what it was before.
    EXPECT_TRUE(Player().picture.ends_with(".jpg")) << Player().picture;
    EXPECT_EQ(*engine::ReadFile(good), bytes);
}

TEST_F(ProfileTest, WhatDoesntComeIsNoEmptyList) {
    // Achievements fail until they are set to normal, frames only once. That is why the second
    // retry below needs no new script.
    Scenario("reply User_Achievement always code -2001\nreply Frame_Select_Mounting code -2001");
    // A failed request must offer a retry and not claim that the player has no achievements.
    Do("press _btnProfile\npress tabBadges\nexpect text @friend_list_failed\n"
       "expect no text @profile_no_achievements_title");
    Scenario("reply User_Achievement normal");
    Do("press _goFailed/_btnRetry\nexpect text Table regular");
    Do("press picture/_btnEdit\nwait 1\npress tabFrame\nexpect text @friend_list_failed\n"
       "press _goFailed/_btnRetry\nexpect widget item_Frame\nexpect no text @friend_list_failed");
}

// Both currencies' conditions are for the same player.
TEST_F(ProfileTest, TheFeeOfGoldIsNotThatOfPokerChips) {
    Open(Somebody(0));
    // Chips are free to send and gold costs 2.5%. Opening the transfer again must begin with
    // gold's fee, not with the state the toggle was left in.
    Do("press _buttonFollow\npress _buttonTransfer\nexpect text Fee 2.5%\npress _toggleChips\n"
       "expect text @c_coin_send_free\npress _ButtonBeforeCancel\n"
       "expect widget _buttonTransfer\npress _buttonTransfer\nexpect text Fee 2.5%\nexpect no text "
       "@c_coin_send_free");

    // A refusal says nothing about the next time.
    Do("press _ButtonBeforeCancel\nwait 1");
    Scenario("reply Gold_Transfer_Before code -2001");
    Do("press _buttonTransfer\npress btn_single\nwait 1\npress _buttonTransfer\nexpect text Fee 2.5%");
}

}  // namespace
}  // namespace profile
