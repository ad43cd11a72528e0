// Other players' pictures.
#include "app/process_role.h"
#include "app/signal_manager.h"
#include "commands/command_row.h"
#include "net/packets/lobby/system/profile.h"

namespace commands {
namespace {

using namespace packets;

// For whoever asked: a table's window, a table, or the lobby. Each screen takes the portraits of its own
// players.
void OnUserImages(const P_User_Img_RES& reply) {
    PcWindows* windows = PcWindows::OfLobby();
    if (windows && reply.gc_key != 0) return windows->Send(reply, reply.gc_key);
    app::SignalManager::Instance()->EmitGetUserImg(reply.datas);
}

const Rows portrait_rows{For<P_User_Img_RES>().SilentErrors().Does(OnUserImages)};

}  // namespace
}  // namespace commands
