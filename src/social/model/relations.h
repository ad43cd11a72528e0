#pragma once

#include <functional>
#include <vector>

#include "engine/core/event.h"
#include "net/packets/lobby/system/social.h"
#include "social/model/records.h"
#include "studio/hook.h"

// Following and blocking. Whoever changes what the player is to another one does it here, and every screen
// that shows it hears of it:
//
//     RelationChanged.Add(this, [this](int64 user, int relation) { if (user == _userNo) ShowButton(relation);
//     }); Request(RelationStep::Follow, {_userNo});
namespace social {

enum class RelationStep { Follow, Unfollow, Block, Release };

// After a server has done it, however it was asked. The relation is the new one.
inline engine::Event<int64, int> RelationChanged;

// The PC program's other windows may show the same player. Each does nothing in the other's process.
inline studio::Hook<void(int64 user, int relation)> TellLobbyOfRelation{"PCTableNetworkManager.Relation"};
inline studio::Hook<void(int64 user, int relation)> TellWindowsOfRelation{"PCLobbyNetworkManager.Relation"};

// Raises it in every window.
void TellRelation(int64 user, int relation);

// --- By the lobby server, for any number of players. Refusals are told to the player.
void Request(RelationStep step, std::vector<int64> users);

// --- By the messenger service, for one. `done` hears whether it was done, unless the owner has gone; the
// player is told when a list is full.
void Post(RelationStep step, int64 user, engine::Ref<engine::Tracked> owner = {},
          std::function<void(bool)> done = {});

// --- Replies, for the lobby and for the PC program's windows
using RelationResults = packets::List<packets::P_Set_Follower_RES::_s_result>;
void TakeResults(RelationStep step, const RelationResults& results);
// Nothing when the message was sent.
void TellChatRefusal(const packets::P_Chatting_Send_RES& reply);

}  // namespace social
