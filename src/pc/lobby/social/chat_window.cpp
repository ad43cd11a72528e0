// The private chat in a window of its own.
#include "pc/link/messages/popup_windows.h"
#include "pc/window/client/open_ends.h"
#include "social/people/chat/friend_chat_popup.h"
#include "ui/popup/popup_manager.h"

namespace pc {
namespace {

// Receives the user to chat with as a message from the link between windows and opens the chat
// that this window already holds. It makes no popup itself.
const studio::Receiver chat_window(client::SetChatPopup, [](const P_Popup_Chatting_InGame_INFO_PC& message) {
    const auto chat = ui::PopupManager::Instance()->Find<social::FriendChatPopup>();
    // If this window has no chat popup, the message is dropped.
    if (!chat) return;
    const LinkUserListInfo& user = message._userInfo;
    // The link has a record type of its own, so the fields are copied one by one into the one the
    // chat takes. A field not named here keeps its default, so a new one must be added here to
    // reach the chat.
    chat->ShowPopup(social::UserListInfo{._userNo = user._userNo,
                                         ._level = user._level,
                                         ._userNick = user._userNick,
                                         ._countrycode = user._countrycode,
                                         ._imagePic = user._imagePic,
                                         ._relation = user._relation,
                                         ._isOnline = user._isOnline,
                                         ._st = user._st,
                                         ._lastLoginTime = user._lastLoginTime,
                                         ._frame_id = user._frame_id,
                                         ._frame_lv = user._frame_lv});
});

}  // namespace
}  // namespace pc
