// Signed in again after a lost link, the player gets back what he was doing.
#include "app/data_manager.h"
#include "app/game_ui_manager.h"
#include "app/process_role.h"
#include "lobby/home/table_recovery.h"
#include "login/scene_manager.h"
#include "net/session/network_manager.h"
#include "net/session/session_host.h"
#include "net/session/way_back.h"
#include "table/model/lost_link.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "ui/openers/general.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_host.h"
#include "ui/popup/popup_manager.h"

namespace lobby {
namespace {

using app::SceneManager;
using packets::int32;
using packets::P_CONN_LockList;
using ui::PopupManager;
using ui::SceneType;
using Seats = packets::List<P_CONN_LockList>;

// The settings are a page too on a phone, and may hold what hasn't been saved.
bool IsOnPage() {
    const auto popups = PopupManager::Instance();
    return popups->IsExistFullPopup() ||
           (!app::ProcessRole::isMultiClient && popups->GetInstantiatePopup(ui::PopupType::GameSetting));
}

// The tables that are still on screen belong to the lost link, with which their records have gone. One that
// was kept for its result stays, unless the server leads back to that tournament and tells the result there.
void RemoveLostTables() {
    const auto tables = table::TableInfoManager::Instance();
    const auto views = app::GameUIManager::Instance()->GetGameTableUI();
    if (!views) return;
    if (tables->GetTableCount() == 0) return views->RemoveAllGameTable();
    const auto& held = app::DataManager::Instance()->GetLockList();
    for (int slot = 1; slot <= table::TableCommonFuction::GetMaxTableCount(); ++slot) {
        const table::TablePtr kept = tables->GetTableInfo(slot);
        if (!kept || std::ranges::count(held, kept->mTourIndex, &P_CONN_LockList::tourNo) > 0)
            session::TableViews->CloseTableView(slot);
    }
}

// Only just after signing in does the list name all seats that he has. Answers those at whose tables he
// hasn't been yet, but none to which a tournament has moved him.
Seats ForgetWishesOfLostSeats() {
    const Seats& held = app::DataManager::Instance()->GetLockList();
    Seats unseen = held;
    const auto is_lost = [&](int32 number, const table::TableInfoManager::Wishes& wishes) {
        std::erase_if(unseen, [&](const P_CONN_LockList& seat) {
            return seat.tableNo == number || (seat.tourNo != 0 && seat.tourNo == wishes.tournament);
        });
        return std::ranges::count(held, number, &P_CONN_LockList::tableNo) == 0;
    };
    table::TableInfoManager::Instance()->ForgetWishes(is_lost);
    return unseen;
}

// He is in the lobby, and his tables play on behind it. But one that he hasn't seen yet, as the game that he
// was just buying, comes to the front.
void OpenBehind(const Seats& unseen) {
    const auto tables = table::TableInfoManager::Instance();
    tables->OpenReservedBehind();
    std::erase_if(table::ReturningPlaces(), [&](int32 place) {
        const auto* way = session::NetworkManager::Instance()->tables.GetTableDataInfo(place);
        const bool is_new =
            way && std::ranges::count(unseen, way->_tableNumber, &P_CONN_LockList::tableNo) > 0;
        if (is_new) tables->TakeOpensBehind(place);
        return !is_new;
    });
}

void ReconnectGameRoom() {
    if (app::ProcessRole::IsLobby() && app::ProcessRole::isMultiClient) StartWindowsAnew();
    RemoveLostTables();
    const auto tables = table::TableInfoManager::Instance();
    tables->ClearReserveTableIndex();
    RejoinTables();
    table::ReturningPlaces() = tables->GetReserveTableIndexList();
}

void ReconnectLobby(const Seats& unseen) {
    // Or the link was lost once more while his tables were coming back to the front.
    const bool was_here = std::exchange(table::ReturningPlaces(), {}).empty();
    if (HasTablesToRejoin()) {
        ReconnectGameRoom();
        return was_here ? OpenBehind(unseen) : void();
    }
    RemoveLostTables();  // those that were watched from behind the lobby
    // What else is open stays too: the player may be typing in it.
    if (!IsOnPage()) app::GameUIManager::Instance()->GotoMainLobby();
}

// The server has settled the play, or keeps it for the next visit.
void ReconnectSlot() {
    const auto scenes = SceneManager::Instance();
    scenes->NoteCutOffMachine();
    PopupManager::Instance()->CloseAllMsgPopup();
    PopupManager::Instance()->CloseAllPopup();
    scenes->FadeOut([scenes] { scenes->ChangeScene(SceneType::Lobby); });
}

bool ResendReqByCurrentPage() {
    const Seats unseen = ForgetWishesOfLostSeats();
    // The next scene asks for what it needs. At the end of a fade, it is still open which one that will be.
    if (SceneManager::Instance()->IsChanging()) return true;
    if (SceneManager::Instance()->IsDark()) return false;
    const SceneType scene = ui::Host().Scene();
    if (scene == SceneType::Lobby) ReconnectLobby(unseen);
    if (scene == SceneType::GameRoom) ReconnectGameRoom();
    if (scene == SceneType::Slot) ReconnectSlot();
    return true;
}

const studio::Receiver take_up_again(session::TakeUpAgain, ResendReqByCurrentPage);

}  // namespace
}  // namespace lobby
