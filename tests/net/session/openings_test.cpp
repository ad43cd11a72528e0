#include "engine/store/preferences.h"
#include "tests/net/session/session_test.h"

namespace session {
namespace {

class OpeningsTest : public SessionTest {
protected:
    OpeningsTest() { EXPECT_TRUE(Connected()); }

    static TableDataInfo Ring(int32 key) {
        return {._connectGameType = _e_si_no::HO_NORMAL, ._gameOption = 5, ._gsNo = key};
    }
    // What the server gets within so many seconds.
    size_t Asked(double seconds) {
        for (; seconds > 0; seconds -= 0.25) Frame(0.25);
        // A packet of its own behind the requests shows that they have all arrived.
        SendTo(kLobby, P_Close_REQ());
        EXPECT_TRUE(
            Until([&] { return !servers->received.empty() && servers->received.back() == "Close_REQ"; }));
        return std::exchange(servers->received, {}).size() - 1;
    }
    bool MoreAreComing() { return engine::StoredPreferences().GetInteger("MultiTableOpening") == 1; }
};

TEST_F(OpeningsTest, ThePcOpensTheNextTableWhenTheOneBeforeHasItsNumber) {
    SetRole(Role::lobby);
    host.window_tables = {70};
    for (int32 key = 1; key <= 4; ++key) network.openings.Push_ReserveTableDataInfo(Ring(key));
    EXPECT_EQ(network.openings.GetReserveTableGCKeyList(), (std::vector<int32>{1, 2, 3})) << "three may wait";
    EXPECT_EQ(Asked(4), 1u) << "the second request couldn't name the first table, and might get it again";
    EXPECT_TRUE(MoreAreComing());
    host.window_tables = {70, 71};
    EXPECT_EQ(Asked(0.5), 1u);
    EXPECT_EQ(Asked(4), 0u);
    EXPECT_EQ(Asked(1), 1u) << "one that never comes holds the others up for five seconds";
    EXPECT_TRUE(MoreAreComing());
    host.window_tables = {70, 71, 73};
    EXPECT_EQ(Asked(0.5), 0u);
    EXPECT_FALSE(MoreAreComing());
    EXPECT_EQ(network.tables.GetTableDataInfo(3)->_gameOption, 5u);

    refusal = _e_lcs_err_t::no_error_value_1;
    for (int32 key = 4; key <= 6; ++key) network.openings.Push_ReserveTableDataInfo(Ring(key));
    EXPECT_TRUE(Until([&] { return servers->received.size() == 3; })) << "nor does a refused one";
}

TEST_F(OpeningsTest, WhatThePcOpensDecidesHow) {
    SetRole(Role::lobby);
    network.openings.Push_ReserveTableDataInfo_Auto({._pngOptionNo = 12});
    network.openings.Push_ReserveTableDataInfo_Auto(
        {._connectGameType = _e_si_no::HO_TOURNEY, ._gsNo = 2, ._ip = "127.0.0.1", ._port = 5000});
    Frame();
    EXPECT_EQ(host.Count("pick and go 12"), 1);
    Frame(5.1);
    EXPECT_TRUE(Tells("command P_Connect_RES of 2"));

    auto free_channel = Ring(3);
    free_channel._poker_chip_free_channel_type = _e_poker_chip_free_channel_type::table_join;
    network.openings.Push_ReserveTableDataInfo_Auto(free_channel);
    Frame(5.1);
    EXPECT_TRUE(Until([&] { return servers->received.back() == "Poker_Chip_Free_Channel_Chcek_REQ"; }));
    P_Poker_Chip_Free_Channel_Chcek_RES reply;
    reply.ip = "127.0.0.1";
    reply.port = 5000;
    reply.relay_client_key = 3;
    reply.table_no = 77;
    servers->Send(reply);
    EXPECT_TRUE(Tells("command P_Connect_RES of 3"));
    EXPECT_EQ(last_connect.tableNo, 77);
}

TEST_F(OpeningsTest, APhoneOpensTheNextTableWhenTheOneBeforeIsThereOrRefused) {
    _s_p_group_view_data group{.game_option_No = 5, .si_no = _e_si_no::HO_SECOND, .max_seat = 2};
    group.group_name = "1/2 자유";
    for (int i = 0; i < 3; ++i) network.openings.Push_Reserve_RingGame_GS_Info_REQ(group);
    EXPECT_EQ(Asked(1), 1u);
    EXPECT_EQ(network.tables.GetTableDataInfo(1)->_poker_chip_free_channel_type,
              _e_poker_chip_free_channel_type::random_join);
    EXPECT_EQ(host.Count("wait"), 0);

    Show(1);
    refusal = _e_lcs_err_t::no_error_value_1;
    network.openings.isStandby_RingGame_GS_Info = true;
    EXPECT_TRUE(Until([&] { return servers->received.size() == 2; })) << "the refusal lets the third begin";
    servers->received.clear();

    // No answer at all.
    refusal = {};
    network.openings.Push_Reserve_RingGame_GS_Info_REQ(group);
    EXPECT_TRUE(Until([&] { return servers->received.size() == 1; }));
    network.openings.Push_Reserve_RingGame_GS_Info_REQ(group);
    EXPECT_EQ(Asked(9), 1u);
    EXPECT_EQ(Asked(2), 1u);
}

TEST_F(OpeningsTest, WaitForALostLinkButEndWithTheLogin) {
    const _s_p_group_view_data group{.si_no = _e_si_no::HO_NORMAL};
    for (int i = 0; i < 2; ++i) network.openings.Push_Reserve_RingGame_GS_Info_REQ(group);
    EXPECT_EQ(Asked(0.5), 1u);
    servers->link.Drop();
    EXPECT_TRUE(Tells("reconnect"));
    EXPECT_TRUE(Connected());
    EXPECT_EQ(Asked(11), 0u) << "the login has to be restored first";
    way_back.OnSignedIn();
    EXPECT_EQ(Asked(0.5), 1u);

    network.openings.Push_Reserve_RingGame_GS_Info_REQ(group);
    network.Disconnect();
    EXPECT_TRUE(Tells("intro"));
    EXPECT_TRUE(Connected());
    EXPECT_EQ(Asked(11), 0u);
}

TEST_F(OpeningsTest, WhatTheLostLinkTookAlongIsAskedForAgain) {
    for (const int32 option : {5, 6}) {
        const _s_p_group_view_data group{.game_option_No = option, .si_no = _e_si_no::HO_NORMAL};
        network.openings.Push_Reserve_RingGame_GS_Info_REQ(group);
    }
    EXPECT_EQ(Asked(0.5), 1u);
    servers->link.Drop();
    EXPECT_TRUE(Tells("reconnect"));
    EXPECT_TRUE(Connected());
    way_back.OnSignedIn();
    EXPECT_EQ(Asked(0.5), 1u);
    EXPECT_EQ(network.tables.GetTableDataInfo(1)->_gameOption, 5u);
}

TEST_F(OpeningsTest, WithoutAFreeSlotThePhoneForgetsTheRest) {
    for (const int32 table : {1, 2, 3, 4}) Show(table);
    network.openings.Push_Reserve_RingGame_GS_Info_REQ({});
    EXPECT_EQ(host.Count("table limit"), 1);
    TableInfoManager::Instance()->RemoveTableInfo(2);
    network.openings.Push_Reserve_RingGame_GS_Info_REQ({});
    EXPECT_EQ(Asked(0.5), 1u);
}

}  // namespace
}  // namespace session
