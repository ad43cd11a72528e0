#pragma once

#include <set>

#include "tv/news/news_service.h"
#include "tv/news/news_when.h"
#include "ui/widgets/pictures/web_image_loader.h"

namespace tv {

// News in a list, or as a banner above it.
class ItemNews : public engine::Component {
public:
    // `unread` are the numbers of the news with a mark, which reading takes away.
    void Set(const packets::KRV_NEWS_Info& info, bool isMain, std::set<packets::int32>& unread);
    void OnFrame() override { _new->Show(unread_ && unread_->contains(nno_)); }

private:
    void OnClickItem();

    engine::Ref<ui::WebImageLoader> _imageLoader;
    engine::Ref<engine::Text> _title, _summary;
    engine::Ref<NewsWhen> _when;
    engine::Ref<engine::Widget> _new;
    packets::int32 nno_ = 0;
    std::set<packets::int32>* unread_ = nullptr;
    engine::RoutineSlot article_;
    EXPOSE(ItemNews, _imageLoader, _title, _summary, _when, _new, OnClickItem)
};

}  // namespace tv
