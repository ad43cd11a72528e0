#pragma once

#include <vector>

#include "engine/ui/image.h"

namespace ui {

// Shows one of its sprites on an image, by number or by name.
class SpriteSetter : public engine::Widget {
public:
    int Length() const { return int(_sprites.size()); }
    const engine::Sprite& GetSprite(int index) const { return _sprites.at(size_t(index)); }
    void AddSprite(engine::Sprite sprite);  // unless it has one of that name
    void ChangeSpriteArray(std::vector<engine::Sprite> sprites);

    void Set(int index);  // the first one, for a number that it doesn't have
    void Set(std::string_view name);
    void Clear();

    engine::Ref<engine::Image> _targetImage;

private:
    std::vector<engine::Sprite> _sprites;
    int _index = 0;  // of the last one chosen by name: it is shown of a new list
    EXPOSE(SpriteSetter, _targetImage, _index)
};

}  // namespace ui
