#include "devtools/report/report_log.h"

#include <algorithm>

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "engine/base/log.h"
#include "engine/core/world.h"
#include "engine/data/dates.h"
#include "engine/data/encoding.h"

namespace devtools {
namespace {

constexpr std::string_view kCover = "***";
constexpr std::string_view kSecretNames[] = {"token",     "ticket",        "password",    "passwd", "secret",
                                             "signature", "sessionkey",    "session_key", "apikey", "api_key",
                                             "receipt",   "authorization", "cookie"};

char Small(char letter) { return letter >= 'A' && letter <= 'Z' ? char(letter - 'A' + 'a') : letter; }
bool IsOfName(char letter) { return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_'; }

// The end of a value that begins there. A header's value goes to the end of its line.
size_t EndOfValue(std::string_view text, size_t start, bool is_header) {
    if (is_header) return std::min(text.find_first_of("\r\n", start), text.size());
    const char first = start < text.size() ? text[start] : ' ';
    const bool quoted = first == '"' || first == '\'';
    const size_t end = quoted ? text.find(first, start + 1) : text.find_first_of(" \t\r\n,;&}])", start);
    return std::min(end, text.size());
}

void CoverNamed(std::string& text, std::string_view name) {
    const bool is_header = name == "authorization" || name == "cookie";
    for (size_t at = 0;;) {
        const auto found = std::search(text.begin() + ptrdiff_t(at), text.end(), name.begin(), name.end(),
                                       [](char a, char b) { return Small(a) == b; });
        if (found == text.end()) return;
        at = size_t(found - text.begin()) + name.size();
        // "sessionTicket_2" : "abc", token=abc, Ticket [abc]
        size_t start = at;
        while (start < text.size() && IsOfName(text[start])) ++start;
        start = std::min(text.find_first_not_of("\"' \t", start), text.size());
        if (start == text.size() || std::string_view(":=[").find(text[start]) == std::string_view::npos)
            continue;
        start = std::min(text.find_first_not_of(" \t", start + 1), text.size());
        const size_t end = EndOfValue(text, start, is_header);
        const size_t quote = end < text.size() && start < text.size() && text[end] == text[start] ? 1 : 0;
        if (end <= start + quote) continue;
        text.replace(start + quote, end - start - quote, kCover);
        at = start + quote + kCover.size();
    }
}

}  // namespace

ReportLog::ReportLog() {
    listening_ = engine::ListenToLog([this](const engine::LogEvent& event) {
        const engine::UtcTime now = engine::FromTicksSinceYear1(engine::World::Get().clock.UtcTicks());
        if (lines_.size() >= kMostLines) lines_.pop_front();
        lines_.push_back(engine::DateText(engine::ToLocal(now), "HH:mm:ss ") + event.text);
    });
}

std::string ReportLog::Text(std::string_view part) const {
    std::string text;
    for (const std::string& line : lines_)
        if (line.find(part) != line.npos) text += line + '\n';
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
    for (const std::string_view name : kSecretNames) CoverNamed(text, name);
    return text;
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
