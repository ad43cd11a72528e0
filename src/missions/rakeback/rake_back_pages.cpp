/*
 * Runs the rake-back tabs and fills two of their pages, the cubes and the table of grades; the
 * history page fills itself. A new tab, a login, a change of language or being shown all end in
 * Refresh, which puts ChangePanel off to a later call. That sets toggles and panels to _tabType
 * and has the page in front load its content. The cubes wait for the server's answer, while the
 * table uses the grades already held.
 */
#include "missions/rakeback/rake_back_pages.h"

#include "app/data_manager.h"
#include "lobby/model/after_login.h"
#include "missions/rakeback/cube_items.h"
#include "ui/widgets/parts/row_pool.h"

namespace missions {

// --- The cubes

void RakeBackPageInfoController::OnCreated() {
    // The list starts empty and gets its count once the grades are there.
    mLoopListView->Init(0, this, &RakeBackPageInfoController::OnGetItemByIndex);
    _status->RetryWanted.Add(this, &RakeBackPageInfoController::Ask);
}

void RakeBackPageInfoController::Ask() {
    // The number of cubes from an earlier answer goes along, here and on failure, because they
    // stay in place meanwhile.
    _status->ShowLoading(_rakeBack_Info_List.size());
    AskForOwnCube(*this, [this](bool came) {
        came ? InitRakeBackPageInfoController() : _status->ShowFailure(_rakeBack_Info_List.size());
    });
}

void RakeBackPageInfoController::InitRakeBackPageInfoController() {
    // Has to come before SetCount: the list builds its rows through OnGetItemByIndex, which reads
    // this copy by index.
    _rakeBack_Info_List = CubeGrades();
    const int count = int(_rakeBack_Info_List.size());
    mLoopListView->SetCount(count, false, true);
    _status->ShowResult(_rakeBack_Info_List.size());
    ui::RowPool steps(*_scrollSlide);
    for (const CubeGrade& grade : _rakeBack_Info_List)
        steps.Next<item_rakeback_myCubeSlider>().SetMyCubeSilder(grade);
    if (count == 0) return;
    // FinishSnap ends the movement at once, so the page opens on the player's own cube instead of
    // sliding there.
    mLoopListView->SnapTo(int(OwnCube(_rakeBack_Info_List)));
    mLoopListView->FinishSnap();
}

engine::Ref<engine::Object> RakeBackPageInfoController::OnGetItemByIndex(engine::ListView& list, int index) {
    const auto cube = list.NewRow("item_rakeback_myCube");
    cube->Get<item_rakeback_myCube>()->initMyCube(_rakeBack_Info_List.at(size_t(index)));
    return cube;
}

void RakeBackPageInfoController::OnLateFrame() {
    const int count = mLoopListView->Count(), nearest = mLoopListView->Nearest();
    // The arrows' handlers go one step without looking at the range; hiding them at the ends is
    // what keeps them inside it.
    _objLeftArrow->SetActive(count > 0 && nearest > 0);
    _objRightArrow->SetActive(nearest < count - 1);
    if (!shrinks_) return;
    // The cube in the middle has its full size; one that is 200 away is drawn at 1 - 200 / 1000 =
    // 0.8.
    for (const auto& [index, cube] : mLoopListView->ShownRows())
        if (cube)
            cube->Get<item_rakeback_myCube>()->sizeImg(
                1 - std::abs(mLoopListView->DistanceFromCentre(index)) / 1000);
}

// --- The table

void RakeBackPageRewardInfoController::InitRakeBackPageRewardInfoController() {
    ui::RowPool rows(*_goParent_obj_itemGroup);
    for (const CubeGrade& grade : app::DataManager::Instance()->RakeBack_Info_List)
        rows.Next<item_rakeback_cuberewardinfo>().SetItemRakeBackCubeRewardInfo(grade);
}

// --- The tabs

void RakeBackPages::OnCreated() {
    for (int i = 0; i < int(_togglelist.size()); ++i)
        _togglelist[size_t(i)]->Changed.Add(this, [this, i](bool on) {
            // The toggle that goes off reports too and is passed over, as is a press on the tab
            // that is already open.
            if (on && i != _tabType) OpenTab(i);
        });
    const auto refresh = [this] {
        // Hidden pages need nothing now, since OnShown refreshes them anyway.
        if (IsActive()) Refresh();
    };
    lobby::AfterEachLogin(*this, refresh);
    engine::Terms::Changed().Add(this, refresh);
}

void RakeBackPages::OnShown() { Refresh(); }

// What lies below it is set up after this call. However many reasons there are, the server is asked once.
void RakeBackPages::Refresh() {
    CancelCall(refresh_);
    refresh_ = After(
        0, [this] { ChangePanel(); }, engine::CallClock::Real);
}

void RakeBackPages::OpenTab(int tab) {
    // A number outside the tabs goes to the nearest one: 7 opens REWARDINFO, -1 opens INFO.
    _tabType = std::clamp(tab, int(INFO), int(REWARDINFO));
    Refresh();
}

void RakeBackPages::ChangePanel() {
    for (size_t i = 0; i < _togglelist.size(); ++i) {
        // Set silently, or the toggles would report a change and OpenTab would ask for another
        // refresh.
        _togglelist[i]->SetSilent(int(i) == _tabType);
        _rakeback_Pagelist.at(i)->SetActive(int(i) == _tabType);
    }
    // The pages may have been hidden between Refresh and this call. The tab is set all the same,
    // but nothing is loaded.
    if (!IsActive()) return;
    if (_tabType == INFO)
        _rakeBackPageInfoController->Ask();
    else if (_tabType == HISTORY)
        _rakeBackPageHistoryController->SetPageRakeBackPageHistoryController(1);
    else
        _rakeBackPageRewardInfoController->InitRakeBackPageRewardInfoController();
}

}  // namespace missions
