#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/toggle.h"
#include "missions/rakeback/history_page.h"
#include "studio/hook.h"

namespace missions {

// All grades side by side, with the player's own in the middle.
class RakeBackPageInfoController : public engine::Component {
public:
    void Ask();
    void InitRakeBackPageInfoController();

    void OnCreated() override;
    void OnLateFrame() override;

private:
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    void OnClickLeftArrow() { mLoopListView->SnapTo(mLoopListView->Nearest() - 1); }
    void OnClickRightArrow() { mLoopListView->SnapTo(mLoopListView->Nearest() + 1); }

    engine::Ref<engine::ListView> mLoopListView;
    engine::Ref<engine::Object> _objLeftArrow, _objRightArrow, _scrollSlide;
    engine::Ref<ui::ListStatus> _status;
    std::vector<CubeGrade> _rakeBack_Info_List;
    bool shrinks_ = true;  // the cubes beside the middle
    EXPOSE(RakeBackPageInfoController, mLoopListView, _objLeftArrow, _objRightArrow, _scrollSlide, _status,
           shrinks_, OnClickLeftArrow, OnClickRightArrow)
};

// What each grade needs and brings.
class RakeBackPageRewardInfoController : public engine::Component {
public:
    void InitRakeBackPageRewardInfoController();

private:
    engine::Ref<engine::Object> _goParent_obj_itemGroup;
    EXPOSE(RakeBackPageRewardInfoController, _goParent_obj_itemGroup)
};

// The three pages of rake-back on their tabs.
class RakeBackPages : public engine::Component {
public:
    enum E_TAB_TYPE { INFO, HISTORY, REWARDINFO };
    void OpenTab(int tab);

    void OnCreated() override;
    void OnShown() override;

private:
    void Refresh();
    void ChangePanel();

    std::vector<engine::Ref<engine::Toggle>> _togglelist;  // by tab, as the panels
    std::vector<engine::Ref<engine::Object>> _rakeback_Pagelist;
    engine::Ref<RakeBackPageInfoController> _rakeBackPageInfoController;
    engine::Ref<RakeBackPageHistoryController> _rakeBackPageHistoryController;
    engine::Ref<RakeBackPageRewardInfoController> _rakeBackPageRewardInfoController;
    int _tabType = INFO;
    engine::CallId refresh_ = 0;
    EXPOSE(RakeBackPages, _togglelist, _rakeback_Pagelist, _rakeBackPageInfoController,
           _rakeBackPageHistoryController, _rakeBackPageRewardInfoController, OpenTab)
};

// Shows these pages in the PC program's lobby.
inline studio::Hook<void(RakeBackPages::E_TAB_TYPE)> ShowRakeBackPage{"PCLobbyMain.ShowRakeBackByType"};

}  // namespace missions
