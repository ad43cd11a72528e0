/*
 * Stands between the server's list pushes and the carousel's pages. A page that comes into place
 * names its game through SetGameType, and its list later calls back through
 * OnGetItemByIndexForGameTable for one row at a time. Three windowed lists hold the data, and each
 * passes the range it needs to the same Ask. The chosen game, view and tab are shared state, which
 * pages read back through the getters to judge whether the rows are theirs.
 */
#pragma once

#include "engine/ui/text.h"
#include "lobby/model/groups.h"
#include "lobby/older/common/list_notice.h"
#include "lobby/older/common/live_event_scroller.h"
#include "lobby/older/common/subscriptions.h"
#include "lobby/older/lists/main_page_view_controller.h"
#include "net/packets/lobby/shared/tournament_lists.h"

namespace lobby {

// The older lobby's page of lists. It knows which list is wanted, keeps that one subscribed, and makes its
// rows; the carousel's page in sight draws them.
class LobbyTableController : public engine::Component {
public:
    using E_GAME_TYPE = filters::Game;
    using E_MTT_TABTYPE = TournamentTab;
    // Unknown is -1, so TABLE is 0, GROUP is 1 and MAX, at 2, is the number of real views rather
    // than a view.
    enum class E_VIEW_TYPE { Unknown = -1, TABLE, GROUP, MAX };

    virtual void Initialize() { init(E_GAME_TYPE::NLH); }
    void init(E_GAME_TYPE gameType_);
    // For the carousel, whose page has changed. A running subscription moves on to the new list at once.
    void SetGameType(E_GAME_TYPE type);

    void StartUpdateList();
    void StopUpdateList();
    void RestartList();  // if it runs

    void UpdateGold(int64_t gold_);
    void ShowLeaderBoardButton();
    void HideFilter();

    // A list compares this with its own game before it takes a row. When the controller has gone
    // on to PLO, an NLH page still sliding away no longer matches and draws placeholders instead
    // of PLO rows.
    E_GAME_TYPE GetGameType() const { return _curGameType; }
    E_VIEW_TYPE GetViewType() const { return _viewType; }
    E_MTT_TABTYPE GetMTTTABType() const { return _mttTabType; }
    engine::Ref<MainPageViewController> GetMainPageView() const { return _mainPageViewController; }
    engine::Ref<engine::Text> GetTextNoList() const { return _textNoList; }
    ListWindow& CurrentWindow();
    static app::Game Get_Si_No(E_GAME_TYPE type);
    // Static, because a page sets its height by game and room alone, without going through a
    // controller.
    static float ListHeight(E_GAME_TYPE type, bool in_game);

    // --- For the carousel's pages
    engine::Ref<engine::Object> OnGetItemByIndexForGameTable(engine::ListView& list, int index);
    void OnClickTableInfoItem(const packets::_s_table_view_data& listInfo_);
    bool IsRequestList = false;  // the next push scrolls to the recommended row

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    enum class List { Tables, Groups, SitAndGos, Tournaments };

    List Wanted() const;
    // Nothing is stored here: the answer comes from Wanted() at each call, so it cannot fall out
    // of step with it.
    bool HasPairs() const { return Wanted() == List::Groups || Wanted() == List::SitAndGos; }
    engine::Ref<SubListViewController> PageInSight() const;
    void Ask(int start, int end);
    void Change(const std::function<void()>& change);

    void slot_OnUpdateTableList(const studio::QNVariant& vParam);
    // The template has no body here, so it can be instantiated only where its definition is
    // visible; calls belong in the source file that defines it.
    template <class Push>
    void TakeTournaments(const Push* push);
    void UpdateListRingGameTableView(const packets::P_RingGame_Table_Change_INFO* push);
    void UpdateListRingGameGroupView(const packets::P_RingGame_Group_Change_INFO* push);
    // An empty top_row differs from 0, which names the first row.
    void ShowRows(int entries, std::optional<int> top_row);
    int64_t RecommendedBuyIn() const;
    int64_t NumberAt(int position) const;
    bool FillRow(engine::Object& row, int position);

    void ShowChrome();
    void SetSnapGameType(int type);
    void SetViewType(E_VIEW_TYPE view);
    void SetMttTab(E_MTT_TABTYPE tab);
    void OnClickGameSelect() { _goGameSelectUI->SetActive(true); }
    void OnClickGameSelectClose() { _goGameSelectUI->SetActive(false); }
    void OnClickTableList() { SetViewType(E_VIEW_TYPE::TABLE); }
    void OnClickGroupView() { SetViewType(E_VIEW_TYPE::GROUP); }
    void OnClickMttAll() { SetMttTab(E_MTT_TABTYPE::MTTTAB_ALL); }
    void OnClickMttMy() { SetMttTab(E_MTT_TABTYPE::MTTTAB_MY); }
    void OnClickMttResult() { SetMttTab(E_MTT_TABTYPE::MTTTAB_RESULT); }
    void OnClickFilter();
    void OnClickLeaderBoardBtn();

    engine::Ref<MainPageViewController> _mainPageViewController;
    std::vector<engine::Ref<engine::Object>> _goGameTypeBack;  // by game type
    engine::Ref<engine::Object> _goRingFilter, _goSngFilter, _goGameSelectUI, _btnFilter, _goLeaderBoardBtn;
    engine::Ref<engine::Object> _myMttToggle, _mttAll, _mttMy, _mttResult, _rtScrollViewBack;
    engine::Ref<engine::Object> _goListTypeToggle, _goToggleList, _goToggleGroup;
    engine::Ref<engine::Text> _textGold, _textNoList;
    engine::Ref<LiveEventScroller> _scrLiveEvent;
    bool _isIngame = false;

    E_GAME_TYPE _curGameType = E_GAME_TYPE::Unknown;
    // While this is Unknown, a test for GROUP fails, so placeholders are built from the table
    // templates.
    E_VIEW_TYPE _viewType = E_VIEW_TYPE::Unknown;
    E_MTT_TABTYPE _mttTabType = E_MTT_TABTYPE::Unknown;
    // Must stay above the three lists: members are initialised in the order of declaration, and
    // each list takes ask_ in its initialiser. It captures this, so it is bound to this one
    // object.
    const ListWindow::Ask ask_ = [this](int start, int end) { Ask(start, end); };
    // All three lists share one callback, and a range such as 0 to 20 does not say which list it
    // is for. Ask therefore has to learn that from the controller's own state.
    WindowedList<packets::_s_table_view_data> _tablelists{*this, kOlderWindow, ask_};
    WindowedList<Group> _grouplists{*this, kOlderWindow, ask_};
    WindowedList<packets::_s_list_info> _tournylists{*this, kOlderWindow, ask_};
    // Optional, so that no table number has to be reserved to mean none.
    std::optional<int32_t> opened_table_;
    bool _isUpdateList = false;
    ListNotice notice_;
    EXPOSE(LobbyTableController, _mainPageViewController, _goGameTypeBack, _goRingFilter, _goSngFilter,
           _goGameSelectUI, _btnFilter, _goLeaderBoardBtn, _myMttToggle, _mttAll, _mttMy, _mttResult,
           _rtScrollViewBack, _goListTypeToggle, _goToggleList, _goToggleGroup, _textGold, _textNoList,
           _scrLiveEvent, _isIngame, SetSnapGameType, OnClickGameSelect, OnClickGameSelectClose,
           OnClickTableList, OnClickGroupView, OnClickMttAll, OnClickMttMy, OnClickMttResult, OnClickFilter,
           OnClickLeaderBoardBtn)
};

}  // namespace lobby
