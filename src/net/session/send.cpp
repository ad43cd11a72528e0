/*
 * Carries one request from Send to the wire. Its row decides whether it goes out at all, then
 * whether a window hands it to the lobby process or this process writes it and stores the reply's
 * handler. Both ways end alike: watchers see the packet, the row's follow-up runs, and the overlay
 * may come up.
 */
#include "net/session/send.h"

#include <map>
#include <stdexcept>
#include <typeindex>

#include "net/session/network_manager.h"
#include "net/session/packet_seen.h"
#include "net/session/session_host.h"

namespace session {
namespace {

// Without a handler an empty one is stored, which ousts the handler of an earlier call for the
// same reply.
void StoreHandler(Dispatcher& dispatcher, const RequestRule& rule, const Handler* handler) {
    if (rule.reply == 0) return;
    if (rule.restores)
        dispatcher.Restore(rule.reply);
    else
        dispatcher.Store(handler ? *handler : Handler{.reply = rule.reply}, rule.seconds > 0);
}

// A relayed request shows it only if tables alone relay it: a row with kTable | kPopup shows none.
bool ShowsOverlay(const RequestRule& rule, Role role, bool relays) {
    if (relays) return rule.relayed == kTable;
    return rule.on_pc || role == Role::phone;
}

}  // namespace

bool DeclareWay(const std::type_info& reply, WayToWait way) {
    // Local, so that it exists whenever another file's static initialization gets here first.
    static std::map<std::type_index, WayToWait> ways;
    if (ways.emplace(reply, way).first->second == way) return true;
    throw std::logic_error(std::string("one request waits in turn, and another with a handler, for ") +
                           reply.name());
}

void SendRequest(int64 gc_key, packets::Packet& request, packets::uint32 id, const Handler* handler,
                 bool quiet) {
    const RequestRule& rule = FindRequestRule(id, handler != nullptr);
    if (handler && handler->reply != rule.reply)
        throw std::logic_error(std::string(rule.name) + " has another reply than its handler takes");
    if (rule.skipped && rule.skipped(request)) return;

    const Role role = Host().GetRole();
    // The shift binds first: a popup tests 1 << 3, which is kPopup.
    const bool relays = rule.relayed & 1 << int(role);
    if (relays) {
        const int64 own_key = gc_key == kLobby ? LobbyProcess->WindowKey() : gc_key;
        LobbyProcess->Relay(request, rule.key ? rule.key(request) : own_key);
    } else {
        const auto network = NetworkManager::Instance();
        // The follow-up and the overlay are left out too.
        if (!network) return;  // the program is quitting
        if (rule.fill) rule.fill(request);
        network->Write(gc_key, request);
        StoreHandler(network->dispatcher, rule, handler);
    }
    if (PacketSeen.IsConnected()) PacketSeen(request, true);
    if (rule.after) rule.after(request, gc_key);
    if (rule.seconds > 0 && !quiet && ShowsOverlay(rule, role, relays))
        Notices->ShowWait(rule.seconds, rule.image);
}

}  // namespace session
