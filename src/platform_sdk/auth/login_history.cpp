#include "platform_sdk/auth/login_history.h"

#include "engine/base/files.h"
#include "engine/core/world.h"
#include "engine/data/dates.h"
#include "engine/store/device_keys.h"
#include "engine/store/protected_text.h"
#include "platform_sdk/core/ov.h"
#include "platform_sdk/core/ov_utils.h"

namespace orvane {
namespace {

using engine::Json;

constexpr const char* kFileName = "login_history.json";
constexpr size_t kMostEntries = 10;

std::filesystem::path File() { return engine::DataFolder() / kFileName; }

// Older versions wrote it in the clear.
bool IsPlain(const std::string& text) { return text.starts_with('['); }

// Its key is in a store that hasn't opened: until it does, the file is neither read nor changed.
bool IsLocked() {
    const auto text = engine::DeviceKeys::Locked() ? engine::ReadFile(File()) : std::nullopt;
    return text && !IsPlain(*text) && !engine::Unprotect(kFileName, *text);
}

void Save(const LoginHistory::List& list) {
    if (IsLocked()) return;
    if (list.empty()) return LoginHistory::Clear();
    Json json = Json::array();
    for (const LoginHistoryData& entry : list)
        json.push_back({{"AuthPlatform", std::int32_t(entry.AuthPlatform)},
                        {"PID", entry.PID},
                        {"OrvaneAccessToken", entry.OrvaneAccessToken},
                        {"OrvaneRefreshToken", entry.OrvaneRefreshToken},
                        {"LoginDateUTC", entry.LoginDateUTC}});
    const std::string clear = engine::JsonText(json);
    OVUtils::OrvaneDebug("SaveLoginHistoryFile: " + clear);
    const auto text = engine::Protect(kFileName, clear);
    if (!text || engine::WriteFile(File(), *text, engine::Access::OnlyUser)) return;
    // The old file may hold the very account that was to be forgotten.
    OVUtils::OrvaneWarning("The login history can't be written, and is given up");
    LoginHistory::Clear();
}

// Nothing when the text is no list of whole entries.
std::optional<LoginHistory::List> Read(const std::string& text) {
    const Json json = engine::ReadJson(text);
    if (!json.is_array()) return {};
    OVUtils::OrvaneDebug("LoadLoginHistory: " + engine::JsonText(json));
    LoginHistory::List list;
    for (const Json& entry : json) {
        LoginHistoryData& data = list.emplace_back();
        const auto take = [&](const char* name, auto& target) {
            return entry.is_object() && entry.contains(name) && engine::TakeJson(entry[name], target);
        };
        if (!take("AuthPlatform", data.AuthPlatform) || !take("PID", data.PID) ||
            !take("OrvaneAccessToken", data.OrvaneAccessToken) ||
            !take("OrvaneRefreshToken", data.OrvaneRefreshToken) || !take("LoginDateUTC", data.LoginDateUTC))
            return {};
    }
    return list;
}

template <class Condition>
void RemoveIf(const Condition& condition) {
    LoginHistory::List list = LoginHistory::Load();
    if (std::erase_if(list, condition)) Save(list);
}

}  // namespace

LoginHistory::List LoginHistory::Load() {
    const auto text = engine::ReadFile(File());
    if (!text || IsLocked()) return {};
    const bool plain = IsPlain(*text);
    const auto list = Read(plain ? *text : engine::Unprotect(kFileName, *text).value_or(""));
    if (!list) {
        OVUtils::OrvaneWarning("The login history can't be read, and is given up");
        Clear();
        return {};
    }
    if (plain) Save(*list);
    return *list;
}

void LoginHistory::Add(const UserInfo& user, bool delete_same_player) {
    constexpr Platform kRemembered[] = {Platform::LumBra, Platform::WebFacebook, Platform::WebGoogle,
                                        Platform::WebApple, Platform::WebLine};
    if (std::ranges::find(kRemembered, user.AccessPlatform) == std::end(kRemembered))
        return OVUtils::OrvaneWarning("SaveCurrentLoginHistory Current Platform Not Supported");
    List list = Load();
    if (delete_same_player) std::erase_if(list, [&](const auto& entry) { return entry.PID == user.pid; });
    const auto now = engine::FromTicksSinceYear1(engine::World::Get().clock.UtcTicks());
    list.insert(list.begin(), {ConvertToAuthPlatform(user.AccessPlatform), user.pid, user.OrvaneAccessToken,
                               user.OrvaneRefreshToken, engine::DateText(now, "yyyy-MM-dd HH:mm:ss")});
    if (list.size() > kMostEntries) list.resize(kMostEntries);
    Save(list);
}

void LoginHistory::RemovePlayer(const std::string& pid) {
    RemoveIf([&](const LoginHistoryData& entry) { return entry.PID == pid; });
}
void LoginHistory::RemoveToken(const std::string& access_token) {
    RemoveIf([&](const LoginHistoryData& entry) { return entry.OrvaneAccessToken == access_token; });
}
void LoginHistory::Clear() {
    std::error_code error;
    std::filesystem::remove(File(), error);
}

}  // namespace orvane
