/*
 * Shows the replies to a video as threads, loaded page by page, and lets the player write, change
 * and delete them. Show starts over for a video; each page that arrives goes into the threads,
 * from which the list's rows are made by index. All writing goes through one field: OpenInput
 * pairs a draft with the routine that sends it, Send closes the field, and Deliver waits for the
 * answer. The draft is kept from the first change until the service, or a reply seen in the list,
 * shows that it has arrived.
 */
#include "tv/replies/reply_page.h"

#include "app/account/account_manager.h"
#include "app/text/server_time.h"
#include "engine/data/text.h"
#include "tv/replies/item_tv_reply.h"
#include "ui/popup/popup_manager.h"

namespace tv {

using social::Draft;
using social::Drafts;

void ReplyPage::OnCreated() {
    _list->View().Init(0, this, &ReplyPage::OnGetItemByIndex);
    _list->PageWanted.Add(this, &ReplyPage::Load);
    // What the player has opened and written stays as it is.
    _list->RenewWanted.Add(this, [this] {
        if (_list->IsLoading()) Load();
    });
    _goInput->GetObject().Get<BackKey>()->Pressed.Add(this, &ReplyPage::CloseInput);
    _textInputField->Submitted.Add(this, [this](const std::string&) { Send(); });
    // Kept at each change, under the draft that the field is open for, so closing the field loses
    // nothing.
    _textInputField->Changed.Add(
        this, [this](const std::string& text) { Drafts::Instance()->Keep(writing_.draft, text); });
}

// With the page end the routines that wait for answers.
void ReplyPage::OnHidden() {
    CloseInput();
    // The routines that would take their texts out end with the page. Left in, a text would count
    // as under way, and the same words could not be sent again.
    sent_.clear();
}

void ReplyPage::Show(VideoKind kind, Counts counts) {
    kind_ = kind;
    counts_ = std::move(counts);
    threads_ = ReplyThreads(kind);
    _community->Show(counts_, [this] {
        VideoReports::Instance()->LikeVideo(kind_, counts_.number);
        Changed.Raise();
    });
    // The open field belongs to the video shown before.
    CloseInput();
    currentPageNumber = 0;
    _list->Restart();
    Load();
}

// --- The list

engine::Routine ReplyPage::LoadPage(int page) {
    bool arrived = false;
    co_await LoadReplies(kind_, counts_.number, page, [&](const ReplyThreads::Page& replies) {
        arrived = true;
        threads_.Add(replies);
        SettleDrafts();
        if (!replies.empty()) currentPageNumber = page;
        // The rows count the whole list with its opened answers, so whether more may follow is
        // told by the size of this page alone.
        _list->ShowRows(size_t(threads_.Rows()), std::ssize(replies) >= kPageRows);
    });
    if (!arrived) _list->ShowFailure();
}

// Whether something has arrived that was on its way when he closed the page, only the list tells.
void ReplyPage::SettleDrafts() {
    // Answers come after their reply in the rows, so the last reply passed names their thread: the
    // player's own answer below reply 7 settles the draft for answering 7.
    int32 thread = 0;
    for (int i = 0; i < threads_.Rows(); ++i) {
        const ReplyThreads::Row row = threads_.Find(i);
        const auto& info = row.reply->info;
        if (!row.is_child) thread = info.cno;
        if (info.uno == app::AccountManager::Instance()->userNumber)
            Drafts::Instance()->Saved(row.is_child ? DraftOf(Draft::Kind::Answer, thread)
                                                   : DraftOf(Draft::Kind::Comment, counts_.number),
                                      info.comment);
    }
}

engine::Ref<engine::Object> ReplyPage::OnGetItemByIndex(engine::ListView& list, int index) {
    const ReplyThreads::Row found = threads_.Find(index);
    if (!found.reply) return {};
    const auto row = list.NewRow(found.is_child ? "ItemTVReply2" : "ItemTVReply1");
    row->SetName("reply_" + std::to_string(index));
    row->GetBelow<ItemTVReply>()->SetItemData(found, *this);
    return row;
}

void ReplyPage::Redraw(bool to_top) {
    // Nothing was loaded here, so whether more pages follow stays as it was.
    _list->ShowRows(size_t(threads_.Rows()), _list->HasMore());
    if (to_top) _list->View().ResetToTop();
}

void ReplyPage::OnExpandClicked(int thread) {
    threads_.OnExpandClicked(thread);
    Redraw();
}

// --- Writing

void ReplyPage::OpenInput(Writing writing, const std::string& begin) {
    // What the player has already begun goes before the suggested beginning.
    const std::string text = Drafts::Instance()->GetOr(writing.draft, begin);
    ShowInput(std::move(writing), text);
}

// Each kind of videos counts its own.
Draft ReplyPage::DraftOf(Draft::Kind kind, int32 number) const { return {kind, int64(kind_) << 32 | number}; }

void ReplyPage::ShowInput(Writing writing, const std::string& text) {
    // Set before the field is used, since each change in it is kept under this draft.
    writing_ = std::move(writing);
    _goInput->Show();
    // Silent, or the suggested beginning would be kept as a draft before he has typed a word.
    _textInputField->SetSilent(text);
    _textInputField->Focus();
}

void ReplyPage::Send() {
    const std::string text(engine::Trim(_textInputField->Get()));
    CloseInput();
    if (text.empty()) return;
    // Keeps the trimmed text, the same one that Deliver later reports as saved.
    Drafts::Instance()->Keep(writing_.draft, text);
    // sent_ holds the text under way for each draft. Sending "hi" twice before the answer comes
    // starts one request; a changed text starts another.
    if (std::exchange(sent_[writing_.draft], text) != text) Start(Deliver(writing_, text));
}

// What the service doesn't take comes back into the field. If he has begun to write something else by then,
// or watches another film, it waits where he has written it.
engine::Routine ReplyPage::Deliver(Writing writing, std::string text) {
    const ui::WaitGuard wait;
    // The pointer to the reply count stands for the film, and differs once Show has brought
    // another.
    const auto film = counts_.replies;
    bool taken = false;
    co_await writing.send(text, taken);
    sent_.erase(writing.draft);
    const bool writes = _goInput->GetObject().Active();
    // He may have opened the same draft again meanwhile. The field closes only if it still holds
    // just what was sent; anything he has changed stays open.
    if (taken && writes && writing_.draft == writing.draft && _textInputField->Get() == text) CloseInput();
    if (taken)
        Drafts::Instance()->Saved(writing.draft, text);
    else if (!writes && film == counts_.replies)
        ShowInput(std::move(writing), text);
    else
        ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("tv_reply_failed"), 2.5,
                                                     app::Toast::Icon::Fail);
}

void ReplyPage::OnNewInputField(const std::string& str, int32 commentNo) {
    // Number 0 means a comment on the video itself, kept under the video's number. Any other is
    // the reply being answered, so each thread has a draft of its own.
    const Draft draft = commentNo == 0 ? DraftOf(Draft::Kind::Comment, counts_.number)
                                       : DraftOf(Draft::Kind::Answer, commentNo);
    OpenInput({draft, [this, commentNo](const std::string& text,
                                        bool& taken) { return Write(commentNo, text, taken); }},
              str);
}

void ReplyPage::OnModifyReply(const Reply& reply) {
    OpenInput({DraftOf(Draft::Kind::ChangedComment, reply->info.cno),
               [this, reply](const std::string& text, bool& taken) { return Edit(reply, text, taken); }},
              reply->info.del ? "" : reply->info.comment);
}

void ReplyPage::OnDeleteReply(const Reply& reply) { deleting_.Restart(*this, Delete(reply)); }

// `taken` lives in Deliver, which waits for this routine, so the reference holds until the answer
// is in.
engine::Routine ReplyPage::Write(int32 parent, std::string text, bool& taken) {
    // Show may replace counts_ before the answer comes. The copy makes the count go up for the
    // film that was written about.
    const Counts film = counts_;
    co_await WriteReply(kind_, film.number, parent, text, [&](int32 cno) {
        taken = true;
        ++*film.replies;
        Changed.Raise();
        if (film.replies != counts_.replies) return;  // another one is shown by now
        threads_.AddOwn({text, cno, 0, parent == 0 ? 1 : 2, app::GetCurrentTime()}, parent);
        // Only a new comment takes the list to its top; after an answer it stays where he reads.
        Redraw(parent == 0);
    });
}

engine::Routine ReplyPage::Edit(Reply reply, std::string text, bool& taken) {
    co_await EditReply(kind_, reply->info.cno, text, [&] {
        taken = true;
        reply->info.comment = text;
        // A deleted reply can be changed too, from an empty field, and its new text makes it a
        // normal one again.
        reply->info.del = false;
        reply->info.date = Today();
        Redraw();
    });
}

engine::Routine ReplyPage::Delete(Reply reply) {
    const ui::WaitGuard wait;
    co_await DeleteReply(kind_, reply->info.cno, [&] {
        reply->info.comment.clear();
        // The record stays in its thread and is only marked. Its row then shows a fixed text, and
        // the answers below keep their place.
        reply->info.del = true;
        reply->info.date = Today();
        Redraw();
    });
}

std::string ReplyPage::Today() { return engine::DateText(app::GetCurrentTime(), "yyyy-MM-dd"); }

}  // namespace tv
