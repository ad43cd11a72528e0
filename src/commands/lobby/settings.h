#pragma once

namespace commands {

// The player's consents, as the account platform knows them, and the language chosen last on this device hold
// over the settings that the lobby server keeps: it gets new ones where they differ. Nothing happens until it
// has sent its own, which does the same.
void ReconcileSettings();

}  // namespace commands
