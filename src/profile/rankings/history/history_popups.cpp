/*
 * Three popups that read their parameters, set a title where they have one, and leave the content
 * to a RankHistoryList or HistoryStandings. Each fills itself before the base class shows it.
 */
#include "profile/rankings/history/history_popups.h"

#include "engine/content/terms.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"

namespace rankings {

static const ui::PopupClass<RankHistoryPopup> rank_history_row(ui::PopupType::RankHistoryPopup);
static const ui::PopupClass<PlaceHistoryPopup> place_history_row(ui::PopupType::PlaceHistoryPopup);
static const ui::PopupClass<RankHistoryInfoPopup> history_info_row(ui::PopupType::RankHistoryInfoPopup);

bool RankHistoryPopup::ShowPopup() {
    const studio::QNVariant& bag = GetParam();
    _title->Set(bag.GetString("title") + " " + engine::Terms::Text("common_history"));
    _history->Show(bag.GetInt("type"), bag.GetInt("dtype"), bag.GetInt("ctype"));
    return InstantiatePopup::ShowPopup();
}

// Type 1 takes the title ending in _w, any other type the one ending in _m; the list receives the
// number unchanged.
bool PlaceHistoryPopup::ShowPopup() {
    const int type = GetParam().GetInt("type");
    _title->SetTerm(type == 1 ? "krv_place_ranks_w" : "krv_place_ranks_m");
    _history->ShowVenues(type);
    return InstantiatePopup::ShowPopup();
}

bool RankHistoryInfoPopup::ShowPopup() {
    const auto* period = GetParam().GetObject<std::shared_ptr<const packets::HISTORYLIST_Info>>("info");
    const auto* detail =
        GetParam().GetObject<std::shared_ptr<const packets::KRV_RANKING_DETAIL_HISTORYLIST_RES>>(
            "detail_info");
    // Both objects must be present, or the popup refuses to open. They are shared pointers behind
    // a pointer, hence the double dereference below.
    if (!period || !detail) return false;
    _standings->Show(**period, **detail);
    return InstantiatePopup::ShowPopup();
}

}  // namespace rankings
