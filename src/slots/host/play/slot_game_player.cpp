/*
 * Runs a built machine: its events become requests to the server, and the answers go back into it
 * as results. Play connects the two and must come first. Each request starts a timer for its kind
 * of reply, and IsGood stops it before the handler reads on. Between rests the shown balance is
 * counted from the machine's own payments and wins, and at rest the server's figure replaces it.
 * Errors and missing answers meet in TellPlayError.
 */
#include "slots/host/play/slot_game_player.h"

#include "app/account/account_manager.h"
#include "commands/boxes.h"
#include "slots/framework/bar/buy_feature_ui.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/framework/reels/reel_group.h"
#include "slots/host/play/my_info.h"
#include "slots/host/play/slot_game_asset.h"
#include "ui/openers/tables.h"

namespace slots {
namespace {

using namespace packets;
using Box = ui::MessageBoxPopup;

// The name of the delayed call that waits for such a reply.
template <class Reply>
std::string WaitFor() {
    // One name for each kind of reply: asking again replaces the timer of that kind and leaves the
    // others running.
    return "answer " + std::to_string(Reply::kPid);
}

_e_spin_mode_type ModeOf(PlayMode mode) {
    switch (mode) {
        case PlayMode::Normal:
            return _e_spin_mode_type::Normal;
        case PlayMode::Fast:
            return _e_spin_mode_type::Quick;
        case PlayMode::Turbo:
            return _e_spin_mode_type::Turbo;
    }
    return _e_spin_mode_type::none;
}

}  // namespace

void KRVSlotGamePlayer::Play(const KRVSlotGameLoader::Data& data, std::function<void()> leave) {
    slotMachine = data.slotMachine;
    onConfirm = std::move(leave);
    SlotMachine& machine = *slotMachine;
    // Connected before Initialize, so that nothing the machine raises while it starts is missed.
    machine.OnStateChange.Add(this, &KRVSlotGamePlayer::OnStateChangeHandler);
    machine.OnPayCoins.Add(this, &KRVSlotGamePlayer::OnPayCoinsHandler);
    machine.OnEarnCoins.Add(this, &KRVSlotGamePlayer::OnEarnCoinsHandler);
    machine.OnMoreCoins.Add(this, &KRVSlotGamePlayer::OnMoreCoinsHander);
    machine.OnChoice.Add(this, &KRVSlotGamePlayer::OnChoiceHandler);
    machine.OnSpecialRequest.Add(this, &KRVSlotGamePlayer::OnSpecialRequestHandler);
    machine.OnKenoRequest.Add(this, &KRVSlotGamePlayer::OnKenoRequestHandler);
    machine.OnTotalBetRequest.Add(this, &KRVSlotGamePlayer::OnTotalBetChangeHandler);
    machine.OnError.Add(this, [this](const std::string&, const std::string&) { TellPlayError(); });

    MachineStart start;
    start.enterData = data.enterData;
    start.betData = data.betData;
    start.machineUiSkin = MachineUISkin::A1;
    start.slotPreset = SlotGameAsset::slotPreset;
    start.buyFeatureOptions = std::make_shared<BuyFeatureOptions>(
        BuyFeatureOptions{.onNeedMoreCoins = [self = engine::Ref(this)] { self->OnMoreCoinsForFeature(); }});
    machine.Initialize(start);
    // What a feature in progress has won is in the balance already, or has left with the player. The machine
    // adds it at the feature's end.
    const SlotMachineInfo& info = machine.Info();
    // With a balance of 800 and 500 won so far, 300 is shown and the feature's end brings it to
    // 800. With a balance of 200, before is -300: the player sees 0, the machine starts at -300,
    // and takenAlong remembers the 300.
    const int64 won = info.IsStackedTotalWin ? info.TotalWinCoins : 0;
    const int64 before = KRVSlotMyInfo::Coin() - won;
    takenAlong = std::max<int64>(-before, 0);
    KRVSlotMyInfo::SetCoin(std::max<int64>(before, 0));
    machine.SetCoins(before);
}

bool KRVSlotGamePlayer::IsIdle() const { return slotMachine && slotMachine->CurrentState() == "IdleState"; }

bool KRVSlotGamePlayer::IsOpening() const {
    // The check for a machine must stay in front, because IsInFeature uses it without one.
    return slotMachine && slotMachine->CurrentState() == "EnterState" && !IsInFeature();
}

bool KRVSlotGamePlayer::IsInFeature() const {
    const SlotMachineInfo& info = slotMachine->Info();
    return info.IsFreespin || info.IsRespin || info.IsLinkRespin;
}

void KRVSlotGamePlayer::TellAtRest(PlayNotice notice, std::function<void()> tell) {
    if (IsAtRest()) {
        EndSpins();
        tell();
    }
    // Stored even if it has just been told, since TellPlayError gives it as the reason when a
    // request fails later. A second notice of the same kind replaces the first.
    waiting[notice] = std::move(tell);
}

// He reads that he is led out: behind that box, nothing more is played for his coins.
void KRVSlotGamePlayer::EndSpins() {
    // Both ways in which a spin could begin without a new press are closed: a press that waits for
    // coins, and autospin.
    ForgetPresses();
    if (slotMachine) slotMachine->SetAutoSpin(false);
}

// --- What the machine says

void KRVSlotGamePlayer::OnStateChangeHandler(const std::string& state) {
    // The flag lets one request out for each spin. Both flags stay down until the machine is idle
    // again, so the bet can't change under a running spin.
    if (state == "SpinStartState" && enableSpinRequset) {
        enableBetRequest = enableSpinRequset = false;
        Start(SpinAfterBuyIn());
    }
    if (state != "IdleState") return;
    const bool must_tell = !waiting.empty() && IsAtRest();
    if (must_tell || KRVSlotMyInfo::isOver) EndSpins();
    // Returns before the flags are raised, so after a spin no further one is sent behind the
    // notice.
    if (must_tell) return waiting.begin()->second();
    // Elsewhere the counted balance stays, as the server's may hold wins that the machine hasn't
    // added yet.
    if (IsAtRest()) {
        KRVSlotMyInfo::SetCoin(KRVSlotMyInfo::serverCoin);
        takenAlong = 0;
    }
    slotMachine->SetCoins(KRVSlotMyInfo::Coin() - takenAlong);
    slotMachine->MainReelGroup()->ignoreInterval = false;
    enableBetRequest = enableSpinRequset = true;
}

// Only the shown balance falls. serverCoin changes when the server reports it.
void KRVSlotGamePlayer::OnPayCoinsHandler(int64 coins) {
    KRVSlotMyInfo::SetCoin(KRVSlotMyInfo::Coin() - coins);
}

void KRVSlotGamePlayer::OnEarnCoinsHandler(int64 coins) {
    // Coins that left with the player are not added twice. With takenAlong at 300, a win of 500
    // adds 200 to the shown balance and clears the debt.
    const int64 known = std::min(takenAlong, coins);
    takenAlong -= known;
    KRVSlotMyInfo::SetCoin(KRVSlotMyInfo::Coin() + coins - known);
}

void KRVSlotGamePlayer::OnMoreCoinsHander() {
    NeedCoins("slot_lack_bit", [this] { slotMachine->StartSpin(); });
}

void KRVSlotGamePlayer::OnMoreCoinsForFeature() {
    NeedCoins("slot_lack_feature", [this] {
        if (const auto offer = slotMachine->GetObject().GetBelow<BuyFeatureUI>()) offer->Click();
    });
}

void KRVSlotGamePlayer::NeedCoins(const char* why, std::function<void()> press) {
    // Coins are on the way already, so no box is shown. The press is repeated once they have come,
    // and a newer press takes the place of an older one.
    if (KRVSlotMyInfo::isBuyingIn) return waitingPress.Restart(*this, OnceCoinsHaveCome(std::move(press)));
    const auto answered = [this](int button) {
        // Asked again here, because the machine may have moved on while the box was open.
        if (button == Box::Yes && IsIdle()) ShowAddChips();
    };
    ui::PopupManager::Instance()->ShowMessageBox(Box::E_MESSAGEBOX_TYPE::YESNO, ui::Answer(this, answered),
                                                 app::Say(why), {}, app::Say("slot_bit_btn"),
                                                 app::Say("common_confirm"));
}

void KRVSlotGamePlayer::ShowAddChips() {
    if (KRVSlotMyInfo::isBuyingIn) return;
    if (app::AccountManager::Instance()->GetCurrency(_e_currency::poker_chip) <= 0)
        return commands::TellTerm("slot_change_bit_error");
    const auto self = engine::Ref(this);
    ui::ShowAddSlotChipPopup(KRVSlotMyInfo::USERNUMBER, KRVSlotMyInfo::SlotNumber(), KRVSlotMyInfo::UUID,
                             std::function<void(int64_t)>([self](int64_t coins) {
                                 // The popup may answer when this player is gone.
                                 if (self) self->AddPopCallback(coins);
                             }));
}

// If the server refuses them, he has been told that.
engine::Routine KRVSlotGamePlayer::OnceCoinsHaveCome(std::function<void()> press) {
    const int64 before = slotMachine->Info().coins;
    while (KRVSlotMyInfo::isBuyingIn) co_await engine::NextFrame();
    // Only a higher balance counts as success: from 300 to 1300 the press goes through, while
    // after a refusal it is still 300 and the press is dropped.
    if (IsAtRest() && slotMachine->Info().coins > before) press();
}

void KRVSlotGamePlayer::ForgetPresses() {
    waitingPress.Stop();
    if (slotMachine) slotMachine->ForgetPress();
}

// A machine that spins takes the balance at its next rest.
void KRVSlotGamePlayer::AddPopCallback(int64 coins) {
    // Here coins is the whole new balance, not the amount added.
    if (IsIdle()) slotMachine->SetCoins(coins - takenAlong);
}

// --- Requests

template <class Request>
Request KRVSlotGamePlayer::NewRequest() const {
    Request request;
    request.user_no = uint64(app::AccountManager::Instance()->userNumber);
    request.slot_id = uint32(KRVSlotMyInfo::SlotNumber());
    request.uuid = KRVSlotMyInfo::UUID;
    request.inplay_bit = uint64(KRVSlotMyInfo::serverCoin);
    // inplay_bit carries the server's last figure, and verify_coin the one counted here. The check
    // for the field happens at compile time, so requests without it can use this too.
    if constexpr (requires { request.verify_coin; }) request.verify_coin = uint64(KRVSlotMyInfo::Coin());
    if constexpr (requires { request.cheat_id; }) request.cheat_id = CheatInfo::cheatkey;
    return request;
}

template <class Request, class Reply>
void KRVSlotGamePlayer::Send(const Request& request, void (KRVSlotGamePlayer::*handler)(const Reply*)) {
    // The timer comes first: an answer that arrived within Ask would otherwise find nothing to
    // cancel, and the timer would report an error later.
    ExpectAnswer<Reply>();
    Ask(request, this, handler);
}

template <class Reply>
void KRVSlotGamePlayer::ExpectAnswer() {
    CancelCalls(WaitFor<Reply>());
    After(
        kPatience, [this] { TellPlayError(); }, engine::CallClock::Real, WaitFor<Reply>());
}

engine::Routine KRVSlotGamePlayer::SpinAfterBuyIn() {
    while (KRVSlotMyInfo::isBuyingIn) co_await engine::NextFrame();
    // Asked after the wait, since the play may have ended during it.
    if (!KRVSlotMyInfo::isOver) SpinRequest();
}

void KRVSlotGamePlayer::SpinRequest() {
    const SlotMachineInfo& info = slotMachine->Info();
    auto request = NewRequest<P_SLOT_SPIN_REQ>();
    request.bet_bit = uint64(info.CurrentTotalBet());
    if (const BuyFeatureInfo* bought = info.PurchsedBuyFeatureInfo()) {
        request.buy = bought->BuyFeatureType;
        request.buy_coin = uint64(bought->BuyFeaturePrice);
    }
    request.cheat_syms.assign(CheatInfo::symbols.begin(), CheatInfo::symbols.end());
    request.select_line = uint64(info.GetPaylinesCount());
    // A machine that pays all ways has no bet per line, and sends 0.
    request.bet_per_line = info.IsAllWays() ? 0 : uint64(info.CurrentLineBet());
    request.bet_per_line_index = uint32(info.TotalBetIndex);
    request.is_autospin = slotMachine->AutoSpin();
    request.spin_mode_type = ModeOf(slotMachine->CurrentPlayMode());
    // True when the coins don't cover two bets: with a bet of 100, 150 coins give true and 250
    // give false.
    request.is_maxbet = info.coins < info.CurrentTotalBet() * 2;
    Send(request, &KRVSlotGamePlayer::OnSpin);
}

void KRVSlotGamePlayer::OnTotalBetChangeHandler(int64 totalBet) {
    // Drops a change of bet while an earlier one is unanswered or a spin is under way.
    if (!std::exchange(enableBetRequest, false)) return;
    auto request = NewRequest<P_SLOT_BET_REQ>();
    request.bet_bit = uint64(totalBet);
    slotMachine->ExpectBet();
    Send(request, &KRVSlotGamePlayer::OnBet);
}

void KRVSlotGamePlayer::OnChoiceHandler(int32 index) {
    auto request = NewRequest<P_SLOT_CHOICE_REQ>();
    request.choice = index;
    Send(request, &KRVSlotGamePlayer::OnChoice);
}

void KRVSlotGamePlayer::OnKenoRequestHandler(const std::vector<int32>& picks) {
    RequestSpecial("pick", {picks.begin(), picks.end()});
}

void KRVSlotGamePlayer::RequestSpecial(const std::string& act, List<uint64> extras) {
    auto request = NewRequest<P_SLOT_SPECIAL_REQ>();
    // NewRequest has copied the key by now, so it goes out with this request, and later ones carry
    // -1 until it is set again.
    CheatInfo::cheatkey = -1;
    request.act = act;
    request.extras = std::move(extras);
    Send(request, &KRVSlotGamePlayer::OnSpecial);
}

// --- Replies. One that can't be read would leave the machine waiting for ever: it counts as an error.

// What waits for the machine's rest is why the server refuses what comes before, or says nothing.
void KRVSlotGamePlayer::TellPlayError(_e_lcs_err_t error) {
    // A timer or a late reply can still lead here after the player has left.
    if (hasLeft) return;
    EndSpins();  // the answer may come yet
    if (!waiting.empty()) return waiting.begin()->second();
    TellEndTerm(TermOfRefusal(error), onConfirm);
}

template <class Reply>
bool KRVSlotGamePlayer::IsGood(const Reply* reply) {
    // Stopped for a bad reply too, or the same failure would be told a second time. A good reply
    // without a machine gives false and tells nothing.
    CancelCalls(WaitFor<Reply>());
    if (reply && Succeeded(reply->err)) return bool(slotMachine);
    TellPlayError(reply ? reply->err : _e_lcs_err_t{});
    return false;
}

void KRVSlotGamePlayer::OnSpin(const P_SLOT_SPIN_RES* reply) {
    if (!IsGood(reply)) return;
    const std::optional<std::string> text = pieces.Add(*reply);
    // IsGood has stopped the timer, so it starts anew for the next piece. The limit holds between
    // pieces: three that come 15 seconds apart are fine.
    if (!text) return ExpectAnswer<P_SLOT_SPIN_RES>();
    const auto data = ReadResult<SpinData>(*text);
    if (!data) return TellPlayError();
    // Set before the machine gets the result, because coming to rest copies this figure into the
    // shown balance.
    KRVSlotMyInfo::serverCoin = int64(reply->after_bit);
    slotMachine->StopSpin(*data);
}

void KRVSlotGamePlayer::OnBet(const P_SLOT_BET_RES* reply) {
    if (!IsGood(reply)) return;
    const auto data = ReadResult<BetData>(reply->res_json);
    if (!data || slotMachine->Info().ConvertTotalBetIndex(data->bet) < 0) return TellPlayError();
    // If a spin has begun meanwhile, the flag stays down, and the next idle state raises it.
    if (IsIdle()) enableBetRequest = true;
    slotMachine->SetBet(*data);
}

void KRVSlotGamePlayer::OnChoice(const P_SLOT_CHOICE_RES* reply) {
    if (!IsGood(reply)) return;
    // Read before anything changes, so an unreadable record touches neither the balance nor the
    // machine.
    const auto data = ReadResult<ChoiceData>(reply->res_json);
    if (!data) return TellPlayError();
    KRVSlotMyInfo::serverCoin = int64(reply->after_bit);
    slotMachine->Choice(*data);
}

// Keno picks are answered here as well, since they go out through RequestSpecial under the act
// "pick".
void KRVSlotGamePlayer::OnSpecial(const P_SLOT_SPECIAL_RES* reply) {
    if (!IsGood(reply)) return;
    const auto data = ReadResult<SpecialData>(reply->res_json);
    if (!data) return TellPlayError();
    KRVSlotMyInfo::serverCoin = int64(reply->after_bit);
    slotMachine->SetSpecial(*data);
}

}  // namespace slots
