#include "pc/lobby/server/request_relay.h"

#include "net/packets/game/connection.h"
#include "net/packets/lobby/ring/joining.h"
#include "net/packets/lobby/slot/slots.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/system/profile.h"
#include "net/packets/lobby/system/social.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/session/receipt.h"
#include "net/session/send.h"
#include "pc/link/messages/tournaments.h"
#include "pc/lobby/server/lobby_views.h"
#include "pc/lobby/server/open_ends.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/server/who_asked.h"
#include "pc/lobby/server/window_handlers.h"
#include "tournament/model/offer.h"

namespace pc {
namespace {

using namespace packets;
using Step = std::function<void(Packet& request, int64 gcKey)>;

// The few requests with more to them than being sent.
struct Extra {
    uint32 id;
    Step before, after;
};

// The reply finds its window by this field, so it holds the sender's true key.
template <class Request, auto field>
Extra KeyIn() {
    return {Request::kPid,
            [](Packet& request, int64 gcKey) { static_cast<Request&>(request).*field = int32(gcKey); }};
}

// The same, but 0 stays: that registration isn't for the window's own table.
template <class Request>
Extra ReEntersAtOwnTable() {
    return {Request::kPid, [](Packet& request, int64 gcKey) {
                auto& key = static_cast<Request&>(request).relay_gc_key;
                if (key > 0) key = int32(gcKey);
            }};
}

List<int64> AskedAbout(const P_Chatting_Send_REQ& request) { return {request.target_user_no}; }
template <class Request>
List<int64> AskedAbout(const Request& request) {
    return request.target_user_nos;
}

template <class Request>
Extra AsksAboutPlayers(WhoAsked& waiting) {
    return {Request::kPid, [&waiting](Packet& request, int64 gcKey) {
                waiting.Note(gcKey, AskedAbout(static_cast<const Request&>(request)));
            }};
}

const Extra kExtras[] = {
    KeyIn<P_User_Img_REQ, &P_User_Img_REQ::gc_key>(),
    KeyIn<P_User_Achievement_REQ, &P_User_Achievement_REQ::gc_key>(),
    KeyIn<P_RingGame_Table_Move_GS_Info_REQ, &P_RingGame_Table_Move_GS_Info_REQ::relay_client_key>(),
    ReEntersAtOwnTable<P_MTT_Registration_REQ>(),
    ReEntersAtOwnTable<P_MTT_Registration_Poker_Chip_REQ>(),
    AsksAboutPlayers<P_Chatting_Send_REQ>(SendChatGCKey),
    AsksAboutPlayers<P_Set_Follower_REQ>(SendFollowGCKey),
    AsksAboutPlayers<P_Set_Block_REQ>(SendBlockGCKey),
    {.id = P_MTT_Registration_Cancel_REQ::kPid,
     .after = [](Packet&, int64 gcKey) { session::SendTo(gcKey, P_Close_REQ{}); }},
    {.id = P_Get_Lobby_Info_REQ::kPid, .after = [](Packet&, int64) { FocusLobby(); }},
    {.id = P_MTT_Tour_Struct_Info_REQ::kPid, .after = [](Packet&, int64) { FocusLobby(); }},
};

// The lobby and a window, or one window twice, must not both buy the same entry.
template <class Request>
bool IsSecondRegistration(uint32 id, const Packet& request) {
    return id == Request::kPid &&
           !tournament::BeginRegistration(static_cast<const Request&>(request).tournament_id, false);
}

constexpr uint32 SegmentOf(uint32 id) { return id >> 16; }

}  // namespace

void RelayRequest(uint32 id, Packet& request, int64 gcKey) {
    if (SegmentOf(id) == SegmentOf(P_SLOT_ENTER_REQ::kPid)) return RelaySlotRequest(request, gcKey);
    if (IsSecondRegistration<P_MTT_Registration_REQ>(id, request) ||
        IsSecondRegistration<P_MTT_Registration_Poker_Chip_REQ>(id, request))
        return void(LobbyServer().SendClient(gcKey, P_Registration_Pending_NOTI_PC{}));

    const Extra* extra = std::ranges::find(kExtras, id, &Extra::id);
    const bool has_extra = extra != std::end(kExtras);
    if (has_extra && extra->before) extra->before(request, gcKey);
    // Quietly: it is the window that waits, and a game server's reply would never take the lobby's cover
    // down.
    const int64 server = SegmentOf(id) < session::kFirstLobbySegment ? gcKey : session::kLobby;
    session::SendRequest(server, request, id, nullptr, true);
    if (has_extra && extra->after) extra->after(request, gcKey);
}

}  // namespace pc
