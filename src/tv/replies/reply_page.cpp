#include "tv/replies/reply_page.h"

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
    _textInputField->Changed.Add(this,
                                 [this](const std::string& text) { Drafts::Instance()->Keep(draft_, text); });
}

void ReplyPage::Show(VideoKind kind, Counts counts) {
    kind_ = kind;
    counts_ = std::move(counts);
    threads_ = ReplyThreads(kind);
    _community->Show(counts_, [this] {
        VideoReports::Instance()->LikeVideo(kind_, counts_.number);
        Changed.Raise();
    });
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
        if (!replies.empty()) currentPageNumber = page;
        _list->ShowRows(size_t(threads_.Rows()), std::ssize(replies) >= kPageRows);
    });
    if (!arrived) _list->ShowFailure();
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
    _list->ShowRows(size_t(threads_.Rows()), _list->HasMore());
    if (to_top) _list->View().ResetToTop();
}

void ReplyPage::OnExpandClicked(int thread) {
    threads_.OnExpandClicked(thread);
    Redraw();
}

// --- Writing

void ReplyPage::OpenInput(const Draft& draft, const std::string& begin,
                          std::function<void(const std::string&)> send) {
    draft_ = draft;
    send_ = std::move(send);
    ShowInput(Drafts::Instance()->GetOr(draft, begin));
}

// Each kind of videos counts its own.
Draft ReplyPage::DraftOf(Draft::Kind kind, int32 number) const { return {kind, int64(kind_) << 32 | number}; }

void ReplyPage::ShowInput(const std::string& text) {
    _goInput->Show();
    _textInputField->SetSilent(text);
    _textInputField->Focus();
}

void ReplyPage::Send() {
    const std::string text(engine::Trim(_textInputField->Get()));
    CloseInput();
    if (text.empty()) return;
    Drafts::Instance()->Keep(draft_, text);
    send_(text);
}

// What the service doesn't take stays in the field.
void ReplyPage::EndSending(bool taken, const std::string& text) {
    taken ? Drafts::Instance()->Saved(draft_, text) : ShowInput(text);
}

void ReplyPage::OnNewInputField(const std::string& str, int32 commentNo) {
    const Draft draft = commentNo == 0 ? DraftOf(Draft::Kind::Comment, counts_.number)
                                       : DraftOf(Draft::Kind::Answer, commentNo);
    OpenInput(draft, str, [this, commentNo](const std::string& text) {
        writing_.Restart(*this, Write(commentNo, text));
    });
}

void ReplyPage::OnModifyReply(const Reply& reply) {
    OpenInput(DraftOf(Draft::Kind::ChangedComment, reply->info.cno),
              reply->info.del ? "" : reply->info.comment,
              [this, reply](const std::string& text) { editing_.Restart(*this, Edit(reply, text)); });
}

void ReplyPage::OnDeleteReply(const Reply& reply) { deleting_.Restart(*this, Delete(reply)); }

engine::Routine ReplyPage::Write(int32 parent, std::string text) {
    const ui::WaitGuard wait;
    bool taken = false;
    co_await WriteReply(kind_, counts_.number, parent, text, [&](int32 cno) {
        taken = true;
        threads_.AddOwn({text, cno, 0, parent == 0 ? 1 : 2, app::GetCurrentTime()}, parent);
        ++*counts_.replies;
        Redraw(parent == 0);
        Changed.Raise();
    });
    EndSending(taken, text);
}

engine::Routine ReplyPage::Edit(Reply reply, std::string text) {
    const ui::WaitGuard wait;
    bool taken = false;
    co_await EditReply(kind_, reply->info.cno, text, [&] {
        taken = true;
        reply->info.comment = text;
        reply->info.del = false;
        reply->info.date = Today();
        Redraw();
    });
    EndSending(taken, text);
}

engine::Routine ReplyPage::Delete(Reply reply) {
    const ui::WaitGuard wait;
    co_await DeleteReply(kind_, reply->info.cno, [&] {
        reply->info.comment.clear();
        reply->info.del = true;
        reply->info.date = Today();
        Redraw();
    });
}

std::string ReplyPage::Today() { return engine::DateText(app::GetCurrentTime(), "yyyy-MM-dd"); }

}  // namespace tv
