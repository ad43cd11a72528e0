// The ways out of the machine.
#include "app/account/account_manager.h"
#include "commands/boxes.h"
#include "engine/core/world.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "slots/framework/base/sound/sound_system.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/host/play/departure.h"
#include "slots/host/play/my_info.h"
#include "slots/host/play/replies.h"
#include "slots/host/scene/krv_slot_scene.h"

namespace slots {
namespace {

constexpr double kBetweenRequests = 3;  // real seconds
constexpr double kFarewell = 3;         // of a window
const std::string kAnswer = "answer";   // the name of a delayed call

// Its reels turn, or its win is counted. If it brings a feature, that has yet to be told.
bool IsInPlainSpin(const SlotMachine& machine) {
    const ReelMode mode = machine.CurrentReelMode();
    const bool tumbles = mode == ReelMode::RespinOnRegular &&
                         machine.Info().CurrentRespinResultType == RespinResultType::PerSpin;
    constexpr std::string_view kStates[] = {"Spin", "PrepareTumbling", "Hit", "Result"};
    return (mode == ReelMode::Regular || tumbles) && std::ranges::any_of(kStates, [&](std::string_view name) {
               return machine.CurrentState().starts_with(name);
           });
}

// When the machine lets him go. A feature and auto spin begin the next spin at once.
const char* TermOfExit(const SlotMachine& machine) {
    if (machine.AutoSpin()) return "slot_exit_auto";
    return IsInPlainSpin(machine) ? "slot_exit_help" : "slot_exit_bonus";
}

}  // namespace

void KRVSlotScene::ClickToLobby() {
    const SlotMachine* machine = _player->Machine();
    if (!machine) return OnConfirm2();  // a window that is closed while it loads
    if ((!_player->IsIdle() && !_player->IsOpening()) || machine->AutoSpin()) {
        ShowHint(engine::Terms::Text(TermOfExit(*machine)), HintPlace::AboveAll);
        return app::SceneManager::Instance()->SlotLeft.Raise();
    }
    const double now = engine::World::Get().clock.RealTime();
    if (isToLobbySuccess || now - askedToLeave < kBetweenRequests) return;
    askedToLeave = now;
    AskToLeave(&KRVSlotScene::OnLeft);
}

void KRVSlotScene::GiveWay() { givingWay.Restart(*this, LeaveAfterSpin()); }

// Hands are dealt at the table. So only a plain spin may end first: a feature waits at the machine until its
// player comes back, and the coins come along.
engine::Routine KRVSlotScene::LeaveAfterSpin() {
    constexpr double kLongestSpin = 5, kShortPatience = 3;  // real seconds
    SlotMachine* machine = _player->Machine();
    if (machine && machine->AutoSpin()) machine->SetAutoSpin(false);
    const engine::Clock& clock = engine::World::Get().clock;
    const double latest = clock.RealTime() + kLongestSpin;
    co_await engine::Until([&] {
        return !_player->Machine() || _player->IsAtRest() || _player->IsInFeature() ||
               clock.RealTime() >= latest;
    });
    if (!isLeaving) AskToLeave(&KRVSlotScene::OnLeftForTable, kShortPatience);
}

// Silence is an answer too: the player must get out.
void KRVSlotScene::AskToLeave(OnAnswer answered, double patience) {
    go_blockimage->SetActive(true);
    _player->ForgetPresses();  // a spin that starts now would run into the end of the play
    CancelCalls(kAnswer);
    After(
        patience, [this, answered] { (this->*answered)(nullptr); }, engine::CallClock::Real, kAnswer);
    SendLeave(answered);
}

void KRVSlotScene::SendLeave(OnAnswer answered) {
    packets::P_SLOT_LEAVE_REQ request;
    request.user_no = packets::uint64(KRVSlotMyInfo::USERNUMBER);
    request.slot_id = packets::uint32(KRVSlotMyInfo::SlotNumber());
    request.uuid = KRVSlotMyInfo::UUID;
    if (app::ProcessRole::isMultiClient) return Ask(request, this, answered);
    Departure::Instance()->Begin(request, [self = engine::Ref(this), answered](const auto* reply) {
        if (self && !self->isLeaving) (self.Get()->*answered)(reply);
    });
}

// What was in the machine is on the account again.
bool KRVSlotScene::TakeBalance(const packets::P_SLOT_LEAVE_RES* reply) {
    CancelCalls(kAnswer);
    go_blockimage->SetActive(false);
    if (!reply || !packets::Succeeded(reply->err)) return false;
    isToLobbySuccess = true;
    app::AccountManager::Instance()->SetCurrency(packets::_e_currency::poker_chip,
                                                 int64(reply->after_pokerchip), int32(reply->pokerchip_seq));
    return true;
}

void KRVSlotScene::OnLeft(const packets::P_SLOT_LEAVE_RES* reply) {
    if (isLeaving) return;
    if (TakeBalance(reply)) return ChangeLobbyScene();
    reply && !isGivenUp ? void(commands::IsError(reply->err, "P_SLOT_LEAVE_RES")) : TellNoAnswer();
}

void KRVSlotScene::OnConfirm() { AskToLeave(&KRVSlotScene::OnLeftAfterFailure); }

void KRVSlotScene::OnLeftAfterFailure(const packets::P_SLOT_LEAVE_RES* reply) {
    TakeBalance(reply) ? ChangeLobbyScene() : TellNoAnswer();
}

// Whatever the machine says.
void KRVSlotScene::OnLeftForTable(const packets::P_SLOT_LEAVE_RES* reply) {
    if (isLeaving) return;  // the back key has asked, too
    const bool has_left = TakeBalance(reply);
    ChangeLobbyScene();
    if (!has_left && KRVSlotMyInfo::serverCoin > 0) Departure::Instance()->TellInLobby();
}

// It leads out, whatever comes later.
void KRVSlotScene::TellNoAnswer() {
    if (std::exchange(isGivenUp, true)) return;
    TellEndTerm("slot_reconnect_error", ui::Answer(this, [this] { OnConfirm2(); }));
}

void KRVSlotScene::OnConfirm2() { ChangeLobbyScene(); }

// Of a window that still says that it ends.
void KRVSlotScene::FallSilent() {
    if (const auto sounds = SoundSystem::Get()) sounds->SetOn(false);
}

void KRVSlotScene::ChangeLobbyScene() {
    if (std::exchange(isLeaving, true)) return;
    _player->IgnoreErrors();
    go_blockimage->SetActive(true);
    // His coins are still there. Where the next answer leaves them, the lobby tells him.
    if (!isToLobbySuccess && !KRVSlotMyInfo::UUID.empty()) SendLeave(&KRVSlotScene::OnLeft);
    const auto popups = ui::PopupManager::Instance();
    popups->CloseAllMsgPopup();
    popups->CloseAllPopup();
    const auto scenes = app::SceneManager::Instance();
    scenes->SlotLeft.Raise();
    if (app::ProcessRole::IsSlot()) {
        FallSilent();
        popups->ShowToastPopup(engine::Terms::Text("krv_soon_end_slot"), kFarewell, app::Toast::Icon::Info);
        After(kFarewell, [scenes] { scenes->ChangeScene(ui::SceneType::SlotEnd); });
        return;
    }
    session::Send(packets::P_Get_Balance_REQ());
    scenes->FadeOut([scenes] { scenes->ChangeScene(ui::SceneType::Lobby); });
}

}  // namespace slots
