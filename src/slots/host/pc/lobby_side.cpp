// The PC program's lobby process opens the window of a machine, and asks the server for it.
#include "app/account/account_manager.h"
#include "lobby/home/widgets/links/slot_entry.h"
#include "net/packets/lobby/slot/slots.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/send.h"
#include "pc/lobby/server/open_ends.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "slots/host/play/departure.h"

namespace slots {
namespace {

using namespace packets;

// Each later reply of that kind goes to the same window, as long results come in pieces.
template <class Request, class Reply>
bool Relay(Packet& packet, int64 gcKey) {
    auto* request = dynamic_cast<Request*>(&packet);
    if (!request) return false;
    request->user_no = uint64(app::AccountManager::Instance()->userNumber);
    const auto lobby = pc::PCLobbyNetworkManager::Instance();
    session::Send(*request, lobby.Get(), [lobby, gcKey](const Reply& reply) {
        lobby->SendClient(gcKey, reply);
        if constexpr (std::is_same_v<Reply, P_SLOT_ENTER_RES>)
            if (Succeeded(reply.err)) Departure::Instance()->End();
        // Chips went into the machine, or came back: by entering, from another one.
        if constexpr (requires { reply.after_pokerchip; } || std::is_same_v<Reply, P_SLOT_ENTER_RES>)
            session::SendQuietly(P_Get_Balance_REQ());
    });
    return true;
}

bool RelayLeave(Packet& packet, int64 gcKey) {
    auto* request = dynamic_cast<P_SLOT_LEAVE_REQ*>(&packet);
    if (!request) return false;
    request->user_no = uint64(app::AccountManager::Instance()->userNumber);
    Departure::Instance()->Begin(*request, [gcKey](const P_SLOT_LEAVE_RES* reply) {
        if (reply) pc::PCLobbyNetworkManager::Instance()->SendClient(gcKey, *reply);
    });
    return true;
}

const studio::Receiver relay_requests(pc::RelaySlotRequest, [](Packet& request, int64 gcKey) {
    if (dynamic_cast<P_SLOT_ENTER_REQ*>(&request)) Departure::Instance()->Pause();
    Relay<P_SLOT_ENTER_REQ, P_SLOT_ENTER_RES>(request, gcKey) ||
        Relay<P_SLOT_BET_REQ, P_SLOT_BET_RES>(request, gcKey) ||
        Relay<P_SLOT_BUYIN_REQ, P_SLOT_BUYIN_RES>(request, gcKey) ||
        Relay<P_SLOT_SPIN_REQ, P_SLOT_SPIN_RES>(request, gcKey) ||
        Relay<P_SLOT_CHOICE_REQ, P_SLOT_CHOICE_RES>(request, gcKey) ||
        Relay<P_SLOT_SPECIAL_REQ, P_SLOT_SPECIAL_RES>(request, gcKey) || RelayLeave(request, gcKey);
});

// The machine's number is its window's key.
const studio::Receiver open_window(lobby::OpenSlotWindow, [](const _s_slot_info& machine) {
    if (const auto lobby = pc::PCLobbyNetworkManager::Instance())
        lobby->ExcuteSlotProcess(machine.slot_id, int32(machine.slot_id), machine.slot_title,
                                 machine.slot_vertical);
});

}  // namespace
}  // namespace slots
