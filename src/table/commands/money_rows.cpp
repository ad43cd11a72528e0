// The player's money at a table: buying in, wins and losses, time chips and limits.
#include "app/account/account_manager.h"
#include "app/sound/sound_manager.h"
#include "app/text/program.h"
#include "commands/lobby/limits.h"
#include "net/packets/lobby/tournament/registration.h"
#include "net/session/network_manager.h"
#include "platform_sdk/services/gps_manager.h"
#include "platform_sdk/services/tracking_manager.h"
#include "table/commands/table_rows.h"
#include "table/model/pc_tables.h"
#include "table/popups/buy_in_popup.h"
#include "table/popups/buy_in_request.h"
#include "table/screen/chip_demand.h"
#include "tournament/model/offer.h"
#include "ui/openers/rewards.h"

namespace table {
namespace {

using namespace packets;
using namespace TableCommonFuction;
using orvane::TrackingManager;
using Code = _e_gcs_err_t;

constexpr int kBuyInSound = 21;
constexpr int64 kBigWin = 30'000'000'000;

// --- Buying in

void OnBuyInWanted(const Stage& stage, const P_Buyin_CMD& info) {
    AwaitSeat(stage.gcKey, false);
    if (!stage.AreAmounts({info.min, info.max, std::max<int64>(info.ratholingChip, 0)})) return;
    stage.table->mBuyinDemand.Keep(stage.Share(info), info.timeCount);
    AskForBuyIn(*stage.table, info);
}

void OnBuyInRefused(const Stage& stage, const P_Buyin_RES& reply) {
    const SeatPtr seat = stage.table->GetMySeatInfo();
    const bool has_chips = seat && seat->mUserInfo && seat->mUserInfo->_chips > 0;
    const bool too_many =
        reply._enum_errCd == Code::buyin_overflow_chip || reply._enum_errCd == Code::buyin_cant_add;
    if (has_chips && too_many) return ShowAddChipsCancelled();
    TellRefusal(stage, reply);
    AskForChipsAgain(stage.gcKey);
}

// He may have been asked again before the answer came.
void EndDemand(const Stage& stage) {
    stage.table->mBuyinDemand = {};
    const auto popup = stage.popups->GetPopup<BuyInPopup>(ui::PopupType::BuyIn);
    if (popup && popup->HoldsSeat()) popup->CloseAnswered();
}

// While steps wait, the screen is behind the server, and a waiting result would add its win to this stack a
// second time. So the stack then waits its turn too, unless he has just sat down: no result is his.
void TakeNewStack(const Stage& stage, int32 seat, const P_Buyin_RES& reply) {
    const auto sequencer = stage.view->_fxController;
    const SeatPtr mine = stage.Seat(seat);
    const bool is_new = mine && mine->mUserInfo && !mine->mIsInPlay && mine->mUserInfo->_chips == 0;
    if (is_new || sequencer->IsResting()) return stage.SetStack(seat, reply._long_userChip);
    if (reply._long_usedCurrency == 0) return;
    const auto stack = std::make_shared<P_Buyin_INFO>();
    stack->seat = int8(seat);
    stack->userChip = reply._long_userChip;
    sequencer->Push_P_Buyin_INFO(stack, stage.gcKey);
}

// It was taken ahead of the waiting steps. If it stayed until their end, the menu would ask things for it.
void GiveSeatBack(const Stage& stage, const SeatInfo& seat) {
    stage.view->RemoveSeat(seat.mDisplaySeatIndex);
    stage.chips->ArrangeBettingChips(stage.table);
    stage.input->Show(false);
}

void OnBoughtIn(const Stage& stage, const P_Buyin_RES& reply) {
    EndDemand(stage);
    app::SoundManager::Instance()->PlaySound(kBuyInSound);
    RequestBalance(true);
    const SeatPtr seat = stage.table->GetMySeatInfo();
    // The chips come after the hand, with a push of their own.
    if (seat && reply._enum_buyinTy == _e_buyin_t::buyin && reply._long_usedCurrency == 0) {
        seat->mChipsToCome += stage.table->mBuyinCurrencyValue;
        ShowChipsToCome(*stage.table);
    }
    if (seat) TakeNewStack(stage, seat->mRealSeatIndex, reply);
    const bool gives_up = reply._enum_buyinTy == _e_buyin_t::cancel && reply._long_userChip == 0;
    if (gives_up) stage.table->mHasGivenSeatBack = true;
    if (gives_up && seat && !seat->mIsInPlay && !stage.view->_fxController->IsResting())
        GiveSeatBack(stage, *seat);
    if (app::ThisRun::count_RingGameRound == 0) TrackingManager::Tracking_Game_Sit();
}

void OnBuyInAnswered(const Stage& stage, const P_Buyin_RES& reply) {
    Succeeded(reply._enum_errCd) ? OnBoughtIn(stage, reply) : OnBuyInRefused(stage, reply);
}

// --- The requests that wait for the check of the player's limits. The record holds what the player chose.

void BuyChips(const TableInfo& table) {
    P_Buyin_REQ request;
    request._byte_buyinTy = _e_buyin_t::buyin;
    request._long_buyinCurrency = table.mBuyinCurrencyValue;
    request._long_curCurrency = table.mCurrentCurrencyValue;
    session::SendTo(table.mGCKey, request);
    AwaitSeat(table.mGCKey, true);
}

void RegisterAtTable(const TableInfo& table) {
    P_Registration_REQ request;
    request.tournament_id = table.mTourIndex;
    request.table_no = int32(table.mNumber);
    request._cnt = table.mDoubbleBuyin;
    request._ticket = table.mUseTicket;
    if (table.mGpsType == _e_gps::gps) {
        const auto place = orvane::GPSManager::Instance();
        request.gps = {_e_gps::gps, place->latitude, place->longititude};
    }
    session::SendTo(table.mGCKey, request);
    AwaitSeat(table.mGCKey, true);
}

void Rebuy(const TableInfo& table) {
    P_TGM_Rebuy_REQ request;
    request.rebuy_ty = table.mTourRebuyType;
    session::SendTo(table.mGCKey, request);
}

void AddOn(const TableInfo& table) {
    P_TGM_Addon_REQ request;
    request._type = table.mTourAddOnType;
    session::SendTo(table.mGCKey, request);
}

void TakeSeat(const TableInfo& table) {
    P_Seat_REQ request;
    request._byte_isAdd = 1;
    request._byte_seatIdx = int8(table.mDisplaySeatIndex);
    request._byte_actSeatState = _e_seat_state_t::SD_SITDOWN;
    session::SendTo(table.mGCKey, request);
    AwaitSeat(table.mGCKey, true);
}

void SendCheckedRequest(const P_Buyin_Other_Limite_Check_RES& reply, int64 gcKey) {
    const TablePtr table = GetTableInfo(gcKey);
    if (!table) return;
    switch (reply.other_limite_type) {
        case _e_other_limite_type::buyin_req:
            return RequestBuyIn(*table);
        case _e_other_limite_type::rebuy_req:
            return Rebuy(*table);
        case _e_other_limite_type::addon_req:
            return AddOn(*table);
        case _e_other_limite_type::seat_req:
            return TakeSeat(*table);
        default:
            return;
    }
}

// --- Wins and losses

void UpdateWinLoss(const Stage& stage, const P_Win_Loss_Update_INFO& info) {
    const SeatPtr seat = stage.table->GetMySeatInfo();
    if (!seat || seat->IsEmpty() || !stage.AreAmounts({info.sumBuyinChip})) return;
    seat->mUserInfo->_totalBuyIn = info.sumBuyinChip;
    seat->mUserInfo->_winLoss = info.winLossChip;
    if (info.winLossChip > 0) RefreshMenus(stage);
    if (info.winLossChip == -info.sumBuyinChip) TrackingManager::Tracking_first_allin_or_allin();
    // The servers mark the free channel's tables only by this word in their name.
    if (info.winLossChip >= kBigWin && stage.table->mName.find("자유") != std::string::npos)
        TrackingManager::Tracking_free_channel_bigwing();
}

// The offer for a player who has gone broke must not give the result away: it comes once that has been shown.
void OfferAllinReward(std::shared_ptr<const P_Allin_Reward_Info> info, int64 gcKey) {
    const TablePtr table = GetTableInfo(gcKey);
    const auto sequencer = GetFXController(gcKey);
    if (!PcLobby && !sequencer) return;
    if (sequencer && sequencer->IsHandEnding()) {
        table->IngameAllinMoneyInfo = std::move(info);
        return;
    }
    if (PcLobby) PcLobby->FocusLobby();
    ui::ShowAllinMoneyPopup(info->type, info->balance, info->nickname, info->product_num,
                            info->product_expire_dt, info->allin_guard, gcKey);
}

// --- Time chips

void StoreTimeChips(const P_Time_Chip_Use_RES& reply) {
    if (Succeeded(reply.errCd))
        app::AccountManager::Instance()->SetCurrency(_e_currency::time_chip, reply.after_time_chip,
                                                     int32(reply.time_chip_seq));
}

void SpendTimeChip(const P_Time_Chip_Use_RES& reply, int64 gcKey) {
    StoreTimeChips(reply);
    if (const TablePtr table = GetTableInfo(gcKey))
        table->mTimeChipInfo.SetCount(reply.ingame_time_chip_count, reply.charge_remain_time_count);
}

// Another table has spent the last one, so the button shows too many.
void RedrawTimeChips(const P_Time_Chip_Use_RES& reply, int64 gcKey) {
    const TablePtr table = GetTableInfo(gcKey);
    if (table && reply.errCd == Code::time_chip_lack) table->mTimeChipInfo.Announce();
}

const Rows money_rows{
    For<P_Buyin_CMD>().Does(AtTable(OnBuyInWanted)),
    For<P_Buyin_RES>()
        .First([](const P_Buyin_RES&, int64 gcKey) {
            AwaitSeat(gcKey, false);
            EndWaitForChips(gcKey);
        })
        .IgnoresErrors()
        .Does(AtTable(OnBuyInAnswered)),
    For<P_Buyin_Other_Limite_Check_RES>().On(Code::no_error_value_1).Does(SendCheckedRequest),
    For<P_Win_Loss_Update_INFO>().Does(AtTable(UpdateWinLoss)),
    For<P_Allin_Reward_Info>().NotForWindow().Does(OfferAllinReward),
    For<P_Loss_Limit_GS_INFO>().Does(commands::ShowLossLimit),
    For<P_Time_Chip_Use_RES>()
        .First([](const P_Time_Chip_Use_RES&, int64 gcKey) {
            session::NetworkManager::Instance()->under_way.End(session::Wish::TimeChip(gcKey));
        })
        .InLobby(StoreTimeChips)
        .OnError(RedrawTimeChips)
        .Does(SpendTimeChip),
};

}  // namespace

void RequestRegistration(const TableInfo& table) {
    if (table.mTourType != tour::_e_tour_type::mtt_game && !IsTableCurrencyPokerChip(table))
        return RegisterAtTable(table);
    // Where the reply gets lost, this leads to the new seat.
    const int32 server = session::NetworkManager::Instance()->tables.WayTo(table.mGCKey)._gsNo;
    tournament::SendRegistration(
        {.table = {.game = table.mSiNumber, .game_server = server, .tournament = table.mTourIndex},
         .start_time = 0},
        table.mDoubbleBuyin, table.mUseTicket, table.mGCKey);
}

void RequestBuyIn(const TableInfo& table) {
    table.IsTounament() ? RequestRegistration(table) : BuyChips(table);
}

}  // namespace table
