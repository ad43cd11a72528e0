#pragma once

#include "tv/news/article_view.h"
#include "ui/widgets/parts/paged_list.h"

namespace pc {

using packets::int32;

// A headline. The one that is read beside the list is marked.
class ItemNews_pc : public engine::Component {
public:
    void Set(const packets::KRV_NEWS_Info& info, bool isSelect, std::function<void()> click);

private:
    void OnClickItem();

    engine::Ref<engine::Text> _title, _summary;
    engine::Ref<tv::NewsWhen> _when;
    engine::Ref<engine::Button> _button;
    int32 nno_ = 0;
    std::function<void()> _clickEvent;
    EXPOSE(ItemNews_pc, _title, _summary, _when, _button, OnClickItem)
};

// The news of the card room, with one of them in full.
class newslist : public engine::Component {
public:
    void RefreshNews() { RefreshNewsByIndex(-1); }
    // Opens the news of that number, or the first where there is none.
    void RefreshNewsByIndex(int32 newsnum);

    void OnCreated() override;
    void OnHidden() override { _detailPanel->GetObject().SetActive(false); }

private:
    engine::Routine Load(int32 newsnum);
    int GetIndex(int32 news) const;
    void ShowNewsInfo(int index);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<ui::PagedList> _list;
    engine::Ref<tv::ArticleView> _detailPanel;
    packets::List<packets::KRV_NEWS_Info> newsInfoList;
    int _isCheckNews = -1;  // the selected row
    int32 wanted_ = -1;
    engine::RoutineSlot loading_, article_;
    EXPOSE(newslist, _list, _detailPanel)
};

}  // namespace pc
