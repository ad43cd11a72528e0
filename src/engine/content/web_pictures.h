#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/draw/sprite.h"

namespace engine {

// Pictures from the web, kept in memory or in a folder.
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

    WebPictures() = default;
    explicit WebPictures(std::filesystem::path folder) : folder_(std::move(folder)) {}
    WebPictures(const WebPictures&) = delete;
    WebPictures& operator=(const WebPictures&) = delete;

    // Exactly one of the callbacks comes, inside the call when the picture is kept already. It is kept under
    // its key: the address, or a file name in the folder.
    [[nodiscard]] Load Get(const std::string& address, const std::string& key, Loaded loaded,
                           Failed failed = {});

    Sprite Find(const std::string& key);  // an empty one when it isn't kept
    void Clear();

    // A file name for an address: its digest, with the address's own ending.
    static std::string FileName(const std::string& address);

private:
    struct Transfer;
    void Keep(const std::string& key, const Sprite& picture, const std::string& bytes);

    std::filesystem::path folder_;
    std::map<std::string, Sprite> kept_;
    std::shared_ptr<WebPictures*> self_ = std::make_shared<WebPictures*>(this);  // for replies after our end
};

}  // namespace engine
