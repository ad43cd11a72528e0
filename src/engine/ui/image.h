#pragma once
#include "engine/draw/sprite.h"
#include "engine/ui/widget.h"

namespace engine {

bool ParseSetting(std::string_view text, SpriteLook::Fill& setting);
std::string PrintSetting(SpriteLook::Fill setting);

// A picture. Layouts name it as "atlas/name"; an unknown one shows nothing.
class Image : public Widget {
public:
    void Set(Sprite sprite);
    void Set(std::string_view atlas, std::string_view name);
    void Clear() { Set(Sprite()); }
    const Sprite& GetSprite() const { return picture_; }
    const std::string& SpriteName() const { return picture_.Name(); }

    void SetNativeSize() { GetObject().SetSize(picture_.NativeSize()); }
    void SetTint(Color tint) { tint_ = tint; }
    Color Tint() const { return tint_; }
    void SetGrey(bool grey) { grey_ = grey; }
    void SetGlow(bool glow) { glow_ = glow; }
    // The part of the picture that is shown, 0 to 1, growing in the way that the layout says.
    void SetShown(float part) { shown_ = part; }
    float Shown() const { return shown_; }
    void SetFillWay(SpriteLook::Fill way) { fill_ = way; }

    std::optional<Wish> WantsWidth() override;
    std::optional<Wish> WantsHeight(float width) override;
    void OnDraw(Canvas& canvas) override;
    void OnFilled() override;
    void OnCopied(const Component& from) override;

private:
    std::string sprite_;
    Sprite picture_;
    Color tint_;
    bool grey_ = false;
    float shown_ = 1;
    SpriteLook::Fill fill_ = SpriteLook::Fill::Right;
    float corner_ = 0;        // cuts the corners round; a large one makes a circle
    bool stretched_ = false;  // fills the area, whatever the picture's own proportions
    bool glow_ = false;       // adds its light to what lies behind
    EXPOSE(Image, sprite_, tint_, grey_, shown_, fill_, corner_, stretched_, glow_)
};

}  // namespace engine
