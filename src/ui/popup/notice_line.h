#pragma once

#include <deque>
#include <functional>

#include "studio/singleton.h"
#include "ui/popup/popup_kind.h"

namespace ui {

// Notices that come by themselves and go again, such as that a mission is complete. They share a place, so
// each waits until the one before it has gone:
//
//     NoticeLine::Instance()->Tell(PopupType::RankingNotice, [=] { ShowRankingNoticePopup(...); });
class NoticeLine : public studio::QNMonoSingleton<NoticeLine> {
public:
    // `open` shows a popup of that kind, or finds that there is nothing to tell any more. While `may_open`
    // says no, it lets others pass.
    void Tell(const PopupKind& kind, std::function<void()> open, std::function<bool()> may_open = {});

    void OnCreated() override;
    void OnFrame() override;

private:
    struct Notice {
        const PopupKind* kind;
        std::function<void()> open;
        std::function<bool()> may_open;
    };
    std::deque<Notice> waiting_;
    const PopupKind* shown_ = nullptr;
    EXPOSE(NoticeLine)
};

}  // namespace ui
