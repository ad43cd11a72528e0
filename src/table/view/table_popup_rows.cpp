// What each popup of a table is opened with: one row, and the operation that fills it.
#include "app/process_role.h"
#include "net/packets/game/connection.h"
#include "net/packets/game/insurance.h"
#include "net/packets/game/rebuy_and_addon.h"
#include "table/model/currency.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/popups/buy_in_popup.h"
#include "table/popups/table_notice_popup.h"
#include "table/screen/chip_demand.h"
#include "table/screen/game_table.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "table/view/program_popups.h"
#include "ui/messages/system_msg_popup.h"
#include "ui/popup/popup_manager.h"

namespace table {
namespace {

using namespace packets;
using namespace ui::key;
namespace PopupType = ui::PopupType;
using ui::TableOpener;
using Popups = TablePopupController;
using Reward = Popups::Reward;
using Rank = Popups::Rank;
// A template of its own, since a plain using can't rename a member template.
template <class Packet>
using Kept = Popups::Kept<Packet>;

// A row holds the popup's kind, the path it is made from, and then a key for each argument in the
// order in which a call passes them. The popup finds its values by these strings, so a changed
// spelling has to change in its reader too.
const TableOpener kTableMenu{PopupType::TableMenu, "popup_instantiate_layer_TableMenuPopup", Long("gcKey"),
                             Boxed<engine::Ref<engine::Object>>("Transform")};
// The type and the play time stand before the message here, while ShowTableNoticePopup takes the
// message first.
const TableOpener kTableNotice{PopupType::TableNotice,
                               "popup_instantiate_layer_TableNotice",
                               Long("gcKey"),
                               Number<E_NOTICE_TYPE>("Type"),
                               Boxed<float>("PlayTime"),
                               Text("message"),
                               Boxed<std::function<void()>>("callback")};
// Serves buying in and adding chips alike, and "Type" tells them apart. AddChips passes 0 for both
// time counts, while AskForBuyIn passes 0 for the user's chips.
const TableOpener kBuyIn{PopupType::BuyIn,
                         "popup_instantiate_fullscreen_BuyInPopup",
                         Long("gcKey"),
                         Boxed<TablePtr>("TableInfo"),
                         Boxed<BuyInType>("Type"),
                         Long("AvaliableBalance"),
                         Long("UserChips"),
                         Int("TimeCount"),
                         Int("ratholingTimeCount")};
// The amounts are all Long, so a call that swaps two of them still compiles. Keep this order and
// the one in ShowChipDownPopup in step.
const TableOpener kChipDown{PopupType::ChipDown, "popup_instantiate_fullscreen_ChipDownPopup",
                            Long("gcKey"),       Number<MoneyType>("MoneyType"),
                            Long("UserChips"),   Long("MaxBuyin"),
                            Long("SmallBlind"),  Long("BigBlind"),
                            Long("ChipDownMin"), Long("ChipDownMax")};
// Gives way to the run-it, bad beat care and waiting popups, which close this kind before they
// open.
const TableOpener kHandMade{PopupType::HandMade, "popup_instantiate_layer_HandMade", Long("gcKey"),
                            Int("communityOpenCount")};
const TableOpener kHandHistory{PopupType::HandHistory, "popup_instantiate_fullscreen_HandHistory_new",
                               Long("gcKey")};
// Shares its kind with the row above, so a look-up or a close by kind finds whichever of the two
// is open.
const TableOpener kHandHistoryPc{PopupType::HandHistory, "popup_instantiate_fullscreen_HandHistory_new_pc",
                                 Long("gcKey")};
const TableOpener kCommunity{PopupType::Community, "popup_instantiate_layer_Community", Long("gcKey")};
// The info struct carries the table's key as well, so the popup can get by with the struct alone.
const TableOpener kTimeChip{PopupType::TimeChip, "popup_instantiate_layer_TimeChip", Long("gcKey"),
                            Boxed<TimeChipPopupInfo>("info")};
// Both callbacks and the amount travel in one struct under a single key.
const TableOpener kBettingConfirm{PopupType::BettingConfirmPopup,
                                  "popup_instantiate_layer_BettingConfirmPopup", Long("gcKey"),
                                  Boxed<BettingConfirmInfo>("info")};
const TableOpener kNumericInput{PopupType::NumericInputPopup, "popup_instantiate_layer_NumericInputPopup",
                                Long("gcKey"), Boxed<NumericInputInfo>("info")};
// Six Ints stand side by side after the key, so the compiler won't notice a swap. The two type
// values lead here but come last among the parameters of ShowRunItMultiPopup.
const TableOpener kRunItMultiTime{PopupType::RunItMultiTime,
                                  "popup_instantiate_layer_RunItMultiTime",
                                  Long("gcKey"),
                                  Int("panel_type"),
                                  Int("progress_type"),
                                  Int("proposeSeatIdx"),
                                  Int("proposePercent10K"),
                                  Int("confirmSeatIdx"),
                                  Int("confirmPercent10K"),
                                  Number<_e_rit>("ritType"),
                                  Int("time"),
                                  Int("totalTime")};
// A kind of its own, so an open run-it popup doesn't keep this one from opening.
const TableOpener kRunItMultiTimeOFF{PopupType::RunItMultiTimeOFF,
                                     "popup_instantiate_layer_RunItMultiTimeOFF", Long("gcKey")};
const TableOpener kBadBeatCare{PopupType::BadBeatCare, "popup_instantiate_layer_BadBeatCarePopup",
                               Long("gcKey"),          Long("betValue"),
                               Int("winRate"),         Int("remainTime"),
                               Int("totalTime")};
// "enableStraddle" is an Int although the method takes a bool, so true arrives as 1 and false as
// 0.
const TableOpener kStraddle{PopupType::Straddle, "popup_instantiate_layer_StraddlePopup",
                            Long("gcKey"),       Int("remainTime"),
                            Int("totalTime"),    Long("straddleValue"),
                            Long("nolookValue"), Int("enableStraddle")};
// "seatIndex" is filled from realSeatIndex, not from a display index such as SeatRing's
// GetPlayerSeat is given.
const TableOpener kWaitForProgress{PopupType::WaitForProgress,
                                   "popup_instantiate_layer_WaitForProgress",
                                   Long("gcKey"),
                                   Int("seatIndex"),
                                   Int("progressType"),
                                   Int("remainTime"),
                                   Int("totalTime"),
                                   Number<_e_rit>("ritType")};
// The whole packet goes along under one key, where other rows split their values up. A field added
// to the packet needs no new key here.
const TableOpener kAllinInsurance{PopupType::AllinInsurance, "popup_instantiate_layer_AllinInsurance",
                                  Long("gcKey"), Boxed<Kept<P_AII_Propose_CMD>>("info")};
// "goldtype" is a Long in this row but an Int in kAOFJackPot, so each popup has to read it as its
// own row writes it.
const TableOpener kAOFBingo{PopupType::AOFBingoPopup, "AOF/popup_instantiate_layer_AOFBingo_Popup",
                            Long("gcKey"), Long("bingoprize"), Long("goldtype")};
const TableOpener kAOFJackPot{PopupType::AOFJackPotPopup,
                              "AOF/popup_instantiate_layer_AOFJackPot_Popup",
                              Long("gcKey"),
                              Long("UserNumber"),
                              Text("UserName"),
                              Text("UserImageName"),
                              Long("jackpotprize"),
                              Int("goldtype"),
                              Boxed<_e_client_label>("client_label"),
                              Text("country")};
const TableOpener kBadBeatJackpot{PopupType::BadBeatJackpotPopup,
                                  "popup_instantiate_layer_BadBeatJackpotPopup", Long("gcKey")};
// The list goes under one key as a vector, so any number of results fits, none included.
const TableOpener kBadBeatJackpotResult{
    PopupType::BadBeatJackpotResultPopup, "popup_instantiate_fullscreen_BadBeatJackpotResultPopup",
    Long("gcKey"), Boxed<std::vector<BAD_BEAT_JACKPOT_RESULT_DATA>>("result_list")};
const TableOpener kLayout{PopupType::Layout, "popup_instantiate_layer_TableLayoutPopup", Long("gcKey")};
const TableOpener kTableExit{PopupType::TableExit, "popup_instantiate_layer_TableExitPopup", Long("gcKey")};
const TableOpener kSitout{PopupType::Sitout, "popup_instantiate_layer_SitoutPopup", Long("gcKey")};
const TableOpener kInGameTableSetting{PopupType::InGameTableSetting,
                                      "popup_instantiate_layer_InGameTableSetting", Long("gcKey"),
                                      Boxed<app::TableType>("tempTableImageType")};
const TableOpener kSpinAndGoAutoFlipAllIn{
    PopupType::SpinAndGoAutoFlipAllIn,
    "SpinAndGo/popup_instantiate_fullscreen_SpinAndGoAutoFlipAllInPopup",
    Long("gcKey"),
    Int("tour_no"),
    Int("table_no"),
    Int("multiple")};
// Opened by ShowSpinAndGoMatchingPopup. Look-ups have to use the PickAndGoMatching kind, as
// ShowInGameTableSettingPopup does.
const TableOpener kPickAndGoMatching{PopupType::PickAndGoMatching,
                                     "SpinAndGo/popup_instantiate_fullscreen_PickAndGoMatchingPopup",
                                     Long("gcKey"), Int("jackpotMultiple"), Int("jackpotWheelIndex")};
// "Type" is Boxed here, while kTableNotice stores its own "Type" as a Number, so the reader must
// ask for this exact enum type.
const TableOpener kSitAndGoInfoInGame{PopupType::SitAndGoInfoInGame,
                                      "Tournament/popup_instantiate_layer_SitAndGoInfoInGame",
                                      Long("gcKey"),
                                      Int("TournamentIndex"),
                                      Int("TableNo"),
                                      Boxed<tour::_e_tour_type>("Type")};
// "sino" holds the enum boxed, not as a number.
const TableOpener kTournamentInfoInGame{PopupType::TournamentInfoInGame,
                                        "Tournament/popup_instantiate_fullscreen_TournamentInfoInGame",
                                        Long("gcKey"), Int("TournamentIndex"), Boxed<_e_si_no>("sino")};
// The buy-in and the fee stay apart: 100 plus a fee of 10 is passed as 100 and 10, not as 110. The
// two re-entry counts are neighbouring Ints, the current one first.
const TableOpener kTournamentConfirmInGame{PopupType::Tournament_ConfirmInGame,
                                           "Tournament/popup_instantiate_layer_TournamentConfirmInGamePopup",
                                           Long("gcKey"),
                                           Long("buyin"),
                                           Long("fee"),
                                           Long("startChips"),
                                           Flag("doubleBuyin"),
                                           Flag("isReEntry"),
                                           Int("curReEntryCount"),
                                           Int("maxReEntryCount"),
                                           Flag("isBubble"),
                                           Boxed<tour::_e_buyin_type>("buyinType"),
                                           Boxed<Reward>("Rewardinfo")};
const TableOpener kTournamentBreakTime{PopupType::TournamentBreakTime,
                                       "Tournament/popup_instantiate_fullscreen_TournamentBreakTime",
                                       Long("gcKey"), Boxed<Kept<P_TGM_Break_Time_Info_RES>>("info")};
const TableOpener kTournamentAddOn{PopupType::TournamentAddOn,
                                   "Tournament/popup_instantiate_fullscreen_TournamentAddOn", Long("gcKey"),
                                   Boxed<Kept<P_TGM_AddonCheck_RES>>("addon_info")};
// Its popup can be updated in place, since ShowTournamentRebuyPopup goes through OpenOrUpdate.
const TableOpener kTournamentRebuy{PopupType::TournamentRebuy,
                                   "Tournament/popup_instantiate_fullscreen_TournamentRebuy", Long("gcKey"),
                                   Boxed<Kept<P_TGM_Rebuy_CMD>>("rebuy_info")};
// The key is "Rewardinfo" here and in kTournamentConfirmInGame, but "RewardInfo" in the prize and
// result rows. The difference in case matters to whoever reads the bag.
const TableOpener kTournamentFinish{PopupType::TournamentFinish,
                                    "Tournament/popup_instantiate_fullscreen_TournamentFinishPopup",
                                    Long("gcKey"), Boxed<Reward>("Rewardinfo")};
const TableOpener kTournamentPrize{PopupType::TournamentPrize,
                                   "Tournament/popup_instantiate_fullscreen_TournamentPrize", Long("gcKey"),
                                   Long("UserNumber"), Boxed<Reward>("RewardInfo")};
// The path is only the base of the name. ShowTournamentResultPopup may add "_V" or "_H" to it.
const TableOpener kTournamentResult{PopupType::TournamentResult,
                                    "Tournament/popup_instantiate_fullscreen_TournamentResult",
                                    Long("gcKey"),
                                    Long("UserNumber"),
                                    Text("UserName"),
                                    Text("UserImageName"),
                                    Text("NationalFlag"),
                                    Boxed<Reward>("RewardInfo"),
                                    Boxed<Rank>("RankInfo"),
                                    Flag("IsBountyTounament")};
// Has the keys of kTournamentResult in the same order, except that the last one is the multiple
// and not the bounty flag.
const TableOpener kSpinAndGoResult{PopupType::SpinAndGoResult,
                                   "SpinAndGo/popup_instantiate_fullscreen_SpinAndGoResult",
                                   Long("gcKey"),
                                   Long("UserNumber"),
                                   Text("UserName"),
                                   Text("UserImageName"),
                                   Text("NationalFlag"),
                                   Boxed<Reward>("RewardInfo"),
                                   Boxed<Rank>("RankInfo"),
                                   Int("spinAndGoMultiple")};

// Puts the path back under its key with the ending added, so "_PC" turns a path ending in
// SpinAndGoResult into one ending in SpinAndGoResult_PC. An empty ending leaves the path as it
// was.
studio::QNVariant InLayout(studio::QNVariant bag, const char* ending) {
    return std::move(bag.AppendString("Object_path", bag.GetString("Object_path") + ending));
}

}  // namespace

// The PC lobby shows results that have no table any more.
void Popups::CloseForResult() {
    // The program's popups are closed only for the table in front, so a result at a table behind
    // it leaves them open.
    const auto table = GetObject().GetAbove<GameTable>();
    if (table && table->IsInFront()) CloseProgramPopups();
    EndQuestions();  // they went with the play that they were about
    // Needed besides EndQuestions, because each passes over what the other closes: this one leaves
    // popups that must be answered, and EndQuestions leaves the rest.
    CloseAllPopup();
}

void Popups::ShowNoticeMessage(Text msg, float durationTime, ui::NoticeMessage::Type type) {
    ui::ShowNoticeMessage(*this, msg, durationTime, type);
}

void Popups::ShowMessageBox(ui::TableMessageBoxPopup::E_MESSAGEBOX_TYPE type,
                            ui::TableMessageBoxPopup::OnCloseMessageBox lpCloseCallback, Text msg,
                            int64 gcKey) {
    ui::ShowTableMessageBox(*this, type, std::move(lpCloseCallback), msg, gcKey);
}

// The number is unnamed and has no effect; it is there for the callers' sake alone.
void Popups::ShowSystemMessagePopup(int, Text msg) { ui::ShowIngameSystemMessagePopup(*this, msg); }

// Also reached from OnAOSBack when the back key finds no popup in sight.
void Popups::ShowTableMenuPopup(int64 gcKey, engine::Ref<engine::Object> trParent) {
    kTableMenu(*this, gcKey, trParent);
}

void Popups::ShowTableNoticePopup(int64 gcKey, Text msg, float durationTime, E_NOTICE_TYPE type,
                                  std::function<void()> lpCloseCallback) {
    // The standing notice hears of the newcomer's type first. If it stays, OpenPopup finds it and
    // the new notice is dropped.
    if (const auto standing = GetPopup<TableNoticePopup>(PopupType::TableNotice)) standing->GiveWay(type);
    kTableNotice(*this, gcKey, type, durationTime, msg, std::move(lpCloseCallback));
}

void Popups::ShowBuyinPopup(int64 gcKey, BuyInType type, int64 userChips, int remainTime, int ratholingtime) {
    const TablePtr table = TableCommonFuction::GetTableInfo(gcKey);
    // Without the table there is no money type, and so no balance to show.
    if (!table) return;
    // A player who was adding chips has lost them all: the bounds are others now.
    if (const auto open = GetPopup<BuyInPopup>(ui::PopupType::BuyIn);
        open && !open->HoldsSeat() && type != BuyInType::AddChips)
        ClosePopup(ui::PopupType::BuyIn);
    // The balance is read at this moment, not handed in by the caller. If a buy-in popup still
    // stands, because it holds a seat or chips are being added, OpenPopup keeps that one and these
    // values are dropped.
    kBuyIn(*this, gcKey, table, type, Currency(table->mMoneyType).Balance(), userChips, remainTime,
           ratholingtime);
}

void Popups::ShowChipDownPopup(int64 gcKey, int64 userChips, int64 maxBuyinValue, int64 sbValue,
                               int64 bbValue, int64 minChipDownValue, int64 maxChipDownValue) {
    const TablePtr table = TableCommonFuction::GetTableInfo(gcKey);
    if (!table) return;
    // The money type comes from the table, so the caller's amounts must be in that same currency.
    kChipDown(*this, gcKey, table->mMoneyType, userChips, maxBuyinValue, sbValue, bbValue, minChipDownValue,
              maxChipDownValue);
}

void Popups::ShowHandMadePopup(int64 gcKey, int communityOpenCount) {
    // The row itself needs no TableInfo. The test keeps the popup from opening for a key whose
    // table is gone.
    if (!TableCommonFuction::GetTableInfo(gcKey)) return;
    kHandMade(*this, gcKey, communityOpenCount);
}

void Popups::ShowHandHistoryPopup(int64 gcKey) {
    (app::ProcessRole::isMultiClient ? kHandHistoryPc : kHandHistory)(*this, gcKey);
}

void Popups::ShowCommunityPopup(int64 gcKey) { kCommunity(*this, gcKey); }

// The braces build the TimeChipPopupInfo from the key alone.
void Popups::ShowTimeChipPopup(int64 gcKey) { kTimeChip(*this, gcKey, {gcKey}); }

void Popups::ShowBettingConfirmPopup(int64 gcKey, Text amount, std::function<void()> lpOK,
                                     std::function<void()> lpCancel) {
    // The braces fill BettingConfirmInfo by position: Ok, cancel, amount. The parameters have the
    // amount first, so don't copy their order.
    kBettingConfirm(*this, gcKey, {std::move(lpOK), std::move(lpCancel), amount});
}

void Popups::ShowNumericInputPopup(int64 gcKey, app::MoneyType moneyType, int64 minValue, int64 maxValue,
                                   int64 curValue, int64 bigBlind, int64 userChips,
                                   std::function<void(int64)> lpChangedBettingValue) {
    // Filled by position too. The callback is the last parameter but the first member, followed by
    // the key and the amounts.
    kNumericInput(*this, gcKey,
                  {std::move(lpChangedBettingValue), gcKey, moneyType, minValue, maxValue, curValue, bigBlind,
                   userChips});
}

void Popups::ShowRunItMultiPopup(int64 gcKey, int proposeRealIndex, int proposePercent10K,
                                 int confirmRealIndex, int confirmPercent10K, int remainTime, int totalTime,
                                 _e_rit ritType, int type, int progressType) {
    // The hand popup is of another kind, so opening this one wouldn't replace it.
    ClosePopup(PopupType::HandMade);
    // type and progressType move to the front here, to match the row.
    kRunItMultiTime(*this, gcKey, type, progressType, proposeRealIndex, proposePercent10K, confirmRealIndex,
                    confirmPercent10K, ritType, remainTime, totalTime);
}

void Popups::ShowRunItMultiPopupOFF(int64 gcKey) { kRunItMultiTimeOFF(*this, gcKey); }

void Popups::ShowBadBeatCarePopup(int64 gcKey, int64 betValue, int winRate, int remainTime, int totalTime) {
    ClosePopup(PopupType::HandMade);
    kBadBeatCare(*this, gcKey, betValue, winRate, remainTime, totalTime);
}

void Popups::ShowStraddlePopup(int64 gcKey, int remainTime, int totalTime, int64 straddleValue,
                               int64 nolookValue, bool isEnableStraddle) {
    // Kind and Bag are taken apart because calling the row would open the popup directly. A
    // standing straddle popup that can be updated gets the new times and values, where OpenPopup
    // would drop them.
    OpenOrUpdate(kStraddle.Kind(),
                 kStraddle.Bag(gcKey, remainTime, totalTime, straddleValue, nolookValue, isEnableStraddle));
}

void Popups::ShowWaitForProgressPopup(int64 gcKey, int realSeatIndex, int progressType, int remainTime,
                                      int totalTime, _e_rit ritType) {
    // Closed on updates as well, so a hand popup opened since the last call goes too.
    ClosePopup(PopupType::HandMade);
    OpenOrUpdate(kWaitForProgress.Kind(),
                 kWaitForProgress.Bag(gcKey, realSeatIndex, progressType, remainTime, totalTime, ritType));
}

void Popups::ShowAllinInsurancePopup(int64 gcKey, Kept<P_AII_Propose_CMD> info) {
    kAllinInsurance(*this, gcKey, info);
}

void Popups::ShowAOFBingoPopup(int64 gcKey, int64 bingoPrizeValue, int64 goldType) {
    kAOFBingo(*this, gcKey, bingoPrizeValue, goldType);
}

void Popups::ShowAOFJackPotPopup(int64 gcKey, int64 userNumber, Text userName, Text userImageName,
                                 int64 jackpotPrizeValue, int goldType, _e_client_label label, Text country) {
    kAOFJackPot(*this, gcKey, userNumber, userName, userImageName, jackpotPrizeValue, goldType, label,
                country);
}

void Popups::ShowBadBeatJackpotPopup() {
    const auto table = GetObject().GetAbove<GameTable>();
    // No key is passed in, so it is taken from the GameTable above this component. Without one the
    // popup opens with key 0.
    kBadBeatJackpot(*this, table ? table->mGCKey : 0);
}

void Popups::ShowBadBeatJackpotResultPopup(int64 gcKey,
                                           std::vector<BAD_BEAT_JACKPOT_RESULT_DATA> resultList) {
    // The vector is taken by value and moved on, so a caller that moves its list in pays for no
    // copy.
    kBadBeatJackpotResult(*this, gcKey, std::move(resultList));
}

void Popups::ShowTableLayoutPopup(int64 gcKey) {
    // The qualifier picks the free function, which also closes finished popups, and not the member
    // of the same name. It runs before the layout popup opens, or it could close that one too.
    TableCommonFuction::CloseAllPopup();
    kLayout(*this, gcKey);
}

void Popups::ShowTableExitPopup(int64 gcKey) {
    // Closed first, so that the exit question doesn't share the table with popups opened earlier.
    // Those that must be answered still stay.
    TableCommonFuction::CloseAllPopup();
    kTableExit(*this, gcKey);
}

void Popups::ShowSitoutPopup(int64 gcKey) {
    TableCommonFuction::CloseAllPopup();
    kSitout(*this, gcKey);
}

void Popups::ShowInGameTableSettingPopup(int64 gcKey, app::TableType type) {
    // While the matching popup is up the settings don't open, and the request isn't kept for
    // later.
    if (IsShowPopup(PopupType::PickAndGoMatching)) return;
    kInGameTableSetting(*this, gcKey, type);
}

void Popups::ShowSpinAndGoAutoFlipAllInPopup(int64 gcKey, int tourNo, int tableNo, int multiple) {
    kSpinAndGoAutoFlipAllIn(*this, gcKey, tourNo, tableNo, multiple);
}

void Popups::ShowSpinAndGoMatchingPopup(int64 gcKey, int jackpotMultiple, int jackpotWheelIndex) {
    kPickAndGoMatching(*this, gcKey, jackpotMultiple, jackpotWheelIndex);
}

void Popups::ShowSitAndGoInfoInGamePopup(int64 gcKey, int tourIndex, int tableNo, tour::_e_tour_type type) {
    kSitAndGoInfoInGame(*this, gcKey, tourIndex, tableNo, type);
}

void Popups::ShowTournamentInfoInGamePopup(int64 gcKey, int tourIndex, _e_si_no siNumber) {
    kTournamentInfoInGame(*this, gcKey, tourIndex, siNumber);
}

void Popups::ShowTournamentConfirmInGamePopup(int64 gcKey, int64 buyinValue, int64 feeValue,
                                              int64 startChipValue, bool doubleBuyinValue, bool isReEntry,
                                              int curReEntryCount, int maxReEntryCount, bool isBubble,
                                              tour::_e_buyin_type buyinType, Reward info) {
    // Passes its arguments in the order in which they came, which is also the row's. A new
    // parameter has to go to the same place in both.
    kTournamentConfirmInGame(*this, gcKey, buyinValue, feeValue, startChipValue, doubleBuyinValue, isReEntry,
                             curReEntryCount, maxReEntryCount, isBubble, buyinType, info);
}

void Popups::ShowTournamentBreakTimePopup(int64 gcKey, Kept<P_TGM_Break_Time_Info_RES> info) {
    kTournamentBreakTime(*this, gcKey, info);
}

void Popups::ShowTournamentAddOnPopup(int64 gcKey, Kept<P_TGM_AddonCheck_RES> info) {
    // While chips are awaited the offer is dropped, and nothing here puts it again.
    if (!AwaitsChips(gcKey)) kTournamentAddOn(*this, gcKey, info);
}

void Popups::ShowTournamentRebuyPopup(int64 gcKey, Kept<P_TGM_Rebuy_CMD> info) {
    // Unlike the add-on, a rebuy demanded while chips are awaited isn't dropped but handed on to
    // OnRebuyDemanded.
    if (AwaitsChips(gcKey)) return OnRebuyDemanded(gcKey);
    // A later demand updates the popup that stands, so the player sees the newest packet and not
    // the first.
    OpenOrUpdate(kTournamentRebuy.Kind(), kTournamentRebuy.Bag(gcKey, info));
}

// Doesn't clear the table first, as the prize and result popups do, so popups that are open stay
// open. OnReEntry closes this one by its kind.
void Popups::ShowTournamentFinishPopup(int64 gcKey, Reward info) { kTournamentFinish(*this, gcKey, info); }

void Popups::ShowTournamentPrizePopup(int64 gcKey, int64 userNumber, Reward info) {
    // Has to come before the opening. Afterwards it could close the new popup along with the old
    // ones.
    CloseForResult();
    kTournamentPrize(*this, gcKey, userNumber, info);
}

void Popups::ShowTournamentResultPopup(int64 gcKey, int64 userNumber, Text userName, Text userImageName,
                                       Text nationalFlag, Reward rewardInfo, Rank rankInfo, bool isBountyTour,
                                       int layout) {
    CloseForResult();
    // The row isn't called directly, because the path has to be changed between filling the bag
    // and opening. Layout 1 gives "_V", 2 gives "_H", and other numbers the plain path.
    OpenPopup(kTournamentResult.Kind(),
              InLayout(kTournamentResult.Bag(gcKey, userNumber, userName, userImageName, nationalFlag,
                                             rewardInfo, rankInfo, isBountyTour),
                       layout == 1   ? "_V"
                       : layout == 2 ? "_H"
                                     : ""));
}

void Popups::ShowSpinAndGoResultPopup(int64 gcKey, int64 userNumber, Text userName, Text userImageName,
                                      Text nationalFlag, Reward rewardInfo, Rank rankInfo,
                                      int spinAndGoMultiple, int layout) {
    CloseForResult();
    // Here the layout is a plain choice of two: 0 keeps the path and any other number adds "_PC".
    // The numbers don't mean the same as in ShowTournamentResultPopup, where 1 gives "_V".
    OpenPopup(kSpinAndGoResult.Kind(),
              InLayout(kSpinAndGoResult.Bag(gcKey, userNumber, userName, userImageName, nationalFlag,
                                            rewardInfo, rankInfo, spinAndGoMultiple),
                       layout == 0 ? "" : "_PC"));
}

}  // namespace table
