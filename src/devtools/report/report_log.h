#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

namespace devtools {

// The program's last lines of log, for a report. It begins when this is made.
class ReportLog {
public:
    static constexpr size_t kMostLines = 5000;

    ReportLog();
    // One line for each message, with every secret covered.
    std::string Text() const { return Text({}); }
    std::string PacketLines() const { return Text("Cmd_P_"); }

private:
    std::string Text(std::string_view part) const;

    std::deque<std::string> lines_;
    std::shared_ptr<void> listening_;
};

// Covers these texts, and whatever has a name such as "token" or "password".
std::string CoverSecrets(std::string text, const std::vector<std::string>& secrets = {});
// The player's own, which may stand anywhere.
std::vector<std::string> KnownSecrets();

}  // namespace devtools
