#include "devtools/report/report_log.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "engine/base/log.h"
#include "engine/core/world.h"
#include "engine/data/dates.h"
#include "engine/data/encoding.h"
#include "platform_sdk/core/secrets.h"

namespace devtools {
namespace {

constexpr std::string_view kCover = "***";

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
