#pragma once

#include "app/toasts.h"
#include "engine/anim/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace ui {

// A line that fades in and out. It is inactive until it is shown.
class ToastMessage : public engine::Component {
public:
    static constexpr double kActionTime = 0.3;

    void SetInfo(const app::Toast& toast);
    const std::string& Get_Message() const { return _text_message_value->Get(); }
    double OwnTime() const { return own_time_; }  // 0: how long it stands is up to those that wait

    // The way in begins now. The handle is that of the way out.
    virtual void ShowToast();
    virtual engine::TweenHandle HideToast();
    virtual bool IsBroadCast() const { return false; }

    void OnLateFrame() override;

private:
    // From an edge of the screen: 0 is the bottom, 1 the top.
    void PutAt(float edge, float distance);

    engine::Ref<engine::Text> _text_message_value;
    engine::Ref<engine::Image> _icon;
    engine::Ref<engine::Object> line;
    double own_time_ = 0;  // seconds
    EXPOSE(ToastMessage, _text_message_value, _icon, line)
};

}  // namespace ui
