// In the window of a machine, what the lobby process passes on takes the place of the server's packets.
#include "app/signal_manager.h"
#include "engine/core/world.h"
#include "login/scene_manager.h"
#include "net/session/packet_seen.h"
#include "pc/link/message.h"
#include "pc/link/messages/lifetime.h"
#include "pc/window/client/open_ends.h"
#include "slots/host/play/replies.h"
#include "slots/host/scene/krv_slot_scene.h"

namespace slots {
namespace {

using namespace packets;

// True means that the packet is of this kind, even if nobody waits for it. Such a reply is dropped
// here, and the chain in take_message still ends.
template <class Reply>
bool HandOver(const std::shared_ptr<Packet>& packet) {
    const auto reply = std::dynamic_pointer_cast<const Reply>(packet);
    if (!reply) return false;
    if (session::PacketSeen.IsConnected()) session::PacketSeen(*reply, false);
    // The handler stays registered after the call, because a long spin result comes as several
    // replies and each piece must reach the same one.
    const session::Handler& waiting = WaitingForReply<Reply>;
    if (waiting.owner) waiting.call(reply);
    return true;
}

const studio::Receiver fall_silent(pc::client::SilenceSlot, &KRVSlotScene::FallSilent);

const studio::Receiver take_message(pc::client::ToSlotScene, [](const pc::Message& message) {
    const std::shared_ptr<Packet>& packet = message.packet;
    const auto signals = app::SignalManager::Instance();
    // The chain stops at the first kind that fits, so one packet reaches at most one handler.
    if (HandOver<P_SLOT_ENTER_RES>(packet) || HandOver<P_SLOT_BET_RES>(packet) ||
        HandOver<P_SLOT_BUYIN_RES>(packet) || HandOver<P_SLOT_SPIN_RES>(packet) ||
        HandOver<P_SLOT_CHOICE_RES>(packet) || HandOver<P_SLOT_SPECIAL_RES>(packet) ||
        HandOver<P_SLOT_LEAVE_RES>(packet))
        return;
    // Nothing asks for this kind or the next, so no handler waits for them and they go out as
    // signals.
    if (const auto* ended = dynamic_cast<const P_SLOT_UN_PROCEED_INFO*>(packet.get()))
        return signals->EmitSlotUnproceedInfo(*ended);
    if (const auto* limit = dynamic_cast<const P_SLOT_LOSS_LIMIT_INFO*>(packet.get()))
        return signals->EmitSlotLossLimitInfo(*limit);
    if (message.As<pc::P_SLOT_Close_INFO_PC>())
        return app::SceneManager::Instance()->ChangeScene(ui::SceneType::SlotEnd);
    // Looked up for each message that gets this far, not kept: without a scene the message is
    // dropped.
    const auto scene = engine::World::Get().FindFirst<KRVSlotScene>();
    if (scene && message.As<pc::P_SLOT_DisCon_INFO_PC>()) scene->OnServerClosed();
});

}  // namespace
}  // namespace slots
