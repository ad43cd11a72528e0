#pragma once

#include "engine/ui/button.h"
#include "net/packets/lobby/shared/account.h"
#include "social/inbox/shell/inbox_page.h"
#include "ui/widgets/parts/paged_rows.h"

namespace social {

// The gifts that wait, and collecting them. What is on its way isn't asked for twice, and keeps no other gift
// waiting.
class InBoxPage_Gift : public InboxPage {
public:
    using Gift = packets::_s_inbox_gitf_info;

    void Collect(const Gift& gift);
    bool IsOnItsWay(packets::int32 gift) const;

    // --- What the server says
    size_t Count() const { return gifts_.rows.size(); }
    void ShowSample(const packets::List<Gift>& list) { gifts_.Show(UpedatePage(list).rows); }
    enum class Outcome { Received, Partly, Refused };
    void ReceiveGift(Outcome outcome);

    void OnCreated() override;
    void OnFirstRun() override { gifts_.Load(); }
    void OnHidden() override;

private:
    using Gifts = ui::PagedRows<Gift>;
    engine::Routine Ask(int page, std::function<void(Gifts::Page)> take);
    Gifts::Page UpedatePage(const packets::List<Gift>& list) const;
    void ShowCount();
    void SendCollect(packets::int32 gift);
    void OnClickReceiveAll();
    void OnClick_ReciveHistory();
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<ui::PagedList> _list;
    engine::Ref<engine::Button> btn_Gift_AllRecive;

    Gifts gifts_;
    struct Collection {
        packets::int32 gift;  // 0: all
        engine::CallId patience;
    };
    std::vector<Collection> collecting_;  // in the order of asking
    EXPOSE(InBoxPage_Gift, _list, btn_Gift_AllRecive, OnClickReceiveAll, OnClick_ReciveHistory)
};

}  // namespace social
