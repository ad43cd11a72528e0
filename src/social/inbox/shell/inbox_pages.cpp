/*
 * Runs the inbox's pages, their badges and the popups above them. A swipe opens the page it heads
 * for and closes the others once it ends. Badges are drawn from InboxCounters, which the server's
 * counts and the pages' own lists both feed. While an inbox is shown it stands in shown_inboxes,
 * where replies find it through Current().
 */
#include "social/inbox/shell/inbox_pages.h"

#include "net/packets/lobby/system/inbox.h"
#include "net/packets/lobby/tournament/tickets.h"
#include "net/session/send.h"
#include "social/inbox/gifts/received_history_popup.h"
#include "social/inbox/tickets/ticket_detail_popup.h"
#include "social/inbox/tickets/ticket_input_code.h"

namespace social {
namespace {

using app::Inbox;
using app::InboxCounters;

// Plain pointers that own nothing: OnShown adds one and OnHidden must take it out. When the latest
// inbox hides, the one shown before it is current again.
std::vector<InboxPages*> shown_inboxes;  // the latest last

}  // namespace

engine::Ref<InboxPages> InboxPages::Current() {
    return shown_inboxes.empty() ? nullptr : shown_inboxes.back();
}

void InboxPages::OnCreated() {
    screenSwipe_Main->MoveStarted.Add(this, &InboxPages::OnMoveStarted);
    screenSwipe_Main->MoveEnded.Add(this, &InboxPages::OnMoveEnded);
}

void InboxPages::OnShown() {
    shown_inboxes.push_back(this);
    // Draws the counts that are already known; the server's answer calls SetAlert again.
    SetAlert();
    session::SendQuietly(packets::P_InBox_Cnt_REQ_V2());
}

// The player has seen some of it: the lobby's badge must hear of that.
void InboxPages::OnHidden() {
    std::erase(shown_inboxes, this);
    session::SendQuietly(packets::P_InBox_Cnt_REQ_V2());
}

// --- Pages

void InboxPages::Start() { screenSwipe_Main->GoTo(GIFT); }

engine::Ref<InboxPage> InboxPages::PageAt(int page) const {
    // Looks among hidden objects too, since a page that is yet to be opened is inactive.
    const auto root = screenSwipe_Main->PageAt(page);
    return root ? root->GetBelow<InboxPage>(true) : engine::Ref<InboxPage>();
}

void InboxPages::OnMoveStarted(int page) {
    CloseAllSubPopups();
    if (const auto next = PageAt(page)) next->OnPage();
}

// Quick swipes open pages on the way to another.
void InboxPages::OnMoveEnded(int page) {
    for (int other = 0; other < screenSwipe_Main->PageCount(); ++other)
        if (const auto left = PageAt(other); left && other != page) left->OnClose();
}

// --- Badges

void InboxPages::ShowBadge(E_PAGE_TYPE page, Badge badge, bool as_news) {
    constexpr int kMost = 99;
    // at() throws for a page without a badge, so TRANSFERS must not be passed. A count of 0 hides
    // the badge, 99 reads "99" and 120 reads "99+".
    badges.at(size_t(page))->Show(badge.count > 0);
    badges.at(size_t(page))->SetStyle(badge.red ? "badge-red" : "badge-seen");
    badgeTexts.at(size_t(page))
        ->Set(as_news               ? "N"
              : badge.count > kMost ? fmt::format("{}+", kMost)
                                    : std::to_string(badge.count));
}

void InboxPages::SetAlert() {
    const auto counters = InboxCounters::Instance();
    const int new_gifts = counters->GetPresentCount(Inbox::Gift);
    // Gifts listed before and new ones add up: 3 listed and 2 new show a red 5. Without new ones
    // the 3 is shown as seen.
    ShowBadge(GIFT, {counters->GetCount(Inbox::Gift) + new_gifts, new_gifts > 0});
    const int notices = counters->GetPresentCount(Inbox::Message);
    ShowBadge(MESSAGE, {notices, notices > 0}, true);
    for (const auto& [inbox, page] :
         {std::pair(Inbox::Ticket, TICKETBOX), std::pair(Inbox::CardDeck, CARD_DECK)}) {
        const int held = counters->GetPresentCount(inbox);
        // Red while more are held than were last listed: 5 held and 3 seen is red, 5 and 5 isn't.
        ShowBadge(page, {held, held > counters->GetCount(inbox)});
    }
}

void InboxPages::SetSeen(Inbox inbox, int count) {
    InboxCounters::SetCount(inbox, count);
    // For these two the badge compares both counts, so making them equal ends the red. For
    // messages the present count stays until the server counts again.
    if (inbox == Inbox::Ticket || inbox == Inbox::CardDeck)
        InboxCounters::Instance()->SetPresentCount(inbox, count);
    CheckOff_BadgeAlert();
    SetAlert();
}

void InboxPages::SetGiftAlram(int count) {
    InboxCounters::SetCount(Inbox::Gift, count);
    // The new gifts are now part of `count`; left in place, SetAlert would add them twice. The
    // badge is drawn directly to stay red until the next SetAlert.
    InboxCounters::Instance()->SetPresentCount(Inbox::Gift, 0);
    ShowBadge(GIFT, {count, true});
}

void InboxPages::CheckOff_BadgeAlert() { InboxCounters::Instance()->_inboxAlramCount = 0; }

// --- Above the pages

void InboxPages::OpenHistory() { Get<InBox_ReceivedHistoryPopup>(true)->Start_Page(); }

void InboxPages::Open_TicketDetailInfo(const packets::P_MTT_Ticket_Detail_RES& detail,
                                       const packets::P_Ticket_List_V2& ticket) {
    // Popups above the pages are hidden until needed, hence the search among hidden ones.
    Get<TicketPage_DetailInfoPopup>(true)->Show(detail, ticket);
}

void InboxPages::Open_inputCodePanel(const std::string& serialNo, int32_t ticketNo) {
    Get<TicketPage_InputCode>(true)->Update_infos(ticketNo, serialNo);
}

void InboxPages::CloseAllSubPopups() {
    for (const auto& popup : popups) popup->SetActive(false);
}

}  // namespace social
