/*
 * Registers the rows for the connect, version and close requests, which keep what By sets, except
 * that a connect request whose si_no is none isn't sent.
 */
#include "net/packets/game/connection.h"
#include "net/session/request_rule.h"

namespace session {
namespace {

using namespace packets;

const RequestRules connect_rows{
    By<P_Connect_REQ>("conn_P_Connect_REQ").Unless([](const P_Connect_REQ& request) {
        return request.si_no == _e_si_no::none;
    }),
    By<P_Connect_Version_REQ>("conn_P_Connect_Version_REQ"),
    By<P_Close_REQ>("conn_P_Close_REQ"),
};

}  // namespace
}  // namespace session
