#pragma once
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/draw/sprite.h"

namespace engine {

struct PictureLimits {
    int64_t most_pixels = 16'000'000;  // one with more is refused
    int longest_side = 0;              // larger ones are kept this small; 0: as they come
    int64_t most_bytes = 64 << 20;     // of the folder; those that came first go first
};

// Pictures from the web, kept in memory or in a folder. They are read, decoded and written away from the main
// thread: a picture that somebody else has chosen costs no frame.
//
//   load_ = pictures.Load(address, [this](const Sprite& picture, const std::string&) {
//   mImage->SetSprite(picture); });
//
// Keep the answered load as a member, one for each place on screen, and reset it in OnHidden: a load that is
// dropped or replaced ends, and its picture never reaches a row that shows something else by now.
class WebPictures {
public:
    using Load = std::shared_ptr<void>;
    using Loaded = std::function<void(const Sprite&, const std::string& key)>;
    using Failed = std::function<void(const std::string& error)>;

    // How a picture is written; as it has come, if there is none of these.
    using Encode = std::string (*)(const std::string& key, const Picture&);

    WebPictures() = default;
    explicit WebPictures(std::filesystem::path folder, PictureLimits limits = {}, Encode encode = nullptr)
        : folder_(std::move(folder)), limits_(limits), encode_(encode) {}
    WebPictures(const WebPictures&) = delete;
    WebPictures& operator=(const WebPictures&) = delete;

    // Exactly one of the callbacks comes, inside the call when the picture is in memory. It is kept under its
    // key: the address, or a file name in the folder.
    [[nodiscard]] Load Get(const std::string& address, const std::string& key, Loaded loaded,
                           Failed failed = {});

    Sprite Find(const std::string& key);  // an empty one when it isn't in memory
    void Clear();

    // A file name for an address: its digest, with the address's own ending.
    static std::string FileName(const std::string& address);

private:
    struct Transfer;
    using Bytes = std::function<std::string()>;             // of the picture's file; called on another thread
    bool Fetch(const std::shared_ptr<Transfer>& transfer);  // false: it has failed already
    void Decode(const std::shared_ptr<Transfer>& transfer, Bytes bytes, bool is_new);
    void Arrive(const std::shared_ptr<Transfer>& transfer, std::optional<Picture> picture, bool is_new);
    void Keep(const Sprite& picture);

    std::filesystem::path folder_;
    PictureLimits limits_;
    Encode encode_ = nullptr;
    std::vector<Sprite> kept_;  // by their names; those used last come last
    std::shared_ptr<WebPictures*> self_ = std::make_shared<WebPictures*>(this);  // for replies after our end
};

}  // namespace engine
