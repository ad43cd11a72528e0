#include "pc/lobby/server/reply_routes.h"

#include "app/game_setting_manager.h"
#include "commands/pc_windows.h"
#include "missions/model/completed.h"
#include "net/packets/game/hand.h"
#include "net/packets/game/tournament.h"
#include "net/packets/lobby/slot/slots.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/missions.h"
#include "net/packets/lobby/system/social.h"
#include "net/packets/lobby/system/state.h"
#include "net/packets/lobby/tournament/blinds_and_prizes.h"
#include "net/packets/lobby/tournament/details.h"
#include "net/packets/lobby/tournament/pick_and_go.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/packets/lobby/tournament/sit_and_go.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/server/who_asked.h"
#include "tournament/model/offer.h"

namespace pc {
namespace {

using namespace packets;
using commands::Command;

struct Route {
    uint32 id;
    std::function<bool(PCLobbyNetworkManager&, const Command&)> send;
};

// The lobby's own screens get the packet too.
template <class P>
Route Also(std::function<void(PCLobbyNetworkManager&, const P&)> send) {
    return {P::kPid, [send](PCLobbyNetworkManager& lobby, const Command& command) {
                return send(lobby, *command.Info<P>()), false;
            }};
}

template <class P>
Route ToAll() {
    return Also<P>([](PCLobbyNetworkManager& lobby, const P& info) { lobby.Broadcast(info); });
}

// By the packet's result code. Such a refusal is shown in the lobby, and no window hears of it.
using Goes = bool (*)(_e_lcs_err_t);

bool UnlessRefused(_e_lcs_err_t code) { return Succeeded(code); }

template <class P>
Route ToTournament(Goes goes = nullptr) {
    return Also<P>([goes](PCLobbyNetworkManager& lobby, const P& info) {
        if (goes && !goes(_e_lcs_err_t(info.errCd))) return;
        for (const int64 gcKey : lobby.records.GetConnnectIDListFromTournamentID(info.tour_no))
            lobby.SendClient(gcKey, info);
    });
}

template <class P>
void SendToTable(PCLobbyNetworkManager& lobby, const P& info) {
    lobby.SendClient(lobby.records.GetGCKeyFromTableNo(uint32(info.table_no)), info);
}

template <class P>
Route ToTable() {
    return Also<P>(SendToTable<P>);
}

template <class P>
Route ToTable(Goes goes) {
    return Also<P>([goes](PCLobbyNetworkManager& lobby, const P& info) {
        if (goes(_e_lcs_err_t(info.errCd))) SendToTable(lobby, info);
    });
}

List<int64> PlayersNamedIn(const P_Chatting_Send_RES& reply) { return {reply.target_user_no}; }
template <class Reply>
List<int64> PlayersNamedIn(const Reply& reply) {
    List<int64> players;
    for (const auto& result : reply.results) players.push_back(result.target_user_no);
    return players;
}

// A re-entry that was refused is told at the table that has asked for it. The lobby itself asks with no key.
template <class Reply>
Route RefusalToWhoAsked() {
    return {Reply::kPid, [](PCLobbyNetworkManager& lobby, const Command& command) {
                const Reply& reply = *command.Info<Reply>();
                if (Succeeded(reply.errCd) || !lobby.SendClient(reply.relay_gc_key, reply)) return false;
                tournament::EndRegistration(reply.tour_no);
                return true;
            }};
}

// The reply of a request that the lobby's own window has sent stays there.
template <class P>
Route ToWhoAsked(WhoAsked& waiting, bool every_window = false) {
    return {P::kPid, [&waiting, every_window](PCLobbyNetworkManager& lobby, const Command& command) {
                const int64 gcKey = waiting.Take(PlayersNamedIn(*command.Info<P>()));
                if (gcKey == 0) return false;
                if (every_window)
                    lobby.Broadcast(*command.Info<P>());
                else
                    lobby.SendClient(gcKey, *command.Info<P>());
                return true;
            }};
}

void SendTicketCheck(PCLobbyNetworkManager& lobby, const P_Buyin_Ticket_Check_RES& reply) {
    if (!Succeeded(reply.errCd)) return;
    const int64 gcKey = lobby.records.GetGCKeyFromTableNo(uint32(reply.table_no));
    lobby.SendClient(gcKey != -1 ? gcKey : lobby.records.GetGCKeyFromTournamentID(reply.tour_no), reply);
}

// A window sends the whole document with each change: with an old one it would undo the others' changes.
// After a refusal it gets the one in force, and lets the player save again.
void SendSettings(PCLobbyNetworkManager& lobby, const P_Setting_Change_RES& reply) {
    if (Succeeded(reply.errCd)) return lobby.Send_P_Setting_Change_RES_PC(reply.settingData);
    const auto in_force = app::GameSettingManager::Instance()->GetSettingData();
    lobby.Send_P_Setting_Change_RES_PC(engine::JsonText(in_force));
}

// It belongs to a hand, and so waits behind that hand's packets. What no table has seen, the lobby tells.
bool QueueSharkNotice(PCLobbyNetworkManager&, const Command& command) {
    const auto notice = command.Info<P_Mission_Shark_Complete_NTF>();
    if (notice->gc_key_ < 1) return false;
    missions::RefreshMissions();
    commands::PcWindows::OfLobby()->PassOn(Command(notice, notice->gc_key_));
    return true;
}

const Route kRoutes[] = {
    ToWhoAsked<P_Set_Follower_RES>(SendFollowGCKey),
    ToWhoAsked<P_Set_Block_RES>(SendBlockGCKey),
    ToWhoAsked<P_Chatting_Send_RES>(SendChatGCKey, true),
    RefusalToWhoAsked<P_MTT_Registration_RES>(),
    RefusalToWhoAsked<P_MTT_Registration_Poker_Chip_RES>(),
    {P_Mission_Shark_Complete_NTF::kPid, QueueSharkNotice},

    Also<P_Setting_Change_RES>(SendSettings),
    ToAll<P_Live_Event_Info_RES>(),
    ToAll<P_Get_Balance_RES>(),  // also when nothing has changed: a window waits for any sign of the server

    ToTournament<P_MTT_InGame_Info_RES>(),  // a refusal too: the window asks until it has a reply
    ToTournament<P_MTT_Blinds_Start_RES>([](_e_lcs_err_t code) { return code == _e_lcs_err_t::no_error; }),
    ToTournament<P_MTT_InGame_Change_INFO>(),
    ToTournament<P_MTT_InGame_Ranking_Change_INFO>(),
    ToTournament<P_MTT_Prize_Change_INFO>(),
    ToTournament<P_MTT_InGame_Tables_Change_INFO>(),
    ToTournament<P_MTT_InGame_Tables_Detail_Change_INFO>(),

    ToTable<P_SNG_Detail_Change_INFO>(),
    ToTable<P_SNG_Prize_Change_INFO>(),
    ToTable<P_SNG_Ranking_Change_INFO>(),
    ToTable<P_SNG_Blinds_RES>(UnlessRefused),
    ToTable<P_PNG_Detail_Change_INFO>(),
    ToTable<P_PNG_Prize_Change_INFO>(),
    ToTable<P_PNG_Ranking_Change_INFO>(),
    ToTable<P_PNG_Blinds_RES>(UnlessRefused),
    ToTable<P_Tour_Apply_INFO>(),
    Also<P_Buyin_Ticket_Check_RES>(SendTicketCheck),
};

constexpr uint32 kStandings[] = {P_TGM_Player_Info::kPid, P_TGM_Rank_INFO::kPid, P_TGM_Reward_NOTI::kPid};

uint32 IdOf(const Packet& packet) { return Pid(packet.high, packet.low); }

}  // namespace

bool RouteLobbyPacket(PCLobbyNetworkManager& lobby, const Command& command) {
    const Route* route = std::ranges::find(kRoutes, IdOf(*command.Info<Packet>()), &Route::id);
    return route != std::end(kRoutes) && route->send(lobby, command);
}

void SendTablePacket(PCLobbyNetworkManager& lobby, const Packet& packet, int64 gcKey) {
    if (IdOf(packet) == P_Select_INFO::kPid) lobby.has_gone_on.insert(gcKey);
    if (std::ranges::count(kStandings, IdOf(packet)) == 0) return void(lobby.SendClient(gcKey, packet));
    for (const int64 key : lobby.records.GetSameTournamentGCKeyList(gcKey)) lobby.SendClient(key, packet);
}

}  // namespace pc
