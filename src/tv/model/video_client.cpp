/*
 * Asks the video platform over HTTP and hands the parsed answer to a callback. Both lookups of
 * VideoClient go through AskPlatform, which turns a failed request into an empty Json, so they
 * tell failure by the shape of the answer alone. VideoDetails sits on top: it takes the id out of
 * a link, answers from its map where it can, and otherwise asks a new client and keeps what was
 * found.
 */
#include "tv/model/video_client.h"

#include "app/config/deployment.h"
#include "app/config/game_config.h"
#include "engine/base/log.h"
#include "engine/content/terms.h"
#include "engine/http/http.h"
#include "tv/model/video_links.h"

namespace tv {
namespace {

// Without a setting of its own, the host is taken from the address of the banner images: the
// search starts behind the two slashes of the scheme, and the cut comes at the next slash. If no
// slash follows, the whole address stays.
std::string InformationHost() {
    const std::string host = app::DeploymentSetting("videos", "information");
    const std::string& images = app::GameConfig::Current().Images(app::ImageStore::banner);
    return host.empty() ? images.substr(0, images.find('/', images.find("//") + 2)) : host;
}

void AskPlatform(const std::string& path, std::function<void(const engine::Json&)> answer) {
    engine::HttpRequest request = engine::HttpRequest::Get(InformationHost() + "/videos/" + path);
    request.time_limit = 10;
    // The reply comes after this function has returned, so the callback owns its copies of the
    // path and of whom to answer.
    engine::TheHttp().Send(std::move(request), [path, answer = std::move(answer)](const auto& reply) {
        if (!reply.Succeeded()) engine::LogWarning("Video {}: {}", path, reply.error);
        answer(reply.Succeeded() ? engine::ReadJson(reply.body) : engine::Json());
    });
}

}  // namespace

void VideoClient::Find(const std::string& id, Found found) const {
    // The title comes in the player's language.
    const std::string path = fmt::format("{}?lang={}", id, engine::Terms::Current().code);
    AskPlatform(path, [id, found = std::move(found)](const engine::Json& json) {
        auto video = std::make_shared<Video>();
        video->id = id;
        // The chain stops at the first member that is missing. A video with gaps is reported as
        // none, so nobody has to check single fields.
        const bool whole = json.is_object() && engine::TakeMember(json, "title", video->title) &&
                           engine::TakeMember(json, "views", video->views) &&
                           engine::TakeMember(json, "uploaded", video->uploaded) &&
                           engine::TakeMember(json, "seconds", video->seconds);
        found(whole ? video : nullptr);
    });
}

void VideoClient::FindStream(const std::string& id,
                             std::function<void(const std::string& address)> found) const {
    AskPlatform(id + "/streams", [found = std::move(found)](const engine::Json& json) {
        std::string best;
        int best_height = 0;
        // Anything but an array counts as an empty one. The loop is then skipped, and the caller
        // still gets its answer, an empty address.
        for (const engine::Json& stream : json.is_array() ? json : engine::Json::array()) {
            // Declared anew for each stream, so that one with a member missing doesn't inherit it
            // from the stream before.
            bool picture = false, sound = false;
            int height = 0;
            std::string address;
            engine::TakeMember(stream, "picture", picture);
            engine::TakeMember(stream, "sound", sound);
            engine::TakeMember(stream, "height", height);
            engine::TakeMember(stream, "address", address);
            // Of streams with heights 360, 720 without sound and 480, the one with 480 wins.
            // Between equal heights the first stays, and a stream without a height is never taken.
            if (picture && sound && height > best_height) {
                best_height = height;
                best = address;
            }
        }
        found(best);
    });
}

void VideoDetails::Get(packets::int32 vno, const std::string& link, Found found) {
    const std::string id = VideoIdOf(link);
    if (id.empty()) {
        engine::LogWarning("Invalid youtube url: video {}", vno);
        return found({});
    }
    // The language is part of the key because the title depends on it: after a change of language
    // the same video is asked about again.
    const std::pair key(vno, engine::Terms::CurrentIndex());
    // A known video is answered at once, before Get returns, so callers must be ready for the
    // callback during the call.
    if (const auto known = known_->find(key); known != known_->end()) return found(known->second);
    const auto client = std::make_shared<VideoClient>();
    // The callback keeps the client alive until the answer, but holds the map only weakly. If the
    // map is gone by then, the caller still hears back, without a video. A failure isn't stored,
    // so the next call asks again.
    client->Find(id, [key, client, keep = std::weak_ptr(known_), found](std::shared_ptr<const Video> video) {
        const auto known = keep.lock();
        if (!known || !video) return found({});
        // Of two that were under way for the same video, the first one stays.
        found(known->try_emplace(key, YoutubeVideoInfo{client, std::move(video)}).first->second);
    });
}

}  // namespace tv
