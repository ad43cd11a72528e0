#include "ui/openers/general.h"
#include "ui/popup/base_popup.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_sample.h"

namespace table {

// A page about the games, opened from the settings. All of it stands in its layout.
class GameInfoPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override {
        PlayOpenSound();
        return InstantiatePopup::ShowPopup();
    }

    EXPOSE(GameInfoPopup)
};

static const ui::PopupClass<GameInfoPopup> game_info_popup_row(ui::PopupType::GameInfo);
static const ui::PopupSample game_info_popup_sample("GameInfoPopup", [] { ui::ShowGameInfoPopup(); });

}  // namespace table
