#include "ui/content/atlas_manager.h"

#include "engine/base/files.h"

namespace app {

std::optional<SpriteAtlas> AtlasManager::GetAtlas(std::string_view key) {
    if (key.empty()) return {};
    const auto registered = mAddressableAtlasDic.find(key);
    if (registered != mAddressableAtlasDic.end()) return registered->second;
    if (const auto* known = mResourcesAtlasDic.Find(key)) {
        const std::optional<SpriteAtlas> atlas = *known;
        mResourcesAtlasDic.Renew(key);
        return atlas;
    }
    std::error_code error;
    std::optional<SpriteAtlas> atlas;
    if (std::filesystem::is_directory(engine::ContentFolder() / "art" / key, error))
        atlas = SpriteAtlas{std::string(key)};
    mResourcesAtlasDic.Keep(key, atlas);
    return atlas;
}

engine::Sprite AtlasManager::GetSprite(AtlasType type, std::string_view name) {
    const std::optional<SpriteAtlas> atlas = GetAtlas(type);
    return atlas ? atlas->GetSprite(name) : engine::Sprite();
}

void AtlasManager::SetAddressableAtlas(const std::string& key, SpriteAtlas atlas) {
    mAddressableAtlasDic.insert_or_assign(key, std::move(atlas));
}

void AtlasManager::SetTexture(engine::Ref<engine::Image> image, std::string_view key,
                              std::function<void()> done, std::string_view otherwise) {
    if (!image) return;
    engine::Sprite texture = Texture(key);
    if (texture.Empty()) texture = Texture(otherwise);
    if (texture.Empty()) return;
    image->Set(std::move(texture));
    if (done) done();
}

engine::Sprite AtlasManager::Texture(std::string_view key) {
    if (key.empty()) return {};
    if (const engine::Sprite* known = mTexDic.Find(key)) return *known;
    engine::Sprite texture = LoadTexture(engine::ContentPacks::Shared(), key);
    if (!texture.Empty()) mTexDic.Keep(key, texture);
    return texture;
}

// What was registered stays: it holds no pictures, and only the next login would bring it back.
void AtlasManager::Clear() {
    mResourcesAtlasDic.Clear();
    mTexDic.Clear();
}

engine::Sprite LoadTexture(const engine::ContentPacks& content, std::string_view key) {
    const std::shared_ptr<const engine::Asset> asset = content.Find(key);
    if (!asset) return engine::Sprites::Find("textures", key);
    // The engine keeps whatever it loads by name. That is right for drawings, and too much for photos.
    if (asset->file.extension() == ".svg") return asset->AsSprite();
    std::optional<engine::Picture> picture = engine::Picture::Decode(asset->bytes);
    return picture ? engine::Sprite(asset->key, std::move(*picture)) : engine::Sprite();
}

}  // namespace app
