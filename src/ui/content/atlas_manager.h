#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/content/content_packs.h"
#include "engine/ui/image.h"
#include "studio/singleton.h"
#include "ui/content/atlas_type.h"
#include "ui/content/newest_few.h"

namespace app {

// A folder of pictures.
struct SpriteAtlas {
    std::string folder;
    engine::Sprite GetSprite(std::string_view name) const { return engine::Sprites::Find(folder, name); }
};

// Pictures by atlas and name, and large ones ("textures") by their key alone.
//
//     mIcon->Set(AtlasManager::Instance()->GetSprite(AtlasType::KRV_06_inbox, "icon_check"));
//     AtlasManager::Instance()->SetTexture(mBackground, "shop_singleitem_gold_3");
class AtlasManager : public studio::QNMonoSingleton<AtlasManager> {
public:
    // Textures of the shop. {0} is the item's picture number.
    static constexpr std::string_view STRING_SHOP_ITEM_CARD_FORMAT = "shop_singleitem_card_{0}";
    static constexpr std::string_view STRING_SHOP_ITEM_GOLD_FORMAT = "shop_singleitem_gold_{0}";
    static constexpr std::string_view STRING_SHOP_ITEM_DIA_FORMAT = "shop_singleitem_shop_dia_{0}";
    static constexpr std::string_view STRING_SHOP_ITEM_POKER_FORMAT = "shop_singleitem_shop_poker_{0}";
    static constexpr std::string_view STRING_SHOP_ITEM_TIMECHIP_DIA = "shop_singleitem_timechip_dia";
    static constexpr std::string_view STRING_SHOP_ITEM_TIMECHIP_GOLD = "shop_singleitem_timechip_gold";

    // Nothing when there is none. One that was registered comes before the program's own.
    std::optional<SpriteAtlas> GetAtlas(AtlasType type) { return GetAtlas(AtlasTypeByFileName(type)); }
    std::optional<SpriteAtlas> GetAtlas(std::string_view key);
    // An empty one when the atlas or the picture is missing.
    engine::Sprite GetSprite(AtlasType type, std::string_view name);

    // Downloaded ones.
    void SetAddressableAtlas(const std::string& key, SpriteAtlas atlas);

    // Without such a texture the image shows the one in `otherwise`; without that it stays as it is, and
    // `done` isn't called.
    void SetTexture(engine::Ref<engine::Image> image, std::string_view key, std::function<void()> done = {},
                    std::string_view otherwise = {});

    // Frees what no screen shows. It comes back when it is asked for.
    void Clear();

private:
    engine::Sprite Texture(std::string_view key);

    std::map<std::string, SpriteAtlas, std::less<>> mAddressableAtlasDic;
    NewestFew<std::optional<SpriteAtlas>> mResourcesAtlasDic{10};  // by last use; also what is missing
    NewestFew<engine::Sprite> mTexDic{50};                         // by first use
    EXPOSE(AtlasManager)
};

// A texture from downloaded content, or else from the atlas "textures".
engine::Sprite LoadTexture(const engine::ContentPacks& content, std::string_view key);

}  // namespace app
