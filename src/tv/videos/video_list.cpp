/*
 * Keeps the records of a video list and joins one with its details when it is opened or stepped
 * to. Open and the steps both end in GetContents, which answers through a callback, with empty
 * contents if there is no such video.
 */
#include "tv/videos/video_list.h"

#include "tv/videos/item_tv_content.h"
#include "ui/popup/popup_manager.h"

namespace tv {

void VideoList::OnCreated() {
    _list->View().Init(0, this, &VideoList::OnGetItemByIndex);
    tvInfoList.Bind(
        *this, _list, [](const Info& info) { return info->vno; },
        [this](int page, auto take) { return Ask(page, std::move(take)); });
}

void VideoList::ShowNumbers(int32 vno) {
    // Kept by video number, so it holds when rows move or load again. The refresh lets the visible
    // rows ask ShowsNumbers anew.
    numbered_.insert(vno);
    _list->View().RefreshShown();
}

engine::Ref<engine::Object> VideoList::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index < 0 || index >= TvInfoListCount()) return {};
    const auto row = list.NewRow("ItemTVContent");
    row->SetName("video_" + std::to_string(index));
    row->Get<ItemTVContent>()->Set(index, tvInfoList.rows[size_t(index)], *this);
    return row;
}

void VideoList::GetContents(int index, Found found) {
    if (index < 0 || index >= TvInfoListCount()) return found({});
    // Copied, as the rows may change before the details come.
    const Info info = tvInfoList.rows[size_t(index)];
    videoDic.Get(info->vno, info->link, [info, index, found = std::move(found)](const auto& details) {
        found({info, details, index});
    });
}

void VideoList::GetOther(int index, int step, Found found) {
    const int count = TvInfoListCount();
    if (count < 2) return found({});
    // The list goes round. Adding count keeps the remainder from being negative: of 5 videos, back
    // from 0 is (0 - 1 + 5) % 5 = 4, and on from 4 is 10 % 5 = 0.
    GetContents((index + step + count) % count, std::move(found));
}

void VideoList::Open(int index) { opening_.Restart(*this, OpenWhenFound(index)); }

engine::Routine VideoList::OpenWhenFound(int index) {
    const auto contents = std::make_shared<std::optional<Contents>>();
    {
        const ui::WaitGuard wait;
        GetContents(index, [contents](const Contents& found) { *contents = found; });
        co_await engine::Until([contents] { return contents->has_value(); });
    }
    if ((*contents)->info) Show(**contents);
}

}  // namespace tv
