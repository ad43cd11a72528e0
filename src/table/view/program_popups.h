#pragma once

#include "ui/popup/popup_kind.h"

namespace table {

// Closes what the program has opened over a table. What the player was doing in the lobby waits for him
// there, boxes stay until they are answered, and so does what he has half written.
void CloseProgramPopups(const ui::PopupKind& spared = ui::PopupType::Unknown);

}  // namespace table
