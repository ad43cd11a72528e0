/*
 * Fills a list row from a reply: portrait, name, date, text, likes, and the button that opens its
 * answers. Which buttons show depends on whose reply it is and whether it is itself an answer. The
 * likes work on the shared record and not on a copy, so they are still right when the row is
 * filled again.
 */
#include "tv/replies/item_tv_reply.h"

#include "app/account/account_manager.h"
#include "app/text/term.h"

namespace tv {

void ItemTVReply::SetItemData(const ReplyThreads::Row& row, ReplyPage& page) {
    row_ = row;
    page_ = &page;
    packets::KRVTV_REPLY_Info& info = row_.reply->info;
    _playerPortrait->SetAvatar(info.ui_img);
    _userName->Set(info.nick);
    const auto written = engine::ReadWallTime(info.date);
    _date->Set(written ? engine::DateText(*written, "yyyy-MM-dd") : info.date);
    ShowMessage();
    ShowThread();

    Counts counts;
    counts.number = info.cno;
    // Each pointer goes together with the reply that it points into, so the count can't outlive
    // its record.
    counts.likes = {row_.reply, &info.like_count};
    counts.my_like = {row_.reply, &info.my_like};
    _community->Show(
        counts, [kind = page.Kind(), cno = info.cno] { VideoReports::Instance()->LikeReply(kind, cno); });
    const bool own = info.uno == app::AccountManager::Instance()->userNumber;
    _goEditUI->Show(own);
    // Answers can't be answered, so threads stay two levels deep.
    _replyButton->Show(!own && !row_.is_child);
}

void ItemTVReply::ShowMessage() {
    const packets::KRVTV_REPLY_Info& info = row_.reply->info;
    if (info.del)
        _msg->SetTerm("krv_tv_delete_reply");
    else
        _msg->Set(info.comment);
    _msg->SetStyle(message_ + (info.del ? "deleted" : "reply"));
}

void ItemTVReply::ShowThread() {
    const size_t answers = row_.reply->children.size();
    // Only a reply with answers can be opened; an answer has no thread of its own.
    _expandButton->Show(!row_.is_child && answers > 0);
    _arrow->GetObject().SetRotation(row_.expanded ? 0 : 180);
    _expandButtonText->Set(
        app::FillTerm(row_.expanded ? "krv_tv_hide_reply" : "krv_tv_count_reply", std::to_string(answers)));
}

// At a final table, the answer begins with the words that it answers.
void ItemTVReply::OnReply() {
    const packets::KRVTV_REPLY_Info& info = row_.reply->info;
    page_->OnNewInputField(page_->Kind() == VideoKind::Final ? info.comment : "", info.cno);
}

}  // namespace tv
