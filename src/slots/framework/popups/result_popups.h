#pragma once

#include "engine/ui/button.h"
#include "slots/framework/base/numbers/set_number.h"
#include "slots/framework/popups/feature_popup.h"

namespace slots {

// What a feature has brought, counted up unless another popup has just done so. With twoPresses, the first
// press ends the count and the second closes.
class ResultWinPopup : public FeaturePopup {
public:
    virtual void Initialize(int64 coins, bool enableAutoClose, std::function<void()> onShare);
    void SetSpinCount(int32 freeSpins);  // how many it took, where the layout has a place for it
    // Up to the whole amount.
    virtual void Counting(float duration);
    void OnTimesUp() override { Close(); }

protected:
    engine::Ref<engine::Button> share, confirm;
    std::string beginSound;

private:
    void OnConfirm();
    void OnShare();

    engine::Ref<engine::Text> coinsText, spinCountText;
    bool autoCounting = true, useKMB = false;
    float countingDuration = 0.416666f;
    bool twoPresses = false;
    engine::CallId countEnds = 0;  // 0: it shows the whole amount
    std::function<void()> shareAction;
    int64 coins = 0;
    bool isKnown = false;
    EXPOSE(ResultWinPopup, coinsText, spinCountText, share, confirm, autoCounting, useKMB, countingDuration,
           twoPresses, beginSound, OnConfirm, OnShare)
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
