#include "ui/widgets/portraits/pictures.h"

#include "engine/data/encoding.h"
#include "ui/widgets/pictures/web_texture_manager.h"

namespace ui {

using namespace engine;

static bool IsPlainName(std::string_view name) {
    return name.find_first_of("/\\") == name.npos && name.find("..") == name.npos;
}

Sprite BuiltInAvatar(std::string_view name) {
    const Sprite picture = IsPlainName(name) && !name.empty()
                               ? Sprites::Find("avatar", name.substr(0, name.find('.')))
                               : Sprite{};
    return picture.Empty() ? Sprites::Find("avatar", "avata_000") : picture;
}

WebPictures::Load LoadStoredPicture(app::ImageStore store, const std::string& name,
                                    std::function<void(const Sprite&)> done) {
    if (name.empty() || !IsPlainName(name)) {
        done({});
        return {};
    }
    const std::string address = app::GameConfig::Current().Images(store) + UrlEncode(name);
    const auto manager = WebTextureManager::Instance();
    WebPictures& pictures = store == app::ImageStore::user ? manager->portraits : manager->stored;
    return pictures.Get(
        address, WebPictures::FileName(address),
        [done](const Sprite& picture, const std::string&) { done(picture); },
        [done](const std::string&) { done({}); });
}

}  // namespace ui
