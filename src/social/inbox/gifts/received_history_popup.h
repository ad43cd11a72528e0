#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/account.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/parts/paged_rows.h"

namespace social {

class Item_Inbox_Gift_History : public engine::Component {
public:
    void Set(const packets::_s_inbox_gitf_old_info& gift);

private:
    engine::Ref<engine::Image> _icon;
    engine::Ref<engine::Text> _textTitle, textExpiredDate, text_Info;
    EXPOSE(Item_Inbox_Gift_History, _icon, _textTitle, textExpiredDate, text_Info)
};

// The gifts that the player has collected or let pass, above the inbox.
class InBox_ReceivedHistoryPopup : public ui::BasePopupMonoBehaviour {
public:
    void Start_Page();  // opens it, and asks for the first page

    void OnCreated() override;

private:
    using Gift = packets::_s_inbox_gitf_old_info;
    using Gifts = ui::PagedRows<Gift>;
    engine::Routine Ask(int page, std::function<void(Gifts::Page)> take);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<ui::PagedList> _list;
    Gifts gifts_;
    EXPOSE(InBox_ReceivedHistoryPopup, _list, DisablePopup)
};

}  // namespace social
