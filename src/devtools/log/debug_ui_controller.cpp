/*
 * Keeps every added line and rebuilds the whole text from them, joined by line breaks.
 */
#include "devtools/log/debug_ui_controller.h"

namespace devtools {

void DebugUIController::OnFirstRun() {
    listDebugMsg.clear();
    text->Clear();
}

void DebugUIController::AddLog(const std::string& message) {
    listDebugMsg.push_back(message);
    text->Set(fmt::format("{}", fmt::join(listDebugMsg, "\n")));
}

}  // namespace devtools
