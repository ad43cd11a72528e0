#pragma once

#include "app/config/form_post.h"
#include "engine/core/event.h"
#include "engine/core/routine.h"
#include "social/model/records.h"
#include "studio/hook.h"

// The messenger service: lists of players, conversations, and what the player is to others.
//
//     Ask(Messenger::Followed, Page(30, 1), this, [this](const app::FormReply& reply) {
//         if (reply) Show(reply.List<UserListInfo>(), reply.Number("tot"));
//     });
namespace social {

enum class Messenger {
    UserInfo = 1,  // With
    Follow = 2,    // these four: see relations.h
    Unfollow = 3,
    Block = 4,
    Release = 5,
    UnreadCount = 10,
    DeleteConversations = 12,  // "numstr": NumberList
    History = 13,              // With, "seq", "up"
    Send = 14,                 // With, "chat"
    DeleteHistory = 15,        // With
    TransferRecord = 16,       // With, "type", Page
    Recipients = 17,           // "currency_type"
    Search = 1006,             // "sort1", "sort2", "search", Page
    Recent = 1007,             // Page
    Followed = 1008,           // Page; "tot" are followed, "max" may be
    Blocked = 1009,            // the same
    Conversations = 1011,      // Page
};

void Ask(Messenger operation, app::FormFields fields, engine::Ref<engine::Tracked> owner,
         app::FormHandler handler);
// The same as a routine of whoever asks: it ends with the answer.
engine::Routine Ask(Messenger operation, app::FormFields fields, app::FormHandler take);

app::FormFields With(int64 user);             // {"uno", "7"}
app::FormFields Page(int rows, int page);     // pages count from 1
app::FormFields ByName(std::string keyword);  // what a search by nickname begins with

std::string NumberList(const std::vector<int32>& numbers);  // "17,23,"

app::FormFields operator+(app::FormFields fields, const app::FormFields& more);

// --- What players write. On the wire another character stands for quotation marks.
std::string ToWire(std::string text);
std::vector<UserMessageDetailInfo> MessagesOf(const app::FormReply& reply);
std::vector<UserMessageInfo> ConversationsOf(const app::FormReply& reply);

// Something new stands in the conversation with that player: a message, or gold. Open chats and lists of
// conversations bring it. True: the player sees it arrive, so it isn't unread.
bool TellOfNews(int64 from);
struct ConversationNews {
    int64 from;
    bool& seen;
};
inline engine::Event<const ConversationNews&> NewsCame;

// The player has written to somebody, or has read or deleted it.
inline engine::Event<> ConversationsChanged;
// Messages were read in a window of the PC program: the lobby must count again.
inline studio::Hook<void()> TellLobbyOfReading{"PCTableNetworkManager.MessagesRead"};

}  // namespace social
