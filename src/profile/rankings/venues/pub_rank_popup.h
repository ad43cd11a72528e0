#pragma once

#include "engine/core/routine.h"
#include "engine/ui/input_field.h"
#include "engine/ui/toggle.h"
#include "profile/rankings/model/venue_schedules.h"
#include "profile/rankings/standings/moved_list.h"
#include "profile/rankings/venues/item_pub_rank_info.h"
#include "ui/openers/enums.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/parts/countdown.h"
#include "ui/widgets/parts/paged_list.h"

namespace rankings {

// The rankings of venues and of their players, by the week or the month: one period at a time, from the one
// that runs back to the first. While a period runs, the rows in view are renewed when the server's have
// changed.
class PubRankPopup : public ui::InstantiatePopup {
public:
    using RANK_TOGGLE_TYPE = ui::enums::PubRankPopup::RANK_TOGGLE_TYPE;
    using TIME_TOGGLE_TYPE = ui::enums::PubRankPopup::TIME_TOGGLE_TYPE;

    bool ShowPopup() override;
    void NowUpdate();  // a period has begun

    void OnCreated() override;
    void OnFrame() override;

private:
    using Reply = packets::P_PUB_Rank_List_RES;

    void SetKind(RANK_TOGGLE_TYPE who, TIME_TOGGLE_TYPE time);
    void OnTabs();
    void ShowTexts();
    // --- Periods
    void Make_Schedule_List(std::function<void()> then = {});
    void Go(int steps);
    void OnClickPrebtn() { Go(-1); }
    void OnClickBackbtn() { Go(1); }
    void Set();
    void SetRemainTime(const VenueSchedules::Schedule* schedule);
    // --- Rows
    packets::P_PUB_Rank_List_REQ PageRequest(int page, int size) const;
    void Get_List();
    void OnList(const Reply& reply);
    void ShowTopThree();
    void Get_My_RankInfo();
    void ShowOwn(const VenueRow* own);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    // --- Renewing them
    engine::Routine Update_RankList(packets::uint64 first_rank, packets::uint64 last_rank);
    void Replace(const std::vector<VenueRow>& renewed);
    // --- Search
    void OnClick_SearchIcon();
    void OnClickBack();
    void OnSearch();
    engine::Ref<engine::Object> OnGetFoundByIndex(engine::ListView& list, int index);

    engine::Ref<engine::Text> _title, _timeline_title, _limittime_text, _prize_text, _tooltip_prize;
    engine::Ref<engine::Toggle> _pubToggle, _playerToggle, _monthToggle, _weekToggle;
    engine::Ref<engine::Widget> _preButton, _backButton, _search_box_btn, _searchPanel, _toprank_obj;
    std::vector<engine::Ref<ItemPubRankInfo>> _RankInfoTop3;
    engine::Ref<ItemPubRankInfo> _myrank;
    engine::Ref<ui::PagedList> _rows, _found;
    engine::Ref<engine::InputField> _search_input;

    VenueKind _list_rank_type = VenueKind::place_month;
    bool _isHistory = false;
    packets::uint64 _cur_schedule_id = 0;
    VenueSchedules schedules_;
    std::vector<VenueRow> rows_;   // as they came, without a gap
    std::vector<VenueRow> shown_;  // those behind the third
    std::vector<VenueRow> found_;
    int _list_page = 0;  // the last one that has come
    bool _isLive = false;
    packets::int64 _checkUpdateTime = 0;  // Unix seconds; then the server has other rows
    MovedList moves_;
    ui::Countdown countdown_{*this};
    engine::RoutineSlot listing_, page_, own_, search_;
    EXPOSE(PubRankPopup, _title, _timeline_title, _limittime_text, _prize_text, _tooltip_prize, _pubToggle,
           _playerToggle, _monthToggle, _weekToggle, _preButton, _backButton, _search_box_btn, _searchPanel,
           _toprank_obj, _RankInfoTop3, _myrank, _rows, _found, _search_input, OnTabs, OnClickPrebtn,
           OnClickBackbtn, OnClick_SearchIcon, OnClickBack, OnSearch)
};

}  // namespace rankings
