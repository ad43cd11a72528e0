#include "ui/widgets/parts/sprite_setter.h"

#include "engine/base/log.h"

namespace ui {

using engine::Sprite;

void SpriteSetter::AddSprite(Sprite sprite) {
    if (std::ranges::find(_sprites, sprite.Name(), &Sprite::Name) == _sprites.end())
        _sprites.push_back(std::move(sprite));
}

void SpriteSetter::ChangeSpriteArray(std::vector<Sprite> sprites) {
    _sprites = std::move(sprites);
    Set(_index);
}

void SpriteSetter::Set(int index) {
    _targetImage->Set(_sprites.empty() ? Sprite() : GetSprite(index >= 0 && index < Length() ? index : 0));
}

void SpriteSetter::Set(std::string_view name) {
    const auto sprite = std::ranges::find(_sprites, name, &Sprite::Name);
    if (sprite == _sprites.end()) {
        engine::LogError("Sprite {} is not Found", name);
        return Clear();
    }
    _index = int(sprite - _sprites.begin());
    Set(_index);
}

void SpriteSetter::Clear() {
    _targetImage->Clear();
    _index = 0;
}

}  // namespace ui
