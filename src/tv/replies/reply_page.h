#pragma once

#include "engine/ui/input_field.h"
#include "social/model/drafts.h"
#include "tv/model/reply_service.h"
#include "tv/parts/back_key.h"
#include "tv/parts/community.h"
#include "ui/widgets/parts/paged_list.h"

namespace tv {

// The likes and replies of one video: all that the pages of videos and final tables have in common.
class ReplyPage : public engine::Component {
public:
    void Show(VideoKind kind, Counts counts);

    // --- For the rows. `commentNo` is the reply that is answered, or 0; `str` is what the field begins with.
    void OnNewInputField(const std::string& str, int32 commentNo);
    void OnModifyReply(const Reply& reply);
    void OnDeleteReply(const Reply& reply);
    void OnExpandClicked(int thread);
    VideoKind Kind() const { return kind_; }

    engine::Event<> Changed;  // likes or replies, by this player

    void OnCreated() override;
    void OnHidden() override { CloseInput(); }

private:
    void Load() { loading_.Restart(*this, LoadPage(currentPageNumber + 1)); }
    engine::Routine LoadPage(int page);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    void Redraw(bool to_top = false);

    void OnReplyButton() { OnNewInputField("", 0); }
    void OpenInput(const social::Draft& draft, const std::string& begin,
                   std::function<void(const std::string&)> send);
    social::Draft DraftOf(social::Draft::Kind kind, int32 number) const;
    void ShowInput(const std::string& text);
    void CloseInput() { _goInput->Hide(); }
    void Send();
    void EndSending(bool taken, const std::string& text);
    engine::Routine Write(int32 parent, std::string text);
    engine::Routine Edit(Reply reply, std::string text);
    engine::Routine Delete(Reply reply);
    static std::string Today();

    engine::Ref<ui::PagedList> _list;
    engine::Ref<Community> _community;
    engine::Ref<engine::Widget> _goInput;
    engine::Ref<engine::InputField> _textInputField;

    VideoKind kind_ = VideoKind::Tv;
    Counts counts_;
    ReplyThreads threads_;
    int currentPageNumber = 0;  // the last one that had something
    social::Draft draft_;       // what he writes, or has written last
    std::function<void(const std::string&)> send_;
    engine::RoutineSlot loading_, writing_, editing_, deleting_;
    EXPOSE(ReplyPage, _list, _community, _goInput, _textInputField, OnReplyButton, CloseInput, Send)
};

}  // namespace tv
