// What only the slot window hears. The other windows drop it.
#include "app/process_role.h"
#include "net/packets/lobby/slot/slots.h"
#include "net/packets/lobby/system/state.h"
#include "pc/link/messages/lifetime.h"
#include "pc/window/client/handlers.h"
#include "pc/window/client/open_ends.h"

namespace pc::client {
namespace {

using namespace packets;

// Makes the row for one packet type. The scene gets the whole message through a single hook, so it
// must tell the types apart itself. The role is tested when a message arrives, not when the table
// of rows is built.
template <class Content>
Handler ForScene() {
    return OnMessage<Content>([](Message& message) {
        if (app::ProcessRole::IsSlot()) ToSlotScene(message);
    });
}

const Handlers slot_rows{
    ForScene<P_SLOT_ENTER_RES>(),
    ForScene<P_SLOT_BET_RES>(),
    ForScene<P_SLOT_BUYIN_RES>(),
    ForScene<P_SLOT_SPIN_RES>(),
    ForScene<P_SLOT_CHOICE_RES>(),
    ForScene<P_SLOT_SPECIAL_RES>(),
    ForScene<P_SLOT_LEAVE_RES>(),
    ForScene<P_SLOT_UN_PROCEED_INFO>(),
    ForScene<P_SLOT_LOSS_LIMIT_INFO>(),
    ForScene<P_SLOT_DisCon_INFO_PC>(),
    ForScene<P_SLOT_Close_INFO_PC>(),
    OnMessage<P_System_Message_INFO>([](Message& message) {
        // The server's system message goes to the general command instead of the scene. The role
        // test stays, so other windows drop it too.
        if (app::ProcessRole::IsSlot()) RunCommand(message);
    }),
};

}  // namespace
}  // namespace pc::client
