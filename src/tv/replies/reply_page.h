#pragma once

#include <map>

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
    void OnHidden() override;

private:
    void Load() { loading_.Restart(*this, LoadPage(currentPageNumber + 1)); }
    engine::Routine LoadPage(int page);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    void Redraw(bool to_top = false);
    void SettleDrafts();

    void OnReplyButton() { OnNewInputField("", 0); }
    // What he writes, and how the service gets it. `taken` becomes true if it takes it.
    struct Writing {
        social::Draft draft;
        std::function<engine::Routine(const std::string& text, bool& taken)> send;
    };
    void OpenInput(Writing writing, const std::string& begin);  // which the service has, if it isn't empty
    social::Draft DraftOf(social::Draft::Kind kind, int32 number) const;
    void ShowInput(Writing writing, const std::string& text);
    void CloseInput() { _goInput->Hide(); }
    void Send();
    engine::Routine Deliver(Writing writing, std::string text);
    engine::Routine Write(int32 parent, std::string text, bool& taken);
    engine::Routine Edit(Reply reply, std::string text, bool& taken);
    engine::Routine Delete(Reply reply);
    static std::string Today();

    engine::Ref<ui::PagedList> _list;
    engine::Ref<Community> _community;
    engine::Ref<engine::Widget> _goInput;
    engine::Ref<engine::InputField> _textInputField;

    VideoKind kind_ = VideoKind::Tv;
    Counts counts_;
    ReplyThreads threads_;
    int currentPageNumber = 0;                   // the last one that had something
    Writing writing_;                            // now, or the last time
    std::map<social::Draft, std::string> sent_;  // and not answered yet
    engine::RoutineSlot loading_, deleting_;
    EXPOSE(ReplyPage, _list, _community, _goInput, _textInputField, OnReplyButton, CloseInput, Send)
};

}  // namespace tv
