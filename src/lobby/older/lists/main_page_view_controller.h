#pragma once

#include "engine/ui/alpha_group.h"
#include "engine/ui/text.h"
#include "lobby/older/lists/sub_list_view_controller.h"

namespace lobby {

// One button of the strip above the carousel.
class gridItem_TableList_GameType : public engine::Component {
public:
    void UpdateInfo(int index_, std::function<void()> action);
    void SetSelected() { Mark(1, {255, 255, 255}); }
    void SetDelectected() { Mark(0.8f, {139, 144, 180}); }
    int GetIndex() const { return _index; }

private:
    void Mark(float scale, engine::Color color);
    void OnClick();

    engine::Ref<engine::Text> _textGame;
    int _index = 0;
    std::function<void()> action_;
    EXPOSE(gridItem_TableList_GameType, _textGame, OnClick)
};

// A carousel without an end, with one page for each type of game, and a strip of buttons that turns with it.
// Items count on in both directions. The strip shows five, so its item n + 2 belongs to the carousel's item
// n.
class MainPageViewController : public engine::Component {
public:
    static constexpr int PAGE_COUNT = 5, INDEX_OFFSET = -2;

    void init(int gameType);
    void JumpToPage(int pageIndex);
    void UpdateLiveMTTListLayout();
    engine::Ref<itemMainPageView> GetCurPageView() const { return _curPageView; }
    engine::Ref<engine::ListView> mainLoopListView() const { return mLoopListView; }
    ItemMainPageViewInfo GetMainPageInfoByPage(int page) const;
    int PageOf(int item) const;

    // Where a drag ends: `corner` is the left edge of the nearest item in the view.
    static int SnapTarget(int nearest, float corner, float velocity);

    void OnCreated() override;
    void OnShown() override { TakeInput(true); }

private:
    // What the player has moved last. The other of the two follows.
    enum class Lead { Carousel, Button, Strip };

    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    engine::Ref<engine::Object> OnGetItemByNavigation(engine::ListView& list, int index);
    void OnSnapNearestChanged(int item);
    void OnSnapNearestChangedNavi(int item);
    void OnBeginDrag(const engine::Gesture&);
    void OnEndDrag(const engine::Gesture&);
    void OnClickNavigationItem(int item);
    void MoveCarousel(int item);
    void TakeInput(bool takes);
    engine::Routine DelayAndBlock();

    engine::Ref<engine::ListView> mLoopListView, navigationList;
    engine::Ref<engine::AlphaGroup> canvasGroup_mainScroll, navigationGroup;
    bool isGameRoom = false;

    engine::Ref<itemMainPageView> _curPageView;
    int startPageIndex = 0;
    int targetIndex = 0;  // the carousel's item that is shown, or on its way
    Lead lead_ = Lead::Carousel;
    engine::RoutineSlot mCorDelayAndBlock;
    EXPOSE(MainPageViewController, mLoopListView, navigationList, canvasGroup_mainScroll, navigationGroup,
           isGameRoom)
};

}  // namespace lobby
