#pragma once
#include "engine/ui/button.h"
#include "engine/ui/image.h"

namespace ui {

// The usual button of the screens: it grows a little under the finger, and lets through one click in two
// seconds.
class ButtonEx : public engine::Button {
public:
    // Takes no input and looks it, with all that lies on it.
    void SetDisable(bool isDisable);
    bool IsDisable() const { return !Enabled(); }
    void SetIconImage(std::string_view imgName, bool isNativeSize = false);

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;
    void OnGesture(const engine::Gesture& gesture) override;

protected:
    void OnClick(const engine::Gesture& gesture) override;

private:
    void ShowPressed(bool pressed);

    bool _useClickFX = true;
    float buttonClickDelay = 2;  // seconds of game time; 0 lets all clicks through
    engine::Ref<engine::Object> _goDisable;
    engine::Ref<engine::Image> _imageIcon;
    std::vector<engine::Ref<engine::Image>> _imageAdditional;  // grey out with the button, as the icon does
    engine::Color _colorDisableText{92, 107, 101};

    engine::Vec2 mScaleDefault{1, 1};
    std::vector<engine::Color> mAddImgColorList;  // of its images while it is enabled
    double free_at_ = 0;                          // game time
    EXPOSE(ButtonEx, _useClickFX, buttonClickDelay, _goDisable, _imageIcon, _imageAdditional,
           _colorDisableText)
};

}  // namespace ui
