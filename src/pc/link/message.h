#pragma once

#include <memory>

#include "net/packets/core/packet.h"
#include "pc/link/row.h"

namespace pc {

// A message of any type, as the reader makes it.
class Message {
public:
    explicit Message(const Row& row);  // with every field at its default

    // The record of a message of this type, else null.
    template <class Record>
    const Record* As() const {
        return row->record == &packets::TypeOf<Record>::value ? static_cast<Record*>(record_.get()) : nullptr;
    }

    // The record or the packet, for archives.
    void* Content() const { return row->record ? record_.get() : packet.get(); }

    const Row* row;
    std::shared_ptr<packets::Packet> packet;  // this and the key: copies
    int64 gcKey = 0;

private:
    std::unique_ptr<void, void (*)(void*)> record_;
};

}  // namespace pc
