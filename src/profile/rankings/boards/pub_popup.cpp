/*
 * Keeps tabs, swiped pages and their screens in step. Tabs and screens are numbered alike, but a
 * page counts just the offered tabs, so offered_ translates between the two. A tapped toggle moves
 * the pager, the pager's MoveStarted calls ChangePanel, and that sets the toggle and loads the
 * screen. SetToggle must have filled offered_ before any page is looked up.
 */
#include "profile/rankings/boards/pub_popup.h"

#include "app/config/game_config.h"
#include "engine/ui/container.h"
#include "profile/rankings/history/rank_history_list.h"
#include "profile/rankings/venues/venue_boards.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_class.h"

namespace rankings {

static const ui::PopupClass<PubPopup> hub_row(ui::PopupType::PubPopup);

void PubPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _screenSwipe->MoveStarted.Add(this, &PubPopup::ChangePanel);
    for (size_t tab = 0; tab < _togglelist.size(); ++tab)
        _togglelist[tab]->Changed.Add(this, [this, tab](bool on) {
            // If the first tab alone is withheld, tab 2 stands at page 1, so the tab's number
            // can't be used as the page.
            const auto page = std::ranges::find(offered_, RANK_TOGGLE_TYPE(tab)) - offered_.begin();
            // Toggles going off are ignored, since the one going on does the moving. A page that
            // is already current needs no move.
            if (on && page != _screenSwipe->Page()) _screenSwipe->GoTo(int(page));
        });
}

bool PubPopup::ShowPopup() {
    // Comes first: the search below and the pager both depend on the tabs offered this time.
    SetToggle(ui::ReadInverted(GetParam(), "israke"), ui::ReadInverted(GetParam(), "isevent"));
    const auto page = std::ranges::find(offered_, RANK_TOGGLE_TYPE(GetParam().GetInt("type")));
    // A requested tab that isn't offered falls back to the first page.
    _screenSwipe->GoTo(page == offered_.end() ? 0 : int(page - offered_.begin()));
    return InstantiatePopup::ShowPopup();
}

// Rake races and events have a tab while there are any.
void PubPopup::SetToggle(bool isRake, bool isEvent) {
    offered_.clear();
    for (size_t i = 0; i < _togglelist.size(); ++i) {
        const auto tab = RANK_TOGGLE_TYPE(i);
        const bool offered = tab == RANK_TOGGLE_TYPE::Lake    ? isRake
                             : tab == RANK_TOGGLE_TYPE::Event ? isEvent
                             : tab == RANK_TOGGLE_TYPE::PLACE ? app::GameConfig::Current().isShowKrvPlace
                                                              : true;
        _togglelist[i]->Show(offered);
        // A withheld screen leaves the layout as well, so that the pager's pages match offered_.
        // The pager is rebuilt once all screens are settled.
        engine::Cell::Of(ScreenOf(tab)).SetIgnored(!offered);
        ScreenOf(tab).SetActive(offered);
        if (offered) offered_.push_back(tab);
    }
    _screenSwipe->Rebuild();
}

// Takes the tab, not the page: withheld screens remain children and keep their places.
engine::Object& PubPopup::ScreenOf(RANK_TOGGLE_TYPE tab) const {
    return _screenSwipe->GetObject().Child(size_t(tab));
}

void PubPopup::ChangePanel(int page) {
    using enum packets::_e_ranking_rank_type;
    // Indexed by the tab's number, so it must keep the order of the tabs. It is read just for
    // screens that hold a Tournament_List_renew.
    constexpr packets::_e_ranking_rank_type kRankTypes[] = {_rake_race_, _mtt_event_, _mtt_, _ring_nlh_,
                                                            _ring_plo_};
    _rank_type = offered_.at(size_t(page));
    _togglelist[size_t(_rank_type)]->SetSilent(true);
    // With five tabs offered, page 2 scrolls the strip to 2 / 4 = 0.5.
    _tabScroll->SetPosition({float(page) / float(offered_.size() - 1), 1});

    engine::Object& screen = ScreenOf(_rank_type);
    // What a screen holds decides what is loaded; a component that it lacks is passed over.
    if (const auto boards = screen.Get<Tournament_List_renew>()) boards->Show(kRankTypes[size_t(_rank_type)]);
    if (const auto venues = screen.Get<VenueBoards>()) venues->Show();
    if (const auto history = screen.Get<RankHistoryList>()) history->ShowEvents();
}

// Tabs without a Tournament_List_renew ignore this.
void PubPopup::RefreshTap() {
    if (const auto boards = ScreenOf(_rank_type).Get<Tournament_List_renew>()) boards->Refresh_List();
}

}  // namespace rankings
