#pragma once

#include "engine/draw/sprite.h"
#include "slots/framework/reels/symbols/symbol_table.h"

namespace slots {

// An emoji, or "atlas/name".
engine::Sprite FindPicture(const std::string& name);

// The finished pictures of a symbol, made once and kept while anything shows them: moving reels then cost no
// more than plain pictures.
struct SymbolPicture {
    engine::Sprite plain, smear;

    // How far the smeared one reaches past the symbol, above and below.
    static float Smear(engine::Vec2 size) { return 0.15f * std::min(size.y, 1.2f * size.x); }

    static SymbolPicture Of(const std::shared_ptr<const SymbolKind>& kind, engine::Vec2 size);
};

}  // namespace slots
