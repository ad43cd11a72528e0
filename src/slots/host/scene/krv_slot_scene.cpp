/*
 * Takes the player from the loading screen into one slot machine, and runs the top bar, the hints
 * and the back key around it. OnCreated resets the state shared through KRVSlotMyInfo and adds the
 * loader and the player component. Open then waits for the user number, loads the machine and
 * calls PlaySlotGame, which ties machine, bar and hints together. The machine's events are
 * connected there, as there is no machine before.
 */
#include "slots/host/scene/krv_slot_scene.h"

#include "app/account/account_manager.h"
#include "app/last_played_game.h"
#include "app/signal_manager.h"
#include "app/text/term.h"
#include "commands/boxes.h"
#include "engine/core/world.h"
#include "engine/data/text_pattern.h"
#include "engine/store/preferences.h"
#include "engine/ui/ui.h"
#include "login/scene_manager.h"
#include "slots/framework/bar/bottom_ui.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_preset_list.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/popups/popup_system.h"
#include "slots/framework/stage/screen/screen_system.h"
#include "slots/host/play/my_info.h"
#include "slots/host/play/replies.h"
#include "slots/host/play/slot_game_asset.h"
#include "slots/host/popups/add_slot_chip_popup.h"
#include "slots/kit/step_map.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_controller.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace slots {

using app::ESignal;
using packets::_e_lcs_err_t;

// It lies where hints and the settings of auto spin do.
static void CloseEnterHelp() { ui::PopupManager::Instance()->ClosePopup(ui::PopupType::SlotEnter); }

// Looks at the last popup alone. The enter help doesn't count: it closes by itself, and must
// neither take the back key nor hide a hint.
static bool IsCommonPopupOpen() {
    const auto controller = ui::PopupManager::Instance()->GetPopupController();
    const engine::Ref<ui::InstantiatePopup> last =
        controller ? controller->GetLastInstantiatePopup() : engine::Ref<ui::InstantiatePopup>();
    return last && last->InSight() && last->GetPopupType() != ui::PopupType::SlotEnter;
}

// The machine keeps its own popups apart from the program's common ones, so both have to be asked.
static bool IsPopupOpen() { return PopupSystem::Get()->Count() > 0 || IsCommonPopupOpen(); }

static std::string PokerChips(int64 coins) {
    return engine::NumberText(coins / AddSlotChipPopup::kCoinsPerChip, "#,0");
}

// --- Life

void KRVSlotScene::OnCreated() {
    Component::OnCreated();
    KRVSlotMyInfo::slotid = std::to_string(app::SceneManager::Instance()->mSlotId);
    KRVSlotMyInfo::UUID.clear();  // until he is let in
    KRVSlotMyInfo::SetBothCoins(0);
    // These are shared and outlive a scene. A buy-in that was never answered at the last machine
    // would otherwise keep this one's balance covered.
    KRVSlotMyInfo::isBuyingIn = KRVSlotMyInfo::isOver = false;
    topui->SetSound(engine::StoredPreferences().GetInteger("slotsound", 1) != 0);
    const SlotPosterItem look = SlotPresetList::Shared().PosterOf(KRVSlotMyInfo::SlotNumber());
    loadingScreen->SetStyle("slot-sky-" + look.sky);
    poster->Set("emoji", look.hero);
    text_title->Set(look.name);
    app::SceneManager::Instance()->SlotGivesWay.Add(this, &KRVSlotScene::GiveWay);
    // The cover asks this function, so nobody has to take it off when the answer comes.
    if (topui->balance) ui::BusyCover::Attach(*topui->balance, [] { return KRVSlotMyInfo::isBuyingIn; });
    loader = &GetObject().Add<KRVSlotGameLoader>();
    _player = &GetObject().Add<KRVSlotGamePlayer>();
}

void KRVSlotScene::OnShown() {
    Component::OnShown();
    const auto signals = app::SignalManager::Instance();
    signals->AddListener(ESignal::SlotUnproceedInfo, this, &KRVSlotScene::OnUnproceed);
    signals->AddListener(ESignal::SlotLossLimitInfo, this, &KRVSlotScene::OnLossLimit);
    signals->AddListener(ESignal::SlotMaintenanceInfo, this, &KRVSlotScene::OnMaintenance);
    signals->AddListener(ESignal::SlotLeave, this, &KRVSlotScene::OnLeaveSignal);
}

// The back key closes what lies on top, and else leads out as the arrow does. Popups are shown later than the
// scene and so see the key after it.
void KRVSlotScene::OnFrame() {
    engine::Ui::Get().input.Offer(engine::Key::Escape, [this] { return GoBack(); });
}

bool KRVSlotScene::GoBack() {
    // False leaves the key to others; true means that it has been used up here.
    if (go_blockimage->Active()) return false;
    if (IsCommonPopupOpen()) return ui::PopupManager::Instance()->OnAOSBackInGame();
    const SlotMachine* machine = _player->Machine();
    // The machine's own popups get the key after the scene, so it must not be used up here. Before
    // the machine stands there is nothing to close either.
    if (PopupSystem::Get()->Count() > 0 || !machine) return false;
    if (topui->CloseMenu()) return true;
    // The comma drops what CloseSetting returns: the key counts as used in either case.
    if (machine->MachineUI()->IsSettingOpen()) return machine->MachineUI()->CloseSetting(), true;
    const engine::Ref<StepMap> map = machine->GetObject().GetBelow<StepMap>();
    // A step map that the player may close takes the key. Without one, or if it refuses, the key
    // leads to the lobby.
    if (!map || !map->CloseByPlayer()) ClickToLobby();
    return true;
}

void KRVSlotScene::OnHidden() {
    Component::OnHidden();
    TellMaintenance();
    const auto signals = app::SignalManager::Instance();
    // The manager may be gone before the scene, and then there is nothing to unsubscribe from.
    if (!signals) return;
    signals->RemoveListener(ESignal::SlotUnproceedInfo, this, &KRVSlotScene::OnUnproceed);
    signals->RemoveListener(ESignal::SlotLossLimitInfo, this, &KRVSlotScene::OnLossLimit);
    signals->RemoveListener(ESignal::SlotMaintenanceInfo, this, &KRVSlotScene::OnMaintenance);
    signals->RemoveListener(ESignal::SlotLeave, this, &KRVSlotScene::OnLeaveSignal);
}

void KRVSlotScene::OnDestroyed() {
    Component::OnDestroyed();
    SlotGameAsset::Release();
}

// --- Loading

engine::Routine KRVSlotScene::Open() {
    OnLoadProgress(0);
    const bool upright = app::SceneManager::Instance()->mSlot_Vertical == 1;
    // The screen is turned before the fade-in, so that the player doesn't watch it turn.
    co_await (upright ? ScreenSystem::SetPortrait() : ScreenSystem::SetLandscape());
    app::SceneManager::Instance()->FadeIn();
    co_await engine::Seconds(0.5);
    // A window of the PC program hears from the lobby who plays.
    co_await engine::Until([] { return app::AccountManager::Instance()->userNumber > 0; });
    // Copied only after the wait, since the number is 0 until the account is known.
    KRVSlotMyInfo::USERNUMBER = app::AccountManager::Instance()->userNumber;
    auto failed = [this](_e_lcs_err_t error) { OnLoadFailed(error); };
    auto progress = [this](float part) { OnLoadProgress(part); };
    co_await loader->Load(KRVSlotMyInfo::slotid, slotMachineRoot, failed, progress);
    // The machine is set up behind the loading screen, which goes only when balance and bar are
    // right.
    PlaySlotGame();
    loadingScreen->Hide();
}

void KRVSlotScene::OnLoadProgress(float progress) {
    // Bar and text are both optional. A progress of 0.456 reads as 46%.
    if (gauage) gauage->SetShown(progress);
    if (gauage_parsent) gauage_parsent->Set(fmt::format("{:.0f}%", progress * 100));
}

void KRVSlotScene::OnLoadFailed(_e_lcs_err_t error) {
    engine::LogWarning("The slot machine can't be entered: {}", packets::ToText(error));
    // A feature waits at the machine that he has played last, and his chips with it.
    const int last = app::LastPlayedGameManager::Instance()->LoadLastPlayedSlotGame();
    // Only this error names a machine, the one stored as played last. For the others the name
    // stays empty.
    const bool is_elsewhere = error == _e_lcs_err_t::slot_loss_other_games_error;
    TellEnd(engine::Terms::Text(TermOfRefusal(error)), ui::Answer(this, [this] { OnConfirm2(); }),
            is_elsewhere ? SlotPresetList::Shared().PosterOf(last).name : std::string());
}

void KRVSlotScene::PlaySlotGame() {
    // This must come first: the balance and the machine used below are there only after it.
    _player->Play(loader->data, ui::Answer(this, [this] { OnConfirm(); }));
    // Only now the balance is without what a feature in progress has won.
    topui->ShowCoins(KRVSlotMyInfo::Coin(), 0);
    KRVSlotMyInfo::OnCoinsChanged.Add(topui.Get(), &KRVSlotTopUI::OnCoinsChanged);
    SlotMachine& machine = *_player->Machine();
    machine.OnUiActive.Add(this, &KRVSlotScene::OnUiActive);
    topui->SetPayTableAction([this] { ClickToPaytable(); });
    machine.MachineUI()->SetupExternalIcon(go_paytable_help, 1);
    go_paytable_help->SetActive(true);
    machine.OnTotalBetChange.Add(this, &KRVSlotScene::OnTotalBetChange);
    machine.MachineUI()->OnAutoPlaySettingOpen.Add(this, [] { CloseEnterHelp(); });
    if (!_player->IsInFeature()) Start(ShowEnterHelp());
    // Comes last, so that whoever listens finds the machine fully connected.
    MachineReady(GetObject());
}

// After what the machine has to say first, and what the player reads already. Who comes back in a feature has
// its counters there.
engine::Routine KRVSlotScene::ShowEnterHelp() {
    // Both must hold at the same moment: a popup that opens while the machine is idle prolongs the
    // wait.
    co_await engine::Until([this] { return _player->IsIdle() && !IsPopupOpen(); });
    ui::ShowSlotEnterPopup();
}

// --- While it plays

void KRVSlotScene::OnTotalBetChange(int64 totalBet) {
    // Changes during a spin or a feature show no hint. At rest, a bet of 25,500 coins reads as 25
    // chips.
    if (_player->IsAtRest())
        ShowHint(app::FillTerm("common_pokerchip", PokerChips(totalBet)), HintPlace::AtBet);
}

void KRVSlotScene::OnUiActive(bool isOn, OutsideUIType type, bool /*animation*/) {
    // A side panel leaves the top bar as it is; the other types switch it off and on.
    if (type != OutsideUIType::Side) topui->GetObject().SetActive(isOn);
}

void KRVSlotScene::ClickToAdd() {
    // Before the first play, chips may be added even if the machine isn't idle. Later a busy
    // machine gives a hint instead of the popup.
    if (!_player->IsIdle() && !_player->IsOpening()) return ShowHint(engine::Terms::Text("slot_add_help"));
    _player->ShowAddChips();
}

void KRVSlotScene::ClickToPaytable() {
    CloseEnterHelp();
    _player->Machine()->OpenPaytable(PaytableType::General);
}

void KRVSlotScene::ShowHint(const std::string& text, HintPlace place) {
    CloseEnterHelp();
    const bool at_bet = place == HintPlace::AtBet;
    (at_bet ? text_bet_help : text_help)->Set(text);
    // Both are set each time, so that a hint at one place takes away the one at the other.
    go_bet_help->SetActive(at_bet);
    go_help->SetActive(!at_bet);
    // Restarting drops the countdown of the hint before. With hints at 10.0 and 11.5 seconds, the
    // second goes at 13.5, and isn't cut off at 12.0.
    hidingHint.Restart(*this, HideHint(place));
}

engine::Routine KRVSlotScene::HideHint(HintPlace place) {
    constexpr double kReadingTime = 2;
    const engine::Clock& clock = engine::World::Get().clock;
    const double end = clock.GameTime() + kReadingTime;
    // The lambda may hold references, since the routine's locals live on while it waits. A hint
    // above all stays its full time, whatever popup opens.
    co_await engine::Until(
        [&] { return clock.GameTime() >= end || (place != HintPlace::AboveAll && IsPopupOpen()); });
    go_bet_help->SetActive(false);
    go_help->SetActive(false);
}

}  // namespace slots
