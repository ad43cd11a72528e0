#pragma once

#include "ui/widgets/parts/back_key.h"

namespace settings {

// A panel that slides up over a settings popup to choose something, and down again when that is confirmed.
// Choosing writes nothing: the one who opened it gets the value. The back key closes it without one.
class SlideUpPanel : public engine::Component {
public:
    void OnShown() override;
    void OnHidden() override { back_key_.Release(); }
    void OnLateFrame() override;
    void OnClickConfirm();

protected:
    // The value that was chosen.
    virtual int Chosen() const = 0;
    void Open(std::function<void(int)> done);

private:
    void Close();
    void Slide(float to, std::function<void()> done);

    engine::Ref<engine::Object> _obstacle;  // what lies behind can't be pressed
    engine::Ref<engine::Object> _panel;
    std::function<void(int)> _done;
    bool isClose = false;
    ui::BackKey back_key_;  // taken while it is open, and not closing
    EXPOSE(SlideUpPanel, _obstacle, _panel, OnClickConfirm)
};

}  // namespace settings
