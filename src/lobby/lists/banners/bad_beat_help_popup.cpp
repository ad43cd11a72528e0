#include "table/screen/popup_kinds.h"
#include "ui/popup/base_popup.h"
#include "ui/popup/popup_class.h"

namespace lobby {

// The rules of the bad-beat jackpot, all of which stand in its layout.
class BadBeatJackpotHelpPopup : public ui::InstantiatePopup {
    EXPOSE(BadBeatJackpotHelpPopup)
};

static const ui::PopupClass<BadBeatJackpotHelpPopup> bad_beat_help_row(
    ui::PopupType::BadBeatJackpotHelpPopup);

}  // namespace lobby
