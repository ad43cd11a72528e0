// From an open link to the lobby.
#include "net/packets/lobby/system/login.h"
#include "app/bookmarks.h"
#include "app/config/game_config.h"
#include "app/inbox_counters.h"
#include "app/signal_manager.h"
#include "commands/lobby/login_hooks.h"
#include "engine/data/dates.h"
#include "engine/store/preferences.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/profile.h"
#include "platform_sdk/core/ov_urls.h"
#include "tests/commands/command_test.h"
#include "ui/openers/general.h"

namespace commands {
namespace {

// Each test begins signed in and connected, so it can start with any packet on the way to the
// lobby. The two consents differ on purpose: SuccessLeadsIntoTheLobby checks that no settings are
// sent because of it.
class LoginTest : public CommandTest {
protected:
    LoginTest() {
        SignIn(R"({"nightPushAgreement":"true","pushAgreement":"false"})");
        Connect();
    }

    // A reply for player 77 with 500 gold at sequence 3. Tests put balances with other sequences
    // beside it to see which one stays.
    P_CONN_Login_RES Reply(int32 code = 0) {
        P_CONN_Login_RES reply;
        reply.errCd = _e_lcs_err_t(code);
        reply.userNo = 77;
        reply.nickname = "Ann";
        reply.userGold = 500;
        reply.gold_seq = 3;
        return reply;
    }
    // The boxes and steps that a refusal leads to.
    std::pair<std::string, Names> Refuse(int32 code) {
        Receive(Reply(code));
        // The box is answered before the steps are read, so that steps which wait for the player's
        // answer are among them.
        const std::string box = Answer();
        return {box, Story()};
    }
};

TEST_F(LoginTest, TheRoadToTheSignIn) {
    P_Server_Time_RES time;
    // The relayed ticks are those of this moment, so no travel time comes into it and the server
    // clock must read exactly the time sent.
    time.mcRelay_data = world.clock.UtcTicks();
    time.serverTime = 1'700'000'000;
    Receive(time);
    EXPECT_EQ(engine::UnixSeconds(engine::FromTicksSinceYear1(world.clock.ServerUtcTicks())), 1'700'000'000);

    // Each reply sets off the next step: the version asks for the key, the key is kept and asks
    // for the config, and the config leads to the login.
    Receive(P_Check_Version_RES());
    EXPECT_THAT(Sent(), ElementsAre("Make_TK_REQ"));
    P_Make_TK_RES key;
    key.transaction_key = "key-1";
    Receive(key);
    EXPECT_EQ(ClientHost::Instance()->Facts().login_key, "key-1");
    EXPECT_THAT(Sent(), ElementsAre("Get_Config_REQ"));

    P_Get_Config_RES config;
    config.errCd = _e_lcs_err_t::not_login;  // no box comes with this one, and no step either
    Receive(config);
    EXPECT_THAT(Story(), IsEmpty());
    // Begins with an empty packet again, so that the refusal is gone and value_2 is the one field
    // set.
    config = {};
    config.value_2 = 1;
    Receive(config);
    EXPECT_THAT(Story(), ElementsAre("LS_Login"));
    EXPECT_FALSE(app::GameConfig::Current().isShowAOF);
    EXPECT_TRUE(app::GameConfig::Current().isShowKrvPlace);
}

TEST_F(LoginTest, AVersionErrorEndsTheRoad) {
    P_Check_Version_RES reply;
    reply.errCd = _e_lcs_err_t::less_then_min_version;
    Receive(reply);
    EXPECT_NE(Answer(), "no box");
    // An accepted version would have asked for the key here.
    EXPECT_THAT(Sent(), IsEmpty());
}

TEST_F(LoginTest, SuccessLeadsIntoTheLobby) {
    // Sequence 50 is above the reply's 3. If the login compared them, the reply would look
    // outdated and the player would see the 900 of somebody else.
    Account().SetCurrency(_e_currency::gold, 900, 50);  // of the account before
    // 1 is a success like 0: a code is an error when it's negative.
    Receive(Reply(1));
    world.StepFor(1);
    EXPECT_EQ(Account().userName, "Ann");
    EXPECT_EQ(Account().GetCurrency(_e_currency::gold), 500);
    EXPECT_THAT(Story(), ElementsAre("Change_LobbyScene"));
    // No settings, though the consents differ: those of the server haven't come, and would be lost.
    EXPECT_THAT(Sent(), ElementsAre("Get_Card_List_REQ", "MTT_TicketBox_REQ_V2"));
}

TEST_F(LoginTest, ShopAndAdvertsFollowTheLogin) {
    Names calls;
    const auto store = InitializeStore.Replace([&] { calls.push_back("store"); });
    const auto ads = InitializeAds.Replace([&] { calls.push_back("ads"); });
    // The first round is a login in the intro, the second the way back from a lost link. The
    // adverts start in both, the store just in the first, which makes "store", "ads", "ads".
    for (const bool again : {false, true}) {
        intro = !again;
        if (again) session::WayBack::Instance()->OnLinkLost();
        Receive(Reply());
        world.StepFor(1);
    }
    EXPECT_THAT(calls, ElementsAre("store", "ads", "ads"));
}

TEST_F(LoginTest, ABalanceThatComesWhileTheTermsAreReadIsNewer) {
    // Without an agreement, and with an address for the terms, the reply opens the page and the
    // login waits until it closes.
    orvane::OVTerms::RemoveTermsAgree();
    orvane::OVURLs::ParseURL({{"terms", "https://pages.test/terms"}});
    Receive(Reply());
    // Sequence 4 follows the reply's 3, so 450 must still be there when the waiting login goes
    // through with its 500.
    Account().SetCurrency(_e_currency::gold, 450, 4);
    world.StepFor(1);
    EXPECT_EQ(Account().userName, "");  // still reading
    ASSERT_NE(web_view.address, "");
    orvane::OVTerms::SetTermsAgree();
    web_view.Close();
    world.StepFor(1);
    EXPECT_EQ(Account().userName, "Ann");
    EXPECT_EQ(Account().GetCurrency(_e_currency::gold), 450);
}

// Without a browser, the terms page ends unread. It would hold up the tables at each lost link.
TEST_F(LoginTest, OnTheWayBackNobodyIsAskedForTheTermsAgain) {
    orvane::OVTerms::RemoveTermsAgree();
    orvane::OVURLs::ParseURL({{"terms", "https://pages.test/terms"}});
    Receive(Reply());
    world.StepFor(1);
    ASSERT_TRUE(web_view.Showing());
    // Closed without an agreement, and the login goes on all the same. For a dormant account it
    // doesn't, as ADormantAccountReadsTheTermsLater shows.
    web_view.Close();
    world.StepFor(1);
    ASSERT_EQ(Account().userName, "Ann");

    intro = false;
    session::WayBack::Instance()->OnLinkLost();
    P_CONN_Login_RES again = Reply();
    // The new name tells the second reply from the first. It's checked without a step of time,
    // since no page may stand in between.
    again.nickname = "Anna";
    Receive(again);
    EXPECT_FALSE(web_view.Showing());
    EXPECT_EQ(Account().userName, "Anna");
}

TEST_F(LoginTest, TheListsBehindTheReplyStay) {
    P_Achievement_Data_INFO list;
    list.list_data.resize(2);
    // A login wipes the old player's data as the reply arrives, before a frame runs its command.
    // If the wiping waited for the frame, it would take the list that came behind the reply with
    // it.
    Arrive(list);
    Arrive(Reply());
    Arrive(list);
    Frame();
    EXPECT_EQ(Data().list_achievementsData.size(), 2u);
    // A refused reply wipes nothing.
    Arrive(Reply(-5507));
    EXPECT_EQ(Data().list_achievementsData.size(), 2u);
}

// The same one is another player after signing out: nobody knows who comes next.
TEST_F(LoginTest, WhatIsKnownOfAPlayerGoesWithHim) {
    const auto bookmarks = app::Bookmarks::Instance();
    const auto inbox = app::InboxCounters::Instance();
    const auto learn = [&] {
        Data()._lobbyPopupInfoList.resize(1);
        Data()._limitChangeMoney = 5'000'000;
        Data().SetLockList({{}});
        Account().placeID = 47;
        inbox->SetPresentCount(app::Inbox::Gift, 3);
        bookmarks->RegistBookMarkData(app::BOOKMARK_KIND::MTT, "7");
    };
    const auto known = [&] {
        // Adds up to 1 + 1 + 1 + 1 + 3 gifts + 1 bookmark = 8 when everything is kept, and to 0
        // when everything is gone. A number in between means that some of it was forgotten.
        return int(!Data()._lobbyPopupInfoList.empty()) + int(Data()._limitChangeMoney != 0) +
               int(!Data().GetLockList().empty()) + int(Account().placeID != 0) +
               inbox->GetPresentCount(app::Inbox::Gift) + bookmarks->GetBookMarkCount();
    };
    Arrive(Reply());
    world.StepFor(1);
    learn();
    // Number 77 comes back after a lost link, so what is known of him stays.
    session::WayBack::Instance()->OnLinkLost();
    Arrive(Reply());
    EXPECT_EQ(known(), 8) << "after a lost link";

    P_CONN_Login_RES other = Reply();
    other.userNo = 78;
    // Checked without a frame in between: another player's number wipes the data on arrival.
    Arrive(other);
    EXPECT_EQ(known(), 0);
    world.StepFor(1);
    learn();
    // The next reply has number 78 again, like the one before. The sign-out alone makes him count
    // as a stranger.
    Network().Logout(false);
    Arrive(other);
    EXPECT_EQ(known(), 0) << "after signing out";
}

TEST_F(LoginTest, WhoSignsInAgainStaysWhereHeIs) {
    // `may` decides whether taking up again succeeds, and `taken_up` keeps the last result. As
    // long as it fails, the client stays in `_relogin` and tries again later.
    bool may = false, taken_up = false;
    const auto take_up = session::TakeUpAgain.Replace([&] { return taken_up = may; });
    // Copies the name at the moment of the signal, which shows that the account is already up to
    // date when its listeners are called.
    struct Portrait : engine::Tracked {
        void Update(const studio::QNVariant&) { name = app::AccountManager::Instance()->userName; }
        std::string name;
    } portrait;
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateNickname, &portrait, &Portrait::Update);
    intro = false;
    session::WayBack::Instance()->OnLinkLost();
    // Throws away the steps of the lost link, so that the check below sees just those of the
    // login.
    Story();
    Receive(Reply());
    world.StepFor(1);
    EXPECT_THAT(Story(), IsEmpty());
    EXPECT_EQ(portrait.name, "Ann") << "it may have changed just before the link was lost";
    EXPECT_TRUE(Network()._relogin) << "a scene changes or fades";
    may = true;
    world.StepFor(1);
    EXPECT_TRUE(taken_up);
    EXPECT_FALSE(Network()._relogin);
}

TEST_F(LoginTest, TheReplyOfALostLinkLogsNobodyIn) {
    Network().ReconnectDisconnect();
    world.StepFor(1);
    // On an open link the same reply would log Ann in, so the test means nothing unless the link
    // is down.
    ASSERT_FALSE(Network().IsLsConnected());
    Receive(Reply());
    world.StepFor(1);
    EXPECT_EQ(Account().userName, "");
    EXPECT_TRUE(Network()._relogin);
}

// Maintenance begins while the player signs in again.
TEST_F(LoginTest, NobodyIsLoggedInBehindANotice) {
    intro = false;
    session::WayBack::Instance()->OnLinkLost();
    Connect();
    // The way back ends before the reply comes. Though the reply is a success, it must then bring
    // neither a name nor a step.
    session::WayBack::Instance()->End(session::WayBack::Why::maintenance, [] {});
    Receive(Reply());
    world.StepFor(1);
    EXPECT_EQ(Account().userName, "");
    EXPECT_THAT(Story(), IsEmpty());
}

TEST_F(LoginTest, ADormantAccountReadsTheTermsLater) {
    orvane::OVTerms::RemoveTermsAgree();
    orvane::OVURLs::ParseURL({{"terms", "https://pages.test/terms"}});
    // The flag puts a box with the player's name before the terms, and it's used up by then, which
    // is why the second half sets it again.
    Data().IsReleaseDormancy = true;
    Receive(Reply());
    EXPECT_THAT(Answer(), testing::HasSubstr("Ann"));
    EXPECT_FALSE(Data().IsReleaseDormancy);
    // The page opens after the box is answered. Closing it unaccepted undoes the sign-in: the
    // stored login type is "None" and the account stays empty.
    world.StepFor(1);
    web_view.Close();
    world.StepFor(1);
    EXPECT_EQ(engine::StoredPreferences().GetText("LoginType"), "None");  // closed, not accepted
    EXPECT_EQ(Account().userName, "");

    orvane::OVTerms::SetTermsAgree();
    Data().IsReleaseDormancy = true;
    Receive(Reply());
    EXPECT_THAT(Answer(), testing::HasSubstr("Ann"));
    EXPECT_EQ(Account().userName, "Ann") << "who agreed on this device before isn't asked again";
}

TEST_F(LoginTest, EveryRefusalTellsAndLeadsBack) {
    // Whatever the box says, a refusal ends in these two steps.
    const Names back{"sign in", "text ''"};
    for (const int32 code : {-5506, -2122, -2107, -2106, -5508}) {
        const auto [box, steps] = Refuse(code);
        EXPECT_NE(box, "no box") << code;
        EXPECT_EQ(steps, back) << code;
    }
    // The player isn't told about this code, but it leads back like the others.
    EXPECT_EQ(Refuse(-2109), std::pair(std::string("no box"), back));
    EXPECT_EQ(Account().userName, "");
    // Checked before -5507 comes, so that the wish to quit can be put down to that code.
    EXPECT_FALSE(world.QuitRequested());
    Refuse(-5507);
    EXPECT_TRUE(world.QuitRequested());

    // This one opens the block popup, not a message box, so Refuse() doesn't fit it.
    Receive(Reply(-5501));
    Frame();
    EXPECT_TRUE(Popups().GetInstantiatePopup(ui::PopupType::Block));
    EXPECT_EQ(Story(), back);
}

// Outside the intro, only the way back from a lost link can be refused. The first refusal costs one try, and
// the second one leads to the intro, which signs in again by itself.
TEST_F(LoginTest, RefusedOnTheWayBackThePlayerStaysSignedIn) {
    P_Check_Version_RES version;
    version.errCd = _e_lcs_err_t::less_then_min_version;
    P_Get_Config_RES config;
    config.errCd = _e_lcs_err_t::common_parse;
    intro = false;
    // The server can say no at the version, at the config that follows the key, and at the login
    // itself, here with three codes. Each is tried twice for one lost link.
    const std::function<void()> refusals[] = {
        [&] { Receive(version); },      [&] { Receive(P_Make_TK_RES()), Receive(config); },
        [&] { Receive(Reply(-2109)); }, [&] { Receive(Reply(-2122)); },
        [&] { Receive(Reply(-5508)); },
    };
    for (const auto& refuse : refusals) {
        Connect();
        session::WayBack::Instance()->OnLinkLost();
        Story();
        refuse();
        // After the first refusal the link is closed and `_relogin` stays set, so the client goes
        // on trying without a step the player would see.
        world.StepFor(1);
        EXPECT_THAT(Story(), IsEmpty());
        EXPECT_FALSE(Network().IsLsConnected());
        EXPECT_TRUE(Network()._relogin);
        Connect();
        refuse();
        // The text doesn't matter here: -2109, for one, comes without a box.
        Answer();
        EXPECT_THAT(Story(), ElementsAre("intro"));
        EXPECT_FALSE(Network().IsLsConnected());
        EXPECT_FALSE(Network()._relogin);
        // The way back is given up, but the platform's sign-in must survive, because the intro
        // signs in with it.
        EXPECT_TRUE(orvane::OV::IsLoggedIn());
    }
    Connect();
    Receive(Reply(-5501));
    EXPECT_FALSE(orvane::OV::IsLoggedIn()) << "once is enough for who is blocked";
}

TEST_F(LoginTest, OnlyWhatMayBeAnsweredIsWaitedFor) {
    // Takes the sign away again after looking, so that no call sees what the one before has left.
    const auto waits = [&] {
        session::Notices->ShowWait(10, true);
        const bool shown = Popups().IsShowLoadingUI();
        Popups().HideForceLoading();
        return shown;
    };
    EXPECT_TRUE(waits());
    Network().Logout(false);
    world.StepFor(1);
    EXPECT_FALSE(waits());
    // No time passes between Connect and the check, so a link that has just been asked for is
    // enough to wait on.
    Network().Connect("127.0.0.1", 1, false);
    EXPECT_TRUE(waits());
    session::WayBack::Instance()->OnLinkLost();  // the reconnect popup says so
    EXPECT_FALSE(waits());
}

TEST_F(LoginTest, AnUnknownAccountIsRegistered) {
    // Unlike the other refusals, this one leads on: the client registers the account it's signed
    // in with.
    Receive(Reply(-5001));
    EXPECT_THAT(Sent(), ElementsAre("CONN_Register_REQ"));
    EXPECT_EQ(Last<P_CONN_Register_REQ>().string_playfab_id, "player-1");
}

TEST_F(LoginTest, LimitsAndServerChangesFollow) {
    P_CONN_Login_INFO info;
    // "many" isn't a number, so the minimum keeps its value. The maximum beside it is still taken:
    // one bad entry doesn't spoil the rest.
    info.config = R"({"tmin":"many","tmax":"5000"})";
    const int64 before = app::GameConfig::Current().transferGoldMinCount;
    Receive(info);
    EXPECT_EQ(app::GameConfig::Current().transferGoldMinCount, before);
    EXPECT_EQ(app::GameConfig::Current().transferGoldMaxCount, 5000);

    // The player keeps his seat, and what he is asked for may happen without him.
    const auto take_up = session::TakeUpAgain.Replace([] { return true; });
    Receive(P_New_Connect_INFO());
    EXPECT_TRUE(Network().IsLsConnected());
    EXPECT_EQ(Answer(), engine::Terms::Text("ls_change_notice"));
    EXPECT_THAT(Story(), ElementsAre("LS_Reconnect"));
    // This second box is left unanswered. Once the player is signed in again its news is out of
    // date, so OnSignedIn has to take it away.
    Receive(P_New_Connect_INFO());
    session::WayBack::Instance()->OnSignedIn();
    EXPECT_EQ(Answer(), "no box");
}

}  // namespace
}  // namespace commands
