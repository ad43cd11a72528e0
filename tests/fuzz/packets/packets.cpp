#include "net/packets/core/declarations.h"
#include "net/packets/core/log_text.h"
#include "net/packets/core/wire.h"

// The first two bytes choose the packet, the rest is its content.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    using namespace packets;
    if (size < 2) return 0;
    const auto& all = Declarations();
    const Declaration& declaration = all[(data[0] | data[1] << 8) % all.size()];
    if (!declaration.make) return 0;

    const std::unique_ptr<Packet> packet(declaration.make());
    size_t index = 0;
    ReadFields(*packet, {data + 2, size - 2}, index);
    LogText(*packet);
    return 0;
}
