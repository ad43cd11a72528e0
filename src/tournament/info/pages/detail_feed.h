#pragma once

#include <deque>
#include <vector>

#include "studio/singleton.h"
#include "tournament/info/pages/mtt_info_page_info.h"

namespace tournament {

// The server streams the detail of one tournament at a time, and names it neither in replies nor in pushes.
// Several pages may be open, such as a popup over the PC lobby's section: the one that asked last has the
// stream, and gives it back when it leaves.
class DetailFeed : public studio::QNMonoSingleton<DetailFeed> {
public:
    using Page = engine::Ref<MTT_InfoPage_Info>;

    void Ask(Page page, int32 tournament, MTT_InfoPage_Info::OnDetail callback);
    void Leave(Page page);
    void Disregard(Page page);  // the replies that are on their way to it
    bool PushesAreFor(Page page) const;

    void OnCreated() override;

private:
    struct Owed {
        Page page;
        double since;  // real time
        MTT_InfoPage_Info::OnDetail callback;
    };
    void OnReply(const packets::P_MTT_KRV_Detail_Info_RES* reply);
    void OnArrival(const session::Arrival& arrival);
    void ResumeLast();

    std::vector<Page> readers_;
    std::deque<Owed> owed_;  // replies come in the order of their requests
    EXPOSE(DetailFeed)
};

}  // namespace tournament
