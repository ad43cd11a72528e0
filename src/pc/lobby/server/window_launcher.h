// The one point at which the lobby starts a process.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "pc/channel/link_message.h"

namespace pc {

class ChildProcesses;

// Answers what `children.Start` answers, which gives the child its token.
using WindowLauncher = std::function<ProcessId(ChildProcesses& children, std::vector<std::string> arguments)>;

// Empty: the running program is started with the arguments. Tests put another program in its place.
inline WindowLauncher LaunchWindow;

}  // namespace pc
