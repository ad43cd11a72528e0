#include "platform_sdk/webview/own_connection.h"

#include <fmt/format.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <fstream>
#include <sstream>
#include <string>

namespace orvane {
namespace {

// As the system's lists write it: "0100007F:1F90".
std::string Listed(const sockaddr_in& address) {
    return fmt::format("{:08X}:{:04X}", address.sin_addr.s_addr, ntohs(address.sin_port));
}

}  // namespace

bool IsOwnConnection(int socket) {
    sockaddr_in here{}, there{};
    socklen_t size = sizeof here;
    if (getsockname(socket, reinterpret_cast<sockaddr*>(&here), &size) != 0) return false;
    size = sizeof there;
    if (getpeername(socket, reinterpret_cast<sockaddr*>(&there), &size) != 0) return false;
    // The second list has programs that take the newer kind of socket for all addresses.
    for (const char* list : {"/proc/net/tcp", "/proc/net/tcp6"}) {
        std::ifstream lines(list);
        for (std::string line; std::getline(lines, line);) {
            std::istringstream fields(line);
            std::string number, local, remote, state, queues, timer, tries;
            uid_t user = 0;
            fields >> number >> local >> remote >> state >> queues >> timer >> tries >> user;
            if (fields && local.ends_with(Listed(there)) && remote.ends_with(Listed(here)))
                return user == geteuid();
        }
    }
    return false;
}

}  // namespace orvane
