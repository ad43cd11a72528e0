// What a phone holds itself, and a window has to be told.
#include "pc/link/messages/lobby_data.h"

#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "app/data_manager.h"
#include "app/hot_keys.h"
#include "engine/core/world.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "pc/link/messages/all_tables.h"
#include "pc/link/messages/drafts.h"
#include "pc/link/messages/lifetime.h"
#include "pc/link/messages/tournaments.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "shop/model/card_decks.h"
#include "social/model/drafts.h"
#include "social/model/relations.h"
#include "tournament/model/pc_hooks.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/tournament_manager.h"

namespace pc {
namespace {

// Nothing refers to these receivers by name: as constants at namespace scope they are set up at
// program start and last until its end. This one reads the model when the hook fires, so the
// windows get the values of that moment.
const studio::Receiver send_time_attack(tournament::BroadCast_P_SpinAndGo_INFO_PC, [] {
    const tournament::SpinAndGoManager& model = *tournament::SpinAndGoManager::Instance();
    if (const auto lobby = PCLobbyNetworkManager::Instance())
        lobby->Broadcast(P_SpinAndGo_INFO_PC{model._timeAttackUniqueNumber, model._currentPoint,
                                             model._rankPoint, model._state, model._endTime,
                                             model._checkStartTime});
});

// The request is passed on unchanged and to all windows, not to one picked out here.
const studio::Receiver pass_re_entry(tournament::Send_P_ReEntry_LobbyToTable_REQ_PC, [](const auto& request) {
    PCLobbyNetworkManager::Instance()->Broadcast(request);
});
// In spite of the getter's name, the list holds table keys: each is looked up as one, to get the
// process that is to be removed. A tournament without windows gives an empty list, and nothing
// happens.
const studio::Receiver close_tournament(tournament::RemoveTournamentWindow, [](int32 id) {
    const auto lobby = PCLobbyNetworkManager::Instance();
    for (const int64 gcKey : lobby->records.GetConnnectIDListFromTournamentID(id))
        lobby->RemoveProcess(lobby->records.GetTable(gcKey)->_processID);
});

// Sends one draft as it changes. A window that connects later gets the stored ones from Greet, in
// the same message, so both places must fill its fields alike.
const studio::Receiver tell_of_draft(social::TellWindowsOfDraft, [](const social::Draft& draft,
                                                                    const std::string& text) {
    if (const auto lobby = PCLobbyNetworkManager::Instance())
        lobby->Broadcast(P_Draft_INFO_PC{int32(draft.kind), draft.of, draft.sent, text});
});
const studio::Receiver tell_of_relation(social::TellWindowsOfRelation, [](int64 user, int relation) {
    if (const auto lobby = PCLobbyNetworkManager::Instance())
        lobby->Broadcast(P_Relation_INFO_PC{user, relation});
});
// Covers a change of deck while windows are open; Greet sends the current deck when one joins.
const studio::Receiver send_card_deck(shop::SendCardDeckToWindows, [](int32 deck) {
    if (const auto lobby = PCLobbyNetworkManager::Instance()) lobby->BroadCast_P_Get_Card_List_RES_PC(deck);
});

}  // namespace

// The key is used twice: it picks the receiver, and it travels inside the message.
void PCLobbyNetworkManager::Send_P_Setting_Change_RES_PC(const std::string& settingData, int64 gcKey) {
    SendToOneOrAll(gcKey, P_Setting_Change_RES_PC{gcKey, settingData});
}

// A snapshot of the account as it is now; later changes reach a window only by another call. The
// named fields must stay in the order in which the message declares them, or this doesn't compile.
void PCLobbyNetworkManager::Send_P_Account_Data_INFO_PC(int64 gcKey) {
    const app::AccountManager& account = *app::AccountManager::Instance();
    SendToOneOrAll(gcKey, P_Account_Data_INFO_PC{._gcKey = gcKey,
                                                 ._uid = account.UID,
                                                 ._userNumber = account.userNumber,
                                                 ._userName = account.userName,
                                                 ._level = account.level,
                                                 ._nationalFlag = account.nationalFlag,
                                                 ._avatarImageName = account.avatarImageName,
                                                 ._userlabel = account.userlabel,
                                                 ._sessionKey = account.sessionKey,
                                                 ._userRank = account.userRank,
                                                 ._userPoint = account.userPoint,
                                                 ._frameIndex = account.frame_idx,
                                                 ._frameLevel = account.frame_lv,
                                                 ._placeID = account.placeID,
                                                 ._placeName = account.placeName,
                                                 ._placeIconName = account.placeIconName});
}

// Sends the whole list of balances rather than what has changed, so a window that has just opened
// and one that has been open for long can be served by the same message.
void PCLobbyNetworkManager::SendBalances(int64 gcKey) {
    packets::P_Get_Balance_RES all;
    all.data = app::AccountManager::Instance()->GetBalances();
    SendToOneOrAll(gcKey, all);
}

// The last value is how far the server's clock is ahead of this machine's, in ticks: with the
// server at 1500 and the local clock at 1200 it is 300, and it is negative if the server is
// behind. Unlike a plain time of day, a difference doesn't grow old on its way to the window.
void PCLobbyNetworkManager::Send_P_Config_INFO_PC(int64 gcKey) {
    const app::GameConfig& config = app::GameConfig::Current();
    const engine::Clock& clock = engine::World::Get().clock;
    SendClient(gcKey, P_Config_INFO_PC{uint8(config.GetServerZone()), config.isShowKrvPlace, config.isShowAOF,
                                       clock.ServerUtcTicks() - clock.UtcTicks()});
}

// Without such info nothing is sent at all, so a window can't count on getting this message.
void PCLobbyNetworkManager::Send_P_Agent_Recommend_INFO_PC(int64 gcKey) {
    if (const auto info = app::DataManager::Instance()->AgentRecommendInfo)
        SendClient(gcKey, P_Agent_Recommend_INFO_PC{*info});
}

// Loading has to come before the dictionary is read, or the list could go out empty. Each entry
// carries the action's type and a pair of keys, all as plain 32-bit numbers.
void PCLobbyNetworkManager::Send_P_HotKey_Data_INFO_PC(int64 gcKey) {
    const auto keys = app::HotKeyManager::Instance();
    keys->Load();  // the lobby has no use for them itself, and may never have loaded them
    P_HotKey_Data_INFO_PC message;
    for (const auto& [type, key] : keys->GetHotKeyDic())
        message._listHotkey.push_back({uint32(type), {uint32(key.firstKey), uint32(key.secondKey)}});
    SendToOneOrAll(gcKey, message);
}

// The three lists are set by position, in the order of the message's fields. The infos are then
// added one by one from the dictionary, without the id under which each is kept there.
void PCLobbyNetworkManager::Send_P_Tournament_Data_INFO_PC(int64 gcKey) {
    const tournament::TournamentManager& model = *tournament::TournamentManager::Instance();
    P_Tournament_Data_INFO_PC message{model.GetRegistList(), model.GetLiveEventList(), model.TagIndexList()};
    for (const auto& [id, info] : model.TourInfoDic()) message._dicTournamentInfo.push_back(info);
    SendToOneOrAll(gcKey, message);
}

// Takes no window key: even when it is called for one new window, all are told the deck again.
void PCLobbyNetworkManager::BroadCast_P_Get_Card_List_RES_PC(int32 cardIndex) {
    Broadcast(P_Get_Card_List_RES_PC{cardIndex});
}

void PCLobbyNetworkManager::BroadCast_P_SAVE_TABLE_REQ_PC() { Broadcast(P_SAVE_TABLE_REQ_PC{}); }
// Here the key is content, not an address: every window gets the message, and the key in it says
// which one it is about.
void PCLobbyNetworkManager::Broadcast_P_RIT_OFF(int64 gcKey) { Broadcast(P_RIT_OFF_NOTI{gcKey}); }

}  // namespace pc
