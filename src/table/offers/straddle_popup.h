#pragma once

#include "table/offers/time_left_bar.h"
#include "table/screen/table_popup_base.h"
#include "table/screen/table_popup_controller.h"

namespace table {

// Before the deal: a straddle, or all in without a look at the cards. Closing and the time's end send
// nothing.
class StraddlePopup : public TablePopupBase, public UpdatablePopup {
public:
    void Update(const studio::QNVariant& bag) override;
    void OnCreated() override;

private:
    bool Fill() override;
    void UpdateUIAmount();
    void Answer(int32 action, int64 amount);

    void OnClickStraddleButton();
    void OnClickNolookButton();
    void OnClickCloseButton() { ClosePopup(); }

    engine::Ref<engine::Button> _btnStaddle;
    engine::Ref<engine::Text> _textStraddle, _textNolook;
    engine::Ref<TimeLeftBar> _timeLeft;
    int64 mStraddleValue = 0;
    int64 mNolookValue = 0;

    EXPOSE(StraddlePopup, _btnStaddle, _textStraddle, _textNolook, _timeLeft, OnClickStraddleButton,
           OnClickNolookButton, OnClickCloseButton)
};

}  // namespace table
