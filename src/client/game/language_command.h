#pragma once

#include "client/command_line/script.h"

namespace client {

// "language KO" changes the player's setting and waits for the server's answer, so all windows follow and
// the choice lasts. Where nobody is logged in, it changes the device's language.
ScriptCommand LanguageCommand();

}  // namespace client
