#include "platform_sdk/services/web_load_texture_manager.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/core/world.h"
#include "engine/data/dates.h"
#include "engine/http/http.h"
#include "engine/store/preferences.h"

namespace orvane {
namespace {

using engine::Sprite;

constexpr const char* kBannersCleared = "clear_web_bannerimage";

std::filesystem::path VersionedFolder() { return engine::DataFolder() / "CachingImage"; }

// Keys come from servers and name files here.
bool IsFileName(const std::string& key) {
    const bool plain = !key.empty() && key[0] != '.' && std::ranges::none_of(key, [](unsigned char letter) {
        return letter < ' ' || letter == '/' || letter == '\\' || letter == ':';
    });
    if (!plain && !key.empty()) engine::LogWarning("{} is no name of a picture", key);
    return plain;
}

// "cimg_12345" for "cimg_12345_3.png". Nothing when the key is no picture's.
std::string NameWithoutVersion(const std::string& key) {
    const std::string ending = std::filesystem::path(key).extension().string();
    if (ending != ".jpg" && ending != ".png") return {};
    const size_t second = key.find('_', key.find('_') + 1);
    return key.substr(0, std::min(second, key.size() - ending.size()));
}

}  // namespace

WebLoadTextureManager::WebLoadTextureManager()
    : banners_(engine::DataFolder() / "CachingBannerImage"), versioned_(VersionedFolder()) {}

void WebLoadTextureManager::OnCreated() {
    versioned_.Clear();
    ClearBannersMonthly();
}

void WebLoadTextureManager::ClearBannersMonthly() {
    const auto now = engine::FromTicksSinceYear1(engine::World::Get().clock.ServerUtcTicks());
    const auto month = [](engine::UtcTime time) { return engine::DateText(time, "yyyy-MM"); };
    const auto cleared = engine::ReadDate(engine::StoredPreferences().GetText(kBannersCleared));
    if (cleared && month(*cleared) == month(now)) return;
    if (cleared) banners_.Clear();
    engine::StoredPreferences().SetText(kBannersCleared, engine::DateText(now, "yyyy-MM-dd HH:mm:ss"));
}

WebLoadTextureManager::Load WebLoadTextureManager::LoadTextrue(const std::string& key, const std::string& url,
                                                               std::function<void(const Sprite&)> done) {
    if (!IsFileName(key)) return nullptr;
    return banners_.Get(
        url + engine::UrlEncode(key), key,
        [done = std::move(done)](const Sprite& picture, const std::string&) { done(picture); });
}

WebLoadTextureManager::Load WebLoadTextureManager::LoadTextrueByKey(
    const std::string& key, const std::string& url,
    std::function<void(const Sprite&, const std::string&)> done) {
    const std::string name = IsFileName(key) ? NameWithoutVersion(key) : "";
    if (name.empty()) {
        done({}, key);
        return nullptr;
    }
    std::string& latest = latest_[name];
    std::error_code ignored;  // it may never have arrived
    if (!latest.empty() && latest != key) std::filesystem::remove(VersionedFolder() / latest, ignored);
    latest = key;
    return versioned_.Get(url + engine::UrlEncode(key), key, done,
                          [done, key](const std::string&) { done({}, key); });
}

}  // namespace orvane
