/*
 * Decides which ranking panels are seen and what they load, from the chosen tab and period. Events
 * run one way: a tab opens, ChangeTab sets the period back to the current one, and the opening of
 * that period calls ChangePanel, which swaps the panels and starts the load. A selection in a
 * left-hand list then fills the standings on the right.
 */
#include "pc/lobby/rankings/pc_page_ranking.h"

#include "app/config/game_config.h"
#include "ui/popup/opener.h"

namespace pc {
namespace {

using enum packets::_e_ranking_rank_type;
using Tab = PCPage_Ranking::PCRANK_TOGGLE_TYPE;

const PageClass<PCPage_Ranking> ranking_page(E_PCLOBBY_TYPE::RANKING);

// In the order of the page's tabs.
constexpr struct {
    Tab tab;
    // _none_ where it is never read: ChangePanel picks venues and the event history by their tab.
    packets::_e_ranking_rank_type type;
    bool has_periods;  // finished ones, by the week and the month
} kTabs[] = {
    {Tab::Lake, _rake_race_, false},    {Tab::Event, _mtt_event_, false}, {Tab::TOURNAMENT, _mtt_, true},
    {Tab::RINGGAME, _ring_nlh_, true},  {Tab::Omaha, _ring_plo_, true},   {Tab::PLACE, _none_, true},
    {Tab::EventHistory, _none_, false},
};

// The enum's numbers aren't the positions on the page: Omaha is 6 but stands at 4, and PLACE is 4
// but stands at 5. Each tab that is looked up needs its row in kTabs.
int PlaceOf(Tab tab) {
    return int(std::ranges::find_if(kTabs, [tab](const auto& row) { return row.tab == tab; }) - kTabs);
}

}  // namespace

void PCPage_Ranking::OnCreated() {
    _tabs->Opened.Add(this, [this](int) { ChangeTab(); });
    _periods->Opened.Add(this, [this](int) { ChangePanel(); });
    _boards->BoardSelected.Add(this, [this](const packets::_s_general_ranking_info* board) {
        // A board that hasn't begun has no standings to ask for. The flag tells the empty view
        // whether a board is selected at all: true for a waiting one, false for none.
        if (board && board->status_type != packets::_e_ranking_status_type::_wait_)
            _ranklist_info->Show(packets::int64(board->schedule_id), board->my_rank);
        else
            _ranklist_info->Show_Empty(board != nullptr);
    });
    _history->PeriodSelected.Add(this, [this](const packets::HISTORYLIST_Info* period) {
        period ? _info->Show(*period) : _info->Show_Empty();
    });
}

// The parts below the page are set up after this call, so it begins in the next frame.
void PCPage_Ranking::OnShown() {
    After(
        0,
        [this] {
            // The page may have been closed before that frame.
            if (IsActive()) Show_Rank_Page();
        },
        engine::CallClock::Real);
}

void PCPage_Ranking::OnHidden() { _tabs->Reset(); }

void PCPage_Ranking::Show_Rank_Page() {
    // Visibility is settled before a tab is opened below.
    _tabs->ShowTab(PlaceOf(Tab::Lake), ui::ReadInverted(GetParam(), "israke"));
    _tabs->ShowTab(PlaceOf(Tab::Event), ui::ReadInverted(GetParam(), "isevent"));
    _tabs->ShowTab(PlaceOf(Tab::PLACE), app::GameConfig::Current().isShowKrvPlace);
    const int wanted = GetParam().GetInt("type");
    // "type" holds the enum's number, so 6 opens position 4. A negative one, such as NONE, opens
    // the first position.
    _tabs->Open(wanted >= 0 ? PlaceOf(Tab(wanted)) : 0);
}

void PCPage_Ranking::ChangeTab() {
    _periods->GetObject().SetActive(kTabs[_tabs->Current()].has_periods);
    // Opened even where the periods are hidden, because ChangePanel is reached only through this
    // event.
    _periods->Open(kNow);
}

void PCPage_Ranking::ChangePanel() {
    const auto& tab = kTabs[_tabs->Current()];
    const int period = tab.has_periods ? _periods->Current() : kNow;
    const bool venues = tab.tab == Tab::PLACE;
    // The event history counts as past although it has no periods. Tournaments by the week are
    // past too, while their current period isn't.
    const bool past = tab.tab == Tab::EventHistory || period != kNow;
    // What was shown before must not be asked for again.
    _ranklist_info->Show_Empty(false);
    _info->Show_Empty(false);
    const auto show = [](const auto& panel, bool shown) { panel->GetObject().SetActive(shown); };
    // The flags leave one group active: boards with standings, history with its standings, or one
    // of the two venue panels. PLACE by the month, for example, shows _venueHistory alone.
    show(_boards, !venues && !past);
    show(_ranklist_info, !venues && !past);
    show(_history, !venues && past);
    show(_info, !venues && past);
    show(_venues, venues && !past);
    show(_venueHistory, venues && past);

    // The venue test comes first, then the event history, because neither has a ranking type for
    // the calls further down.
    if (venues)
        past ? _venueHistory->ShowVenues(period) : _venues->Show();
    else if (tab.tab == Tab::EventHistory)
        _history->ShowEvents();
    else if (past)
        _history->Show(int(tab.type), period, tab.type == _mtt_ ? 0 : -1);
    else
        _boards->Show(tab.type);
}

}  // namespace pc
