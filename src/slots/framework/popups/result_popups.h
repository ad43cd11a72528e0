#pragma once

#include "engine/ui/button.h"
#include "slots/framework/bar/numbers/set_number.h"
#include "slots/framework/popups/feature_popup.h"

namespace slots {

// What a feature has brought.
class ResultWinPopup : public FeaturePopup {
public:
    virtual void Initialize(int64 coins, bool enableAutoClose, std::function<void()> onShare);
    // Up to the whole amount.
    virtual void Counting(float duration);
    void OnTimesUp() override { Close(); }

protected:
    engine::Ref<engine::Button> share, confirm;

private:
    void OnConfirm();
    void OnShare();

    engine::Ref<engine::Text> coinsText;
    bool autoCounting = true, useKMB = false;
    float countingDuration = 0.416666f;
    std::string beginSound;
    std::function<void()> shareAction;
    int64 coins = 0;
    EXPOSE(ResultWinPopup, coinsText, share, confirm, autoCounting, useKMB, countingDuration, beginSound,
           OnConfirm, OnShare)
};

// It has brought nothing.
class ResultLosePopup : public FeaturePopup {
public:
    void Initialize(int64 coins, bool enableAutoClose);
    void OnTimesUp() override { Close(); }

private:
    std::string beginSound;
    EXPOSE(ResultLosePopup, beginSound)
};

}  // namespace slots
