/*
 * Lists the recorded final tables and opens the replay of one. Pages come through Ask, and each
 * row takes its record from them. A replay needs two requests in turn: the first gets the hand
 * numbers, the second the log of hand 0, which is unpacked into the entrants. If that works the
 * popup opens with both; otherwise a toast says that the replay is missing.
 */
#include "tv/videos/krvtv_final_list.h"

#include <algorithm>

#include "engine/content/terms.h"
#include "handhistory/model/replay_parser.h"
#include "net/session/web_requests.h"
#include "tv/model/reply_service.h"
#include "ui/openers/rewards.h"
#include "ui/popup/popup_manager.h"

namespace tv {

using namespace packets;

// --- A row

void ItemFinalContent::Set(FinalInfo record) {
    info = std::move(record);
    _title->Set(info->title);
    _community->Show(Counts(info),
                     [vno = info->vno] { VideoReports::Instance()->LikeVideo(VideoKind::Final, vno); });
}

// The record's hand 0 says who sat at the table.
engine::Routine ItemFinalContent::OpenReplay() {
    const ui::WaitGuard wait;
    // Without an answer these keep their first values, the second request is left out, and it ends
    // with the toast.
    std::vector<int32> handList;
    bool has_entrants = false;
    co_await session::SendPacketWebReq(KRVTV_FINAL_LOG_REQ{.tiNo = info->tour_no},
                                       [&](const KRVTV_FINAL_LOG_RES& log) {
                                           // Hand 0 is kept out of handList, and repeats are
                                           // dropped in the order they come: 0, 7, 7, 8 sets
                                           // has_entrants and leaves 7, 8.
                                           for (const KRVTV_FINAL_LOG_Info& hand : log.list) {
                                               if (hand.hNo == 0)
                                                   has_entrants = true;
                                               else if (std::ranges::count(handList, hand.hNo) == 0)
                                                   handList.push_back(hand.hNo);
                                           }
                                       });
    // Shared, because the popup gets it and this routine ends right after.
    const auto entrants = std::make_shared<handhistory::final_entrant>();
    // Stays false if there is no hand 0, no reply to the request for it, or a log that can't be
    // unpacked, so one test below covers all three.
    bool read = false;
    if (has_entrants)
        co_await session::SendPacketWebReq(
            KRVTV_FINAL_HAND_REQ{.tiNo = info->tour_no, .hNo = 0}, [&](const KRVTV_FINAL_HAND_RES& reply) {
                std::string error;
                read = handhistory::replay_parser::unpacking(reply.replay_log, uint32_t(info->tour_no),
                                                             *entrants, error);
            });
    if (read)
        ui::ShowFinalReplayPopup(info, handList, entrants, this);
    else
        ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("tv_replay_missing"));
}

// --- The list

void KRVTVFinalList::OnCreated() {
    // Starts with no rows; loading asks for its pages through the function that is bound here.
    _list->View().Init(0, this, &KRVTVFinalList::OnGetItemByIndex);
    tvInfoList.Bind(
        *this, _list, [](const FinalInfo& info) { return info->vno; },
        [this](int page, auto take) { return Ask(page, std::move(take)); });
}

engine::Routine KRVTVFinalList::Ask(int page, std::function<void(Finals::Page)> take) {
    return session::SendPacketWebReq(
        KRVTV_FINAL_LIST_REQ{.page = page},
        [take = std::move(take)](const KRVTV_FINAL_LIST_RES& reply) { take(PageOf(reply.list)); });
}

engine::Ref<engine::Object> KRVTVFinalList::OnGetItemByIndex(engine::ListView& list, int index) {
    // An index outside the loaded records gets no row.
    if (index < 0 || index >= std::ssize(tvInfoList.rows)) return {};
    const auto row = list.NewRow("ItemFinalContent");
    row->SetName("final_" + std::to_string(index));
    row->Get<ItemFinalContent>()->Set(tvInfoList.rows[size_t(index)]);
    return row;
}

}  // namespace tv
