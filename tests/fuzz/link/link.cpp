#include <cstdlib>

#include "pc/link/codec.h"

// The first two bytes choose the message, the rest is its body. What was read must be written and read again
// without change.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    using namespace pc;
    Read({data, size}, Direction::kToLobby);
    if (size < 2) return 0;
    const Row& row = Rows()[(data[0] | data[1] << 8) % Rows().size()];
    const uint32 type_id = row.TypeId();
    Frame frame(sizeof type_id);
    std::memcpy(frame.data(), &type_id, sizeof type_id);
    frame.insert(frame.end(), data + 2, data + size);

    const auto message = Read(frame, row.direction);
    if (!message) return 0;
    const Frame written = Write(row, message->Content(), message->gcKey).value();
    const Message again = Read(written, row.direction).value();
    if (Write(row, again.Content(), again.gcKey) != written) std::abort();
    return 0;
}
