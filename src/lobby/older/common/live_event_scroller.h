#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/image.h"

namespace lobby {

class item_LiveEventBanner;

struct LiveEventBannerData {
    int index = 0;
    std::string imgName;
    std::function<void(item_LiveEventBanner&)> callBack;
};

class item_LiveEventBanner : public engine::Component {
public:
    void UpdateInfo(LiveEventBannerData data);

private:
    void OnClick();

    engine::Ref<engine::Image> _image;
    LiveEventBannerData _data;
    EXPOSE(item_LiveEventBanner, _image, OnClick)
};

// The banners of the live events, in a strip without an end that goes on by itself.
class LiveEventScroller : public engine::ListView {
public:
    using Click = std::function<void(item_LiveEventBanner&)>;

    static std::vector<LiveEventBannerData> GetLiveEventData_Vietanam() {
        return {{0, "live_series_banner"}};
    }
    // Only the first call takes its arguments. Later ones go back to the first banner.
    void Initialize(std::vector<LiveEventBannerData> datas, Click onBannerClick);
    // Shows the live series while there is one, and else hides. Answers which.
    bool ShowLiveSeries();
    void RefrashScroll();

private:
    engine::Ref<engine::Object> OnGetItemByIndexForBanner(engine::ListView& list, int index);
    void OnBannerSnapTargetFinished(int index);
    engine::Routine ScrollAnimation();

    float _showTime = 5;  // seconds
    int _currentIdx = 0;
    std::vector<LiveEventBannerData> _activeBannerList;
    bool isInit = false;
    engine::RoutineSlot mCorScrollAnimation;
    EXPOSE(LiveEventScroller, _showTime)
};

}  // namespace lobby
