/*
 * Runs three tournament pages behind one swipe pager, all sharing one filter and one currency
 * selector. ShowPopup closes the pages and has FollowLink turn the link's parameters into tags, a
 * currency and a starting page. After that the pager leads: OnPageStarted opens the page it moves
 * to, and OnPageEnded closes the others. prvIndex keeps a page from being opened twice, and
 * onBuyinAble carries the link's wish until the first move ends. Reloads run as delayed routines,
 * each in its own slot.
 */
#include "tournament/lists/pages/mtt_list_popup.h"

#include "net/packets/lobby/tournament/tickets.h"
#include "net/session/send.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"

namespace tournament {
namespace {

const ui::PopupClass<MTT_ListPopup> mtt_list_popup_row(ui::PopupType::MTT_ListPopup);

enum ListPopupPage { kOpenPage, kMyPage, kResultPage, kListPopupPages };

}  // namespace

void MTT_ListPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _screenSwipe_Main->GetObject().SetActive(false);  // no list is built while the popup moves
    _screenSwipe_Main->MoveStarted.Add(this, &MTT_ListPopup::OnPageStarted);
    _screenSwipe_Main->MoveEnded.Add(this, &MTT_ListPopup::OnPageEnded);
    // Tabs are matched to pages by position alone, so the toggles must stand in the order of
    // ListPopupPage.
    const auto tabs = tournamentTabs->GetAllBelow<engine::Toggle>(true);
    for (int page = 0; page < kListPopupPages; ++page) {
        PageAt(page).Init(_filter, _selector);
        // The pager doesn't hear them before it is shown, and the player may choose while the popup moves.
        tabs.at(size_t(page))->Changed.Add(this, [this, page](bool on) {
            if (on && !_screenSwipe_Main->IsActive()) _screenSwipe_Main->GoTo(page);
        });
    }
}

void MTT_ListPopup::OnShown() {
    InstantiatePopup::OnShown();
    timer_.Restart(*this, UpdateEachMinute());
    // The first showing queues no reload, since the pager opens a page then anyway. Each later one
    // does.
    if (!std::exchange(isFirst, false)) UpdateCurrentPage();
}

void MTT_ListPopup::OnAfter_OpenAnimationPlayComlete() {
    _screenSwipe_Main->GetObject().SetActive(true);
    InstantiatePopup::OnAfter_OpenAnimationPlayComlete();
}

bool MTT_ListPopup::ShowPopup() {
    // It may be open already, on other terms.
    for (int page = 0; page < kListPopupPages; ++page) PageAt(page).OnClose();
    // No page has this index, so the next OnPageStarted opens even the page that was open last and
    // has just been closed.
    prvIndex = -1;
    FollowLink(GetParam());
    return InstantiatePopup::ShowPopup();
}

void MTT_ListPopup::FollowLink(const studio::QNVariant& link) {
    // The parameter is inverted: 0 asks for the switch to be turned on.
    onBuyinAble = link.GetInt("onBuyinAble") == 0;
    int page = std::max(link.GetInt("page_index"), 0);
    const auto open_on_tags = [this](const TagIds& ids, bool poker_chips) {
        const CurrencyType type = poker_chips ? CurrencyType::POKERCHIP : CurrencyType::COIN;
        _page_normal->SetisCalled_External(type);
        _filter->Update_TagIcon(ids, type);
    };

    // An icon goes before a tag text, and that before a plain currency. Only the icon forces the
    // open page; with a tag text, page_index still counts.
    const auto* icon = link.GetObject<std::shared_ptr<const packets::_s_tour_tagicon>>("info");
    const auto* currency = link.GetObject<CurrencyType>("currencyType");
    if (icon && *icon) {
        page = kOpenPage;
        const auto room = packets::_e_currency((*icon)->room_type);
        if (room == packets::_e_currency::gold || room == packets::_e_currency::poker_chip)
            open_on_tags(ReadTagIds((*icon)->tag_id), room == packets::_e_currency::poker_chip);
    } else if (link.IsExistKey("tag")) {
        const FoundTags found = FindTags(link.GetString("tag"));
        open_on_tags(found.ids, found.poker_chips);
    } else {
        if (currency && *currency != CurrencyType::NONE && page <= kMyPage)
            PageAt(page).SetisCalled_External(*currency);
        _filter->Update_TagList(_selector->GetSelectedType());
        // The page leaves them as they are: the player may have chosen while the popup moved.
        if (page == kOpenPage) _page_normal->SetisCalled_External(_selector->GetSelectedType());
    }

    // Together with the max above this keeps the page in range: a page_index of 7 becomes 2, and
    // -3 becomes 0.
    page = std::min(page, int(kResultPage));
    // Should the pager report the page as well, prvIndex makes the second call do nothing.
    _screenSwipe_Main->GoTo(page);
    // The pager may be on its way to that very page, and then reports nothing.
    if (_screenSwipe_Main->IsActive()) OnPageStarted(page);
}

// --- Pages

MTT_ListPage& MTT_ListPopup::PageAt(int page) const {
    if (page == kOpenPage) return *_page_normal;
    return page == kMyPage ? *_page_My : *_page_Result;
}

MTT_ListPage& MTT_ListPopup::CurrentPage() const { return PageAt(_screenSwipe_Main->Page()); }

// A swipe that falls back to its page leaves that as it is.
void MTT_ListPopup::OnPageStarted(int page) {
    if (std::exchange(prvIndex, page) != page) PageAt(page).OnPage(onBuyinAble);
}

void MTT_ListPopup::OnPageEnded(int page) {
    // The wish holds for one opening. Pages that the player swipes to later leave the switch
    // alone.
    onBuyinAble = false;
    for (int other = 0; other < kListPopupPages; ++other)
        if (other != page) PageAt(other).OnClose();
}

void MTT_ListPopup::UpdateList() { _screenSwipe_Main->GoTo(kOpenPage); }

// --- Loading again

void MTT_ListPopup::UpdateCurrentPage() { reload_.Restart(*this, Reload()); }

void MTT_ListPopup::RefreshList() { refresh_.Restart(*this, RefreshOpenOnes()); }

engine::Routine MTT_ListPopup::UpdateEachMinute() {
    // With this wait, the minute and the half second in Reload, the first timed reload comes 61
    // seconds after the popup is shown.
    co_await engine::Seconds(0.5);
    for (;;) {
        co_await engine::Seconds(60);
        UpdateCurrentPage();
    }
}

engine::Routine MTT_ListPopup::Reload() {
    co_await engine::Seconds(0.5);
    session::SendQuietly(packets::P_TicketBox_REQ_V2{});
    // The page is looked up after the wait, so a swipe in between reloads the new page.
    CurrentPage().UpdateInfo();
}

engine::Routine MTT_ListPopup::RefreshOpenOnes() {
    co_await engine::Seconds(1.5);
    if (_screenSwipe_Main->Page() == kOpenPage) _page_normal->RefreshList();
}

}  // namespace tournament
