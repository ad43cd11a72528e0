/*
 * Runs a table window and its lobby in one process and keeps them in step over a real socket. The
 * constructor starts the lobby before the window, as the window is told the lobby's port. What the
 * window sends is decoded into heard, from which the tests take it by type. OpenTable must come
 * before menu presses; it calls Connect and then sends the table's opening packets. PlayFrame and
 * Choose end in Settle, which waits for the window to catch up.
 */
#include "tests/pc/client/stub_lobby.h"

#include <unistd.h>

#include <thread>

#include "net/packets/game/seating.h"
#include "net/packets/game/table_state.h"
#include "pc/link/messages/lifetime.h"
#include "pc/link/messages/lobby_data.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "pc/window/frame/window_component.h"
#include "pc/window/start/scene_selecter.h"
#include "table/model/table_common.h"

namespace pc {

using namespace packets;

// The lobby looks up the process behind a connection, and here that is the test's own, so getpid()
// is the answer for any of them.
StubLobbyTest::StubLobbyTest()
    : UiDriver(world, ui), lobby([](std::string_view) { return std::optional<ProcessId>(getpid()); }) {
    // Points the user data directory at the temporary folder, before the window starts.
    setenv("XDG_DATA_HOME", folder.Path().c_str(), 1);
    lobby.on_message = [this](ConnectionId, LinkMessage message) {
        // value() throws if a message cannot be read, so a broken one does not pass unnoticed.
        heard.push_back(
            std::make_shared<Message>(Read(message.type, message.body, Direction::kToLobby).value()));
    };
    // Port 0 lets the system pick a free port; lobby.Port() below is known only after this.
    EXPECT_TRUE(lobby.Listen(0, 0));
    handle = desktop.Open(RECT::At({10, 10}, {621, 1107}), getpid());
    world.SetScreenSize({621, 1107});

    SceneSelecter::SetArguments(
        {.role = app::MultiClientType::Table, .gcKey = kKey, .port = lobby.Port(), .tableGCKey = kKey});
    PCTableNetworkManager::LaunchToken = std::string(kLaunchTokenSize, 't');
    commands::ClientHost::Instance();
    world.LoadScene("PCTable");
    world.FindFirst<WindowComponent>()->Open();
    WindowComponent::Instance()->GetObject().AddChild("link").Add<PCTableNetworkManager>();
}

// The world is a base and would outlive the members, so it quits here while the lobby, desktop and
// folder still exist.
StubLobbyTest::~StubLobbyTest() { world.Quit(); }

table::TablePtr StubLobbyTest::Table() { return table::TableCommonFuction::GetTableInfo(kKey); }

// A round moves the window's clock by a microsecond and sleeps at least 200, so the full 20
// seconds are at most 100,000 rounds, or 0.1 second for the window. The condition is tested first,
// so one that already holds costs nothing.
bool StubLobbyTest::Until(const std::function<bool()>& holds) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!holds()) {
        if (std::chrono::steady_clock::now() > end) return false;
        lobby.Poll();
        world.Step(1e-6);
        std::this_thread::sleep_for(std::chrono::microseconds(200));
    }
    return true;
}

void StubLobbyTest::Connect() {
    // A failed ASSERT returns from this function only; the caller goes on.
    ASSERT_TRUE(Until([&] { return !heard.empty(); }));
    Play(P_Setting_Change_RES_PC{kKey, "{}"});
    Play(P_Account_Data_INFO_PC{._userNumber = kMe, ._userName = "Mira", ._sessionKey = "key"});
}

// The link keeps its order, so the answer to a check comes after all else.
void StubLobbyTest::Settle() {
    const Frame check = *Write(P_LobbyToTable_Connected_Check_REQ_PC{kKey});
    lobby.Broadcast({TypeOfFrame(check), BodyOfFrame(check)});
    // Heard takes the answer away, so it cannot end the next wait too early.
    ASSERT_TRUE(Until([&] { return !Heard<P_LobbyToTable_Connected_Check_RES_PC>().empty(); }));
}

void StubLobbyTest::PlayFrame(const Frame& frame) {
    lobby.Broadcast({TypeOfFrame(frame), BodyOfFrame(frame)});
    Settle();
}

void StubLobbyTest::Choose(std::string_view button) {
    Press(button);
    // Settle alone lets hardly any time pass for the window, so half a second is given first;
    // Settle then collects what was sent meanwhile.
    world.StepFor(0.5);
    Settle();
}

// All at once, as they have piled up while a window started.
void StubLobbyTest::OpenTable(const TableScript& script) {
    Connect();
    P_Table_Enter_Start_INFO entry;
    entry.byte_max_seat = entry.byte_max_player = 6;
    entry.table_no = 12;
    entry.table_name = "Harbour";
    entry.si_no = script.game;
    P_Option_INFO options;
    options.si_no = script.game;
    options._enum_gameLimitTy = _e_game_limit::no_limit;
    // The separator sets off the last two digits: 100'00 is 10000 and 200'00 is 20000.
    options._long_SBlindChip = 100'00;
    options._long_BBlindChip = 200'00;
    P_Table_Data_INFO data;
    if (script.in_hand) data.tableState = _e_table_state_t::CO_STATE_BET_FIRST;
    for (const uint8 place : {kMySeat, uint8(4)}) {
        auto& seat = data.seatDataList.emplace_back();
        seat.byte_seatIdx = place;
        seat.isParticipate = script.in_hand;
        seat.uint_seatState = script.in_hand ? _e_seat_state_t::SD_SITPLAY : _e_seat_state_t::SD_SITDOWN;
        // Seat 2 gets user 77 if the player is seated and 502 if not; seat 4 is always 504. Both
        // seats are taken either way.
        seat.userData.userNo = place == kMySeat && script.seated ? kMe : 500 + place;
        seat.userData.userChip = 9'000'00;
        if (script.in_hand)
            seat.rPCard._list_cardVal = {uint16(table::Card("Ks").Value()),
                                         uint16(table::Card("Kh").Value())};
    }
    const P_Table_Enter_Complete_INFO complete;
    // Sent without a Settle in between, unlike Play, so the window can find them all waiting. The
    // table's entry goes first and the completion last.
    for (const Packet* packet : std::initializer_list<const Packet*>{&entry, &options, &data, &complete}) {
        const Frame frame = *WriteCopy(*packet, kKey, Direction::kToWindow);
        lobby.Broadcast({TypeOfFrame(frame), BodyOfFrame(frame)});
    }
    Settle();
    // Two seconds for the window to work through the opening, then another Settle for what it sent
    // in that time.
    world.StepFor(2);
    Settle();
    ASSERT_TRUE(Table());
    ASSERT_EQ(Table()->IsMyPlayerInTable(), script.seated);
}

}  // namespace pc
