/*
 * Gives out pictures by key through two caches on the device, one for banners and one for pictures
 * with a version in their name. A key is first checked as a file name, because it names the file
 * in the cache as well as the end of the address. For a versioned picture, the file of the version
 * noted last is then removed before the cache is asked. Initialize empties the versioned cache
 * each time it runs, and the banners when the month has changed by the server's clock.
 */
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

std::filesystem::path BannerFolder() { return engine::DataFolder() / "CachingBannerImage"; }
std::filesystem::path VersionedFolder() { return engine::DataFolder() / "CachingImage"; }

// Keys come from servers and name files here.
bool IsFileName(const std::string& key) {
    // Without separators, colons or a leading dot the key can't lead out of the folder. The
    // letters are unsigned so that the bytes of UTF-8 text from 0x80 up don't count as less than a
    // space.
    const bool plain = !key.empty() && key[0] != '.' && std::ranges::none_of(key, [](unsigned char letter) {
        return letter < ' ' || letter == '/' || letter == '\\' || letter == ':';
    });
    // An empty key is turned down without a warning.
    if (!plain && !key.empty()) engine::LogWarning("{} is no name of a picture", key);
    return plain;
}

// Empty when the key is no picture's.
std::string_view Ending(const std::string& key) {
    for (const std::string_view ending : {".jpg", ".png"}) {
        // The ending may stand anywhere in the key, and ".jpg" is tried first.
        if (key.find(ending) != key.npos) return ending;
    }
    return {};
}

// "cimg_12345_3.png" is version 3 of "cimg_12345". A key of another form replaces nothing.
void ReplaceOlderVersion(const std::string& key) {
    const std::string stem = key.substr(0, key.find(Ending(key)));
    const size_t first = stem.find('_');
    // For "cimg_12345_3.png" the stem is "cimg_12345_3", the version behind the last underscore is
    // 3, and the name up to the second underscore is "cimg_12345".
    const auto version = engine::ReadNumber<std::int32_t>(stem.substr(stem.rfind('_') + 1));
    // A stem like "12" has no underscore, but npos plus 1 is 0, so all of it was read as a
    // version. The first test catches that.
    if (first == stem.npos || !version) return;
    const std::string name = stem.substr(0, stem.find('_', first + 1));
    const int stored = engine::StoredPreferences().GetInteger(kVersionOf + name);
    if (stored == *version) return;
    std::error_code ignored;  // it may never have arrived
    std::filesystem::remove(VersionedFolder() / fmt::format("{}_{}{}", name, stored, Ending(key)), ignored);
    // Noted before the load begins, so that the next change knows which file to remove.
    engine::StoredPreferences().SetInteger(kVersionOf + name, *version);
}

// All other pictures are kept as JPEG, which takes less room, whatever their name says.
std::string Encode(const std::string& key, const engine::Picture& picture,
                   std::initializer_list<const char*> transparent) {
    const auto in_key = [&](const char* word) { return key.find(word) != key.npos; };
    // JPEG has no transparency, so a ".png" key with one of the words stays PNG. "tagicon_1.png"
    // does, while "shop.png" and "tagicon_1.jpg" become JPEG.
    const bool png = Ending(key) == ".png" && std::ranges::any_of(transparent, in_key);
    return png ? picture.EncodePng() : picture.EncodeJpeg(kJpegQuality);
}
std::string EncodeBanner(const std::string& key, const engine::Picture& picture) {
    return Encode(key, picture, {"cimg_", "liveevent", "tagicon", "livegroup", "series"});
}
std::string EncodeVersioned(const std::string& key, const engine::Picture& picture) {
    return Encode(key, picture, {"cimg_", "liveevent", "tagicon", "livegroup"});
}

}  // namespace

WebLoadTextureManager::WebLoadTextureManager()
    : banners_(BannerFolder(), {}, EncodeBanner), versioned_(VersionedFolder(), {}, EncodeVersioned) {}

void WebLoadTextureManager::Initialize() {
    // The version numbers in the preferences stay. That a file is already gone doesn't matter to
    // ReplaceOlderVersion, which ignores a failed removal.
    versioned_.Clear();
    ClearBannersMonthly();
}

void WebLoadTextureManager::ClearBannersMonthly() {
    const auto now = engine::FromTicksSinceYear1(engine::World::Get().clock.ServerUtcTicks());
    const auto month = [](engine::UtcTime time) { return engine::DateText(time, "MM"); };
    const auto cleared = engine::ReadDate(engine::StoredPreferences().GetText(kBannersCleared));
    if (cleared && month(*cleared) == month(now)) return;
    // Without a readable date, as on a first start, nothing is emptied and only the date is noted.
    if (cleared) banners_.Clear();
    engine::StoredPreferences().SetText(kBannersCleared, engine::DateText(now, "yyyy-MM-dd HH:mm:ss"));
}

WebLoadTextureManager::Load WebLoadTextureManager::LoadTextrue(const std::string& key, const std::string& url,
                                                               std::function<void(const Sprite&)> done) {
    // For a bad key the null load is the only sign, as the callback doesn't come.
    if (!IsFileName(key)) return nullptr;
    return banners_.Get(
        url + engine::UrlEncode(key), key,
        [done = std::move(done)](const Sprite& picture, const std::string&) { done(picture); });
}

WebLoadTextureManager::Load WebLoadTextureManager::LoadTextrueByKey(
    const std::string& key, const std::string& url,
    std::function<void(const Sprite&, const std::string&)> done) {
    if (!done) done = [](const Sprite&, const std::string&) {};  // only for the cache
    if (!IsFileName(key) || Ending(key).empty()) {
        // The callback runs before this method returns, so the caller doesn't hold the answered
        // load yet.
        done({}, key);
        return nullptr;
    }
    ReplaceOlderVersion(key);
    return versioned_.Get(url + engine::UrlEncode(key), key, done,
                          [done, key](const std::string&) { done({}, key); });
}

}  // namespace orvane
