/*
 * Announces a number of free spins with a sound. Initialize hands the count to ShowCount, which
 * writes it on one label, spreads it over several, or picks a ready-made child object.
 */
#include "slots/framework/popups/free_spin_popup.h"

#include "slots/framework/base/sound/sound_player.h"

namespace slots {

void FreeSpinPopup::Initialize(int32 freeSpinCount, bool enableAutoClose, bool useVibrate, bool muteBgm) {
    FeaturePopup::Initialize(enableAutoClose, useVibrate);
    PlaySound(beginSound);
    if (const auto quiet = GetObject().Get<Soundproof>()) {
        quiet->SetEnabled(muteBgm);
        quiet->EndWith(SoundSystem::FindClip(beginSound));
    }
    ShowCount(std::to_string(freeSpinCount));
}

void FreeSpinPopup::ShowCount(const std::string& count) {
    switch (freeSpinTextType) {
        case FreeSpinTextType::Text:
            if (freeSpinCountText) freeSpinCountText->Set(count);
            break;
        case FreeSpinTextType::TextList:
            SetFreepinText(count);
            break;
        case FreeSpinTextType::VisibleToggle:
            if (!visibleToggle) break;
            // A count of 10 shows the child named "10" and hides the others; without such a child,
            // none is seen.
            for (const auto& child : visibleToggle->Children()) child->SetActive(child->Name() == count);
            break;
        case FreeSpinTextType::None:
            break;
    }
}

void FreeSpinPopup::SetFreepinText(const std::string& count) {
    const std::string text = freespinTextPrefix + count;
    // Centres the row: "+10" at width 100 and offset 0 starts at 50 * (1 - 3) = -100, so its
    // letters stand at -100, 0 and 100.
    const float first = freespinTextOffset + freespinTextWidth / 2 * (1 - float(text.size()));
    // Goes by the labels: spare ones are hidden, and characters beyond the last label are left
    // out.
    for (size_t i = 0; i < freespinTextList.size(); ++i) {
        engine::Text& letter = *freespinTextList[i];
        letter.Show(i < text.size());
        if (i >= text.size()) continue;
        letter.Set(text.substr(i, 1));
        letter.GetObject().SetLocalPosition(
            {first + freespinTextWidth * float(i), freespinTextVerticalSpace * float(i)});
    }
}

}  // namespace slots
