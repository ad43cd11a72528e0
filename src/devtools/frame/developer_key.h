#pragma once

#include <functional>
#include <string>

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace devtools {

// A small key of the overlay's pages: a bet, a speed, a tab, a category. It can be lit, and be one of many.
//
//     DeveloperKey::Make(*gridRoot, "x 2", [this] { SetValue(2); }).SetOn(true);
class DeveloperKey : public engine::Component {
public:
    static DeveloperKey& Make(engine::Object& parent, const std::string& label, std::function<void()> press,
                              const char* layout = "DeveloperKey");

    void SetLabel(const std::string& label);  // scripts press it by that, too
    const std::string& GetLabel() const { return text->Get(); }
    void SetPicture(const engine::Sprite& sprite) { picture->Set(sprite); }
    void SetPress(std::function<void()> call) { press = std::move(call); }
    void SetOn(bool on);
    bool IsOn() const { return isOn; }
    void OnClick() { press(); }

private:
    engine::Ref<engine::Text> text;
    engine::Ref<engine::Image> picture;
    std::function<void()> press = [] {};
    bool isOn = false;
    EXPOSE(DeveloperKey, text, picture, OnClick)
};

}  // namespace devtools
