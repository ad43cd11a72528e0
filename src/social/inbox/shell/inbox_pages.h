#pragma once

#include <vector>

#include "app/inbox_counters.h"
#include "engine/lists/swipe_pager.h"
#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "social/inbox/shell/inbox_page.h"

namespace packets {
struct P_MTT_Ticket_Detail_RES;
}

namespace social {

// The inbox: its pages side by side, their badges, and what opens above them. A popup holds it on phones, a
// page of the lobby's window on PCs; each brings its layout.
class InboxPages : public engine::Component {
public:
    enum E_PAGE_TYPE { Unknown = -1, GIFT, CARD_DECK, TICKETBOX, MESSAGE, TRANSFERS };

    // The one that the player sees, if any. Replies go there.
    static engine::Ref<InboxPages> Current();

    void Start();  // at the gifts, each time it is shown

    // A page, or what opens above them: only while it is shown, unless told otherwise.
    template <class Page>
    engine::Ref<Page> Get(bool also_hidden = false) const {
        return GetObject().GetBelow<Page>(also_hidden);
    }

    // --- Badges. What is new is red.
    void SetAlert();                            // after the server has counted
    void SetSeen(app::Inbox inbox, int count);  // a page has listed so many
    void SetGiftAlram(int count);               // the gifts are being looked at: red
    void CheckOff_BadgeAlert();                 // the lobby's badge

    // --- Above the pages
    void OpenHistory();
    void Open_TicketDetailInfo(const packets::P_MTT_Ticket_Detail_RES& detail,
                               const packets::P_Ticket_List_V2& ticket);
    void Open_inputCodePanel(const std::string& serialNo, int32_t ticketNo);
    void CloseAllSubPopups();
    // The tournaments that a ticket pays for. Phones and PCs have other lists of them.
    engine::Event<const packets::P_Ticket_List_V2&> Open_UseAblePopup;

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

private:
    struct Badge {
        int count = 0;
        bool red = false;
    };
    void ShowBadge(E_PAGE_TYPE page, Badge badge, bool as_news = false);
    void OnMoveStarted(int page);
    void OnMoveEnded(int page);
    engine::Ref<InboxPage> PageAt(int page) const;

    engine::Ref<engine::SwipePager> screenSwipe_Main;
    std::vector<engine::Ref<engine::Surface>> badges;  // of all pages but the transfers
    std::vector<engine::Ref<engine::Text>> badgeTexts;
    std::vector<engine::Ref<engine::Object>> popups;  // above the pages
    EXPOSE(InboxPages, screenSwipe_Main, badges, badgeTexts, popups)
};

}  // namespace social
