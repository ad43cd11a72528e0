#pragma once

#include <vector>

#include "engine/ui/text.h"
#include "ui/popup/base_popup.h"

namespace app {

// The service protects its players from playing too much, in steps. This tells the player about a step, who
// confirms it, takes a self-check or reads the rules; from the fourth on, the client closes.
class UppPopup_KRV : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void SetStep(int step);

private:
    void OnClickConfirm();
    void OnClickCancle();
    void OnClickTest();
    void OnClickInternet();

    void SendStep();
    std::string LimitText() const;

    engine::Ref<engine::Object> _goUppUI, _goAbuseUi;
    std::vector<engine::Ref<engine::Object>> _goStep;
    engine::Ref<engine::Text> _textUsedTime_Step2, _textUsedMoney_Step2, _textUsedTime_Step3,
        _textUsedMoney_Step3;
    engine::Ref<engine::Text> _textLimitMonth, _textLimitGameTime, _textLimitMonth5Step,
        _textLimitGameTime5Step;
    engine::Ref<engine::Object> _goBtnTypeSingle, _goBtnTypedual;
    engine::Ref<engine::Object> _layoutElement;  // what the steps stand in
    int _Step = 0, _Hour = 0, _Min = 0, _Money = 0;
    uint8_t _MonthLimit = 0;
    std::string _LimitGameTime;
    EXPOSE(UppPopup_KRV, _goUppUI, _goAbuseUi, _goStep, _textUsedTime_Step2, _textUsedMoney_Step2,
           _textUsedTime_Step3, _textUsedMoney_Step3, _textLimitMonth, _textLimitGameTime,
           _textLimitMonth5Step, _textLimitGameTime5Step, _goBtnTypeSingle, _goBtnTypedual, _layoutElement,
           OnClickConfirm, OnClickCancle, OnClickTest, OnClickInternet)
};

}  // namespace app
