// The popups about the account, as a player uses them and the server answers.
#include "account/email_popup.h"
#include "account/email_verification_popup.h"
#include "account/upp_popup.h"
#include "account/usage_restrictions_over_popup.h"
#include "app/config/game_config.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/store/preferences.h"
#include "engine/ui/input_field.h"
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/limits.h"
#include "net/packets/lobby/system/login.h"
#include "net/packets/lobby/system/state.h"
#include "tests/commands/command_test.h"
#include "ui/openers/general.h"

namespace app {
namespace {

using namespace packets;
using engine::Terms;
using testing::ElementsAre;
using testing::IsEmpty;

// What an input field takes, and whether it shows it.
struct KindReader : engine::MemberVisitor {
    // Stays empty if no member's name begins with "kind".
    std::string kind;
    void Field(const char* name, const engine::FieldType& type, void* field) override {
        // The member is read through the class's exposed fields and compared as printed text, so
        // the tests need no getter for it.
        if (std::string_view(name).starts_with("kind")) kind = type.print(field);
    }
    void Operation(const char*, const engine::Operation&) override {}
};

// Each test opens a popup by its public opener, writes and presses by the names of the layout's
// objects, then checks what was sent and plays the server's replies. A renamed object in a layout
// therefore breaks these tests too.
class AccountPopupsTest : public commands::CommandTest {
protected:
    AccountPopupsTest() { Connect(); }

    template <class Show>
    void Open(Show show) {
        // The second that follows gives the popup time to open before a test looks at it.
        show();
        world.StepFor(1);
    }
    void Write(const char* field, const std::string& text) {
        Find(field).Get<engine::InputField>()->Set(text);
    }
    bool CanPress(const char* button) { return Find(button).Get<engine::Button>()->Enabled(); }
    // Asks for one kind; IsShowInstantiatePopup, used further down, asks whether there is any
    // popup at all.
    bool IsOpen(const ui::PopupKind& kind) { return bool(Popups().GetInstantiatePopup(kind)); }
    static std::string Term(const char* name) { return Terms::Text(name); }

    // Takes the place of a real browser and keeps the addresses it was told to open.
    engine::ScriptedBrowser browser;
};

// --- Signing up

TEST_F(AccountPopupsTest, TheSignUpFormNamesEachBrokenRule) {
    Open([] { ui::ShowSignUpPopup(); });
    Press("btn_code");
    // An empty field is no error but leaves the form incomplete, as the first and fourth rows
    // show; only the tracking code may stay empty. The passwords mark out the rule: letters alone
    // fail, a digit or a sign among them passes, a space is allowed, and 16 characters are too
    // many.
    const struct {
        std::string id, password, again, code;
        std::vector<std::string> errors;
        bool complete;
    } rows[] = {
        {"", "", "", "", {}, false},
        {"river", "stone!", "stone!", "", {}, true},
        {"river", "stone 1", "stone 1", "abc123", {}, true},
        {"river", "stone!", "", "", {}, false},
        {"ab", "stone!", "stone!", "", {"signup_id_noti"}, false},
        {"ri ver", "stone!", "stone!", "", {"signup_id_noti"}, false},
        {"river", "stones", "stones", "", {"signup_error_pw"}, false},
        {"river", "stone!stone!ston", "stone!stone!ston", "", {"signup_error_pw"}, false},
        {"river", "stone!", "stone?", "", {"signup_error_password_confrim"}, false},
        {"river", "stone!", "stone!", "a", {"signup_error_trackingcode"}, false},
        {"river", "stone!", "stone!", "ab-c", {"signup_error_trackingcode"}, false},
        {"a",
         "b",
         "c",
         "d",
         {"signup_id_noti", "signup_error_pw", "signup_error_password_confrim", "signup_error_trackingcode"},
         false},
    };
    // All rows use the same open form, so each one writes all four fields and nothing is left over
    // from the row before.
    for (const auto& row : rows) {
        SCOPED_TRACE(row.id + " " + row.password + " " + row.again + " " + row.code);
        Write("_inputUserID", row.id);
        Write("_inputPassword", row.password);
        Write("_inputConfirmPassword", row.again);
        Write("_inputTrackingCode", row.code);
        EXPECT_EQ(CanPress("_buttonSignUp"), row.complete);
        std::vector<std::string> errors;
        // Collected in this order, whatever the layout's, because the vectors are compared element
        // by element. The rows have to list their errors in the same order.
        for (const char* term : {"signup_id_noti", "signup_error_pw", "signup_error_password_confrim",
                                 "signup_error_trackingcode"})
            if (ShowsText(Term(term))) errors.push_back(term);
        EXPECT_EQ(errors, row.errors);
    }
}

TEST_F(AccountPopupsTest, TheServerDecidesWhetherThePlayerMaySignUp) {
    Open([] { ui::ShowSignUpPopup(); });
    Press("btn_terms");
    // Asserted, not just expected, since the next line reads the first element.
    ASSERT_EQ(browser.opened.size(), 1u);
    // Only the end is compared, so the test doesn't depend on the host.
    EXPECT_TRUE(browser.opened[0].ends_with("/TermsOfService"));

    Press("btn_code");
    Write("_inputTrackingCode", "abc");
    Write("_inputUserID", "river");
    Write("_inputPassword", "stone!");
    Write("_inputConfirmPassword", "stone!");
    Press("_buttonSignUp");
    EXPECT_THAT(Sent(), ElementsAre("CONN_Register_Before_REQ"));
    EXPECT_EQ(Last<P_CONN_Register_Before_REQ>().agent_code, "abc");
    // Set as soon as the request goes out, before any reply.
    EXPECT_EQ(Account().accountType, AccountType::UserID);

    // This reply only brings up a question. After the left answer the form is still open and the
    // loading sign gone; it is the reply to the registration itself that closes the form.
    Receive(P_CONN_Register_Before_RES{});
    EXPECT_EQ(Answer("btn_DualType_Left"), Term("sIgnup_result_pop"));
    EXPECT_FALSE(Popups().IsShowLoadingUI());
    EXPECT_TRUE(IsOpen(ui::PopupType::SignUp));
    Receive(P_CONN_Register_RES{});
    world.StepFor(1);
    EXPECT_FALSE(IsOpen(ui::PopupType::SignUp));
}

TEST_F(AccountPopupsTest, APasswordIsSeenOnlyWhileTheEyeIsOn) {
    Open([] { ui::ShowSignUpPopup(); });
    // Reads the member anew at each call, so the three checks below follow the toggle from off to
    // on and back to off.
    const auto kind = [this] {
        KindReader reader;
        engine::ClassInfo::VisitMembers(*Find("_inputPassword").Get<engine::InputField>(), reader);
        return reader.kind;
    };
    EXPECT_EQ(kind(), "masked");
    Press("_togglePasswordVisible");
    EXPECT_EQ(kind(), "unmasked");
    Press("_togglePasswordVisible");
    EXPECT_EQ(kind(), "masked");
}

TEST_F(AccountPopupsTest, ALostPasswordIsResetByMail) {
    Open([] { ui::ShowForgotPasswordPopup(); });
    Write("_inputID", "ab");
    EXPECT_FALSE(CanPress("_buttonConfirm"));
    // Two letters are too few here as well, but the form has its own text for it.
    EXPECT_EQ(TextOf("_textError"), Term("signup_input_accountid"));
    Write("_inputID", "river");
    EXPECT_FALSE(Shows("_textError"));
    Press("_buttonConfirm");
    EXPECT_THAT(Sent(), ElementsAre("Email_PW_Reset_REQ"));
    EXPECT_EQ(Last<P_Email_PW_Reset_REQ>().id, "river");

    // The player typed only an ID; the address in the notice can come from nowhere but this reply.
    P_Email_PW_Reset_RES reply;
    reply.email = "r@example.com";
    Receive(reply);
    EXPECT_EQ(Answer(), FillTerm("forgotpassward_notice", "r@example.com"));
    EXPECT_FALSE(IsOpen(ui::PopupType::ForgotPassword));
}

// --- The e-mail address

TEST_F(AccountPopupsTest, AnAddressIsSentAndThenConfirmed) {
    Open([] { ui::ShowEmailVerificationPopup(); });
    EXPECT_FALSE(CanPress("_buttonSendEmail"));
    // An empty address has a text of its own, and the button is enabled just when no error shows.
    // The valid row stands last because its address stays in the field for the press below.
    const std::pair<const char*, const char*> rows[] = {
        {"kim@example", "signup_error_email"}, {"", "email_verification_input"}, {"kim.lee@example", ""}};
    for (const auto& [address, error] : rows) {
        Write("_inputEmail", address);
        EXPECT_EQ(TextOf("_textError"), *error ? Term(error) : "");
        EXPECT_EQ(CanPress("_buttonSendEmail"), !*error);
    }
    Press("_buttonSendEmail");
    EXPECT_THAT(Sent(), ElementsAre("Email_Validation_Before_REQ"));
    P_Email_Validation_Before_RES not_sent;
    // A failed request brings a notice to be answered and must not open the way to confirming.
    not_sent.errCd = _e_lcs_err_t(-1);
    Receive(not_sent);
    Answer();
    EXPECT_FALSE(CanPress("_buttonConfirm"));
    Receive(P_Email_Validation_Before_RES{});
    // Nobody pressed a button here: the client sends the second request by itself once the first
    // one succeeds. The list holds only this one because Sent starts afresh after each call.
    EXPECT_THAT(Sent(), ElementsAre("Email_Validation_REQ"));
    Receive(P_Email_Validation_RES{});
    Press("_buttonConfirm");
    EXPECT_THAT(Sent(), ElementsAre("Email_Confirm_REQ"));

    P_Email_Confirm_RES reply;
    // The popup shows the address from the reply, here the same as the one typed.
    reply.email = "kim.lee@example";
    Receive(reply);
    world.StepFor(1);
    EXPECT_EQ(TextOf("_textEmail"), "kim.lee@example");
    Press("btn_verified");
    world.StepFor(1);
    EXPECT_FALSE(Popups().IsShowInstantiatePopup());
}

TEST_F(AccountPopupsTest, LeavingWithoutAnAddressIsAskedAbout) {
    Open([] { ui::ShowEmailVerificationPopup(); });
    Press("btn_close");
    // The left answer stays: the next line still finds the popup, and btn_close can be pressed
    // again.
    EXPECT_EQ(Answer("btn_DualType_Left"), Term("email_verification_cancel"));
    // Puts the popup into the state after sending without playing the exchange with the server.
    // The question then has another text, and the right answer leaves.
    Popups().Find<EmailVerificationPopup>()->SetSendEmail();
    Press("btn_close");
    EXPECT_EQ(Answer("btn_DualType_Right"), Term("email_verification_cancel_send"));
    EXPECT_FALSE(IsOpen(ui::PopupType::EmailVerification));

    // With an address in the account there is nothing to lose, so closing goes through without a
    // question. No Answer is called here for that reason.
    Account().email = "kim@example.com";
    Open([] { ui::ShowEmailVerificationPopup(); });
    Press("btn_close");
    world.StepFor(1);
    EXPECT_FALSE(IsOpen(ui::PopupType::EmailVerification));
}

// Confirmed in a browser: the server tells of it, but the account doesn't know its address yet.
TEST_F(AccountPopupsTest, AVerifiedAddressNeedsNoMoreQuestions) {
    Open([] { ui::ShowEmailVerificationPopup(); });
    P_Email_Confirm_INFO info;
    // Sent by the server unasked, while the popup waits; Account().email is not set in this test.
    info.email = "kim@example.com";
    Receive(info);
    world.StepFor(1);
    Press("btn_verified");
    world.StepFor(1);
    EXPECT_FALSE(Popups().IsShowInstantiatePopup());
}

TEST_F(AccountPopupsTest, ALinkedAddressCanBeChangedOrUnlinked) {
    // Opened three times, as the first two rounds each end with this popup closed.
    const auto open = [] { ui::ShowEmailPopup(ui::EmailType::LinkedState, "kim@example.com"); };
    Open(open);
    // Both ways out begin with this button: btn_unlink sends a request and ends in a notice,
    // btn_other opens the popup for a new address.
    Press("btn_change");
    Press("btn_unlink");
    EXPECT_EQ(Answer("btn_DualType_Right"), Term("change_mail_pop_main"));
    EXPECT_FALSE(IsOpen(ui::PopupType::Email));
    EXPECT_THAT(Sent(), ElementsAre("Email_Unlinked_REQ"));
    Receive(P_Email_Unlinked_RES{});
    EXPECT_EQ(Answer(), Term("unlinked_mail_pop_result"));

    Open(open);
    Press("btn_change");
    Press("btn_other");
    Answer("btn_DualType_Right");
    EXPECT_FALSE(IsOpen(ui::PopupType::Email));
    EXPECT_TRUE(IsOpen(ui::PopupType::EmailVerification));

    Open(open);
    // A number that has no panel. All three must be hidden, the one for the linked state included,
    // which was showing until now.
    Popups().Find<EmailPopup>()->SetType(EmailPopup::Type(3));
    for (const char* panel : {"_goVerificationSuccess", "_goLinkedState", "_goUnlinkedAndChange"})
        EXPECT_FALSE(Shows(panel));
}

// --- Closing the account

class AccountCloseTest : public AccountPopupsTest {
protected:
    // The losses are stored before the popup opens, because it shows them from there. Nothing is
    // set for the daily bonus, so that its row can be checked to be hidden.
    AccountCloseTest() {
        P_Check_EndUser_RES losses;
        losses.gold = 150'000;
        losses.jewel = 320;
        // Far enough ahead to count as still running whenever the test is run.
        losses.allin_guard_expire_date = "2999-01-01 00:00:00";
        Data().CheckEnduser = std::make_shared<const P_Check_EndUser_RES>(losses);
        Open([] { ui::ShowAccountClosePopup(); });
    }
    // The first press leaves the list of losses for the word, and only the second, with the word
    // written, sends the request. Reading Sent here also empties it for the test that follows.
    void Confirm() {
        Press("_goConfirmBtn");
        Write("_inputConfirmText", "KRVPoker");
        Press("_goConfirmBtn");
        EXPECT_THAT(Sent(), ElementsAre("Set_EndUser_REQ"));
    }
    // Builds a reply in which just the code is set; 0 means that the account was closed.
    void Reply(int32 code) { Receive(commands::With(&P_Set_EndUser_RES::errCd, _e_lcs_err_t(code))); }
};

TEST_F(AccountCloseTest, ThePlayerSeesTheLossesAndTypesTheWord) {
    EXPECT_EQ(TextOf("_textCoin"), DisplayChipText(150'000, MoneyType::Gold));
    EXPECT_EQ(TextOf("_textDia"), "320");
    EXPECT_TRUE(Shows("_goAllinguard"));
    EXPECT_FALSE(Shows("_goDailybonus"));

    // From the losses to the page with the word.
    Press("_goConfirmBtn");
    EXPECT_FALSE(Shows("_goCurrency"));
    // The word is compared exactly: neither another case nor a space behind it will do.
    for (const char* word : {"", "krvpoker", "KRVPoker "}) {
        Write("_inputConfirmText", word);
        EXPECT_FALSE(Shows("_goConfirmBtn")) << word;
    }
    // The button is hidden by now, so its handler is called directly. It has to check the word
    // itself, as "KRVPoker " is still in the field, and must send nothing.
    Popups().GetInstantiatePopup(ui::PopupType::AccountClose)->Perform("OnClickOK");
    EXPECT_THAT(Sent(), IsEmpty());
}

TEST_F(AccountCloseTest, ARefusalLeavesEverythingAsItWas) {
    Confirm();
    // This code has a text of its own. For the next one, which stands for other failures, the test
    // only demands that it doesn't claim success.
    Reply(-6002);
    EXPECT_EQ(Answer(), Term("dormant_request_failed"));
    Reply(-5000);
    EXPECT_NE(Answer(), Term("withdrawal_complete"));
    EXPECT_TRUE(IsOpen(ui::PopupType::AccountClose));
    // A refused player stays signed in, with the popup open for another try.
    EXPECT_TRUE(Network().IsLsConnected());
}

TEST_F(AccountCloseTest, AClosedAccountIsSignedOutWhateverIsOpen) {
    // A value other than the expected "None", so that the last check proves a change.
    engine::StoredPreferences().SetText("LoginType", "Guest");
    Confirm();
    // Closed before the reply arrives: signing out must not depend on the popup that sent the
    // request.
    Popups().GetInstantiatePopup(ui::PopupType::AccountClose)->ClosePopupImmediate();
    Reply(0);
    EXPECT_EQ(Answer(), Term("withdrawal_complete"));
    EXPECT_EQ(engine::StoredPreferences().GetText("LoginType"), "None");
}

// --- What keeps the player out

TEST_F(AccountPopupsTest, ABlockSaysHowLongItLasts) {
    scene = ui::SceneType::Intro;
    // Gives back a function, as Open wants one to call; days is copied into it.
    const auto open = [](int days) {
        return [=] { ui::ShowBlockPopup(ui::BlockType::Account, days, "2040-03-01", true); };
    };
    Open(open(7));
    EXPECT_EQ(TextOf("_textDuration"), FillTerm("common_date_days", 7));
    EXPECT_EQ(TextOf("_textReleaseDate"), FillTerm("account_block_term_txt", "2040-03-01"));
    // The device's back button must not get the player past a block.
    Popups().OnAOSBack();
    world.StepFor(1);
    EXPECT_TRUE(IsOpen(ui::PopupType::Block));
    // 0 days stand for a block without end. The release date is passed all the same but must not
    // show.
    Open(open(0));
    EXPECT_EQ(TextOf("_textDuration"), Term("account_block_everlasting"));
    EXPECT_EQ(TextOf("_textReleaseDate"), "");
    Press("btn_ok");
    world.StepFor(1);
    EXPECT_FALSE(IsOpen(ui::PopupType::Block));
    // In the intro, the button only closes the popup. From the slot scene below, it leads back to
    // the intro.
    EXPECT_THAT(Story(), IsEmpty());

    scene = ui::SceneType::Slot;
    Open(open(0));
    // Outside the intro, the duration is part of the notice, so it is searched for within the
    // longer text.
    EXPECT_NE(TextOf("_textNotice").find(FillTerm("common_date_days", 0)), std::string::npos);
    Press("btn_ok");
    EXPECT_THAT(Story(), ElementsAre("intro"));
}

TEST_F(AccountPopupsTest, EachStepOfTheProtectionHasItsOwnWayOn) {
    // Only the step differs between the calls; the playing time, limit and date stay the same, so
    // differences on screen come from the step.
    const auto open = [this](int step) {
        Open([=] { ui::ShowUppPopup(step, 6, 40, 2500, uint8_t(3), "2040-03-01 06:00:00"); });
    };
    open(2);
    EXPECT_EQ(TextOf("_textUsedTime_Step2"), FillTerm("commom_time_hm", 6, 40));
    EXPECT_FALSE(Shows("_buttonCheckTest"));
    Press("_buttonConfirm");
    EXPECT_THAT(Sent(), ElementsAre("Set_Upp_REQ"));
    // The step goes back to the server as the level.
    EXPECT_EQ(Last<P_Set_Upp_REQ>().upp_level, 2);
    Receive(P_Set_Upp_RES{});
    world.StepFor(1);
    EXPECT_FALSE(IsOpen(ui::PopupType::UppPopUp));

    // Here the button for the test takes the place of the one that confirms.
    open(3);
    EXPECT_TRUE(Shows("_buttonCheckTest"));
    EXPECT_FALSE(Shows("_buttonConfirm"));
    // The one step in this test that shows the other panel instead of the usual one.
    open(6);
    EXPECT_TRUE(Shows("_goAbuseUi"));
    EXPECT_FALSE(Shows("_goUppUI"));
    open(4);
    EXPECT_EQ(TextOf("_textLimitGameTime"),
              "3" + Term("common_overindulgence_text") + "(" + FillTerm("common_unto", "2040-03-01") + ")");
    // Empties the list, so that the last check sees only what the press below sends.
    Sent();
    engine::StoredPreferences().SetInteger("KeepLogin", 1);
    Press("_buttonConfirm");
    // The default is 1 as well, so a missing entry would fail: the 0 must really have been stored.
    EXPECT_EQ(engine::StoredPreferences().GetInteger("KeepLogin", 1), 0);
    // This step ends the program instead of telling the server, and the player has to sign in
    // again next time.
    EXPECT_TRUE(world.QuitRequested());
    EXPECT_THAT(Sent(), IsEmpty());
}

TEST_F(AccountPopupsTest, TheLossLimitShowsWhatWasLost) {
    // The configuration is shared, so it is switched back on below, before the packet that must
    // bring the row into view.
    GameConfig::Current().isShowAOF = false;
    Open([] { ui::ShowUsageRestrictionsPopup(); });
    EXPECT_FALSE(Shows("_objAofMoney"));
    GameConfig::Current().isShowAOF = true;

    P_Loss_Limit_INFO info;
    info.loss_limit_type = _e_loss_limit_type::arrival;
    // The limit and the loss differ, so a mix-up of the two would show in the texts.
    info.loss_std = 500'000;
    info.plo_user_loss = 120'000;
    Receive(info);
    world.StepFor(1);
    EXPECT_TRUE(Shows("_objAofMoney"));
    EXPECT_EQ(TextOf("_textPloMoney"), DisplayChipText(120'000, MoneyType::Gold));
    EXPECT_EQ(TextOf("_textContent"),
              FillTerm("krv_regulation_arrival", DisplayChipText(500'000, MoneyType::Gold)));
    Press("_buttonConfirm");
    world.StepFor(1);
    EXPECT_FALSE(Popups().IsShowInstantiatePopup());

    // Shows the popup anew for each date and hands back the line made from it.
    const auto over = [this](const char* date) {
        ui::ShowUsageRestrictionsOverPopup(500'000, date);
        world.StepFor(1);
        return TextOf("_textTime");
    };
    // A date that can't be read leaves the line empty.
    EXPECT_EQ(over("soon"), "");
    // Month, day and time are taken apart: 3, 1 and 06:05, without leading zeros in the date and
    // without the seconds.
    EXPECT_EQ(over("2040-03-01 06:05:00"), FillTerm("krv_laters", 3, 1, "06:05"));
}

}  // namespace
}  // namespace app
