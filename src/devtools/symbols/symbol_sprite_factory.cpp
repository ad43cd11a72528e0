#include "devtools/symbols/symbol_sprite_factory.h"

#include "engine/data/numbers.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/framework/reels/symbol_pool.h"
#include "slots/framework/reels/symbols/symbol_picture.h"
#include "slots/host/play/slot_game_asset.h"

namespace devtools {

// A thumbnail of the machine's preset comes before the picture in its symbol table.
static engine::Sprite SpriteOf(const std::string& id, const std::shared_ptr<const slots::SymbolKind>& kind) {
    const auto& preset = slots::SlotGameAsset::slotPreset;
    const std::string thumbnail = preset ? preset->GetSymbolThumbnail(id) : std::string();
    const size_t slash = thumbnail.find('/');
    if (slash != thumbnail.npos)
        return engine::Sprites::Find(thumbnail.substr(0, slash), thumbnail.substr(slash + 1));
    return slots::SymbolPicture::Of(kind, {96, 96}).plain;
}

SymbolSpriteFactory::SymbolSpriteFactory(const slots::ReelGroup& reelGroup) {
    const engine::Ref<slots::BaseReel> reel = reelGroup.GetReel(0);
    const slots::SymbolTable* table = reel && reel->symbolPool ? reel->symbolPool->Table() : nullptr;
    if (!table) return;
    for (const auto& kind : table->Kinds())
        for (const std::string& id : kind->ids)
            if (engine::ReadNumber<int32_t>(id)) sprites.emplace_back(id, SpriteOf(id, kind));
}

engine::Sprite SymbolSpriteFactory::GetSymbolSprite(const std::string& id) const {
    const auto found = std::ranges::find(sprites, id, [](const auto& entry) { return entry.first; });
    return found == sprites.end() ? engine::Sprite() : found->second;
}

}  // namespace devtools
