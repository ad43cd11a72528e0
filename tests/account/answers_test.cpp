// What the server answers to signing up, to an e-mail address, and to who has played for long.
#include "commands/lobby/login_hooks.h"
#include "engine/content/terms.h"
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/limits.h"
#include "net/packets/lobby/system/login.h"
#include "net/packets/lobby/system/state.h"
#include "tests/commands/command_test.h"
#include "ui/openers/general.h"

namespace app {
namespace {

using namespace packets;
using commands::CommandTest;
using commands::Names;
using commands::With;
using testing::ElementsAre;
using testing::IsEmpty;

// Each helper puts one server reply through its handler and returns the entries it left. The id
// set here is the one that turns up in entries such as "register player-1".
class RegistrationTest : public CommandTest {
protected:
    RegistrationTest() {
        Account().playfabID = "player-1";
        Account().accountType = AccountType::Guest;
    }
    // Takes a plain number so that negative server codes can be passed. Answer() comes before
    // Story(), so what answering a box sets off is in the list too. Reading the list also empties
    // it, so successive calls don't see each other's entries.
    Names Register(int32 code) {
        P_CONN_Register_RES reply;
        reply.errCd = _e_lcs_err_t(code);
        Receive(reply);
        Answer();
        return Story();
    }
    // The type stays on the account afterwards, so a later Register() works with whichever type
    // was set last.
    Names Before(int32 code, AccountType type) {
        Account().accountType = type;
        P_CONN_Register_Before_RES reply;
        reply.errCd = _e_lcs_err_t(code);
        Receive(reply);
        Answer();
        return Story();
    }
};

TEST_F(RegistrationTest, EachKindOfAccountGoesItsWay) {
    EXPECT_THAT(Before(0, AccountType::Google), ElementsAre("register player-1"));
    EXPECT_THAT(Before(0, AccountType::UserID), IsEmpty());
    EXPECT_THAT(Before(0, AccountType::Email), IsEmpty());
    EXPECT_THAT(Before(-5505, AccountType::Google), ElementsAre("sign in", "text ''"));

    Account().accountType = AccountType::Email;
    EXPECT_THAT(Register(0), IsEmpty());
    for (const AccountType type : {AccountType::Guest, AccountType::UserID}) {
        Account().accountType = type;
        EXPECT_THAT(Register(0), ElementsAre("login player-1"));
    }
    EXPECT_THAT(Register(-5509), ElementsAre("sign in", "text ''"));
    EXPECT_THAT(Register(-5504), ElementsAre("sign in"));
    EXPECT_THAT(Register(-2001), ElementsAre("sign in", "text ''"));
    // With intro off, the code that led back to signing in just above leaves no entry.
    intro = false;
    EXPECT_THAT(Register(-2001), IsEmpty());
}

TEST_F(RegistrationTest, ItIsTriedAgainOnlySoOften) {
    // Three refusals in a row each lead to a new try and the fourth goes back to signing in. The
    // fifth registers again, so giving up starts the count anew.
    for (int i = 0; i < 3; ++i) EXPECT_THAT(Register(-103), ElementsAre("register player-1"));
    EXPECT_THAT(Register(-103), ElementsAre("sign in", "text ''"));
    EXPECT_THAT(Register(-103), ElementsAre("register player-1"));
    Register(0);
}

class AccountAnswersTest : public CommandTest {};

TEST_F(AccountAnswersTest, TheEMailAddress) {
    Account().email = "old@x.test";
    P_Email_Confirm_RES confirm;
    confirm.email = "new@x.test";
    confirm.errCd = _e_lcs_err_t::no_error_value_1;
    Receive(confirm);
    EXPECT_EQ(Answer(), engine::Terms::Text("email_verification_confirm_error"));
    EXPECT_EQ(Account().email, "old@x.test");
    // An empty errCd is 0, which counts as success, so now the account takes the new address.
    confirm.errCd = {};
    Receive(confirm);
    EXPECT_EQ(Account().email, "new@x.test");
    EXPECT_TRUE(Popups().GetInstantiatePopup(ui::PopupType::Email));
    Popups().CloseAllPopup();

    // For the account as it stands this reply raises no box. A UserID account gets a question, and
    // its right button opens the verification popup.
    Receive(P_Email_Confirm_Check_RES());
    EXPECT_EQ(Answer(), "no box");
    Account().accountType = AccountType::UserID;
    Receive(P_Email_Confirm_Check_RES());
    EXPECT_NE(Answer("btn_DualType_Right"), "no box");
    EXPECT_TRUE(Popups().GetInstantiatePopup(ui::PopupType::EmailVerification));
}

TEST_F(AccountAnswersTest, TheUsageLimitLetsThePlayerIn) {
    const auto lobby = commands::AfterUppProcess.Replace([this] { story.push_back("enter"); });
    Receive(With(&P_Upp_INFO::upp_level, 2));
    Receive(With(&P_Upp_INFO::upp_level, -1));
    EXPECT_EQ(Data().UppInfo->upp_level, 2);
    Receive(P_Set_Upp_RES());
    EXPECT_THAT(Story(), IsEmpty()) << "he hasn't been asked";
    // With the popup open, the reply that did nothing above lets the player in and drops the
    // stored limit.
    ui::ShowUppPopup(2, 6, 40, 2500, uint8_t(3), "2040-03-01 06:00:00");
    Receive(With(&P_Set_Upp_RES::errCd, _e_lcs_err_t::no_error_value_1));
    EXPECT_THAT(Story(), IsEmpty());
    Receive(P_Set_Upp_RES());
    EXPECT_THAT(Story(), ElementsAre("enter"));
    EXPECT_FALSE(Data().UppInfo);
    world.StepFor(1);
    EXPECT_FALSE(Popups().GetInstantiatePopup(ui::PopupType::UppPopUp));
}

}  // namespace
}  // namespace app
