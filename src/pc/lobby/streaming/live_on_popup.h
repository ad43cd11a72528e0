#pragma once

#include "engine/ui/text.h"
#include "ui/popup/base_popup.h"

namespace pc {

// Asks before the streaming mode is switched on, or off.
class LiveOnPopup : public ui::InstantiatePopup {
public:
    static constexpr const char* kDontAsk = "NoShow_LiveOnPopup";  // a stored preference: 1 for yes

    bool ShowPopup() override;
    void OnLateFrame() override;

private:
    void OnClickOK();
    void OnClickCheck();

    engine::Ref<engine::Object> _goLiveOn, _goLiveOff, _goCheck;
    engine::Ref<engine::Text> _textOffContents;
    bool _on = true;
    bool _check = false;
    EXPOSE(LiveOnPopup, _goLiveOn, _goLiveOff, _goCheck, _textOffContents, OnClickOK, OnClickCheck)
};

// Ends the streaming mode, and has nothing else to offer.
class StreamingHandClosePopup : public ui::InstantiatePopup {
private:
    void OnClickConfirm();
    EXPOSE(StreamingHandClosePopup, OnClickConfirm)
};

}  // namespace pc
