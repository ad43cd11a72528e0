// The tournaments of one league that is over, for the PC lobby's page of events.
#pragma once

#include "engine/lists/list_view.h"
#include "engine/lists/swipe_pager.h"
#include "lobby/lists/rings/sort_header.h"
#include "lobby/older/history/history_row.h"
#include "ui/popup/base_popup.h"

namespace lobby {

// The selected tournament, on three pages.
class MTT_History_InfoSection : public engine::Component {
public:
    // Returns before the details are shown. Another call during the pause takes the place of this
    // one.
    void OnPage(int32_t id, const std::string& title, int64_t prize);
    // 0 until the first update is through. During a pause it still names the tournament shown
    // before.
    int32_t TournamentID() const { return tournamentID; }

    void OnCreated() override;

private:
    // The title is taken by value: the routine uses it after the pause, when a sort or a new
    // answer may have changed the caller's string.
    engine::Routine DoUpdate(int32_t id, std::string title, int64_t prize);

    engine::Ref<engine::SwipePager> _screenSwipe;
    // In the order of the pager, whose page numbers serve as positions here.
    std::vector<engine::Ref<engine::Object>> _pages;
    // Shown from the start of an update until its texts are set.
    engine::Ref<engine::Object> _dim;
    engine::Ref<engine::Text> _textNumber;
    engine::Ref<ui::Marquee> _textName;
    int32_t tournamentID = 0;
    engine::RoutineSlot update_;
    EXPOSE(MTT_History_InfoSection, _screenSwipe, _pages, _dim, _textNumber, _textName)
};

// The rows of the league, their order and the choice among them.
class MTT_History_ListSection : public engine::Component {
public:
    // Has to come before the first UpdateInfo, which uses the section without a check.
    void SetInfoSection(engine::Ref<MTT_History_InfoSection> section) { info_section_ = section; }
    void UpdateInfo(const packets::KRV_EVENTHISTORY_LIST_RES* info);  // null: it is still on its way
    void SortListByState(bool) { ShowSorted(); }                      // all have the same
    void SortListByTime(bool descending);
    void SortListByBuyIn(bool descending);
    void SortListByPrize(bool descending);
    // Refers to the list itself: a sort or a new answer changes what the caller sees.
    const std::vector<PlayedTournament>& Shown() const { return list_show; }

    void OnCreated() override;
    // With the choice forgotten, the next answer that has rows selects its first one.
    void OnHidden() override { selected_.reset(); }

private:
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    // The index must lie within list_show, or at() throws.
    void Select(int index);
    void ShowSorted() { _loopListView->SetCount(int(list_show.size()), true, true); }

    engine::Ref<engine::ListView> _loopListView;
    engine::Ref<engine::Text> _textNoList;
    engine::Ref<engine::Toggle> toggle_state, toggle_date, toggle_buyin, toggle_prize;
    engine::Ref<MTT_History_InfoSection> info_section_;
    SortHeader header_;
    // In the order shown, so that the index of a row is a position in here.
    std::vector<PlayedTournament> list_show;
    std::optional<int32_t> selected_;  // its number: a position would name another one after sorting
    EXPOSE(MTT_History_ListSection, _loopListView, _textNoList, toggle_state, toggle_date, toggle_buyin,
           toggle_prize)
};

// Holds the list and the details side by side, and ties the one to the other.
class TableListPage_History_Tournament : public engine::Component {
public:
    void OnPage(const packets::KRV_EVENTHISTORY_LIST_RES* info);
    void OnClose() { GetObject().SetActive(false); }
    engine::Ref<MTT_History_ListSection> GetListSection() const { return _listSection; }

    // The info section isn't among the list section's exposed fields, so it is handed over here.
    void OnCreated() override { _listSection->SetInfoSection(_infoSection); }

private:
    engine::Ref<MTT_History_ListSection> _listSection;
    engine::Ref<MTT_History_InfoSection> _infoSection;
    EXPOSE(TableListPage_History_Tournament, _listSection, _infoSection)
};

// Lies hidden in the page of events, and fills what it is given.
class MTT_History_SubPopup : public ui::BasePopupMonoBehaviour {
public:
    // An empty mainTitle leaves the earlier title in place.
    void UpdateInfo(const packets::KRV_EVENTHISTORY_LIST_RES* info, const std::string& mainTitle);
    void ClosePopup() override { DisablePopup(); }

private:
    engine::Ref<engine::Text> _textMainTitle;
    engine::Ref<TableListPage_History_Tournament> _page;
    EXPOSE(MTT_History_SubPopup, _textMainTitle, _page)
};

}  // namespace lobby
