#pragma once

#include "engine/core/event.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace devtools {

enum class IconType { None, Play, Pause, Time, Info, Tools, Star, Paper, Symbol, Coin, Record, Exit, Strips };

struct DeveloperToolsIcon {
    static engine::Sprite GetIcon(IconType type);
    static IconType GetDefaultDeveloperToolsIconByName(std::string_view id);  // in any letter case
};

enum class SizeType { Min, Max };

// An entry of the overlay's menu. A layout may leave out any of its parts.
class DeveloperToolsMenuItem : public engine::Component {
public:
    void Initialize(const std::string& id, const std::string& itemName, IconType iconType);
    void SetName(const std::string& value);
    void SetIcon(IconType iconType);
    void SetSize(SizeType sizeType);  // small ones show their icon alone
    void SetOn(bool value);
    void OnClickHandler() { OnClick.Raise(ID); }

    engine::Event<const std::string&> OnClick;
    std::string ID;

private:
    bool HasIcon() const { return icon && currentIconType != IconType::None; }

    engine::Ref<engine::Object> textRoot, onTarget;
    engine::Ref<engine::Text> nameText, nameFullText;  // beside an icon, and without one
    engine::Ref<engine::Image> icon;
    IconType currentIconType = IconType::None;
    std::string currentName;
    EXPOSE(DeveloperToolsMenuItem, textRoot, onTarget, nameText, nameFullText, icon, OnClickHandler)
};

}  // namespace devtools
