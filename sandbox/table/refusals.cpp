#include "sandbox/table/refusals.h"

#include <fmt/format.h>

#include "net/packets/core/wire.h"
#include "sandbox/server/replies.h"
#include "sandbox/server/world.h"

namespace sandbox {

bool Respond(Watcher& to, packets::Packet&& reply, packets::_e_gcs_err_t code) {
    const bool succeeded = Succeeded(code);
    if (!succeeded) {
        SetCode(reply, int32_t(code));
        auto& refusals = to.user.world.parts.Get<Refusals>();
        ++refusals.count;
        refusals.last = fmt::format("{} {}", packets::EntryName(packets::Pid(reply.high, reply.low), false),
                                    ToText(code));
    }
    to.Send(reply);
    return succeeded;
}

}  // namespace sandbox
