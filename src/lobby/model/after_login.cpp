/*
 * Runs a callback whenever the reply to a successful login arrives, by listening to the dispatcher
 * on the owner's behalf.
 */
#include "lobby/model/after_login.h"

#include "net/packets/lobby/system/login.h"
#include "net/session/network_manager.h"

namespace lobby {

void AfterEachLogin(engine::Component& owner, std::function<void()> renew) {
    session::NetworkManager::Instance()->dispatcher.Arrived.Add(
        &owner, [renew = std::move(renew)](const session::Arrival& arrival) {
            using Login = packets::P_CONN_Login_RES;
            // The id has to be tested before the cast, which checks nothing itself.
            if (arrival.receipt.packet != Login::kPid) return;
            if (Succeeded(static_cast<const Login&>(*arrival.packet).errCd)) renew();
        });
}

}  // namespace lobby
