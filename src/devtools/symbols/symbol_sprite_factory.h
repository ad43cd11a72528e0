#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/draw/sprite.h"

namespace slots {
class ReelGroup;
}

namespace devtools {

// What the symbols of a machine look like, by their ids and in their order.
class SymbolSpriteFactory {
public:
    SymbolSpriteFactory() = default;
    explicit SymbolSpriteFactory(const slots::ReelGroup& reelGroup);

    engine::Sprite GetSymbolSprite(const std::string& id) const;  // empty for an unknown one
    const std::vector<std::pair<std::string, engine::Sprite>>& All() const { return sprites; }

private:
    std::vector<std::pair<std::string, engine::Sprite>> sprites;
};

}  // namespace devtools
