/*
 * Declares the list of final tables and its row. The list loads at its first run and shares its
 * records with the rows; a row opens its own replay, without going through the list.
 */
#pragma once

#include "handhistory/model/replay_records.h"
#include "net/packets/web/videos.h"
#include "tv/parts/community.h"
#include "tv/parts/page_of.h"

namespace tv {

using FinalInfo = std::shared_ptr<packets::KRVTV_FINAL_Info>;

// A recorded final table. Its button opens the record, if the service has one.
class ItemFinalContent : public engine::Component {
public:
    void Set(FinalInfo record);

private:
    // The slot belongs to the row, so each row opens its replay separately.
    void OnClickPlay() { opening_.Restart(*this, OpenReplay()); }
    engine::Routine OpenReplay();

    engine::Ref<engine::Text> _title;
    engine::Ref<Community> _community;
    // Shared with the list's records; Set replaces it when the row is filled again.
    FinalInfo info;
    engine::RoutineSlot opening_;
    EXPOSE(ItemFinalContent, _title, _community, OnClickPlay)
};

class KRVTVFinalList : public engine::Component {
public:
    void OnCreated() override;
    void OnFirstRun() override { tvInfoList.Load(); }

private:
    using Finals = ui::PagedRows<FinalInfo>;
    engine::Routine Ask(int page, std::function<void(Finals::Page)> take);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<ui::PagedList> _list;
    Finals tvInfoList;
    EXPOSE(KRVTVFinalList, _list)
};

}  // namespace tv
