#pragma once

namespace pc {

// Puts this process's PCTableWindow and its link behind the port table::Window, or takes them out again.
void ConnectTablePort(bool connect);

}  // namespace pc
