#pragma once

#include "engine/ui/button.h"
#include "table/model/types.h"

namespace table {

// Asks to straddle in the coming hands. It shows what the server has confirmed, not what was pressed.
class StraddleToggle : public engine::Component {
public:
    // Disabled, and seen only at ring tables of a player who has straddles switched on.
    void Init(int64 gcKey);
    void Show(bool isShow);
    void SetDisable(bool isDisable);
    void UpdateUI();
    void CloseToolTip();

private:
    void OnClickToggleButton();

    engine::Ref<engine::Button> _btnToggle;
    engine::Ref<engine::Object> _goOn;
    int64 mGCKey = 0;
    bool mIsDisable = true;
    EXPOSE(StraddleToggle, _btnToggle, _goOn, OnClickToggleButton)
};

}  // namespace table
