#pragma once

#include "ui/popup/popup_kind.h"

namespace table {

// Closes what the program has opened over a table. What the player was doing in the lobby waits for him
// there, and boxes stay until they are answered.
void CloseProgramPopups(const ui::PopupKind& spared = ui::PopupType::Unknown);

}  // namespace table
