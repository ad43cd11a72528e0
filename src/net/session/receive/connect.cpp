/*
 * Lists the receipt rows for packets about connecting, logging in and closing.
 */
#include "net/packets/game/connection.h"
#include "net/session/receipt.h"

namespace session {
namespace {

using namespace packets;

// The command strings keep capitals that the types lack: P_Connect_RES goes with
// Cmd_P_CONNECT_RES.
const Receipts connect_rows{
    On<P_Connect_RES>().Command("Cmd_P_CONNECT_RES").Label("P_CONNECT_RES"),
    On<P_Login_INFO>().Command("Cmd_P_LOGIN_INFO").Label("P_LOGIN_INFO"),
    On<P_Close_RES>().Command("Cmd_P_CLOSE_RES").Label(kBare),
    On<P_Connect_Version_RES>().Drop(),
};

}  // namespace
}  // namespace session
