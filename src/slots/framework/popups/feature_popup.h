#pragma once

#include "slots/framework/popups/popup_behaviour.h"

namespace slots {

// What announces a feature or its result. Its layout has a PopupAutoCloser of type External.
class FeaturePopup : public PopupBehaviour {
public:
    void Initialize(bool enableAutoClose, bool useVibrate);
    void Close() override;
    virtual void OnTimesUp() {}

protected:
    // Once for each showing: a second press closes nothing.
    bool isClosing = false;

private:
    engine::Ref<PopupAutoCloser> popupAutoCloser;
    EXPOSE(FeaturePopup)
};

}  // namespace slots
