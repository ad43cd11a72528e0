#pragma once

#include <set>

#include "net/packets/web/videos.h"
#include "tv/model/video_client.h"
#include "tv/parts/page_of.h"

namespace tv {

// A list of videos, which also knows which one comes next. Rows and pages share its records.
class VideoList : public engine::Component {
public:
    using Info = std::shared_ptr<packets::KRVTV_Info>;
    struct Contents {
        Info info;  // none: there is no other video
        YoutubeVideoInfo details;
        int index = -1;
    };
    using Found = std::function<void(const Contents&)>;

    // With what the video platform says about it. Without a video in that, it can't be played here.
    void GetContents(int index, Found found);
    void GetNextContents(int index, Found found) { GetOther(index, 1, std::move(found)); }
    void GetPreContents(int index, Found found) { GetOther(index, -1, std::move(found)); }
    int TvInfoListCount() const { return int(tvInfoList.rows.size()); }
    engine::ListView& GetLoopList() const { return _list->View(); }

    // Shows the video in the client, with its replies.
    void Open(int index);
    // Its row shows likes and replies from now on.
    void ShowNumbers(int32 vno);
    bool ShowsNumbers(int32 vno) const { return numbered_.contains(vno); }
    virtual VideoKind Kind() const { return VideoKind::Tv; }

    void OnCreated() override;

protected:
    virtual void Show(const Contents& contents) = 0;
    using Page = ui::PagedRows<Info>::Page;
    using TakePage = std::function<void(Page)>;
    virtual engine::Routine Ask(int page, TakePage take) = 0;
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<ui::PagedList> _list;
    ui::PagedRows<Info> tvInfoList;

private:
    void GetOther(int index, int step, Found found);
    engine::Routine OpenWhenFound(int index);

    VideoDetails videoDic;
    std::set<int32> numbered_;
    engine::RoutineSlot opening_;
    EXPOSE(VideoList, _list)
};

}  // namespace tv
