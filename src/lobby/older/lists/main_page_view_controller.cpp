/*
 * Keeps two endless lists in step: the carousel of pages and the strip of game buttons. Both count
 * items without limit, and PageOf folds an item into one of the five pages. lead_ names the side
 * that was moved last, and the snap handlers read it so that a follower's movement does not drive
 * the leader in turn. Input is shut while a drag or a click plays out, and DelayAndBlock opens it
 * again. A page that becomes the nearest reports its game to the LobbyTableController.
 */
#include "lobby/older/lists/main_page_view_controller.h"

#include "engine/anim/tween.h"
#include "lobby/older/lists/lobby_table_controller.h"

namespace lobby {

using engine::Gesture;
using engine::ListView;
using engine::Tween;

// index_ goes straight into kTerms, so it must be 0 to 4. PageOf gives such a value.
void gridItem_TableList_GameType::UpdateInfo(int index_, std::function<void()> action) {
    constexpr const char* kTerms[] = {"common_nlh", "common_plo", "common_ofc", "common_sng", "common_mtt"};
    _index = index_;
    action_ = std::move(action);
    _textGame->SetTerm(kTerms[index_]);
}

void gridItem_TableList_GameType::Mark(float scale, engine::Color color) {
    _textGame->GetObject().SetScale(scale);
    _textGame->SetColor(color);
}

void gridItem_TableList_GameType::OnClick() {
    // Runs a copy, because a click can lead to this row being filled again, and UpdateInfo would
    // then replace action_ while it is running. An empty action does nothing.
    if (const auto action = action_) action();
}

// --- The carousel

void MainPageViewController::OnCreated() {
    mLoopListView->NearestChanged.Add(this, &MainPageViewController::OnSnapNearestChanged);
    mLoopListView->DragBegan.Add(this, &MainPageViewController::OnBeginDrag);
    mLoopListView->DragEnded.Add(this, &MainPageViewController::OnEndDrag);
    navigationList->NearestChanged.Add(this, &MainPageViewController::OnSnapNearestChangedNavi);
    navigationList->DragBegan.Add(this, [this](const Gesture&) {
        lead_ = Lead::Strip;
        navigationGroup->SetTakesInput(false);
    });
    navigationList->DragEnded.Add(
        this, [this](const Gesture&) { mCorDelayAndBlock.Restart(*this, DelayAndBlock()); });
}

void MainPageViewController::init(int gameType) {
    startPageIndex = gameType;
    // Item 0 is the starting page in the new count. The state is reset before the lists are
    // initialised, since the strip's rows read targetIndex to choose their mark.
    targetIndex = 0;
    lead_ = Lead::Carousel;
    _curPageView = nullptr;
    mLoopListView->Init(-1, this, &MainPageViewController::OnGetItemByIndex);
    navigationList->Init(-1, this, &MainPageViewController::OnGetItemByNavigation);
    TakeInput(true);
}

int MainPageViewController::PageOf(int item) const {
    // In C++ the remainder keeps the sign of the dividend, hence the second step. With a start of
    // 1 and item -4, the sum is -3, its remainder -3, then -3 + 5 = 2, so page 2.
    return ((item + startPageIndex) % PAGE_COUNT + PAGE_COUNT) % PAGE_COUNT;
}

ItemMainPageViewInfo MainPageViewController::GetMainPageInfoByPage(int page) const {
    return {filters::Game(page), GetObject().GetAbove<LobbyTableController>()};
}

engine::Ref<engine::Object> MainPageViewController::OnGetItemByIndex(ListView& list, int index) {
    constexpr const char* kNames[] = {"NLH", "PLO", "OFC", "SNG", "MTT"};
    const engine::Ref<engine::Object> row = list.NewRow("item_MainPageView");
    row->SetName(std::string("item_ScrollPage_") + kNames[PageOf(index)]);
    row->Get<itemMainPageView>()->UpdatePageInfos(GetMainPageInfoByPage(PageOf(index)), isGameRoom);
    return row;
}

void MainPageViewController::OnSnapNearestChanged(int item) {
    const engine::Ref<engine::Object> row = mLoopListView->RowAt(item);
    // An item without a row has no page to show, so the earlier target and page stay.
    if (!row) return;
    targetIndex = item;
    _curPageView = row->Get<itemMainPageView>();
    _curPageView->GetSubView()->UpdateListInfos();
    // The strip is moved only if the carousel leads; otherwise it would be pulled away from where
    // the player sent it. Item 3 snaps the strip to item 5.
    if (lead_ == Lead::Carousel) navigationList->SnapTo(item - INDEX_OFFSET);
}

void MainPageViewController::OnBeginDrag(const Gesture&) {
    lead_ = Lead::Carousel;
    TakeInput(false);
}

void MainPageViewController::OnEndDrag(const Gesture&) {
    const int nearest = mLoopListView->Nearest();
    mLoopListView->SnapTo(
        SnapTarget(nearest, mLoopListView->CornerInView(nearest, {0, 1}).x, mLoopListView->Velocity().x));
    mCorDelayAndBlock.Restart(*this, DelayAndBlock());
}

// A fling goes on to the next page, unless the nearest one still lies ahead.
int MainPageViewController::SnapTarget(int nearest, float corner, float velocity) {
    // With nearest 4 and velocity 120, a corner of 30 gives 3, as page 4 is already past its
    // place. A corner of -30 gives 4, which is still moving towards it. Below a speed of 50 the
    // direction is ignored.
    if (std::abs(velocity) < 50) return nearest;
    if (velocity > 0) return corner >= 0 ? nearest - 1 : nearest;
    return corner <= 0 ? nearest + 1 : nearest;
}

void MainPageViewController::JumpToPage(int pageIndex) {
    lead_ = Lead::Carousel;
    // Counts from item 0, not from the page in sight: with a start of 3, page 1 is item -2.
    MoveCarousel(pageIndex - startPageIndex);
    navigationList->FinishSnap();
}

void MainPageViewController::MoveCarousel(int item) {
    mLoopListView->SnapTo(item);
    mLoopListView->FinishSnap();
}

void MainPageViewController::UpdateLiveMTTListLayout() {
    // Rows not shown need no call, because they get their height in UpdatePageInfos when they are
    // made.
    for (const auto& page : mLoopListView->ShownRows())
        page.row->Get<itemMainPageView>()->UpdateLiveMTTListLayout(isGameRoom);
}

// --- The strip

engine::Ref<engine::Object> MainPageViewController::OnGetItemByNavigation(ListView& list, int index) {
    const int item = index + INDEX_OFFSET;
    const engine::Ref<engine::Object> row = list.NewRow("item_gametype");
    row->SetName("item_gametype_" + std::to_string(PageOf(item)));
    const auto button = row->Get<gridItem_TableList_GameType>();
    // Captures the item, not the page, so a click goes to this copy of the button and not to
    // another turn of the same game.
    button->UpdateInfo(PageOf(item), [this, item] { OnClickNavigationItem(item); });
    item == targetIndex ? button->SetSelected() : button->SetDelectected();
    return row;
}

void MainPageViewController::OnClickNavigationItem(int item) {
    GetObject().GetAbove<LobbyTableController>()->HideFilter();
    if (item == targetIndex) return;
    lead_ = Lead::Button;
    // Set before the strip moves, so that OnSnapNearestChangedNavi can tell the target from the
    // buttons passed on the way.
    targetIndex = item;
    navigationList->SnapTo(item - INDEX_OFFSET);
    engine::Animate(*canvasGroup_mainScroll, Tween::Fade(0), {.seconds = 0.2, .ease = engine::Ease::OutSine});
    // A delay left from an earlier drag would open the input in the middle of this change.
    mCorDelayAndBlock.Stop();
    TakeInput(false);
}

void MainPageViewController::OnSnapNearestChangedNavi(int item) {
    for (const auto& shown : navigationList->ShownRows()) {
        const auto button = shown.row->Get<gridItem_TableList_GameType>();
        shown.index == item ? button->SetSelected() : button->SetDelectected();
    }
    if (lead_ == Lead::Strip) mLoopListView->SnapTo(item + INDEX_OFFSET);
    // After a click from item 0 to 2, strip item 3 stands for 1 and is passed over; strip item 4
    // stands for 2 and lets the carousel move.
    if (lead_ != Lead::Button || item + INDEX_OFFSET != targetIndex) return;
    // Moves while lead_ is still Button, so the carousel's own handler does not snap the strip
    // again.
    MoveCarousel(targetIndex);
    lead_ = Lead::Carousel;
    engine::Animate(*canvasGroup_mainScroll, Tween::Fade(1),
                    {.seconds = 0.5, .ease = engine::Ease::OutSine, .done = [this] {
                         // The delay starts after the fade, so input returns about a second after
                         // the carousel has moved.
                         mCorDelayAndBlock.Restart(*this, DelayAndBlock());
                     }});
}

void MainPageViewController::TakeInput(bool takes) {
    canvasGroup_mainScroll->SetTakesInput(takes);
    navigationGroup->SetTakesInput(takes);
}

engine::Routine MainPageViewController::DelayAndBlock() {
    co_await engine::Seconds(0.5);
    TakeInput(true);
}

}  // namespace lobby
