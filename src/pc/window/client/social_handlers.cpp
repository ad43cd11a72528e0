// Chat, following and blocking, for the popups about other players.
#include "app/process_role.h"
#include "app/text/errors.h"
#include "commands/boxes.h"
#include "commands/lobby/balance_hooks.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/packets/lobby/system/social.h"
#include "net/packets/lobby/system/state.h"
#include "pc/link/messages/popup_windows.h"
#include "pc/window/client/handlers.h"
#include "pc/window/client/open_ends.h"
#include "ui/openers/people.h"

namespace pc::client {
namespace {

using namespace packets;

constexpr int32 kHasWithdrawn = -6001;  // the other player's account is closed

struct Relation {
    int number;
    int32 list_full;
    const char* list_full_term;
};
constexpr Relation kFollowed{1, -5802, "krv_gamefriend_add_error"};
constexpr Relation kBlocked{2, -5801, "krv_gamefriend_block_error"};

void ShowFailure(const char* term) {
    ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text(term), 2.5, app::Toast::Icon::Fail);
}

void Recv_P_Chatting_Send_RES_PC(const P_Chatting_Send_RES& reply) {
    if (!ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::Friend_privatechat)) return;
    switch (int32(reply.err)) {
        case 2:
            return ShowFailure("message_block_me");
        case 12:
            return ShowFailure("message_block_you");
        case kHasWithdrawn:
            return ShowFailure("withdrawal_state");
        default:
            app::ShowError(reply.err, "Cmd_P_Chatting_Send_RES");
    }
}

template <class Reply, const Relation& relation>
void OnRelationChanged(const Reply& reply) {
    for (const auto& result : reply.results) {
        if (int32(result.err) == kHasWithdrawn) return ShowFailure("withdrawal_state");
        if (int32(result.err) == relation.list_full) return ShowFailure(relation.list_full_term);
        if (commands::IsError(result.err, "PCTableNetworkManager")) continue;
        ShowProfileButton(relation.number);
        SetChatRelation(relation.number);
    }
}

void Recv_P_Messenger_New_Chat_INFO_PC(const P_Messenger_New_Chat_INFO& info) {
    commands::GetChatNotify(info.from_usn, info.to_usn);
}

void Recv_P_Popup_Chatting_InGame_INFO_PC(const P_Popup_Chatting_InGame_INFO_PC& message) {
    if (app::ProcessRole::IsPopup()) SetChatPopup(message);
}

const Handlers social_rows{
    On(Recv_P_Chatting_Send_RES_PC),
    On(OnRelationChanged<P_Set_Follower_RES, kFollowed>),
    On(OnRelationChanged<P_Set_Block_RES, kBlocked>),
    On(Recv_P_Messenger_New_Chat_INFO_PC),
    On(Recv_P_Popup_Chatting_InGame_INFO_PC),
    Ignored<P_Popup_Profile_Lobby_REQ_PC>(),
    Ignored<P_HandHistory_INFO_PC>(),
};

}  // namespace
}  // namespace pc::client
