#include "devtools/report/report_log.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "engine/base/log.h"
#include "engine/data/dates.h"
#include "engine/data/encoding.h"
#include "net/packets/core/log_text.h"
#include "net/session/packet_seen.h"
#include "platform_sdk/core/secrets.h"

namespace devtools {
namespace {

constexpr std::string_view kCover = "***", kSent = "▶Send", kReceived = "◀Recv";

const studio::Receiver packet_seen(session::PacketSeen, [](const packets::Packet& packet, bool sent) {
    ReportLog::OfProgram().Add(fmt::format("{} {}", sent ? kSent : kReceived, packets::LogText(packet)));
});

}  // namespace

ReportLog& ReportLog::OfProgram() {
    static ReportLog log;
    return log;
}

static ReportLog& begins_with_the_program = ReportLog::OfProgram();

ReportLog::ReportLog() {
    listening_ = engine::ListenToLog([this](const engine::LogEvent& event) { Add(event.text); });
}

// A machine's result can fill pages.
void ReportLog::Add(std::string line) {
    const auto now = std::chrono::time_point_cast<engine::Ticks>(std::chrono::system_clock::now());
    if (line.size() > kLongestLine) line.resize(kLongestLine);
    if (lines_.size() >= kMostLines) lines_.pop_front();
    lines_.push_back(engine::DateText(engine::ToLocal(now), "HH:mm:ss ") + line);
}

std::string ReportLog::PacketLines() const { return Text({kSent, kReceived}); }

std::string ReportLog::Text(const std::vector<std::string_view>& parts) const {
    std::string text;
    for (const std::string& line : lines_)
        if (std::ranges::any_of(parts, [&](std::string_view part) { return line.find(part) != line.npos; }))
            text += line + '\n';
    return CoverSecrets(std::move(text), KnownSecrets());
}

std::string CoverSecrets(std::string text, const std::vector<std::string>& secrets) {
    constexpr size_t kShortest = 4;  // a shorter one would cover half of the log
    for (const std::string& secret : secrets) {
        for (const std::string& form : {secret, engine::UrlEncode(secret)}) {
            if (form.size() < kShortest) continue;
            for (size_t at = text.find(form); at != text.npos; at = text.find(form, at + kCover.size()))
                text.replace(at, form.size(), kCover);
        }
    }
    return orvane::MaskSecrets(text);
}

std::vector<std::string> KnownSecrets() {
    using Launcher = app::LauncherAccount;
    const auto account = app::AccountManager::Instance();
    return {account->sessionTicket,
            account->sessionKey,
            app::DataManager::Instance()->LOGIN_TK,
            Launcher::LumBraAccessToken,
            Launcher::LauncherSessionTicket,
            Launcher::LauncherPW};
}

}  // namespace devtools
