/*
 * Declares the widget for one row of the reply list, which shows a reply and hands its buttons on
 * to the page.
 */
#pragma once

#include "tv/replies/reply_page.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace tv {

// A reply, or an answer to one.
class ItemTVReply : public engine::Component {
public:
    // Has to come before any press: the handlers use the row and page stored here without a check.
    void SetItemData(const ReplyThreads::Row& row, ReplyPage& page);

private:
    void ShowMessage();
    void ShowThread();
    void OnExpand() { page_->OnExpandClicked(row_.thread); }
    void OnReply();
    void OnModify() { page_->OnModifyReply(row_.reply); }
    void OnDelete() { page_->OnDeleteReply(row_.reply); }

    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<engine::Text> _userName, _date, _msg, _expandButtonText;
    engine::Ref<engine::Widget> _expandButton, _arrow, _replyButton, _goEditUI;
    engine::Ref<Community> _community;
    std::string message_ = "tv-";  // "tv-reply" and "tv-deleted"
    // Whether the thread is open is as it was at the last fill, so the page redraws after a
    // change.
    ReplyThreads::Row row_;
    engine::Ref<ReplyPage> page_;
    EXPOSE(ItemTVReply, _playerPortrait, _userName, _date, _msg, _expandButtonText, _expandButton, _arrow,
           _replyButton, _goEditUI, _community, message_, OnExpand, OnReply, OnModify, OnDelete)
};

}  // namespace tv
