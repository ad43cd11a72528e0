// The way to tables, what the lobby shows, and what the server tells the client as a whole.
#include "net/packets/lobby/system/lobby.h"
#include "app/text/server_time.h"
#include "engine/content/terms.h"
#include "engine/data/dates.h"
#include "net/packets/lobby/slot/slots.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/packets/lobby/system/login.h"
#include "table/model/table_info_manager.h"
#include "tests/commands/command_test.h"
#include "ui/messages/system_msg_popup.h"
#include "ui/openers/general.h"
#include "ui/openers/rewards.h"
#include "ui/openers/shop.h"

namespace commands {
namespace {

// Each test begins connected, with tables 1, 2 and 3 held and a slot reserved for each. Answer3
// then feeds in the server's reply, and the test compares the table records with the slot list,
// which have to agree.
class TableEntryTest : public CommandTest {
protected:
    TableEntryTest() {
        Connect();
        for (const int32 key : {1, 2, 3}) {
            // The tournament number is the key times 100, so it shows where a record has gone: 200
            // under key 1 is the former table 2.
            Tables().SetTableDataInfo(
                key, {._tournamentNumber = key * 100, ._gameOption = 5, ._gsNo = key, .held = true});
            Slots().AddReserveTableIndex(key);
        }
    }
    session::RelaySessions& Tables() { return Network().tables; }
    table::TableInfoManager& Slots() { return *table::TableInfoManager::Instance(); }

    // With addresses for these tables, and none for the others of the three.
    void Answer3(_e_lcs_err_t code, std::initializer_list<int32> there) {
        P_GS_Info_RES reply;
        reply.errorCode = code;
        for (const int32 key : {1, 2, 3}) {
            const bool found = std::count(there.begin(), there.end(), key) != 0;
            // The three keys are in the reply whatever `there` holds. It's the empty address that
            // marks a table as gone.
            reply.gsInfoList.push_back({key, key, found ? "127.0.0.1" : "", 5000});
        }
        Receive(reply);
    }
    // A key without a record gives 0, which can't be mistaken for a record of the fixture, as
    // their numbers begin at 100.
    int32 Tournament(int64 key) {
        const auto* info = Tables().GetTableDataInfo(key);
        return info ? info->_tournamentNumber : 0;
    }
    using Keys = std::vector<int64>;
};

TEST_F(TableEntryTest, EachTableIsConnected) {
    Answer3(_e_lcs_err_t::no_error, {1, 2, 3});
    EXPECT_EQ(Tables().GetConnectedGSKeyList(), Keys({1, 2, 3}));
}

// Its place may be another table's by then.
TEST_F(TableEntryTest, ALateAnswerOpensNothingForWhichNobodyWaits) {
    // The record goes before the reply comes, and the reply still has an address for table 2.
    Tables().RemoveTableDataInfo(2);
    Answer3(_e_lcs_err_t::no_error, {1, 2, 3});
    EXPECT_EQ(Tables().GetConnectedGSKeyList(), Keys({1, 3}));
}

TEST_F(TableEntryTest, AFailureFreesTheSlots) {
    Answer3(_e_lcs_err_t::common_server, {1, 2, 3});
    // The reply has an address for each table, but its error code outweighs them: slots, records
    // and connections are given up together.
    EXPECT_THAT(Slots().GetReserveTableIndexList(), IsEmpty());
    EXPECT_EQ(Tournament(1), 0);
    EXPECT_THAT(Tables().GetConnectedGSKeyList(), IsEmpty());
    EXPECT_NE(Answer(), "no box");
}

TEST_F(TableEntryTest, RestoredTablesMoveUp) {
    Answer3(_e_lcs_err_t::no_such_game_server, {2, 3});
    // Table 1 has no address, so the other two close the gap: 2 becomes 1 and 3 becomes 2. Their
    // records move with them, which leaves key 3 without one.
    EXPECT_EQ(Tables().GetConnectedGSKeyList(), Keys({1, 2}));
    EXPECT_EQ(Tournament(1), 200);
    EXPECT_EQ(Tournament(2), 300);
    EXPECT_EQ(Tournament(3), 0);
    // The slots have to shrink along with the records, or slot 3 would stay reserved for a table
    // that has moved to 2.
    EXPECT_THAT(Slots().GetReserveTableIndexList(), ElementsAre(1, 2));
    EXPECT_EQ(Answer(), "no box");
}

TEST_F(TableEntryTest, NothingIsLeftToRestore) {
    Answer3(_e_lcs_err_t::no_such_game_server, {});
    EXPECT_EQ(Answer(), engine::Terms::Text("multi_table_recovery_restore_end"));
    EXPECT_THAT(Slots().GetReserveTableIndexList(), IsEmpty());
}

TEST_F(TableEntryTest, WhoHasJustPaidHearsNothingOfOtherGames) {
    // The three records are set anew with one tournament and one game server, and without `held`.
    // The same reply as in the test above must then not bring the text about restoring.
    for (const int64 key : {1, 2, 3}) Tables().SetTableDataInfo(key, {._tournamentNumber = 100, ._gsNo = 1});
    Answer3(_e_lcs_err_t::no_such_game_server, {});
    EXPECT_NE(Answer(), engine::Terms::Text("multi_table_recovery_restore_end"));
}

class LobbyTest : public CommandTest {};

TEST_F(LobbyTest, InformationIsKeptAndShown) {
    // Filled beforehand to show that the list in the packet replaces the old one: three entries
    // give way to none.
    Data().LobbyButtonListInfo.resize(3);
    Receive(P_Lobby_Button_INFO());
    EXPECT_THAT(Data().LobbyButtonListInfo, IsEmpty());
    EXPECT_TRUE(Data().IsLobbyButtonUpdate);

    P_PupUpList_RES popups;
    popups.data_list = {{.type = popuplist::vip_reward}, {.type = popuplist::new_user_package_reward}};
    Receive(popups);
    EXPECT_EQ(Data()._lobbyPopupInfoList.size(), 2u) << "they wait for the home page";

    // A reply without entries opens nothing, and a single entry is enough for the popup.
    Receive(P_PupUpList_Select_RES());
    EXPECT_FALSE(Popups().GetInstantiatePopup(ui::PopupType::LobbyRakeBackResult_Popup));
    P_PupUpList_Select_RES grades;
    grades.data_list.resize(1);
    Receive(grades);
    EXPECT_TRUE(Popups().GetInstantiatePopup(ui::PopupType::LobbyRakeBackResult_Popup));
}

TEST_F(LobbyTest, TheSlotListEndsItsWait) {
    Connect();
    int lists = 0;
    session::Send(P_SLOT_INFO_LIST_REQ(), &canvas, [&](const P_SLOT_INFO_LIST_RES&) { ++lists; });
    // Asserted before the reply, since the check below that the loading sign is gone would also
    // pass if it had never been shown.
    ASSERT_TRUE(Popups().IsShowLoadingUI());
    Receive(P_SLOT_INFO_LIST_RES());
    EXPECT_EQ(lists, 1);
    EXPECT_FALSE(Popups().IsShowLoadingUI());
    // Time goes on after the reply, to show that no box follows once the wait has been answered.
    world.StepFor(11);
    EXPECT_EQ(Answer(), "no box");
}

TEST_F(LobbyTest, ErrorsOfTheServer) {
    const auto tell = [&](int32 code) {
        P_Error_INFO info;
        info._errCd = _e_lcs_err_t(code);
        Receive(info);
    };
    tell(0);
    EXPECT_EQ(Answer(), "no box");
    // The loading sign is up when the error arrives, and the error has to take it away as well as
    // show its code.
    Popups().ShowLoadingUI();
    tell(-2003);
    world.StepFor(1);
    EXPECT_FALSE(Popups().IsShowLoadingUI());
    EXPECT_THAT(Answer(), testing::HasSubstr("-2003"));

    // This code closes the verification popup, but its own box must outlast both CloseAll calls.
    // `_multiLogin` stays set until that box is answered.
    ui::ShowEmailVerificationPopup();
    tell(-2103);
    world.StepFor(1);
    EXPECT_FALSE(Popups().GetInstantiatePopup(ui::PopupType::EmailVerification));
    Popups().CloseAllPopup();
    Popups().CloseAllMsgPopup();
    EXPECT_TRUE(Network()._multiLogin);
    EXPECT_EQ(Answer(), engine::Terms::Text("account_error_same")) << "whatever closes it, it has to be read";
    EXPECT_EQ(Answer(), "no box");
    EXPECT_FALSE(Network()._multiLogin);
}

// The player may choose another language in another window.
TEST_F(LobbyTest, AnOpenBoxFollowsTheLanguage) {
    P_Loss_Limit_INFO near, over;
    near.loss_limit_type = _e_loss_limit_type::Access;
    over.loss_limit_type = _e_loss_limit_type::Excess;
    const std::function<void()> boxes[] = {
        [&] { Receive(With(&P_Error_INFO::_errCd, _e_lcs_err_t(-2003))); },
        [&] { Receive(near); },
        [&] { Receive(over); },
        [] { ClientHost::Instance()->ShowTableLimit(); },
    };
    // Each box is read, read again in the other language without being reopened, and answered
    // after the way back. The answer must equal the first text.
    for (const auto& open : boxes) {
        open();
        world.StepFor(1);
        const std::string english = TextOf("_text_contents");
        engine::Terms::SetLanguage("KO");
        EXPECT_NE(TextOf("_text_contents"), english);
        // The language has to be back before the next round, which takes the first text it reads
        // as the English one.
        engine::Terms::SetLanguage("EN");
        EXPECT_EQ(Answer(), english);
    }
}

TEST_F(LobbyTest, MessagesWaitForTheFirstOne) {
    P_System_Message_INFO info;
    // "one" opens the popup and "two" is queued behind it. The packet keeps "two" after the loop,
    // so that's the text the later calls send.
    for (const char* text : {"one", "two"}) {
        info.message = text;
        Receive(info);
    }
    EXPECT_TRUE(Popups().GetInstantiatePopup(ui::PopupType::SystemMsg));
    EXPECT_THAT(Data().queue_sysMsg, ElementsAre("two"));
    Popups().ClosePopup(ui::PopupType::SystemMsg);
    Receive(info);  // the one that closes takes no more
    EXPECT_THAT(Data().queue_sysMsg, ElementsAre("two"));
    world.StepFor(1);
    EXPECT_TRUE(Popups().GetInstantiatePopup(ui::PopupType::SystemMsg));
    scene = ui::SceneType::Intro;
    Receive(info);
    EXPECT_EQ(Data().queue_sysMsg.size(), 1u);
}

TEST_F(LobbyTest, ABlockEndsTheSession) {
    Connect();
    // A released lock has the client ask for its balance again.
    Receive(P_SYS_Release_Lock_INFO());
    EXPECT_THAT(Sent(), ElementsAre("Get_Balance_REQ"));
    Receive(With(&P_Maintenance_INFO::maintenance_no, 4));
    EXPECT_THAT(Story(), ElementsAre("maintenance 4"));

    Receive(With(&P_SYS_Block_INFO::bolck_day, 3));
    Frame();
    const auto popup = Popups().GetInstantiatePopup(ui::PopupType::Block);
    ASSERT_TRUE(popup);
    // The packet brings a number of days, not a date: 3 becomes the current time plus three days,
    // written to the second.
    EXPECT_EQ(popup->GetParam().GetString("ReleaseDate"),
              engine::DateText(app::GetCurrentTime() + std::chrono::days(3), "yyyy-MM-dd HH:mm:ss"));
    world.StepFor(1);
    EXPECT_FALSE(Network().IsLsConnected());
}

}  // namespace
}  // namespace commands
