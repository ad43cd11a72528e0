#pragma once

#include "social/model/records.h"
#include "studio/hook.h"

namespace social {

// The player has marked another one with a colour tag, or written a note: every seat shows it at once, also
// in the PC program's other windows. With `notes` only the mark of a note changes, without it only the tag.
inline studio::Hook<void(int64 user, int32 tag, bool notes, bool has_note)> RefreshTag{
    "GameTableController.RefreshTag"};

}  // namespace social
