// Chat, following and blocking, for the popups about other players.
#include "app/process_role.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/packets/lobby/system/social.h"
#include "net/packets/lobby/system/state.h"
#include "pc/link/messages/all_tables.h"
#include "pc/link/messages/drafts.h"
#include "pc/link/messages/lobby_pages.h"
#include "pc/link/messages/popup_windows.h"
#include "pc/window/client/handlers.h"
#include "pc/window/client/open_ends.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "social/model/drafts.h"
#include "social/model/messenger.h"
#include "social/model/relations.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_manager.h"

namespace pc::client {
namespace {

using namespace packets;

// The drafts hear of each answer, whether or not the chat is open. A refusal is told only while
// the private chat's popup exists, since it belongs to that chat.
void Recv_P_Chatting_Send_RES_PC(const P_Chatting_Send_RES& reply) {
    social::Drafts::Instance()->OnAnswer(reply);
    if (ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::Friend_privatechat))
        social::TellChatRefusal(reply);
}

// Table and slot windows drop this; the chat that the hook fills stands in a popup window.
void Recv_P_Popup_Chatting_InGame_INFO_PC(const P_Popup_Chatting_InGame_INFO_PC& message) {
    if (app::ProcessRole::IsPopup()) SetChatPopup(message);
}

const studio::Receiver messages_read(social::TellLobbyOfReading,
                                     [] { PCTableNetworkManager::Send(P_Messages_Read_INFO_PC{}); });

// The kind crosses the link as a number, and Recv_P_Draft_INFO_PC casts it back without a check.
// Both processes must therefore number the kinds alike.
const studio::Receiver draft(social::TellLobbyOfDraft, [](const social::Draft& draft,
                                                          const std::string& text) {
    PCTableNetworkManager::Send(P_Draft_INFO_PC{int32(draft.kind), draft.of, draft.sent, text});
});

void Recv_P_Draft_INFO_PC(const P_Draft_INFO_PC& message) {
    social::Drafts::Instance()->Set({social::Draft::Kind(message._kind), message._of, message._sent},
                                    message._text);
}

// Carries a change made in this window to the lobby; changes made elsewhere come in through
// Recv_P_Relation_INFO_PC.
const studio::Receiver relation(social::TellLobbyOfRelation, [](int64 user, int relation) {
    PCTableNetworkManager::Send(P_Relation_INFO_PC{user, relation});
});

// Raises RelationChanged and not TellLobbyOfRelation. The receiver above would send the latter
// straight back to the lobby.
void Recv_P_Relation_INFO_PC(const P_Relation_INFO_PC& message) {
    social::RelationChanged.Raise(message._userNumber, message._relation);
}

// The AsCommand rows have no function here, as these packets run the general command for their
// type. The reply to a sent chat arrives as the server's own packet, despite the _PC in its
// handler's name.
const Handlers social_rows{
    On(Recv_P_Relation_INFO_PC),
    On(Recv_P_Draft_INFO_PC),
    On(Recv_P_Chatting_Send_RES_PC),
    AsCommand<P_Set_Follower_RES>(),
    AsCommand<P_Set_Block_RES>(),
    AsCommand<P_Messenger_New_Chat_INFO>(),
    On(Recv_P_Popup_Chatting_InGame_INFO_PC),
    Ignored<P_Popup_Profile_Lobby_REQ_PC>(),
    Ignored<P_HandHistory_INFO_PC>(),
};

}  // namespace
}  // namespace pc::client
