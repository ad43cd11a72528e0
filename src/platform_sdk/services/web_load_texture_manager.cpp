#include "platform_sdk/services/web_load_texture_manager.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/core/world.h"
#include "engine/data/dates.h"
#include "engine/data/encoding.h"
#include "engine/data/numbers.h"
#include "engine/http/http.h"
#include "engine/store/preferences.h"

namespace orvane {
namespace {

using engine::Sprite;
using engine::WebPictures;

constexpr const char* kBannersCleared = "clear_web_bannerimage";

constexpr const char* kVersionOf = "CachingImage_";  // before a name, which could else be any preference's
constexpr int kJpegQuality = 75;

struct Cache {
    const char* folder;
    std::vector<const char*> transparent;  // words in the keys of pictures that are kept as PNG

    std::filesystem::path Folder() const { return engine::DataFolder() / folder; }
};
const Cache kBanners{"CachingBannerImage", {"cimg_", "liveevent", "tagicon", "livegroup", "series"}};
const Cache kVersioned{"CachingImage", {"cimg_", "liveevent", "tagicon", "livegroup"}};

// Keys come from servers and name files here.
bool IsFileName(const std::string& key) {
    const bool plain = !key.empty() && key[0] != '.' && std::ranges::none_of(key, [](unsigned char letter) {
        return letter < ' ' || letter == '/' || letter == '\\' || letter == ':';
    });
    if (!plain && !key.empty()) engine::LogWarning("{} is no name of a picture", key);
    return plain;
}

// Empty when the key is no picture's.
std::string_view Ending(const std::string& key) {
    for (const std::string_view ending : {".jpg", ".png"}) {
        if (key.find(ending) != key.npos) return ending;
    }
    return {};
}

// "cimg_12345_3.png" is version 3 of "cimg_12345". A key of another form replaces nothing.
void ReplaceOlderVersion(const std::string& key) {
    const std::string stem = key.substr(0, key.find(Ending(key)));
    const size_t first = stem.find('_');
    const auto version = engine::ReadNumber<std::int32_t>(stem.substr(stem.rfind('_') + 1));
    if (first == stem.npos || !version) return;
    const std::string name = stem.substr(0, stem.find('_', first + 1));
    const int stored = engine::StoredPreferences().GetInteger(kVersionOf + name);
    if (stored == *version) return;
    std::error_code ignored;  // it may never have arrived
    std::filesystem::remove(kVersioned.Folder() / fmt::format("{}_{}{}", name, stored, Ending(key)), ignored);
    engine::StoredPreferences().SetInteger(kVersionOf + name, *version);
}

// All other pictures are kept as JPEG, which takes less room, whatever their name says.
void Store(const Cache& cache, const std::string& key, const Sprite& sprite) {
    const auto in_key = [&](const char* word) { return key.find(word) != key.npos; };
    const bool png = Ending(key) == ".png" && std::ranges::any_of(cache.transparent, in_key);
    const engine::Vec2 size = sprite.NativeSize();
    const engine::Picture picture = sprite.Render(static_cast<int>(size.x), static_cast<int>(size.y));
    engine::WriteFile(cache.Folder() / key, png ? picture.EncodePng() : picture.EncodeJpeg(kJpegQuality));
}

WebPictures::Load Get(WebPictures& pictures, const Cache& cache, const std::string& key,
                      const std::string& url, WebPictures::Loaded loaded, WebPictures::Failed failed = {}) {
    if (const Sprite kept = pictures.Find(key); !kept.Empty()) {
        loaded(kept, key);
        return nullptr;
    }
    const auto arrived = [&cache, loaded = std::move(loaded)](const Sprite& picture, const std::string& key) {
        if (!picture.Empty()) Store(cache, key, picture);
        loaded(picture, key);
    };
    return pictures.Get(url + engine::UrlEncode(key), key, arrived, std::move(failed));
}

}  // namespace

WebLoadTextureManager::WebLoadTextureManager()
    : banners_(kBanners.Folder()), versioned_(kVersioned.Folder()) {}

void WebLoadTextureManager::Initialize() {
    versioned_.Clear();
    ClearBannersMonthly();
}

void WebLoadTextureManager::ClearBannersMonthly() {
    const auto now = engine::FromTicksSinceYear1(engine::World::Get().clock.ServerUtcTicks());
    const auto month = [](engine::UtcTime time) { return engine::DateText(time, "MM"); };
    const auto cleared = engine::ReadDate(engine::StoredPreferences().GetText(kBannersCleared));
    if (cleared && month(*cleared) == month(now)) return;
    if (cleared) banners_.Clear();
    engine::StoredPreferences().SetText(kBannersCleared, engine::DateText(now, "yyyy-MM-dd HH:mm:ss"));
}

WebLoadTextureManager::Load WebLoadTextureManager::LoadTextrue(const std::string& key, const std::string& url,
                                                               std::function<void(const Sprite&)> done) {
    if (!IsFileName(key)) return nullptr;
    return Get(banners_, kBanners, key, url,
               [done = std::move(done)](const Sprite& picture, const std::string&) { done(picture); });
}

WebLoadTextureManager::Load WebLoadTextureManager::LoadTextrueByKey(
    const std::string& key, const std::string& url,
    std::function<void(const Sprite&, const std::string&)> done) {
    if (!done) done = [](const Sprite&, const std::string&) {};  // only for the cache
    if (!IsFileName(key) || Ending(key).empty()) {
        done({}, key);
        return nullptr;
    }
    ReplaceOlderVersion(key);
    return Get(versioned_, kVersioned, key, url, done, [done, key](const std::string&) { done({}, key); });
}

}  // namespace orvane
