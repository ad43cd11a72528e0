/*
 * Opens a play with two questions to the server, one to enter and one to set the first bet, and
 * then builds the machine. Load waits on two flags that OnEnter and OnBet set once their reply has
 * passed its checks. All failures go through Fail, which empties onLoadFailed. That callback also
 * tells whether loading still goes on, so replies that come later are ignored.
 */
#include "slots/host/play/slot_game_loader.h"

#include "app/last_played_game.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "slots/framework/info/slot_preset_list.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/host/play/departure.h"
#include "slots/host/play/my_info.h"
#include "slots/host/play/replies.h"
#include "slots/host/play/slot_game_asset.h"

namespace slots {

using packets::_e_lcs_err_t;

static const std::string kLoading = "loading";  // the name of a delayed call

static void NoteMachine() {
    const auto played = app::LastPlayedGameManager::Instance();
    const std::string title = SlotPresetList::Shared().PosterOf(KRVSlotMyInfo::SlotNumber()).name;
    played->SaveLastPlayedSlotGame(KRVSlotMyInfo::SlotNumber());
    played->SetOpenSlotGame(title.empty() ? KRVSlotMyInfo::slotid : title);  // a developer's has none
}

// Needs a fresh loader, since nothing sets entered and betSet back. The requests take the machine
// from KRVSlotMyInfo, so its slotid must be set before and name the same machine as slotID.
engine::Routine KRVSlotGameLoader::Load(std::string slotID, engine::Ref<engine::Object> machineRoot,
                                        OnFailed failed, OnProgress progress) {
    onLoadFailed = std::move(failed);
    data = {.slotID = slotID};

    // One limit for both answers and the pause between them: if entering takes 12 of the 20
    // seconds, less than 8 remain for the bet.
    After(
        kPatience, [this] { Fail(_e_lcs_err_t::slot_req_error); }, engine::CallClock::Real, kLoading);

    // Puts off the repeated leave request of an earlier play for as long as this loading may take.
    // OnEnter ends it on success.
    if (!app::ProcessRole::isMultiClient) Departure::Instance()->Pause();
    packets::P_SLOT_ENTER_REQ enter;
    enter.user_no = packets::uint64(KRVSlotMyInfo::USERNUMBER);
    enter.slot_id = packets::uint32(KRVSlotMyInfo::SlotNumber());
    Ask(enter, this, &KRVSlotGameLoader::OnEnter);
    co_await engine::Until([this] { return entered; });
    progress(0.3f);
    co_await engine::Seconds(0.2);

    packets::P_SLOT_BET_REQ bet;
    bet.user_no = enter.user_no;
    bet.slot_id = enter.slot_id;
    bet.uuid = KRVSlotMyInfo::UUID;
    bet.inplay_bit = packets::uint64(KRVSlotMyInfo::Coin());
    // A bet named in the enter reply is kept. Only a zero there leads to a choice by balance.
    bet.bet_bit =
        packets::uint64(data.enterData.bet != 0 ? data.enterData.bet
                                                : ChooseFirstBet(data.enterData.bets, KRVSlotMyInfo::Coin()));
    Ask(bet, this, &KRVSlotGameLoader::OnBet);
    co_await engine::Until([this] { return betSet; });
    progress(0.5f);
    co_await engine::Seconds(0.2);

    progress(1);
    co_await engine::Seconds(0.3);

    // No frame may run between this and the machine's initialisation: its parts count on it.
    SlotGameAsset::Initialize(slotID);
    data.slotMachine = SlotGameAsset::BuildMachine(*machineRoot);
    // OnBet has stopped the timer but left onLoadFailed in place, so this failure is still
    // reported. The endless wait keeps the caller from going on without a machine.
    if (!data.slotMachine) {
        Fail(_e_lcs_err_t::slot_not_exsits_error);
        co_await engine::Until([] { return false; });
    }
}

// Expects the bets in rising order. With 10, 20, 50 and 100, a balance of 12000 gives 50, as 20 *
// 500 is only 10000. A balance of 60000 is above 100 * 500 and gives 100.
int64 KRVSlotGameLoader::ChooseFirstBet(const std::vector<int64>& bets, int64 balance) {
    for (const int64 bet : bets)
        if (bet * 500 >= balance) return bet != 0 ? bet : bets.back();
    return bets.empty() ? 0 : bets.back();
}

void KRVSlotGameLoader::OnEnter(const packets::P_SLOT_ENTER_RES* reply) {
    if (!onLoadFailed) return;  // given up already
    if (!reply || !packets::Succeeded(reply->err))
        return Fail(reply ? reply->err : _e_lcs_err_t::slot_req_error);
    const auto read = ReadResult<EnterData>(reply->res_json);
    if (!read || read->bets.empty()) return Fail(_e_lcs_err_t::slot_req_error);
    KRVSlotMyInfo::SetBothCoins(reply->inplay_bit);
    KRVSlotMyInfo::UUID = reply->uuid;
    data.enterData = *read;
    entered = true;
    NoteMachine();
    // What was left in another machine is on the account again. For a window, the lobby sees to it.
    if (app::ProcessRole::isMultiClient) return;
    Departure::Instance()->End();
    session::SendQuietly(packets::P_Get_Balance_REQ());
}

void KRVSlotGameLoader::OnBet(const packets::P_SLOT_BET_RES* reply) {
    if (!onLoadFailed) return;  // given up already
    if (!reply || !packets::Succeeded(reply->err))
        return Fail(reply ? reply->err : _e_lcs_err_t::slot_req_error);
    const auto read = ReadResult<BetData>(reply->res_json);
    const auto& bets = data.enterData.bets;
    // The server may confirm another bet than the one asked for, but it must be in the list that
    // came with the enter reply.
    if (!read || std::ranges::count(bets, read->bet) == 0) return Fail(_e_lcs_err_t::slot_req_error);
    KRVSlotMyInfo::SetCoin(int64(reply->inplay_bit));
    data.betData = *read;
    CancelCalls(kLoading);
    betSet = true;
}

void KRVSlotGameLoader::Fail(_e_lcs_err_t error) {
    CancelCalls(kLoading);
    data = {};
    // Emptied before the call, so the callback runs once, even if the timer and a bad reply both
    // lead here.
    if (const OnFailed failed = std::exchange(onLoadFailed, {})) failed(error);
}

}  // namespace slots
