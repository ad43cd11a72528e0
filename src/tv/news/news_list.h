#pragma once

#include "engine/lists/snapping_carousel.h"
#include "tv/news/item_news.h"
#include "ui/widgets/parts/paged_list.h"

namespace tv {

// The news of a phone: banners above a list. It is loaded once for each opening of its popup.
class NewsListPopup : public engine::Component {
public:
    void OnCreated() override;
    void OnShown() override;

private:
    engine::Routine Load();
    void Show(const packets::KRV_NEWS_RES& reply);
    void ShowBanners();
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<ui::PagedList> _list;
    engine::Ref<engine::Widget> _mainBanner;
    engine::Ref<engine::SnappingCarousel> _simpleScroll;
    engine::Ref<engine::Object> _itemNews;  // the template of a banner

    packets::List<packets::KRV_NEWS_Info> newsInfoList;
    std::set<packets::int32> unread_;
    engine::RoutineSlot loading_;
    EXPOSE(NewsListPopup, _list, _mainBanner, _simpleScroll, _itemNews)
};

}  // namespace tv
