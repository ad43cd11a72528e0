// What the lobby server sends for the lobby's shell and its home page.
#include "app/data_manager.h"
#include "app/game_ui_manager.h"
#include "commands/command_row.h"
#include "lobby/home/lobby.h"
#include "lobby/home/lobby_popup.h"
#include "lobby/home/reddots.h"
#include "net/packets/lobby/ring/lists.h"
#include "net/packets/lobby/system/lobby.h"
#include "tournament/model/spin_and_go_manager.h"
#include "ui/popup/popup_manager.h"

namespace lobby {
namespace {

using namespace packets;
using app::DataManager;
using commands::For;

engine::Ref<LobbyPopup> HomePage() { return ui::PopupManager::Instance()->Find<LobbyPopup>(); }

void ShowLobbyInfo(const P_Get_Lobby_Info_RES& info) {
    if (const auto dots = LobbyReddotController::OfLobby()) dots->SetLobbyReddot(info);
    if (const auto lobby = app::GameUIManager::Instance()->GetLobby<Lobby>()) lobby->refresh();
    if (const auto page = HomePage()) page->RefreshAgain();
}

void ShowRecommendedTournament(const P_Lobby_Recommend_Tour_INFO& info) {
    if (const auto page = HomePage()) page->UpdateRecommendTourInfo(info);
}

// A push adds to those before it. Each login brings them all again, so the games that it names start anew.
void AddRecommendations(const P_RingGame_Recommend_Config_INFO& push) {
    auto& known = DataManager::Instance()->RecommendOptions;
    for (const auto& family : push.recoDataList)
        std::erase_if(known, [&](const auto& former) { return former.si_no == family.si_no; });
    known.insert(known.end(), push.recoDataList.begin(), push.recoDataList.end());

    if (const auto page = HomePage()) page->UpdateRecentGameButton();
    tournament::SpinAndGoManager::Instance()->UpdateRecommendation();
}

const commands::Rows home_rows{
    For<P_Get_Lobby_Info_RES>().SilentErrors().Does(ShowLobbyInfo),
    For<P_Lobby_Recommend_Tour_INFO>()
        .Stores(&DataManager::RecommendTourInfo)
        .Does(ShowRecommendedTournament),
    For<P_RingGame_Recommend_Config_INFO>().Does(AddRecommendations),
};

}  // namespace
}  // namespace lobby
