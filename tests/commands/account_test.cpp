// The player's settings, limits, e-mail address, picture and name.
#include "net/packets/lobby/system/account.h"
#include "app/bookmarks.h"
#include "app/game_setting_manager.h"
#include "commands/lobby/settings_calls.h"
#include "engine/content/terms.h"
#include "engine/store/preferences.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/limits.h"
#include "net/packets/lobby/system/profile.h"
#include "net/session/store_hooks.h"
#include "tests/commands/command_test.h"
#include "ui/openers/general.h"

namespace commands {
namespace {

using engine::Json;

// Signs in with all three consents given and connects before each test. A test then plays the
// server: Push delivers a settings document and tells what the client sends back, and Change
// delivers the answer to a change.
class SettingsTest : public CommandTest {
protected:
    SettingsTest() {
        SignIn(R"({"nightPushAgreement":"true","pushAgreement":"true","smsAgreement":"true"})");
        Connect();
    }
    // The language is shared by the whole process, and some of these tests switch it to Korean.
    ~SettingsTest() override { engine::Terms::SetLanguage("EN"); }

    void Consent(const std::string& consents) { http.Answer("/DeviceTermsInfo", consents); }
    app::GameSettingManager& Settings() { return *app::GameSettingManager::Instance(); }
    Json Document() { return Settings().Make_Setting_jsonData(true, true, true); }

    // What the client then has the server keep; nothing when it sends none.
    std::optional<Json> Push(const Json& document) {
        P_Setting_Data_INFO info;
        info.settingData = engine::JsonText(document);
        info.uid = "uid-1";
        Receive(info);
        world.StepFor(1);
        // Sent also waits for the requests to arrive, so it has to come before Last.
        if (Sent().empty()) return {};
        return Json::parse(Last<P_Setting_Change_REQ>().settingData);
    }
    // Code 0 means that the server took the change. The tests use -2001 for a refusal.
    void Change(const Json& document, int32 code = 0) {
        P_Setting_Change_RES reply;
        reply.errCd = _e_lcs_err_t(code);
        reply.settingData = engine::JsonText(document);
        Receive(reply);
    }
};

TEST_F(SettingsTest, TheServersDocumentIsCompletedAndReconciled) {
    // A document that already agrees with the client's own is not sent back.
    EXPECT_FALSE(Push(Document()));
    EXPECT_EQ(Account().UID, "uid-1");

    Json older = Document();
    // A document that lacks a member comes back with that member filled in.
    older.erase("tilesort");
    auto sent = Push(older);
    ASSERT_TRUE(sent && sent->contains("tilesort"));
    // Both consents were given at the sign-in, so the two members must be equal.
    EXPECT_EQ((*sent)["smsnotification"], (*sent)["nightnotification"]);
    EXPECT_EQ((*sent)["smsnotification"], Document()["smsnotification"]);  // the real consent

    // A language chosen at the intro wins over the one in the server's document.
    engine::StoredPreferences().SetInteger("Global_IntroLanguage", int(app::Language::KO));
    sent = Push(Document());
    ASSERT_TRUE(sent);
    EXPECT_EQ((*sent)["language"], int(app::Language::KO));

    // From here on the platform says no to notifications but yes to those at night. The night
    // setting must still change, since it depends on the general one.
    Consent(R"({"nightPushAgreement":"true","pushAgreement":"false"})");
    sent = Push(Document());
    ASSERT_TRUE(sent);
    EXPECT_NE((*sent)["notification"], Document()["notification"]);
    EXPECT_NE((*sent)["nightnotification"], Document()["nightnotification"]);  // not without the other
}

TEST_F(SettingsTest, TheServersNamesAreAskedForAgainOnceItKnowsTheLanguage) {
    engine::Terms::SetLanguage("KO");  // as chosen before the sign-in
    engine::StoredPreferences().SetInteger("Global_IntroLanguage", int(app::Language::KO));
    const auto sent = Push(Document());
    ASSERT_TRUE(sent);
    int changes = 0;
    engine::Terms::Changed().Add(&canvas, [&] { ++changes; });
    // The language is Korean already, so nothing switches here. The event must come all the same,
    // once, when the server confirms the language, and not again for a second confirmation.
    Change(*sent);
    EXPECT_EQ(changes, 1);
    Change(*sent);
    EXPECT_EQ(changes, 1);
}

TEST_F(SettingsTest, EachAccountFindsItsOwnBookmarks) {
    const auto log_in = [&](const char* uid) { Receive(With(&P_Setting_Data_INFO::uid, uid)); };
    auto& marks = *app::Bookmarks::Instance();
    // The key ends in the kind and the account's id, and the entries are joined by commas. The new
    // mark must be added to the stored one, not replace it, and bob, with nothing stored, begins
    // with none.
    engine::StoredPreferences().SetText("BookMarkData_MTTann", "7_1");  // from an earlier run
    log_in("ann");
    marks.RegistBookMarkData(app::BOOKMARK_KIND::MTT, "8", "2");
    EXPECT_EQ(engine::StoredPreferences().GetText("BookMarkData_MTTann"), "7_1,8_2");
    log_in("bob");
    EXPECT_EQ(marks.GetBookMarkCount(), 0);
}

TEST_F(SettingsTest, ThePurchaseCheckNamesTheStore) {
    const auto store = session::IsBPPurchase.Replace([] { return true; });
    // The request is sent as constructed, without naming a store. The flag read at the server's
    // end comes from the hook.
    session::Send(P_Limit_Buy_Pay_REQ(), &canvas, [](const P_Limit_Buy_Pay_RES&) {});
    ASSERT_EQ(Sent().size(), 1u);
    EXPECT_TRUE(Last<P_Limit_Buy_Pay_REQ>().is_BP);
}

TEST_F(SettingsTest, AChangeIsInForceWhenTheServerHasIt) {
    const auto screens =
        SettingsAnswered.Replace([&](bool taken) { story.push_back(taken ? "taken" : "refused"); });
    Json changed = Document();
    changed["language"] = int(app::Language::KO);

    engine::StoredPreferences().SetInteger("Global_IntroLanguage", int(app::Language::KO));  // asked for
    // A refusal leaves the language alone and also takes back the stored choice, which would
    // otherwise be pushed to the server at the next sign-in. The box that it opens is closed by
    // Answer before the change is tried again.
    Change(changed, -2001);
    EXPECT_NE(Settings().GetLanguage(), app::Language::KO);
    EXPECT_NE(engine::StoredPreferences().GetInteger("Global_IntroLanguage"), int(app::Language::KO));
    Answer();
    Change(changed);
    EXPECT_EQ(Settings().GetLanguage(), app::Language::KO);
    EXPECT_EQ(engine::Terms::Current().name, "KO");
    EXPECT_EQ(engine::StoredPreferences().GetInteger("Global_IntroLanguage"), int(app::Language::KO));
    EXPECT_THAT(Story(), ElementsAre("refused", "taken"));

    // While EndGame answers true, a refusal is neither reported to the screens nor shown in a box.
    const auto quits = EndGame.Replace([] { return true; });
    Change(changed, -2001);
    EXPECT_THAT(Story(), IsEmpty());
    EXPECT_EQ(Answer(), "no box");
}

TEST_F(SettingsTest, LossLimits) {
    P_Loss_Limit_INFO info;
    info.loss_limit_type = _e_loss_limit_type::Access;
    info.si_no = _e_si_no::OM_NORMAL;
    // PLO has the larger loss, so the text must name it. The limit of 100'000 less 40'000 leaves
    // 60'000, which in hundredths is the 600 looked for.
    info.plo_user_loss = 40'000;
    info.nlh_user_loss = 1;
    info.loss_std = 100'000;
    Receive(info);
    EXPECT_EQ(Data().LimitInfo->loss_std, 100'000);
    EXPECT_THAT(Answer(), testing::AllOf(testing::HasSubstr("PLO"), testing::HasSubstr("600")));

    // For a tournament the text is named after the kind of game, and the type of tournament is
    // needed as well.
    info.si_no = _e_si_no::HO_TOURNEY;
    info.tour_type = tour::_e_tour_type::sng_game;
    Receive(info);
    EXPECT_THAT(Answer(), testing::StartsWith("Tournament or Sit & Go"));

    info.loss_limit_type = _e_loss_limit_type::Excess;
    // This is no readable date, so only the general paragraph is shown. With a real date the same
    // paragraph comes first, then an empty line and the text with the time.
    info.loss_limite_block_end_date = "soon";
    Receive(info);
    const std::string paragraph = Answer();
    EXPECT_THAT(paragraph, testing::HasSubstr("6:00"));
    info.loss_limite_block_end_date = "2024-03-05 07:08:00";
    Receive(info);
    EXPECT_THAT(Answer(),
                testing::AllOf(testing::StartsWith(paragraph + "\n\n"), testing::HasSubstr("07:08")));

    // This type opens a popup of its own instead of the plain box that Answer reads.
    info.loss_limit_type = _e_loss_limit_type::arrival;
    Receive(info);
    EXPECT_TRUE(Popups().GetInstantiatePopup(ui::PopupType::UsageRestrictionsPopup));
}

}  // namespace
}  // namespace commands
