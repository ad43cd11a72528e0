#pragma once

#include "social/people/conversations/conversation_list.h"

namespace social {

// The conversations of the list of friends, and the bar with which some are deleted.
class MessageTab : public engine::Component {
public:
    void OnPage() { _conversations->Load(); }
    void ShowDeleteList() { SetDeleting(true); }
    void DeleteCancel() { SetDeleting(false); }
    engine::Ref<ConversationList> Conversations() const { return _conversations; }

    void OnCreated() override;

protected:
    // After a page was loaded, or conversations were deleted.
    virtual void OnLoaded() { ShowBars(); }

private:
    void SetDeleting(bool deleting);
    void ShowBars();
    void OnClickDeleteBtn();
    void OnClickDeleteCancelBtn() { DeleteCancel(); }

    engine::Ref<ConversationList> _conversations;
    engine::Ref<engine::Text> _textDeleteCount;
    engine::Ref<engine::Widget> _goNormalUI, _goDeleteUI;
    engine::Ref<engine::Control> _btnDelete, _btnDeleteConfirm;
    EXPOSE(MessageTab, _conversations, _textDeleteCount, _goNormalUI, _goDeleteUI, _btnDelete,
           _btnDeleteConfirm, ShowDeleteList, OnClickDeleteBtn, OnClickDeleteCancelBtn)
};

}  // namespace social
