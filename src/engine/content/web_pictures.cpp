/*
 * Looks for a picture by key in memory, then in the folder, then on the web, and keeps it for the
 * next time. Get starts a Transfer; the file or Fetch brings the bytes, Decode turns them into a
 * picture on the background thread, and Arrive keeps it and calls back on the main thread. The
 * caller's Load owns the Transfer: requests and follow-ups hold weak pointers, so dropping the
 * Load ends it. `self_` tells them in the same way whether the WebPictures is still there.
 */
#include "engine/content/web_pictures.h"

#include <map>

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
constexpr int64_t kMostKept = 16'000'000;  // pixels in memory of pictures that are on disk, too

int64_t PixelsOf(const Sprite& picture) {
    return static_cast<int64_t>(picture.NativeSize().x) * static_cast<int64_t>(picture.NativeSize().y);
}

// Answers whether it was larger.
bool Shrink(Picture& picture, int longest_side) {
    const int longest = std::max(picture.Width(), picture.Height());
    if (longest_side == 0 || longest <= longest_side) return false;
    // 4000 by 3000 with a longest side of 1000 becomes 1000 by 750. The floor of 1 keeps a thin
    // one, 4000 by 2, from getting a side of 0.
    const auto side = [&](int length) { return std::max(1, length * longest_side / longest); };
    picture = picture.Resampled(side(picture.Width()), side(picture.Height()));
    return true;
}

void LimitFolder(const std::filesystem::path& folder, int64_t most_bytes) {
    std::error_code none;
    std::multimap<std::filesystem::file_time_type, std::filesystem::path, std::greater<>> newest_first;
    for (const auto& file : std::filesystem::directory_iterator(folder, none))
        newest_first.emplace(file.last_write_time(none), file.path());
    // From the newest on, sizes are taken off what is allowed: of 100, files of 60, 30 and 20
    // leave 40, 10 and -10, so the third goes, and older ones after it.
    for (const auto& [time, file] : newest_first) {
        most_bytes -= static_cast<int64_t>(std::filesystem::file_size(file, none));
        if (most_bytes < 0) std::filesystem::remove(file, none);
    }
}

}  // namespace

// One picture on its way. Lives as long as somebody waits for it.
struct WebPictures::Transfer {
    std::string address, key;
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
        // Taken out before the call, so a second Fail finds nothing to call, also when the
        // callback itself leads to one.
        if (const Failed call = std::exchange(failed, nullptr)) call(error);
    }
};

WebPictures::Load WebPictures::Get(const std::string& address, const std::string& key, Loaded loaded,
                                   Failed failed) {
    if (const Sprite kept = Find(key); !kept.Empty()) {
        loaded(kept, key);
        return nullptr;
    }
    const auto transfer =
        std::make_shared<Transfer>(Transfer{address, key, std::move(loaded), std::move(failed)});
    std::error_code none;
    const bool on_disk = !folder_.empty() && std::filesystem::is_regular_file(folder_ / key, none);
    if (!on_disk) return Fetch(transfer) ? transfer : nullptr;
    Decode(
        transfer, [file = folder_ / key] { return ReadFile(file).value_or(""); }, false);
    return transfer;
}

bool WebPictures::Fetch(const std::shared_ptr<Transfer>& transfer) {
    if (!transfer->address.starts_with("https://") && !transfer->address.starts_with("http://")) {
        transfer->Fail("no web address");
        return false;
    }
    const std::weak_ptr<Transfer> waiting = transfer;
    HttpRequest request = HttpRequest::Get(transfer->address);
    request.on_progress = [waiting](int64_t so_far, int64_t total) {
        const auto still = waiting.lock();
        if (still && std::max(so_far, total) > kMostBytes) still->Fail("too large");
    };
    transfer->request =
        TheHttp().Send(std::move(request), [waiting, self = std::weak_ptr(self_)](const HttpReply& reply) {
            const auto still = waiting.lock();
            const auto pictures = self.lock();
            if (!still || !pictures) return;
            still->request = 0;
            if (!reply.Succeeded()) return still->Fail(reply.error);
            (*pictures)->Decode(
                still, [bytes = reply.body] { return bytes; }, true);
        });
    return true;
}

void WebPictures::Decode(const std::shared_ptr<Transfer>& transfer, Bytes bytes, bool is_new) {
    const auto picture = std::make_shared<std::optional<Picture>>();
    // Copies what it needs but not the transfer, whose callbacks have to stay on the main thread.
    // `folder` is empty for a picture that came from disk, so that one isn't written again.
    const auto work = [picture, bytes = std::move(bytes), limits = limits_, encode = encode_,
                       key = transfer->key, folder = is_new ? folder_ : ""] {
        const std::string read = bytes();
        *picture = Picture::Decode(read, limits.most_pixels);
        if (!*picture) return;
        const bool shrunk = Shrink(**picture, limits.longest_side);
        if (folder.empty()) return;
        // The first that applies is written: the encoder's output, a new PNG if the size was
        // changed, else the bytes as they came.
        const std::string kept = encode ? encode(key, **picture) : shrunk ? (*picture)->EncodePng() : read;
        if (!kept.empty() && WriteFile(folder / key, kept)) LimitFolder(folder, limits.most_bytes);
    };
    const std::weak_ptr<Transfer> waiting = transfer;
    InBackground(work, [waiting, picture, is_new, self = std::weak_ptr(self_)] {
        const auto still = waiting.lock();
        const auto pictures = self.lock();
        if (still && pictures) (*pictures)->Arrive(still, std::move(*picture), is_new);
    });
}

void WebPictures::Arrive(const std::shared_ptr<Transfer>& transfer, std::optional<Picture> picture,
                         bool is_new) {
    if (!picture && is_new) return transfer->Fail("no picture");
    // Fetch decodes with `is_new` set, so a second failure ends in Fail and can't come round here
    // again.
    if (!picture) return void(Fetch(transfer));  // the file is damaged
    Sprite sprite = Find(transfer->key);         // another load of the same one may have been faster
    if (sprite.Empty()) Keep(sprite = Sprite(transfer->key, std::move(*picture)));
    transfer->loaded(sprite, transfer->key);
}

Sprite WebPictures::Find(const std::string& key) {
    const auto found = std::ranges::find(kept_, key, &Sprite::Name);
    if (found == kept_.end()) return {};
    // Moves it to the back, as Keep drops from the front: asking for the first of a, b, c leaves
    // b, c, a.
    std::rotate(found, found + 1, kept_.end());
    return kept_.back();
}

void WebPictures::Keep(const Sprite& picture) {
    kept_.push_back(picture);
    if (folder_.empty()) return;
    // Counts from the newest back: with three of 6,000,000 pixels, the oldest brings the sum to
    // 18,000,000, over the limit, and base() makes the erase take it and what lies before it.
    // Without a folder nothing is dropped, since there is no file to read it from again.
    int64_t pixels = 0;
    const auto first = std::find_if(kept_.rbegin(), kept_.rend(), [&](const Sprite& kept) {
        return (pixels += PixelsOf(kept)) > kMostKept;
    });
    kept_.erase(kept_.begin(), first.base());
}
void WebPictures::Clear() {
    kept_.clear();
    std::error_code error;
    if (!folder_.empty()) std::filesystem::remove_all(folder_, error);
}

std::string WebPictures::FileName(const std::string& address) {
    // A name like a.jpg?size=2 has the extension .jpg?size=2, which isn't one of the three, so the
    // file gets .png.
    std::string ending = FoldCase(std::filesystem::path(address).extension().string());
    if (ending != ".png" && ending != ".jpg" && ending != ".jpeg") ending = ".png";
    return ToHex(Sha256(address)) + ending;
}

}  // namespace engine
