/*
 * Ties the lobby together: it finds the parts of the layout, listens for account, shop and
 * transfer events, and passes each call on to the bar, the header or a panel. OnCreated attaches
 * the listeners, initData finds the parts and builds the pages, and OnFirstRun fills them with
 * their first data. Later updates come through RefreshHome, refresh and a repeating timer that
 * asks for the list of games. Optional panels are reached through Tell, which skips an empty
 * reference, whereas the bar and the header are called directly and have to be in the layout.
 */
#include "pc/lobby/shell/pc_lobby_main.h"

#include "app/account/account_manager.h"
#include "app/bookmarks.h"
#include "app/data_manager.h"
#include "app/game_ui_manager.h"
#include "app/sound/sound_manager.h"
#include "app/streaming_mode.h"
#include "engine/store/preferences.h"
#include "engine/ui/ui.h"
#include "lobby/home/gold_transfer.h"
#include "lobby/home/lobby_entry.h"
#include "lobby/home/partner_pages.h"
#include "lobby/home/reddots.h"
#include "lobby/home/widgets/lobby_banner_controller.h"
#include "net/packets/lobby/ranking/general.h"
#include "net/packets/lobby/system/limits.h"
#include "net/session/send.h"
#include "pc/desktop/sorted_places.h"
#include "pc/lobby/bookmarks/pc_lobby_bookmark.h"
#include "pc/lobby/carousels/carousels.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"
#include "pc/lobby/shell/lobby_hooks.h"
#include "pc/lobby/shell/pc_lobby_bar.h"
#include "pc/lobby/shell/pc_lobby_header.h"
#include "pc/lobby/shell/pc_lobby_rakeback.h"
#include "pc/lobby/streaming/lobby_live_popup.h"
#include "profile/model/own_profile.h"
#include "shop/purchase/iap_manager.h"
#include "tournament/model/spin_and_go_manager.h"
#include "tournament/model/tournament_manager.h"
#include "ui/messages/badge_broadcast_toast.h"
#include "ui/openers/people.h"
#include "ui/openers/tables.h"
#include "ui/popup/popup_controller.h"

namespace pc {
namespace {

using app::AccountManager;
using app::DataManager;
using ui::PopupManager;

constexpr double kGameListPeriod = 90;  // seconds

void PlaySound(int sound) { app::SoundManager::Instance()->PlaySound(sound); }

// A layout may leave any panel out.
template <class Panel, class Operation, class... Arguments>
void Tell(const engine::Ref<Panel>& panel, Operation operation, Arguments... arguments) {
    // The arguments are passed by value, so a string view given here copies the view and not its
    // text.
    if (panel) std::invoke(operation, *panel, arguments...);
}

template <class Part>
void FindBelow(const engine::Object& root, engine::Ref<Part>& part) {
    part = root.GetBelow<Part>(true);
}

// That have come since the player last opened their page.
bool HasNewLiveEvents() {
    // Only events of this type with a nonzero type_value are put to the model; the others never
    // light the mark.
    constexpr int kLiveEvent = 2;
    const auto model = tournament::TournamentManager::Instance();
    packets::List<packets::int32> numbers;
    for (const auto& event : model->GetLiveEventList())
        if (event.type == kLiveEvent && event.type_value != 0) numbers.push_back(event.type_value);
    return model->CheckLiveNewInventList(std::move(numbers));
}

}  // namespace

engine::Ref<PCLobbyMain> PCLobbyMain::Current() {
    return app::GameUIManager::Instance()->GetLobby<PCLobbyMain>();
}

// --- Life

void PCLobbyMain::OnCreated() {
    // A delivered purchase refreshes the shop panel, and a changed profile makes the header ask
    // the server again.
    shop::IAPManager::Instance()->Delivered.Add(this, &PCLobbyMain::RefreshShopInfo);
    Lobby::OnCreated();
    profile::OwnProfileChanged.Add(this, &PCLobbyMain::WebCall_GetUserInfos);
    lobby::TransferConditionsCame.Add(this, &PCLobbyMain::UpdateTransferBtn);
}

void PCLobbyMain::initData() {
    // The fold runs FindBelow once for each listed part, from left to right, with the type taken
    // from the member. A new panel has to be added to this list before its forwarding methods can
    // reach it.
    [this](auto&... parts) { (FindBelow(GetObject(), parts), ...); }(
        _bar, _header, _rakeback, _reddots, bannerController, _bookmark, _bottom_Tourny, _bottom_Mission,
        _bottom_shop, _bottom_tv);
    PopupManager::Instance()->resetLockHide();
    BuildPages();
    for (const char* panel : kSidePanels)
        if (_panels && engine::Layouts::Exists(panel)) {
            // The container is switched on only once a side panel with an existing layout is
            // found; with none, it keeps its state.
            _panels->SetActive(true);
            engine::Layouts::Build(panel, *_panels);
        }
}

void PCLobbyMain::SetInitAreas() {
    // The bar needs its lobby before the first page is marked, so Bind stays ahead of MarkPage.
    _bar->Bind(*this);
    _bar->MarkPage(_type);
    UpdateExchangeBtn();
    // The mode can already be on when the lobby is created, so both live buttons take their state
    // from it here and do not wait for OnStreamingMode.
    const bool streams = app::StreamingMode::Instance()->IsStreamingMode();
    SetLiveIcon(streams);
    ShowLiveResumeButton(streams);
    lobby::AskTransferConditions(0, packets::_e_currency::gold);
    if (const auto popups = PopupManager::Instance()->GetPopupController()) popups->ShowBGMBtn();
    Set_Shop_Badge();
}

void PCLobbyMain::OnShown() {
    Lobby::OnShown();
    PopupManager::Instance()->HideLoadingUI(true);
}

// By now the buttons and the listeners of their marks are created too.
void PCLobbyMain::OnFirstRun() {
    SetInitAreas();
    SetUserInfo(true);
    RefreshStatus();
    GetBottomShopInfo();
    GetBottomTVInfo();
    UpdateVipInfo();
    SortedPlaces::Forget();
}

void PCLobbyMain::OnFixedFrame() {
    // Popups have first claim on Escape. Only when none was closed is the menu hidden, and the
    // handler then returns false, even if the menu was open.
    engine::Ui::Get().input.Offer(engine::Key::Escape, [this] {
        const bool closed = PopupManager::Instance()->OnAOSBackInGame();
        if (!closed) HideMenu();
        return closed;
    });
}

void PCLobbyMain::RefreshHome() {
    // Reads and clears the flag in one step, so one request gives one refresh. It is cleared even
    // when there is no bookmark panel.
    const bool asked = std::exchange(app::Bookmarks::Instance()->_isRefreshBookmark, false);
    if (_bookmark && (asked || _bookmark->IsBehindStore())) Update_BookmarkInfo();
    Tell(bannerController, &lobby::LobbyBannerController::RefreshBanner);
    RefreshTournyInfo();
    RefreshShopInfo();
    RefreshMissionInfo();
    RefreshCouponInfo();
    RefreshStatus();
}

void PCLobbyMain::RefreshStatus() {
    WebCall_GetUserInfos();
    RefreshMessageCount();
    MakeGamelist();
    Get_RakebackGrade();
    UpdateRakeRaceAlert();
    // The old timer is cancelled before a new one starts, so repeated refreshes leave a single
    // timer. The list is fetched at once above, and the next fetch comes a full 90 seconds after
    // the latest refresh.
    CancelCall(game_list_call_);
    game_list_call_ = Every(kGameListPeriod, [] { MakeGamelist(); });
}

// The server's word on the lobby comes after each login, and after play.
void PCLobbyMain::refresh() {
    // False leaves the portrait's frame as it is and redraws the rest.
    SetUserInfo(false);
    // While the live-event page is shown the mark stays off, and the list of events is not even
    // checked.
    SetLiveEventBadge(_type != E_PCLOBBY_TYPE::LIVEEVENT && HasNewLiveEvents());
    if (_bookmark && _bookmark->IsBehindStore()) Update_BookmarkInfo();
    // The answer may come after the lobby is gone, so the callback holds a reference and tests it
    // before use.
    lobby::LobbyEntry::Instance()->OnNextRakeReward([self = engine::Ref(this)](bool read) {
        if (read && self) self->Get_RakebackGrade();
    });
}

// --- The player

void PCLobbyMain::WebCall_GetUserInfos() { _header->WebCall_GetUserInfos(); }
void PCLobbyMain::SetUserInfo(bool isSetFrame) { _header->SetUserInfo(isSetFrame); }
void PCLobbyMain::UpdateGold() { _header->UpdateGold(); }
void PCLobbyMain::UpdateDiamond(int64_t diamond_) { _header->UpdateDiamond(diamond_); }
// These slots ignore the value they are sent and redraw from the account, so the account has to be
// up to date before they are called.
void PCLobbyMain::slot_OnUpdateGold(const studio::QNVariant&) { _header->UpdateBalances(); }
void PCLobbyMain::slot_OnUpdateNickname(const studio::QNVariant&) { _header->UpdateNickname(); }
void PCLobbyMain::slot_OnUpdateUserImage(const studio::QNVariant&) { _header->UpdateUserPortrait(); }
void PCLobbyMain::Get_RakebackGrade() { Tell(_rakeback, &PCLobbyRakeback::Get_RakebackGrade); }

// The page has no kind until the first press.
bool PCLobbyMain::IsHomeInSight() const {
    const auto popups = PopupManager::Instance()->GetPopupController();
    // The comparison relies on the order of the enum: a kind placed after TABLELIST counts as a
    // page that covers home. Without a popup controller the answer is false.
    return _type <= E_PCLOBBY_TYPE::TABLELIST && popups &&
           !popups->_instantiatePopupController.IsActiveInstantiatePopup();
}

void PCLobbyMain::CheckPlayBGM() {
    lobby::LobbyEntry::PlayLobbyMusic();
    if (const auto popups = PopupManager::Instance()->GetPopupController()) popups->ChangeBGMBtnImg();
}

// Matches the two lists by achievement number. With known numbers 5 and 7 and ranked entries 7 and
// 0, only the entry 7 is earned, since zero and negative numbers are skipped. A number that is
// known twice adds its entry twice.
void PCLobbyMain::Check_RankingAchievement() {
    const auto data = DataManager::Instance();
    ui::RankAchievements earned;
    for (const auto& known : data->list_achievementsData)
        for (const auto& ranked : data->list_schedule_Rank_achievementData)
            if (ranked.achievement_no > 0 && ranked.achievement_no == known.achievement_no)
                earned.push_back(ranked);
    // With nothing earned, neither the popups nor the toast appear.
    if (earned.empty()) return;
    ui::ShowAchievementCollectPopup(earned);
    ui::Badge_BroadcastToastInfo toast;
    toast.list_rank_achievement_data = earned;
    PopupManager::Instance()->ShowBroadcastToast(toast, 2.5);
    ui::ShowFrameCollectPopup(earned);
}

void PCLobbyMain::Update_SpinAndGo_ShortCutInfo() {
    tournament::SpinAndGoManager::Instance()->UpdateRecommendation();
}

// --- The bar

void PCLobbyMain::OnClick_ETC() {
    PlaySound(37);
    _bar->ShowMenu();
}

void PCLobbyMain::HideMenu() { _bar->HideMenu(); }
// Only the first argument of these five is passed on, so (false, 3) clears the mark despite its
// count.
void PCLobbyMain::SetShopBadge(bool isActive_, int, bool) { _bar->SetShopBadge(isActive_); }
void PCLobbyMain::SetMissionBadge(bool isActive_, int, bool) { _bar->SetMissionBadge(isActive_); }
void PCLobbyMain::SetEventBadge(bool isActive_, int, bool) { _bar->SetEventBadge(isActive_); }
void PCLobbyMain::SetRankBadge(bool isActive_, int, bool) { _bar->SetRankBadge(isActive_); }
void PCLobbyMain::SetLiveEventBadge(bool isActive_, int, bool) { _bar->SetLiveEventBadge(isActive_); }
void PCLobbyMain::SetAlertCount_InBox(int alertCount_) { _bar->SetAlertCount_InBox(alertCount_); }
void PCLobbyMain::SetMenuAlert() { _bar->SetMenuAlert(); }
void PCLobbyMain::SetAlert(bool isShow) { _bar->SetAlert(isShow); }
void PCLobbyMain::SetAlertSocial(bool isShow) { _bar->SetAlertSocial(isShow); }
void PCLobbyMain::RefreshMessageCount() {
    CountNewMessages([this](int count) {
        // The count is stored before the red dots and the listeners are told, so that those who
        // read it from DataManager find the new one.
        DataManager::Instance()->_friendMessageAlramCount = count;
        Tell(_reddots, &lobby::LobbyReddotController::SetTopMenuReddot);
        lobby::FriendMessagesCounted.Raise();
    });
}

void PCLobbyMain::Set_Shop_Badge() { Tell(_reddots, &lobby::LobbyReddotController::SetShopReddot, false); }

void PCLobbyMain::UpdateRakeRaceAlert() {
    packets::P_GENERAL_Event_Ranking_Exists_REQ request;
    request.request_user_no = packets::uint64(AccountManager::Instance()->userNumber);
    session::Send(request, this, [this](const packets::P_GENERAL_Event_Ranking_Exists_RES& reply) {
        // A failed reply leaves the race marks as they were.
        if (Succeeded(reply.err)) _bar->ShowRakeRaces(reply.is_nlh_rake_race, reply.is_plo_rake_race);
    });
}

// --- Showing the game to an audience

void PCLobbyMain::OnClick_Live() {
    PlaySound(37);
    const auto mode = app::StreamingMode::Instance();
    // The press asks for the opposite of the current mode.
    const bool turn_on = !mode->IsStreamingMode();
    // The stored choice skips the popup only when turning the mode on. With the value 1, a press
    // while it is off switches it on directly, but a press while it is on still opens the popup.
    if (turn_on && engine::StoredPreferences().GetInteger("NoShow_LiveOnPopup") == 1)
        return mode->SetStreamingMode(true);
    ui::ShowLiveOnPopup(turn_on);
}

void PCLobbyMain::OnStreamingMode(bool on) {
    // The network manager may be absent; the two buttons follow the mode either way.
    if (const auto windows = PCLobbyNetworkManager::Instance()) windows->OnStreamingMode(on);
    ShowLiveResumeButton(on);
    SetLiveIcon(on);
}

// A new sign-in takes the popup away with its scene, but not the mode.
void PCLobbyMain::OnClickLiveResume() {
    const auto windows = PCLobbyNetworkManager::Instance();
    // The popup is made again only if none is found, the network manager exists and the mode is
    // still on.
    if (!LobbyLivePopup::Find() && windows && app::StreamingMode::Instance()->IsStreamingMode()) {
        ui::ShowLobbyLivePopup();
        windows->RefreshStreamingPopup();
    }
    // Looked up afresh, because the popup may have been opened just above. If there is still none,
    // nothing happens.
    Tell(LobbyLivePopup::Find(), &LobbyLivePopup::OnClickMaximize);
}
void PCLobbyMain::SetLiveIcon(bool on_) { _bar->SetLiveIcon(on_); }
void PCLobbyMain::ShowLiveResumeButton(bool show_) { _bar->ShowLiveResumeButton(show_); }

// --- Gold to and from others

void PCLobbyMain::OnClick_Exchange() {
    PlaySound(37);
    lobby::PartnerPages::GotoExchange();
}

// Hides the button with no condition, so a call to update it never brings it back.
void PCLobbyMain::UpdateExchangeBtn() { _bar->HideExchangeButton(); }

void PCLobbyMain::UpdateTransferBtn(const packets::P_Gold_Transfer_Before_RES& info_) {
    // The view field of the reply alone decides whether the transfer button shows, so each new
    // reply can show or hide it.
    _bar->ShowTransferButton(info_.view);
}

void PCLobbyMain::OnClick_Transfer() {
    PlaySound(0);
    HideMenu();
    lobby::OpenTransfer(0, "");
}

// --- Panels

void PCLobbyMain::Update_BookmarkInfo() { Tell(_bookmark, &PCLobbyBookmark::SetBookmarkInfo); }
void PCLobbyMain::Update_BookmarkList() { Tell(_bookmark, &PCLobbyBookmark::update_BookMarkList); }
void PCLobbyMain::refresh_Bookmark_timeAttackInfo() { Tell(_bookmark, &PCLobbyBookmark::update_timeAttack); }
void PCLobbyMain::RefreshTournyInfo() { Tell(_bottom_Tourny, &PCLobbyTourny::RefreshTournyInfo); }
void PCLobbyMain::RefreshShopInfo() { Tell(_bottom_shop, &PCLobbyShop::RefreshShopInfo); }
void PCLobbyMain::GetBottomShopInfo() { Tell(_bottom_shop, &PCLobbyShop::GetShopInfo); }
void PCLobbyMain::GetBottomTVInfo() { Tell(_bottom_tv, &PCLobbyTV::GetTVInfo); }
void PCLobbyMain::RefreshMissionInfo() { Tell(_bottom_Mission, &PCLobbyMission::RefreshMissionInfo); }
void PCLobbyMain::UpdateVipInfo() { UpdateVipPanel(); }
void PCLobbyMain::RefreshCouponInfo() { MakeCouponList(); }

// The text behind data_ belongs to the caller and has to stay alive until the call returns.
void PCLobbyMain::delete_BookmarkInfo(app::BOOKMARK_KIND kind_, std::string_view data_) {
    Tell(_bookmark, &PCLobbyBookmark::delete_BookMarkInfo, kind_, data_);
}

}  // namespace pc
