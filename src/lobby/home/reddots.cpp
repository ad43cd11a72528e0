/*
 * Works out the red dots from the lobby's reply, the shop lists, the stored preferences and the
 * message counters, and broadcasts each as a bool on a named channel. SetLobbyReddot renews all of
 * them but the news; a change of the shop's offers renews the shop's alone. No result is kept
 * here, so each call reads its sources afresh.
 */
#include "lobby/home/reddots.h"

#include "app/data_manager.h"
#include "app/game_ui_manager.h"
#include "app/inbox_counters.h"
#include "app/player_keys.h"
#include "engine/core/event_channel.h"
#include "engine/store/preferences.h"
#include "net/packets/lobby/system/lobby.h"
#include "shop/model/shop_lists.h"

namespace lobby {
namespace {

void Say(const char* channel, bool dot) { engine::EventChannel::Named(channel).Broadcast(dot); }

}  // namespace

engine::Ref<LobbyReddotController> LobbyReddotController::OfLobby() {
    const auto lobby = app::GameUIManager::Instance()->GetLobby();
    // Null while there is no lobby, so the caller has to check.
    return lobby ? lobby->GetObject().GetBelow<LobbyReddotController>(true) : nullptr;
}

void LobbyReddotController::OnCreated() {
    shop::ShopLists::Instance()->OffersChanged.Add(this, [this] { SetShopReddot(); });
}

void LobbyReddotController::SetLobbyReddot(const packets::P_Get_Lobby_Info_RES& info) {
    SetMissionBadge(info);
    SetRankBadge(info);
    SetShopReddot();
    SetHeroReddot();
    SetTopMenuReddot();
}

void LobbyReddotController::SetNewsReddot(bool isActive) { Say("lobby/news", isActive); }

void LobbyReddotController::SetRankBadge(const packets::P_Get_Lobby_Info_RES& info) {
    Say("lobby/ranking", info.ranking_btn == packets::_e_ranking_btn::special);
}

void LobbyReddotController::SetMissionBadge(const packets::P_Get_Lobby_Info_RES& info) {
    using packets::_e_mission_btn;
    Say("lobby/missions", info.mission_btn == _e_mission_btn::normal_clear ||
                              info.mission_btn == _e_mission_btn::special_clear);
}

void LobbyReddotController::SetShopReddot(bool forcedOff) {
    const auto shop = shop::ShopLists::Instance();
    // `forcedOff` outweighs both reasons, but just for this broadcast: the next change of offers
    // works the dot out again without it.
    Say("lobby/shop", !forcedOff && (!shop->HasSeenOffers() || shop->HasOtherOffers()));
}

// The profile keeps the badges that the player hasn't looked at.
void LobbyReddotController::SetHeroReddot() {
    // The key ends in the user's ID, which keeps accounts on one device apart. That the entry
    // exists is enough, whatever it holds.
    Say("lobby/hero", engine::StoredPreferences().Has("BadgeTotalList" + app::PlayerKeys::userID));
}

void LobbyReddotController::SetTopMenuReddot() {
    // The sum is what is compared with 0: 3 messages from friends and an empty inbox light the
    // dot.
    Say("lobby/menu", app::DataManager::Instance()->_friendMessageAlramCount +
                              app::InboxCounters::Instance()->_inboxAlramCount >
                          0);
}

}  // namespace lobby
