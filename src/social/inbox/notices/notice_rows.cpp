/*
 * Fills two kinds of row for a notice and opens the notice when its row is tapped. Both write the
 * title, sender and date through ShowHead and the colours through ShowRead, and both fetch the
 * text with OpenNotice on a tap, not before. Item_Inbox_Message then unfolds and reports the
 * number through on_read_, while gridItem_Inbox_MessageItem hands the reply to a popup.
 */
#include "social/inbox/notices/notice_rows.h"

#include "app/text/dates.h"
#include "engine/content/terms.h"
#include "engine/draw/styles.h"
#include "social/inbox/notices/inbox_page_message.h"
#include "ui/openers/people.h"

namespace social {
namespace {

void ShowHead(const InBoxMessage& notice, engine::Ref<engine::Text> title, engine::Ref<engine::Text> from,
              engine::Ref<engine::Text> date) {
    // A coded notice has no title of its own.
    title->Set(notice.notificationID != 0 || notice.title.empty() ? engine::Terms::Text("inbox_notice_title")
                                                                  : notice.title);
    from->Set(engine::Terms::Text("storagebox_list_sender") + " " + SenderOf(notice.nickname));
    date->Set(app::GetTimeString_noSec(app::ConvertUTCToLocalTime_DateTime(notice.date)));
    // Set in both cases, so that a row reused after an undated notice shows its date again.
    date->Show(!notice.date.empty());
}

void ShowRead(bool is_new, engine::Ref<engine::Text> title, engine::Ref<engine::Image> icon) {
    title->SetColor(engine::Styles::Color(is_new ? "ivory" : "soft"));
    icon->SetTint(engine::Styles::Color(is_new ? "brass" : "dim"));
}

}  // namespace

// --- Opening in its place

void Item_Inbox_Message::UpdateInfo(int itemIndex, const InBoxMessage& notice,
                                    std::function<void(int)> on_read) {
    // Compares with the notice held so far, so it must come before the assignment. A row reused
    // for another notice folds up; fresh data for the same number leaves it open.
    if (notice.number != notice_.number) ShrinkAllItem();
    notice_ = notice;
    on_read_ = std::move(on_read);
    ShowHead(notice, _textTitle, _textFrom, _textDate);
    SetOpen(notice.new_ != 0);
    SetItemData(itemIndex);
}

void Item_Inbox_Message::SetOpen(bool is_new) {
    _goNew->SetActive(is_new);
    ShowRead(is_new, _textTitle, _icon);
}

void Item_Inbox_Message::OnClickOpen() {
    if (IsExpanded()) return ShrinkAllItem();
    OpenNotice(notice_.number, false, this, [this, number = notice_.number](const NoticeContent& content) {
        if (number != notice_.number) return;  // the row shows another one by now
        text_contens->Set(content.b);
        text_contens->Show(!content.b.empty());
        notice_.new_ = 0;
        SetOpen(false);
        // Two taps before the first reply bring two replies. The second finds the row expanded and
        // doesn't press the button again.
        if (!IsExpanded()) Perform("OnClickExpandButton");
        on_read_(number);
    });
}

void Item_Inbox_Message::OnClickDelete() {
    // The page does the deleting. A row without such a page above it does nothing.
    if (const auto page = GetObject().GetAbove<InBoxPage_Message>()) page->DeleteShowMessage(notice_.number);
}

// --- Opening in a popup

void gridItem_Inbox_MessageItem::Set(const InBoxMessage& notice) {
    notice_ = notice;
    ShowHead(notice, _textTitle, _textFrom, _textDate);
    SetOpen(notice.new_ != 0);
}

void gridItem_Inbox_MessageItem::SetOpen(bool is_new) { ShowRead(is_new, _textTitle, _icon); }

void gridItem_Inbox_MessageItem::OnClick() {
    OpenNotice(
        notice_.number, !isLobbyInbox, this, [this, number = notice_.number](const NoticeContent& content) {
            notice_.new_ = 0;
            SetOpen(false);
            ui::ShowInboxShowMessagePopup(SenderOf(content.sender), content.t, content.b, true, number);
        });
}

}  // namespace social
