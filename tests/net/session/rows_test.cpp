/*
 * Checks the rules for single requests: in which role a request is relayed, what wait is shown for
 * it, and which fields are filled in on its way out. Some tests send through Send or SendTo and
 * compare the recording host's whole story. The others run only a rule's fill, through Filled, and
 * compare the fields or the JSON text, so nothing is sent there. What gets filled in comes from
 * the host's facts and the world's clock, so these have to be set before Filled is called.
 */
#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "engine/data/dates.h"
#include "net/packets/game/hand.h"
#include "net/packets/game/jackpots.h"
#include "net/packets/game/play.h"
#include "net/packets/game/players.h"
#include "net/packets/lobby/ranking/general.h"
#include "net/packets/lobby/ranking/venues.h"
#include "net/packets/lobby/slot/slots.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/login.h"
#include "net/packets/lobby/system/profile.h"
#include "net/packets/lobby/system/social.h"
#include "net/packets/lobby/system/state.h"
#include "net/packets/lobby/tournament/details.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/packets/lobby/tournament/snapshots.h"
#include "tests/net/session/recording_host.h"

// The rows of requests/ themselves. What each kind of row does is tested with rows of its own.
namespace session {
namespace {

using namespace packets;

// Finds the rule by the packet id of the request and lets it fill a copy. The caller's request
// stays as it was and can be filled again after the facts have changed.
template <class Request>
Request Filled(Request request) {
    FindRequestRule(Request::kPid, false).fill(request);
    return request;
}

class RowsTest : public testing::Test {
protected:
    // The host is built after the world and destroyed before it.
    engine::World world;
    RecordingHost host;
};

// Sends each request once in the given role and compares everything the host was told. An empty
// story is a result too: neither a relay nor a wait was asked for. The same request can differ by
// role: rankings show a wait on the phone, nothing in the lobby, and go out by relay from a table.
TEST_F(RowsTest, WhoSendsARequestAndWhatItShows) {
    P_MTT_Registration_REQ registration;
    // Differs from the window's key, 3, so the expected "relay 101/1021 as 4" proves that the
    // request's own key was used.
    registration.relay_gc_key = 4;
    P_SLOT_ENTER_REQ machine;
    // The slot's number is expected as the key of the relay, "as 1043", in place of the window's
    // key.
    machine.slot_id = 1043;
    P_User_Img_REQ image;
    image.gc_key = 2;
    P_Chip_Down_Setting_REQ chip_down;
    // With chips set the request is relayed. The case "chip-down of nothing" sends the default one
    // and expects that nothing happens at all.
    chip_down.setting_chip = 500;

    struct Case {
        const char* name;
        Role role;
        std::function<void()> send;
        // The complete story in its order: where there are both, the relay comes before the wait.
        Story told;
    };
    // The closures hold the requests above by reference, and some of these are sent in more than
    // one case, so the requests must outlive this list.
    const std::vector<Case> cases{
        {"rankings, phone", Role::phone, [] { Send(P_MTT_InGame_Ranking_REQ()); }, {"wait 10"}},
        {"rankings, lobby", Role::lobby, [] { Send(P_MTT_InGame_Ranking_REQ()); }, {}},
        {"rankings, table", Role::table, [] { Send(P_MTT_InGame_Ranking_REQ()); }, {"relay 101/1051 as 3"}},
        {"registration, table",
         Role::table,
         [&] { Send(registration); },
         {"relay 101/1021 as 4", "wait 10 image"}},
        {"registration, popup", Role::popup, [&] { Send(registration); }, {"wait 10 image"}},
        {"details, popup", Role::popup, [] { Send(P_MTT_KRV_Detail_Info_REQ()); }, {"relay 101/3011 as 3"}},
        {"details, table", Role::table, [] { Send(P_MTT_KRV_Detail_Info_REQ()); }, {}},
        {"settings, table",
         Role::table,
         [] { Send(P_Setting_Change_REQ()); },
         {"relay 100/2011 as 3", "wait 10 image"}},
        {"wallet, phone", Role::phone, [] { Send(P_Get_Lumbra_Balance_REQ()); }, {"wait 10 image"}},
        {"wallet, lobby", Role::lobby, [] { Send(P_Get_Lumbra_Balance_REQ()); }, {}},
        {"chat, slot", Role::slot, [] { Send(P_Chatting_Send_REQ()); }, {"relay 100/9070 as 3"}},
        {"chat, lobby", Role::lobby, [] { Send(P_Chatting_Send_REQ()); }, {"wait 10 image"}},
        {"image, slot", Role::slot, [&] { Send(image); }, {}},
        {"image, table", Role::table, [&] { Send(image); }, {"relay 100/9102 as 2"}},
        {"un-follow, table", Role::table, [] { Send(P_Set_UnFollower_REQ()); }, {"wait 10 image"}},
        {"machine, slot", Role::slot, [&] { Send(machine); }, {"relay 106/1203 as 1043"}},
        {"machine, lobby", Role::lobby, [&] { Send(machine); }, {}},
        {"venues", Role::phone, [] { Send(P_PUB_Rank_List_REQ()); }, {"wait 10 image"}},
        {"venue players", Role::phone, [] { Send(P_PUB_Ranking_List_REQ()); }, {"wait 10 image"}},
        {"profile, popup", Role::popup, [] { SendTo(2, P_RG_Profile_REQ()); }, {"relay 12/3310 as 2"}},
        {"chip-down", Role::table, [&] { SendTo(2, chip_down); }, {"relay 12/3415 as 2"}},
        {"chip-down of nothing", Role::table, [] { SendTo(2, P_Chip_Down_Setting_REQ()); }, {}},
        {"hand shown", Role::phone, [] { SendTo(2, P_Stage_End_Complete_REQ()); }, {"hand shown 2"}},
    };
    for (const Case& one : cases) {
        host.SetRole(one.role);
        one.send();
        // Take empties the story, so no case sees the lines of the one before it.
        EXPECT_EQ(host.Take(), one.told) << one.name;
    }
}

// The fold flag alone gives "folded 2" and then the wait. Fold together with check gives only the
// wait, so a rule that looked at the fold bit alone would fail here.
TEST_F(RowsTest, OnlyAPlainFoldIsToldToThoseWhoWatch) {
    P_Select_REQ request;
    request._uint_btnFlags = _e_select_flag::CO_BTN_FOLD;
    SendTo(2, request);
    EXPECT_EQ(host.Take(), (Story{"folded 2", "wait 10"}));
    request._uint_btnFlags = _e_select_flag::CO_BTN_FOLD | _e_select_flag::CO_BTN_CHECK;
    SendTo(2, request);
    EXPECT_EQ(host.Take(), (Story{"wait 10"}));
}

TEST_F(RowsTest, LoginRequestsTellOfDeviceAndProgram) {
    // Replaces all the facts at once, including the recording host's own user number and session
    // key. The two languages differ, 0 and 3, so that the JSON shows which of them a request
    // takes.
    host.facts = {.address = "10.0.0.7",
                  .region = "KR",
                  .device_id = "device",
                  .device_model = "model",
                  .device_system = "Linux 6",
                  .advertising_id = "ad",
                  .app_version = "1.2",
                  .system = _e_os_t::android,
                  .platform = _e_platform::android,
                  .site = 4,
                  .language = 0,
                  .intro_language = 3,
                  .login_key = "login"};
    P_CONN_Login_REQ login;
    login.playfab_id = "player";
    // Expected twice in the text, as token and as sessionTicket, though it is set only once.
    login.token = "ticket";
    login.is_relogin = 1;
    // The comparison covers the order of the fields as well as their values. Names change on the
    // way: login_key goes out as transaction_key and address as ip. What neither the test nor the
    // rule sets appears as an empty string or 0.
    EXPECT_EQ(ToJsonText(Filled(login)),
              R"({"playfab_id":"player","playfab_cid":"","platform":1,"token":"ticket","ip":"10.0.0.7",)"
              R"("region":"KR","c_level":4,"is_relogin":1,"sessionTicket":"ticket",)"
              R"("analysisData":{"account_ty":"","os_ty":11,"device_model":"model",)"
              R"("orvane_sdk_ver":"3.4.0.7","device_os_ver":"Linux 6","platform_ad_id":"ad","appVer":"1.2"},)"
              R"("site_ver":4,"pc_account_name":"","json_tranfercontent":"","account":0,)"
              R"("transaction_key":"login"})");

    P_CONN_Register_REQ registration;
    registration.sessionTicket = "ticket";
    // The language is 3 here, which is intro_language and not language.
    EXPECT_EQ(ToJsonText(Filled(registration)),
              R"({"string_playfab_id":"","string_playfab_cid":"","byte_type":1,"login_type":"",)"
              R"("string_email":"","agent_code":"","ip":"10.0.0.7","region":"KR","language":3,)"
              R"("sessionTicket":"ticket","site_ver":4,"platform_ad_id":"ad"})");

    P_CONN_Register_Before_REQ check;
    check.agent_code = "agent";
    // The device's id goes out as cid, while the agent code is the caller's and must survive the
    // filling.
    EXPECT_EQ(ToJsonText(Filled(check)),
              R"({"cid":"device","type":1,"ip":"10.0.0.7","agent_code":"agent","site_ver":4})");

    // The report's time stamp is taken from the server clock in UTC while it is filled, so the
    // clock has to be set first. It comes out in the same form as the text read here.
    world.clock.SetServerUtcTicks(engine::TicksSinceYear1(*engine::ReadDate("2024-03-05 07:08:09")));
    P_Login_Error_REQ report;
    report.error = "guest login fail";
    EXPECT_EQ(
        ToJsonText(Filled(report)),
        R"({"transaction_key":"login","pid":"","cid":"","platform":1,"account":0,"client_version":"1.2",)"
        R"("login_log_type":0,"time_stamp":"2024-03-05 07:08:09","error":"guest login fail"})");
}

TEST_F(RowsTest, RankingsAreAskedForInThePlayersLanguage) {
    host.facts.language = 2;
    host.facts.site = 4;
    host.facts.platform = _e_platform::android;
    P_GENERAL_Ranking_List_REQ list;
    list.request_user_no = 7;
    list = Filled(list);
    // Platform, language and site are left unset by the test and must come from the facts.
    EXPECT_EQ(std::tuple(list.request_user_no, list.platform, list.lang, list.site),
              std::tuple(7, _e_platform::android, 2, 4));
    EXPECT_EQ(Filled(P_GENERAL_Event_Ranking_Exists_View_Time_REQ()).site, 4);
}

// Outside a test build the rule clears both cheat fields although the caller has set them, and
// leaves the bet alone.
TEST_F(RowsTest, OnlyTestBuildsChooseWhatAMachineShows) {
    P_SLOT_SPIN_REQ spin;
    spin.bet_bit = 100;
    spin.cheat_id = 5;
    spin.cheat_syms = {1, 2};
    EXPECT_EQ(Filled(spin).cheat_id, 0);
    EXPECT_TRUE(Filled(spin).cheat_syms.empty());
    EXPECT_EQ(Filled(spin).bet_bit, 100u);

    // The same spin is filled again. This works because the calls above changed copies only, so
    // its cheat fields are still set.
    host.facts.test_build = true;
    EXPECT_EQ(Filled(spin).cheat_id, 5);
    EXPECT_EQ(Filled(spin).cheat_syms.size(), 2u);
}

}  // namespace
}  // namespace session
