/*
 * Holds the tabs for the kinds of missions and the beginners' road, and decides which panels show.
 * Open and the tabs record a choice and request data; the board and the road report changes to
 * Refresh, which settles the current tab, redraws tabs and lists, and sets the clock to the
 * nearest end. When that end comes, the player is asked to reload. Tab numbers serve both as
 * indexes into the widget lists and as mission types, so the three have to agree.
 */
#include "missions/board/mission_page.h"

#include "commands/boxes.h"
#include "net/session/way_back.h"
#include "ui/openers/tables.h"

namespace missions {

using Tab = MissionPage::E_MISSION_TAP_TYPE;

static auto Board() { return MissionBoard::Instance(); }
static auto Road() { return BeginnersRoad::Instance(); }

void MissionPage::OnCreated() {
    Board()->Changed.Add(this, &MissionPage::Refresh);
    Road()->Changed.Add(this, &MissionPage::Refresh);
    for (size_t i = 0; i < _missionToggle.size(); ++i)
        _missionToggle[i]->Changed.Add(this, [this, i](bool on) {
            if (on) OnToggled(Tab(i));
        });
    if (_screenSwipe) _screenSwipe->MoveStarted.Add(this, &MissionPage::OnSwiped);
    const auto load_again = [this] {
        // A hidden page loads nothing, as Open will do so when it is shown again.
        if (IsActive()) Open(chosen_);
    };
    session::WayBack::Instance()->Restored.Add(this, load_again);
    engine::Terms::Changed().Add(this, load_again);  // the server names the tickets in the player's language
}

void MissionPage::OnHidden() {
    clock_.Stop();
    // Otherwise the question about reloading could still come up after the page is gone.
    reload_.Stop();
    if (const auto board = Board()) board->Close();  // none while the program quits
}

void MissionPage::Open(Tab tab) {
    // The old end must not strike while new data is on its way; Refresh starts the clock again.
    clock_.Stop();
    chosen_ = tab;
    Board()->Open();
    Road()->Ask();
}

// --- Tabs

bool MissionPage::IsOffered(Tab tab) const {
    if (tab == Tab::SHARKROAD) return Road()->IsOn();
    if (tab == Tab::SPECIAL) return !Board()->Get(_e_mission_type::special).missions.empty();
    return tab == Tab::DAY || tab == Tab::WEEK;
}

void MissionPage::OnToggled(Tab tab) {
    // A swipe or press that leads to the current tab neither redraws nor loads.
    if (tab == current_Tap_Tape) return;
    chosen_ = tab;
    // Drawn first from what is already there; the reply brings another Refresh.
    Refresh();
    if (tab == Tab::SHARKROAD)
        Road()->Ask();
    else
        Board()->Load(_e_mission_type(tab));
}

void MissionPage::OnSwiped(int page) {
    // Page numbers needn't match tab numbers, so the tab is found by its panel.
    const auto shown = _screenSwipe->PageAt(page);
    for (size_t i = 0; i < _tap_main_obj.size(); ++i)
        if (_tap_main_obj[i] == shown) OnToggled(Tab(i));
}

// Side by side, a road that hasn't begun is no more than its line above the lists.
bool MissionPage::HasPanel(Tab tab) const {
    return IsOffered(tab) && !(side_by_side_ && tab == Tab::SHARKROAD &&
                               Road()->GetProceedType() != SharRoad_Proceed_Type::PROCEED);
}

bool MissionPage::IsShown(Tab tab) const {
    if (tab == current_Tap_Tape) return true;
    // Side by side, the day, week and special lists show together, but the road takes the place of
    // all of them: with DAY current, WEEK shows too; with SHARKROAD current, only the road.
    return side_by_side_ && HasPanel(tab) && tab != Tab::SHARKROAD && current_Tap_Tape != Tab::SHARKROAD;
}

void MissionPage::Refresh() {
    if (!IsActive()) return;
    // chosen_ is left alone, so a tab that is offered only after its data arrives still gets its
    // turn at a later refresh.
    current_Tap_Tape = HasPanel(chosen_) ? chosen_ : Tab::DAY;
    RefreshTabs();
    for (const auto& page : _missionListPage) page->RefreshPage();
    clock_.RunTo(CurrentEnd(), [this] { OnPeriodEnded(); });
}

void MissionPage::RefreshTabs() {
    for (size_t i = 0; i < _missionToggle.size(); ++i) {
        const Tab tab = Tab(i);
        const bool current = tab == current_Tap_Tape;
        _missionToggle[i]->Show(IsOffered(tab));
        _missionToggle[i]->SetSilent(current);
        const int waiting =
            tab == Tab::SHARKROAD
                ? Road()->CountWaiting()
                : Board()->Get(_e_mission_type(i)).Count(_e_mission_clear_type::enable_reward);
        // at() throws if the layout has fewer badges or panels than toggles.
        _badge.at(i)->SetActive(waiting > 0);
        _badgeValue.at(i)->SetNumber(waiting);
        engine::Object& panel = *_tap_main_obj.at(i);
        if (!_screenSwipe) {
            panel.SetActive(IsShown(tab));
        } else if (panel.Active() != IsOffered(tab)) {
            // With a pager, each offered panel is a page to swipe to, current or not. The pager is
            // rebuilt only when that set changes.
            panel.SetActive(IsOffered(tab));
            _screenSwipe->Rebuild();
        }
    }
    for (int page = 0; _screenSwipe && page < _screenSwipe->PageCount(); ++page)
        if (_screenSwipe->PageAt(page) == _tap_main_obj.at(size_t(current_Tap_Tape)) &&
            _screenSwipe->Page() != page)
            _screenSwipe->GoTo(page, false);
}

// --- The end of the period

int64 MissionPage::EndOf(Tab tab) const {
    if (tab == Tab::SHARKROAD)
        return Road()->GetProceedType() == SharRoad_Proceed_Type::PROCEED ? Road()->Info().end_date_ : 0;
    return Board()->Get(_e_mission_type(tab)).End();
}

// The first of those that are shown.
int64 MissionPage::CurrentEnd() const {
    // 0 stands for no end and is passed over: ends of 0, 500 and 300 give 300.
    int64 first = 0;
    for (const Tab tab : {Tab::SHARKROAD, Tab::DAY, Tab::WEEK, Tab::SPECIAL})
        if (const int64 end = IsShown(tab) ? EndOf(tab) : 0; end > 0 && (first == 0 || end < first))
            first = end;
    return first;
}

// The player is told once. A server that is late still lists the old missions, and is asked again.
void MissionPage::OnPeriodEnded() {
    if (current_Tap_Tape == Tab::SHARKROAD) return Road()->Ask();
    // Say the end is 500 and told_end_ is 0: the exchange yields 0, and the player is asked. If
    // the clock runs out on 500 again, it yields 500, and the board is just loaded once more.
    if (std::exchange(told_end_, CurrentEnd()) == CurrentEnd()) return Board()->Load();
    reload_.Restart(*this, AskToReload());
}

// A collection that is under way still belongs to the old period.
engine::Routine MissionPage::AskToReload() {
    co_await engine::Until([] { return !Board()->IsCollecting(); });
    const auto reload = ui::Answer(this, [this] {
        // The answer may come after the page was hidden.
        if (IsActive()) Open(Tab::DAY);
    });
    commands::TellTerm("krv_mission_reload_time", reload);
}

void MissionPage::OnClickMissionHelp() { ui::ShowMissionHelpPopup(); }

}  // namespace missions
