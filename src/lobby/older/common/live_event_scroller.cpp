/*
 * Runs a strip of banners that moves on by one after a pause. The end of a snap stores the index
 * and restarts the pause, and the pause ends in the next snap, so the two keep each other going.
 * With fewer than two banners the strip stands still.
 */
#include "lobby/older/common/live_event_scroller.h"

#include "tournament/model/tournament_manager.h"
#include "ui/openers/games.h"

namespace lobby {

void item_LiveEventBanner::UpdateInfo(LiveEventBannerData data) {
    _data = std::move(data);
    _image->Set("04.live", _data.imgName);
}

void item_LiveEventBanner::OnClick() {
    if (const auto click = _data.callBack) click(*this);
}

bool LiveEventScroller::ShowLiveSeries() {
    const bool live = tournament::TournamentManager::Instance()->IsExistLiveEvent();
    Show(live);
    if (live) Initialize(GetLiveEventData_Vietanam(), [](auto&) { ui::ShowTournamentLiveEventPopup(); });
    return live;
}

void LiveEventScroller::Initialize(std::vector<LiveEventBannerData> datas, Click onBannerClick) {
    if (std::exchange(isInit, true)) return RefrashScroll();
    _activeBannerList = std::move(datas);
    for (LiveEventBannerData& banner : _activeBannerList) banner.callBack = onBannerClick;
    const int count = int(_activeBannerList.size());
    // -1 gives the strip no end. One banner or none keeps its real count.
    Init(count > 1 ? -1 : count, this, &LiveEventScroller::OnGetItemByIndexForBanner);
    SnapFinished.Add(this, &LiveEventScroller::OnBannerSnapTargetFinished);
    RefrashScroll();
}

void LiveEventScroller::RefrashScroll() {
    MoveTo(0);
    // Sets the index back to 0 and begins the pause anew, as the end of a snap would.
    OnBannerSnapTargetFinished(0);
}

// It goes on from where the player has dragged it.
void LiveEventScroller::OnBannerSnapTargetFinished(int index) {
    _currentIdx = index;
    if (_activeBannerList.size() > 1) mCorScrollAnimation.Restart(*this, ScrollAnimation());
}

engine::Routine LiveEventScroller::ScrollAnimation() {
    co_await engine::Seconds(_showTime);
    SnapTo(_currentIdx + 1);
}

engine::Ref<engine::Object> LiveEventScroller::OnGetItemByIndexForBanner(engine::ListView& list, int index) {
    const int count = int(_activeBannerList.size());
    // Without an end, the index can be negative: with 3 banners, -1 % 3 is -1, and adding 3 before
    // the second % gives entry 2.
    const int entry = (index % count + count) % count;
    const engine::Ref<engine::Object> row = list.NewRow("item_LiveEventBanner");
    row->SetName("item_LiveEventBanner_" + std::to_string(entry));
    row->Get<item_LiveEventBanner>()->UpdateInfo(_activeBannerList[size_t(entry)]);
    return row;
}

}  // namespace lobby
