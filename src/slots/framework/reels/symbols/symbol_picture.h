#pragma once

#include "engine/draw/sprite.h"
#include "slots/framework/reels/symbols/symbol_table.h"

namespace slots {

// The finished pictures of a symbol, made once and kept while anything shows them: moving reels then cost no
// more than plain pictures.
struct SymbolPicture {
    static constexpr float kSmear =
        0.15f;  // of its height, that the smeared one reaches past the cell on both sides
    engine::Sprite plain, smear;

    static SymbolPicture Of(const std::shared_ptr<const SymbolKind>& kind, engine::Vec2 size);
};

}  // namespace slots
