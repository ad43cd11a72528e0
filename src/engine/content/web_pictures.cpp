#include "engine/content/web_pictures.h"

#include "engine/base/crypto.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/main_queue.h"
#include "engine/content/background.h"
#include "engine/data/encoding.h"
#include "engine/data/text.h"
#include "engine/http/http.h"

namespace engine {
namespace {

constexpr int64_t kMostBytes = 16 << 20;

}  // namespace

// One picture on its way. Lives as long as somebody waits for it.
struct WebPictures::Transfer {
    std::string key;
    Loaded loaded;
    Failed failed;
    int request = 0;

    ~Transfer() { Break(); }
    void Break() {
        if (request) TheHttp().Cancel(std::exchange(request, 0));
    }
    void Fail(const std::string& error) {
        Break();
        LogWarning("picture {}: {}", key, error);
        if (const Failed call = std::exchange(failed, nullptr)) call(error);
    }
};

WebPictures::Load WebPictures::Get(const std::string& address, const std::string& key, Loaded loaded,
                                   Failed failed) {
    if (const Sprite kept = Find(key); !kept.Empty()) {
        loaded(kept, key);
        return nullptr;
    }
    const auto transfer = std::make_shared<Transfer>(Transfer{key, std::move(loaded), std::move(failed)});
    if (!address.starts_with("https://") && !address.starts_with("http://")) {
        transfer->Fail("no web address");
        return nullptr;
    }

    const std::weak_ptr<Transfer> waiting = transfer;
    HttpRequest request = HttpRequest::Get(address);
    request.on_progress = [waiting](int64_t so_far, int64_t total) {
        const auto still = waiting.lock();
        if (still && std::max(so_far, total) > kMostBytes) still->Fail("too large");
    };
    transfer->request =
        TheHttp().Send(std::move(request), [waiting, self = std::weak_ptr(self_)](const HttpReply& reply) {
            const auto still = waiting.lock();
            if (!still) return;
            still->request = 0;
            if (!reply.Succeeded()) return still->Fail(reply.error);
            InBackground([waiting, self, bytes = reply.body] {
                PostToMain([waiting, self, bytes, picture = Picture::Decode(bytes)] {
                    const auto still = waiting.lock();
                    if (!still) return;
                    if (!picture || picture->Empty()) return still->Fail("no picture");
                    Sprite sprite;
                    if (const auto pictures = self.lock()) {
                        sprite = (*pictures)->Find(
                            still->key);  // another load of the same one may have been faster
                        if (sprite.Empty())
                            (*pictures)->Keep(still->key, sprite = Sprite(still->key, *picture), bytes);
                    }
                    still->loaded(sprite, still->key);
                });
            });
        });
    return transfer;
}

Sprite WebPictures::Find(const std::string& key) {
    if (folder_.empty()) {
        const auto found = kept_.find(key);
        return found == kept_.end() ? Sprite() : found->second;
    }
    std::optional<Picture> picture;
    if (const auto bytes = ReadFile(folder_ / key)) picture = Picture::Decode(*bytes);
    return picture ? Sprite(key, std::move(*picture)) : Sprite();
}

void WebPictures::Keep(const std::string& key, const Sprite& picture, const std::string& bytes) {
    if (folder_.empty())
        kept_[key] = picture;
    else
        WriteFile(folder_ / key, bytes);
}

void WebPictures::Clear() {
    kept_.clear();
    std::error_code error;
    if (!folder_.empty()) std::filesystem::remove_all(folder_, error);
}

std::string WebPictures::FileName(const std::string& address) {
    std::string ending = FoldCase(std::filesystem::path(address).extension().string());
    if (ending != ".png" && ending != ".jpg" && ending != ".jpeg") ending = ".png";
    return ToHex(Sha256(address)) + ending;
}

}  // namespace engine
