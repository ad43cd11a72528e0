#pragma once

#include "social/inbox/shell/inbox_pages.h"
#include "social/inbox/tickets/usable_tournaments_popup.h"
#include "studio/hook.h"
#include "ui/popup/base_popup.h"

namespace social {

// The PC lobby shows its inbox as a page: true when it does.
inline studio::Hook<bool()> ShowInboxPage{"PCPage_InBox.Show"};

// The inbox on phones. The lobby's menu opens it.
class InBox : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void ClosePopup() override;
    void OnCreated() override;
    void Update_UsablePopup() { useAblePopup->RefreshInfo(); }

private:
    engine::Ref<InboxPages> _pages;
    engine::Ref<TicketPage_UseAblePopup> useAblePopup;
    EXPOSE(InBox, _pages, useAblePopup)
};

}  // namespace social
