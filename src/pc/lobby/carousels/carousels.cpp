/*
 * Runs the carousels on two closures that Load leaves behind: ask_ repeats the request on a retry
 * or a change of language, and add_panel_ builds panels from its own copy of the last good list.
 * ShowPanels replaces the pages with the help of add_panel_ and count_. A derived class only names
 * its panel, request and list field to Load. Missions also refresh their panels in place, and the
 * shop limits the reloads for expired offers.
 */
#include "pc/lobby/carousels/carousels.h"

#include "app/sound/sound_manager.h"
#include "app/text/program.h"
#include "lobby/home/widgets/pages.h"
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "net/packets/lobby/tournament/snapshots.h"
#include "net/session/ask_in_turn.h"
#include "net/session/network_manager.h"
#include "pc/lobby/carousels/panels.h"
#include "pc/lobby/carousels/shop_panel.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/shell/pc_lobby_main.h"
#include "shop/model/shop_lists.h"

namespace pc {
namespace {

using namespace packets;

engine::Ref<PCLobbyMain> Clicked() {
    app::SoundManager::Instance()->PlaySound(0);
    return PCLobbyMain::Current();
}

}  // namespace

// The server names some entries in the player's language.
void LobbyCarousel::OnCreated() {
    engine::Terms::Changed().Add(this, [this] {
        // The panels are rebuilt from the kept list at once, and again when the new reply arrives.
        // A count above 0 implies that add_panel_ is set.
        if (count_ > 0) ShowPanels();
        if (ask_) ask_();
    });
    _status->RetryWanted.Add(this, [this] { ask_(); });
}

template <class Panel, class Request, class Reply, class Entries>
void LobbyCarousel::Load(const Request& request, Entries Reply::*entries) {
    const auto take = [this, entries](const Reply* reply) {
        // A failure leaves count_ and the panels as they were.
        if (!reply || !Succeeded(reply->errCd)) return _status->ShowFailure(count_);
        count_ = int((reply->*entries).size());
        add_panel_ = [list = reply->*entries](engine::Object& parent, int entry) {
            engine::Layouts::Build<Panel>(parent)->Set(list[entry]);
        };
        ShowPanels();
    };
    // The request is captured by value, since ask_ outlives the call to Load.
    ask_ = [this, request, take] {
        _status->ShowLoading(count_);
        asking_.Restart(*this, session::AskInTurn(request, take, {.quiet = true}));
    };
    ask_();
}

// Two entries get four panels, so that there is a neighbour on each side.
void LobbyCarousel::ShowPanels() {
    if (!_simpleScroll) return;
    lobby::RemovePages(*_simpleScroll);
    const bool two = count_ == 2;
    // Two entries give panels for 0, 1, 0, 1. With none the loop doesn't run, so nothing is
    // divided by 0.
    for (int panel = 0; panel < (two ? 4 : count_); ++panel)
        add_panel_(_simpleScroll->GetObject(), panel % count_);
    _simpleScroll->SetTwoPages(two);
    _simpleScroll->Rebuild();
    _simpleScroll->SetTakesInput(count_ != 1);
    _simpleScroll->SetAutoAdvance(true);
    _pagination->Show(count_ > 1);
    _status->ShowResult(count_);
}

void PCLobbyTourny::RefreshTournyInfo() {
    Load<ItemPCbottomTourny>(P_MTT_KRV_PC_Ver_Top_Lists_Start_REQ{},
                             &P_MTT_KRV_PC_Ver_Top_Lists_Start_RES::datas);
}

void PCLobbyTourny::OnClickGotoTourny() {
    if (const auto lobby = Clicked()) lobby->OnClick_TableList_Tourny();
}

void PCLobbyMission::OnFirstRun() {
    constexpr double kPeriod = 20;  // seconds, in which hands are played at the tables beside it
    RefreshMissionInfo();
    Every(kPeriod, [this] { FollowProgress(); });
}

// The panels stay where they are: there is one for each kind of mission.
void PCLobbyMission::FollowProgress() {
    const auto lobby = PCLobbyNetworkManager::Instance();
    if (!IsActive() || !lobby || lobby->GetOpenedTableCount() == 0) return;
    const auto fill = [this](const P_Get_User_Mission_PC_List_RES* reply) {
        if (!reply) return;
        // A kind that the reply doesn't list keeps what its panel shows.
        for (const auto& panel : GetObject().GetAllBelow<ItemPCbottomMission>())
            for (const auto& info : reply->list_data)
                if (info.type == panel->Type()) panel->Set(info);
    };
    // Has a slot of its own, apart from the one that Load uses, so that following the progress
    // doesn't displace a load.
    following_.Restart(*this, session::AskInTurn(P_Get_User_Mission_PC_List_REQ{}, fill, {.quiet = true}));
}

void PCLobbyMission::RefreshMissionInfo() {
    Load<ItemPCbottomMission>(P_Get_User_Mission_PC_List_REQ{}, &P_Get_User_Mission_PC_List_RES::list_data);
}

void PCLobbyShop::GetShopInfo() {
    // The panels look their products up in these lists, and wait until they are there.
    if (const auto shop = shop::ShopLists::Instance(); !shop->ShopListInfo()) shop->Ask();
    P_Get_User_Shop_PC_List_REQ request;
    request.platform = app::GetPlatform();
    Load<ItemPCbottomShop>(request, &P_Get_User_Shop_PC_List_RES::list_data);
}

void PCLobbyShop::RefreshShopInfo() { GetShopInfo(); }

void PCLobbyShop::OnOfferExpired(const std::string& offer) {
    const double now = engine::World::Get().clock.RealTime();
    // emplace leaves an existing time alone. An offer that is first reported at 100 reloads then;
    // reports before 160 are dropped, and the next one reloads again.
    const auto [last, first] = reloaded_at_.emplace(offer, now);
    if (!first && now < last->second + 60) return;
    last->second = now;
    RefreshShopInfo();
}

void PCLobbyShop::OnClickGotoShop() {
    if (const auto lobby = Clicked()) lobby->ShowShopByType(PCLobbyMain::ShopTab::CARDDECK);
}

void PCLobbyTV::GetTVInfo() {
    Load<ItemPCbottomTv>(P_Get_User_Videotv_PC_List_REQ{}, &P_Get_User_Videotv_PC_List_RES::list_data);
}

void PCLobbyTV::OnClickGotoTV() {
    if (const auto lobby = Clicked()) lobby->ShowNewsByType(PCLobbyMain::PCNEWS_TOGGLE_TYPE::TV);
}

}  // namespace pc
