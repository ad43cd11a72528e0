#pragma once

#include <string>

#include "net/packets/core/packet.h"
#include "net/packets/shared/errors.h"

namespace sandbox {

class Watcher;

// Of the world: the requests that its tables have refused. A sound client causes none.
struct Refusals {
    int count = 0;
    std::string last;  // the reply's name and its code
};

// Sends the reply with this code, and counts it if it is a refusal. True for a success.
bool Respond(Watcher& to, packets::Packet&& reply, packets::_e_gcs_err_t code = {});

}  // namespace sandbox
