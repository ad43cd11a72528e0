#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

namespace devtools {

// The program's last lines of log, and every packet, for a report. It begins with the program, so that it
// holds what has led to the fault.
class ReportLog {
public:
    static constexpr size_t kMostLines = 5000, kLongestLine = 4000;

    static ReportLog& OfProgram();
    void Add(std::string line);
    // One line for each message, with every secret covered.
    std::string Text() const { return Text({""}); }
    std::string PacketLines() const;  // sent and received

private:
    ReportLog();
    std::string Text(const std::vector<std::string_view>& parts) const;

    std::deque<std::string> lines_;
    std::shared_ptr<void> listening_;
};

// Covers these texts, and whatever has a name such as "token" or "password".
std::string CoverSecrets(std::string text, const std::vector<std::string>& secrets = {});
// The player's own, which may stand anywhere.
std::vector<std::string> KnownSecrets();

}  // namespace devtools
