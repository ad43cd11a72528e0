#pragma once

#include "slots/framework/bar/numbers/set_number.h"
#include "slots/framework/popups/feature_popup.h"

namespace slots::machine1082 {

// What the free game has won. The first press ends the count, the second closes.
class ResultWinPopup1082 : public FeaturePopup {
public:
    void SetInfo(int64 win, int32 spinNum, bool enableAutoClose);
    void OnTimesUp() override { Close(); }

private:
    void OnClickCloseButton();

    engine::Ref<SetNumberPlayer> totalWinText;
    engine::Ref<engine::Text> spinNumText;
    std::string beginSound;
    engine::CallId countEnds = 0;
    EXPOSE(ResultWinPopup1082, totalWinText, spinNumText, beginSound, OnClickCloseButton)
};

}  // namespace slots::machine1082
