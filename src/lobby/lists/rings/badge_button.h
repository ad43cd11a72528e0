#pragma once

#include <functional>

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace lobby {

// A menu button with a dot for news, and a marker. Under the pointer it shows its title, and an icon of the
// lobby's atlas, "pcicon_...", takes the sprite of the same name with "_red" behind it.
class BadgeButton : public engine::Component {
public:
    enum class BadgeType { NEW, COUNT, NONE };  // the dot says "N", the count, or nothing

    // In place of all listeners that code has added. Hides the dot.
    void InitButton(std::function<void()> callback);
    void ResetData();
    // The dot shows only with a count above 0.
    void SetBadge(bool isActive, int count, BadgeType badgeType, bool isGray = false);
    void SetAchievementBadge(bool isActive, int count, BadgeType badgeType);  // white, and counts further
    void SetIcon(bool isActive);
    void SetSpecial(bool) {}  // special news have the same dot as any other

    void OnCreated() override;
    void OnHidden() override { Hover(false); }

private:
    void FindParts();
    void ShowDot(bool isActive, int count, BadgeType badgeType, int most);
    void Hover(bool over);

    engine::Ref<engine::Image> _img_badge;  // a white dot
    engine::Ref<engine::Text> _text_count;
    engine::Ref<engine::Object> _img_icon, _goTitle;
    engine::Ref<engine::Image> _imgIcon;  // else the one on _img_icon
    engine::Ref<engine::Button> _button;  // else the one on this object
    engine::Sprite own_, lit_;            // the icon's two looks, while the pointer is over it
    EXPOSE(BadgeButton, _img_badge, _text_count, _img_icon, _goTitle, _imgIcon, _button)
};

}  // namespace lobby
