#pragma once

#include "net/packets/core/types.h"

namespace session {

// What this process is: the client on a phone, or one of the PC program's processes.
enum class Role : packets::uint8 { phone, lobby, table, popup, slot };

// The PC program's windows, as flags.
enum Windows : packets::uint8 {
    kNoWindow = 0,
    kTable = 1 << int(Role::table),
    kPopup = 1 << int(Role::popup),
    kSlot = 1 << int(Role::slot),
    kAnyWindow = kTable | kPopup | kSlot
};

}  // namespace session
