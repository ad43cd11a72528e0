#include "table/popups/community_popup.h"

#include "table/screen/popup_kinds.h"
#include "ui/popup/popup_class.h"

namespace table {

static const ui::PopupClass<CommunityPopup> community_popup_row(ui::PopupType::Community);

// Both pickers are filled at once, so that a swipe never uncovers an empty page.
bool CommunityPopup::Fill() {
    PlayOpenSound();
    _goEmojiErrorUI->SetActive(false);
    _emojiTap->InitWithGCKey(mGCKey);
    _emojiTap->refreshEmojiWithGCKey(mGCKey);
    _chatBubbleTap->InitWithGCKey(mGCKey);
    _chatBubbleTap->reFreshWithGCKey(mGCKey);
    return true;
}

void CommunityPopup::ShowEmojiErrorUI() {
    _goEmojiErrorUI->SetActive(true);
    CancelCalls("error");
    After(
        2, [this] { _goEmojiErrorUI->SetActive(false); }, engine::CallClock::Real, "error");
}

}  // namespace table
