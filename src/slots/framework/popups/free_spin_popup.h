#pragma once

#include "engine/ui/text.h"
#include "slots/framework/popups/feature_popup.h"

namespace slots {

ENUM(FreeSpinTextType, int32, Text = 0, TextList = 1, VisibleToggle = 2, None = 100)

// Free spins begin. Closes on start, or when the time is up.
class FreeSpinPopup : public FeaturePopup {
public:
    void Initialize(int32 freeSpinCount, bool enableAutoClose, bool useVibrate, bool muteBgm);
    void OnTimesUp() override { Close(); }

    std::string beginSound;  // its fanfare, for which all other sounds are turned down

private:
    void ShowCount(const std::string& count);
    void SetFreepinText(const std::string& count);

    FreeSpinTextType freeSpinTextType = FreeSpinTextType::Text;
    engine::Ref<engine::Text> freeSpinCountText;
    // A character on each label, in a row about the middle that climbs.
    std::vector<engine::Ref<engine::Text>> freespinTextList;
    float freespinTextWidth = 100, freespinTextVerticalSpace = 10;
    float freespinTextOffset = 0;  // of the whole row
    std::string freespinTextPrefix = "+";
    engine::Ref<engine::Object> visibleToggle;  // has a child for each count, by its name
    EXPOSE(FreeSpinPopup, beginSound, freeSpinTextType, freeSpinCountText, freespinTextList,
           freespinTextWidth, freespinTextVerticalSpace, freespinTextOffset, freespinTextPrefix,
           visibleToggle)
};

class ExtraSpinPopup : public FreeSpinPopup {
public:
    void Initialize(int32 extraSpinCount, bool muteBgm) {
        FreeSpinPopup::Initialize(extraSpinCount, true, false, muteBgm);
    }
    EXPOSE(ExtraSpinPopup)
};

}  // namespace slots
