#pragma once

#include "engine/ui/button.h"
#include "net/packets/lobby/shared/account.h"
#include "social/inbox/shell/inbox_page.h"
#include "ui/widgets/parts/paged_list.h"

namespace social {

// The gifts that wait, and collecting them. One request is under way at a time: until its answer has come,
// further presses do nothing.
class InBoxPage_Gift : public InboxPage {
public:
    using Gift = packets::_s_inbox_gitf_info;

    void Collect(const Gift& gift);

    // --- What the server says
    void UpedatePage(int page, const packets::List<Gift>& list);  // expired ones don't show
    void ShowFailure() { _list->ShowFailure(); }
    size_t Count() const { return showlist_Gift.size(); }
    enum class Outcome { Received, Partly, Refused };
    void ReceiveGift(Outcome outcome);

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    void Reload();
    void Ask();
    void SendCollect(packets::int32 gift);
    void OnClickReceiveAll();
    void OnClick_ReciveHistory();
    void ShowList();
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<ui::PagedList> _list;
    engine::Ref<engine::Button> btn_Gift_AllRecive;

    packets::List<Gift> showlist_Gift;
    int next_page_ = 1;
    bool has_more_ = false;
    std::optional<packets::int32> collecting_;  // that gift; 0: all
    engine::CallId patience_ = 0;
    EXPOSE(InBoxPage_Gift, _list, btn_Gift_AllRecive, OnClickReceiveAll, OnClick_ReciveHistory)
};

}  // namespace social
