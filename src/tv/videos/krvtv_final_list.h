#pragma once

#include "handhistory/model/replay_records.h"
#include "net/packets/web/videos.h"
#include "tv/parts/community.h"
#include "tv/parts/page_loader.h"

namespace tv {

using FinalInfo = std::shared_ptr<packets::KRVTV_FINAL_Info>;

// A recorded final table. Its button opens the record, if the service has one.
class ItemFinalContent : public engine::Component {
public:
    void Set(FinalInfo record);

private:
    void OnClickPlay() { opening_.Restart(*this, OpenReplay()); }
    engine::Routine OpenReplay();

    engine::Ref<engine::Text> _title;
    engine::Ref<Community> _community;
    FinalInfo info;
    engine::RoutineSlot opening_;
    EXPOSE(ItemFinalContent, _title, _community, OnClickPlay)
};

class KRVTVFinalList : public engine::Component {
public:
    void OnCreated() override;
    void OnShown() override;

private:
    engine::Routine Ask(int page, PageLoader::Arrived arrived);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<ui::PagedList> _list;
    PageLoader loader_;
    std::vector<FinalInfo> tvInfoList;
    bool isFirstOpen = true;
    EXPOSE(KRVTVFinalList, _list)
};

}  // namespace tv
