/*
 * A new message gets either a record or a packet, as its row decides.
 */
#include "pc/link/message.h"

#include "net/packets/core/declarations.h"

namespace pc {

// The row supplies the deleter, since the pointer is void. For a copy the pointer is null, and
// unique_ptr then never calls the deleter.
Message::Message(const Row& row) : row(&row), record_(row.record ? row.make() : nullptr, row.destroy) {
    if (!row.record) packet = packets::MakePacket(row.pid, row.direction == Direction::kToLobby);
}

}  // namespace pc
