/*
 * Brings the player into the lobby: it shows the home page, rejoins tables, and asks the server
 * for balance, offers, news and greetings. SetSceneLobbyState runs when the lobby scene is
 * entered, and CheckUppProcess also after a restored link. The greetings hang on a chain in which
 * each request waits for the answer before it: shop offers, lobby info, popup list. A timer in
 * greetings_ repeats that chain until the popups come or the player leaves. Callers waiting for
 * the rake data are queued and answered together.
 */
#include "lobby/home/lobby_entry.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/game_setting_manager.h"
#include "app/game_ui_manager.h"
#include "app/last_played_game.h"
#include "app/lives.h"
#include "app/sound/sound_manager.h"
#include "app/table_joints.h"
#include "app/text/errors.h"
#include "app/text/program.h"
#include "commands/boxes.h"
#include "commands/lobby/balance_hooks.h"
#include "commands/lobby/login_hooks.h"
#include "lobby/home/lobby_base.h"
#include "lobby/home/lobby_popup.h"
#include "lobby/home/reddots.h"
#include "lobby/home/table_recovery.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/ranking/venues.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "net/packets/lobby/system/shop.h"
#include "net/packets/lobby/system/state.h"
#include "net/packets/web/news.h"
#include "net/packets/web/news_seen.h"
#include "net/session/ask_in_turn.h"
#include "net/session/network_manager.h"
#include "net/session/send.h"
#include "net/session/web_requests.h"
#include "shop/model/shop_lists.h"
#include "tournament/model/spin_and_go_manager.h"
#include "ui/lobby_entry/lobby_entry_popups.h"
#include "ui/openers/rewards.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_host.h"

namespace lobby {
namespace {

using namespace packets;
using app::DataManager;
using session::Send;
using ui::PopupManager;

const studio::Receiver shop_dot(app::RefreshShopReddot, [] {
    if (const auto dots = LobbyReddotController::OfLobby()) dots->SetShopReddot();
});

// The steps after the balance request can also be started from outside, without asking for the
// balance again.
const studio::Receiver after_upp_process(commands::AfterUppProcess,
                                         [] { LobbyEntry::Instance()->AfterUppProcess(); });

void ShowHomePage() {
    const auto popups = PopupManager::Instance()->GetPopupController();
    // A full popup keeps its place, and the home page isn't opened behind it.
    if (!popups || PopupManager::Instance()->IsExistFullPopup()) return;
    popups->ResetPopupType();
    const auto lobby = app::GameUIManager::Instance()->GetLobby<LobbyBase>();
    if (!lobby) return;
    // Taken before the page is opened, so it holds just the popups that were there already.
    // Registering them again below puts them after the page in the controller's order.
    const auto waiting = popups->GetInstantiatePopupList();
    // Opens the page, unless its button is the selected one.
    lobby->ArriveAtMainLobby();
    // If the lobby's button was already selected, the call above opened nothing and the page is
    // still missing.
    if (!PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::LobbyMainPopup)) ui::ShowLobbyPopup();
    // What has waited here for the player, as the settings do, lies over the page: the back key is for that
    // first.
    for (const auto& popup : waiting)
        if (popup && !popup->IsClose())
            popups->_instantiatePopupController.RegisterInstantiatePopupInstance(*popup);
}

}  // namespace

void LobbyEntry::OnCreated() {
    // The wait ends when the greetings have come, and also when the player has gone, so no repeat
    // asks on behalf of someone who has left.
    ui::LobbyEntryPopups::Came.Add(this, [this] { CancelCall(greetings_); });
    app::PlayerGone.Add(this, [this] { CancelCall(greetings_); });
    app::SceneManager::Instance()->LobbyEntered.Add(this, &LobbyEntry::SetSceneLobbyState);
    // While the player signs in again, SetSceneLobbyState asks for nothing.
    session::WayBack::Instance()->Restored.Add(this, [this] {
        // In another scene nothing is asked: entering the lobby later runs the same steps.
        if (ui::Host().Scene() == ui::SceneType::Lobby) CheckUppProcess();
    });
}

void LobbyEntry::SetSceneLobbyState() {
    ShowHomePage();
    PopupManager::Instance()->ClosePopup(ui::PopupType::IngameShop);
    // During a new sign-in the page and the music still come, but no requests go out. The Restored
    // handler makes up for CheckUppProcess.
    if (!session::NetworkManager::Instance()->_relogin) {
        RejoinTables();
        CheckUppProcess();
    }
    PlayLobbyMusic();
}

void LobbyEntry::PlayLobbyMusic() {
    const auto settings = app::GameSettingManager::Instance();
    if (settings->IsBGM_New())
        app::SoundManager::Instance()->PlayBgm(int(settings->GetBgmType()));
    else
        app::SoundManager::Instance()->StopBgm();
}

void LobbyEntry::TellOfLostMachine() {
    // Reading the flag also clears it, so the several callers of this function tell of one loss
    // once.
    if (!std::exchange(app::SceneManager::Instance()->reconnectedSlotScent, false)) return;
    const auto played = app::LastPlayedGameManager::Instance();
    commands::Tell(app::Say("slot_disconnect_lobby"), {}, played->OpenSlotGame());
    // Cleared only after Tell has been given the game, since that call reads it from the same
    // place.
    played->SetOpenSlotGame({});
}

void LobbyEntry::CheckUppProcess() {
    // Elsewhere WaitAfterShowSlot tells it at its end, once the screen can be seen.
    if (app::ProcessRole::isMultiClient) TellOfLostMachine();  // a phone's screen is still black
    Send(P_Get_Balance_REQ{});
    commands::RefreshMessageCount();
    AfterUppProcess();
}

void LobbyEntry::AfterUppProcess() {
    Send(P_Live_Event_REQ{});
    AskForOffers(false);
    // Started right after the first request, so that a loss anywhere in the chain is noticed.
    AwaitGreetings();
    shop::ShopLists::Instance()->AskForStandings();
    session::SendQuietly(P_InBox_Cnt_REQ_V2{});
    AskForNews();
    CheckPubNotify();
    tournament::SpinAndGoManager::Instance()->AskForTimeAttack(true);
}

// The popups that greet the player come last: they need to know what the shop offers.
void LobbyEntry::AskForOffers(bool quiet) {
    // quiet is handed down the whole chain, so a repeat stays quiet to its last request.
    const auto go_on = [this, quiet](const P_Get_Shop_Special_List_RES&) { AskForLobbyInfo(quiet); };
    Send(shop::OfThisShop<P_Get_Shop_Special_List_REQ>(), this, go_on, quiet);
}

void LobbyEntry::AskForLobbyInfo(bool quiet) {
    Send(P_Get_Lobby_Info_REQ{}, this, [this, quiet](const P_Get_Lobby_Info_RES&) {
        // With the mission list open the chain ends here and no popup list is asked for. The timer
        // still runs, so a later repeat can get past this point.
        if (PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::MissionListPopup)) return;
        // A repeat leaves here, before the rake data is asked for again.
        if (quiet) return session::SendQuietly(P_PupUpList_REQ{});
        AskForRakeReward();
        Send(P_PupUpList_REQ{});
    });
}

// If one of these answers is lost, the day's bonus and all gifts are waiting behind it.
void LobbyEntry::AwaitGreetings(double patience) {
    // The wait doubles each time: a patience of 5 repeats after 5 seconds, then after another 10,
    // then 20. Without a link nothing is sent, but the waiting goes on, so the chain resumes once
    // the link is back.
    const auto ask_again = [this, patience] {
        if (ui::Host().Scene() != ui::SceneType::Lobby) return;  // whoever comes back here asks anew
        if (session::WayBack::Instance()->GetState() == session::WayBack::State::linked) AskForOffers(true);
        AwaitGreetings(2 * patience);
    };
    // Only one wait may be pending. Without this, entering the lobby twice would leave two timers,
    // each repeating the chain.
    CancelCall(greetings_);
    greetings_ = After(patience, ask_again, engine::CallClock::Real);
}

void LobbyEntry::AskForRakeReward(std::function<void(bool)> done) {
    // Joins the queue before sending. If two callers ask in quick succession, the first answer
    // serves both, and the second finds the queue empty.
    if (done) rake_reward_waits_.push_back(std::move(done));
    Send(P_Rake_Reward_TP_Info_REQ{}, this, [this](const P_Rake_Reward_TP_Info_RES* reply) {
        // After an error the former data stays. The callers still get true, which tells that a
        // reply came and not that it succeeded.
        if (reply && Succeeded(reply->errCd)) DataManager::Instance()->MyRake_Info = reply->data;
        // The queue is emptied before the calls, so a callback that asks again joins a new queue
        // and doesn't change the one being walked.
        for (const auto& wait : std::exchange(rake_reward_waits_, {})) wait(reply != nullptr);
    });
}

void LobbyEntry::AskForNews() {
    // Restart puts the new request in the place of one still running, so two answers don't compete
    // for the dot.
    news_.Restart(*this, session::SendNewsPacketWebReq(KRV_NEWS_LIST_REQ(), [](const KRV_NEWS_RES& reply) {
        List<int32> numbers;
        for (const KRV_NEWS_Info& news : reply.list) numbers.push_back(news.nno);
        if (const auto dots = LobbyReddotController::OfLobby())
            dots->SetNewsReddot(NewsManager::Instance().CheckNewInventList(std::move(numbers)));
    }));
}

void LobbyEntry::CheckPubNotify() {
    const auto data = DataManager::Instance();
    // Both flags are cleared as they are read, so each message appears once, although this runs on
    // each entry into the lobby.
    if (std::exchange(data->Check_JoinReject, false)) commands::TellTerm("setting_agentcode_input_deny");
    if (std::exchange(data->Check_Pub_out, false)) commands::TellTerm("setting_agentcode_input_expulsion");
}

void LobbyEntry::GetPubInfo() {
    const auto account = app::AccountManager::Instance();
    P_PUB_Place_Detail_Info_REQ request;
    request.request_user_no = uint64(account->userNumber);
    request.pub_user_no = uint64(account->placeID);
    const auto take = [](const P_PUB_Place_Detail_Info_RES* reply) {
        // Without a reply, or after an error, the name and icon from before stay.
        if (!reply || app::ShowError(reply->err, "SceneManager")) return;
        app::AccountManager::Instance()->placeName = reply->pub_name;
        app::AccountManager::Instance()->placeIconName = reply->icon;
    };
    // A newer request takes the place of the one in this slot, so an older answer doesn't
    // overwrite a later one.
    own_venue_.Restart(*this, session::AskInTurn(request, take));
}

}  // namespace lobby
