#include "pc/lobby/shell/base_page.h"
#include "pc/lobby/shell/pc_lobby_main.h"
#include "pc/lobby/tournaments/mtt_sub_popup.h"
#include "social/inbox/shell/inbox_popup.h"
#include "tournament/info/popup/mtt_info_popup.h"

namespace pc {

// The inbox in the PC lobby. It differs from a phone's by its layouts, and by the list of tournaments for a
// ticket.
class PCPage_InBox : public BasePage {
public:
    void OnCreated() override {
        _pages->Open_UseAblePopup.Add(this,
                                      [this](const auto& ticket) { _mtt_subPopup->UpdateInfo(ticket); });
    }
    void OnShown() override {
        _mtt_subPopup->GetObject().SetActive(false);
        _pages->Start();
    }

private:
    engine::Ref<social::InboxPages> _pages;
    engine::Ref<MTT_SubPopup> _mtt_subPopup;
    EXPOSE(PCPage_InBox, _pages, _mtt_subPopup)
};

static const PageClass<PCPage_InBox> inbox_page(E_PCLOBBY_TYPE::INBOX);

static const studio::Receiver show_inbox_page(social::ShowInboxPage, [] {
    const auto lobby = PCLobbyMain::Current();
    if (lobby) lobby->OnClick_Inbox();
    return bool(lobby);
});

}  // namespace pc
