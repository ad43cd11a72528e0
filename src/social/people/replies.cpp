// What the lobby server says about other players.
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "commands/lobby/balance_hooks.h"
#include "commands/lobby/settings_calls.h"
#include "net/packets/lobby/system/inbox.h"
#include "social/model/drafts.h"
#include "social/model/messenger.h"
#include "social/model/relations.h"
#include "social/people/friends/black_list_popup.h"
#include "social/people/friends/friend_list_popup.h"
#include "ui/popup/popup_manager.h"

namespace social {
namespace {

using namespace packets;
using commands::For;

// The step is fixed by the row that names this handler, so one template serves all four relation
// replies.
template <class Reply, RelationStep step>
void OnRelationReply(const Reply& reply) {
    TakeResults(step, reply.results);
}

// Does nothing unless the popup is found, as a closed one has no list to renew. RefreshBlocked
// works the same way.
void RefreshFriends() {
    if (const auto friends = ui::PopupManager::Instance()->Find<FriendListPopup>())
        friends->RefreshFriendList();
}

void RefreshBlocked() {
    if (const auto blocked = ui::PopupManager::Instance()->Find<BlackListPopup>()) blocked->RefreshList();
}

// A message that the player sees arriving isn't counted as unread.
void OnChatMessage(const P_Messenger_New_Chat_INFO& info) {
    if (!TellOfNews(info.from_usn)) commands::RefreshMessageCount();
}

// Its row ignores errors, so refused messages are handled here as well: the draft and the refusal
// are dealt with in either case, and only a message that was sent changes the conversations.
void OnSent(const P_Chatting_Send_RES& reply) {
    Drafts::Instance()->OnAnswer(reply);
    TellChatRefusal(reply);
    if (Succeeded(reply.err)) ConversationsChanged.Raise();
}

// Serves both packets that carry the agent's data. It stores a new constant copy instead of
// changing the old one, so whoever still holds that reads it unchanged. The copy is in place
// before the account tab is refreshed.
template <class Info>
void StoreAgent(const Info& info) {
    app::DataManager::Instance()->AgentRecommendInfo = std::make_shared<const _s_agent_recommend>(info.data);
    commands::RefreshAccountTab();
}

void TellJoined() {
    commands::CodeTaken();
    commands::TellTerm("setting_agentcode_input_success");
    commands::SuccessJoinPub();
}

// Ties each reply to what it sets off. Unfollowing and releasing also renew the popup that lists
// such players, while following and blocking only pass on their results. The two deletion replies
// have a row but no action. For an agent's code, four error numbers have messages of their own,
// with -5722 and -5723 sharing one, and TellJoined handles the code that was taken.
const commands::Rows relation_rows{
    For<P_Set_Follower_RES>().Does(OnRelationReply<P_Set_Follower_RES, RelationStep::Follow>),
    For<P_Set_Block_RES>().Does(OnRelationReply<P_Set_Block_RES, RelationStep::Block>),
    For<P_Set_UnFollower_RES>()
        .Does(OnRelationReply<P_Set_UnFollower_RES, RelationStep::Unfollow>)
        .Does(RefreshFriends),
    For<P_Set_UnBlock_RES>()
        .Does(OnRelationReply<P_Set_UnBlock_RES, RelationStep::Release>)
        .Does(RefreshBlocked),
    For<P_Chatting_Send_RES>().IgnoresErrors().Does(OnSent),
    For<P_Chatting_Room_Del_RES>(),
    For<P_Chatting_Content_Del_RES>(),
    For<P_Messenger_New_Chat_INFO>().Does(OnChatMessage).ToWindows(),
    For<P_Agent_Recommend_INFO>().Does(StoreAgent<P_Agent_Recommend_INFO>),
    For<P_Agent_Recommend_Info_RES>().Does(StoreAgent<P_Agent_Recommend_Info_RES>),
    For<P_Agent_Recommend_RES>()
        .On(-5721, [] { commands::TellTerm("setting_agentcode_input_error1"); })
        .On(-5722, [] { commands::TellTerm("setting_agentcode_input_error2"); })
        .On(-5723, [] { commands::TellTerm("setting_agentcode_input_error2"); })
        .On(-5724, [] { commands::TellTerm("setting_agentcode_input_error3"); })
        .Does(TellJoined),
};

}  // namespace
}  // namespace social
