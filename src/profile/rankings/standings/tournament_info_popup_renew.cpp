#include "profile/rankings/standings/tournament_info_popup_renew.h"

#include "profile/rankings/boards/pub_popup.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace rankings {

static const ui::PopupClass<TournamentInfoPopup_renew> ranking_info_row(ui::PopupType::RankingInfoPopup);

bool TournamentInfoPopup_renew::ShowPopup() {
    _standings->Show(GetParam().GetLong("id"), packets::uint32(std::max(GetParam().GetInt("rank"), 0)));
    return InstantiatePopup::ShowPopup();
}

// The own rank may have changed meanwhile, and stands on the card as well.
void TournamentInfoPopup_renew::OnClickClose() {
    if (const auto hub = ui::PopupManager::Instance()->Find<PubPopup>()) hub->RefreshTap();
    ClosePopup();
}

}  // namespace rankings
