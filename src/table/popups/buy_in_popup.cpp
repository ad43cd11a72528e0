/*
 * Lets the player choose how many chips to bring to the table, between a minimum and a maximum
 * that follow from the table's limits, his stack and his balance. Slider, text field and keypad
 * all end in SetBettingValue, which keeps them and the OK button in step. While the popup is open,
 * changes of balance or stack go through ChangeMaximum. OK closes it with CloseAnswered before
 * anything is sent, whereas an ordinary close runs OnClosed, which gives the server a cancel if a
 * seat depends on the answer.
 */
#include "table/popups/buy_in_popup.h"

#include "app/game_kind.h"
#include "app/signal_manager.h"
#include "app/text/amounts.h"
#include "app/text/durations.h"
#include "app/text/game_labels.h"
#include "engine/content/terms.h"
#include "engine/draw/styles.h"
#include "net/packets/game/play.h"
#include "net/session/send.h"
#include "table/input/bet_amounts.h"
#include "table/input/numeric_pad.h"
#include "table/model/seat_info.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/popups/buy_in_request.h"
#include "table/popups/numeric_input_popup.h"
#include "table/screen/chip_demand.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"

namespace table {
namespace {

using engine::Terms;
using packets::_e_buyin_t;
using Type = BuyInPopup::Type;

const ui::PopupClass<BuyInPopup> buy_in_popup_row(ui::PopupType::BuyIn);

constexpr double kStep = 0.25;
constexpr int kRebuyMargin = 6;  // seconds: a player who has lost all must answer before the next hand
constexpr int kUrgent = 6;

const char* TitleOf(Type type) {
    switch (type) {
        case Type::BuyIn:
            return "common_buy-in";
        case Type::AddChips:
            return "common_addchips";
        case Type::Rebuy:
            return "clubgame_rebuy";
        case Type::RemoveChips:
            return "common_remove_chip";
        default:
            return "";
    }
}

std::string TimeLeft(const char* separator, int seconds) {
    return Terms::Text("filter_title_timeleft") + separator + app::GetTimeStringHour(seconds);
}

void SendBuyin(int64 gcKey, _e_buyin_t type, int64 amount = 0, int64 balance = 0) {
    packets::P_Buyin_REQ request;
    request._byte_buyinTy = type;
    request._long_buyinCurrency = amount;
    request._long_curCurrency = balance;
    session::SendTo(gcKey, request);
}

}  // namespace

bool BuyInPopup::Fill() {
    const auto table = Boxed<TablePtr>("TableInfo");
    const SeatPtr seat = table ? table->GetMySeatInfo() : nullptr;
    if (!seat) return false;
    PlayOpenSound();

    mType = Boxed("Type", Type::None);
    currency_ = Currency(table->mMoneyType);
    big_blind_ = table->mBBValue;
    mUserChips = Number("UserChips");
    mAvaliableBalance = Number("AvaliableBalance");
    const bool adds = mType == Type::AddChips;
    // For a seat that is held, the minimum is what is missing to the table's own. With limits of
    // 4000 and 20000, 1500 chips and a balance of 10000, the range is 2500 to 10000. Adding chips
    // starts at one big blind.
    mMinValue = HoldsSeat() ? table->mMinBuyinValue - mUserChips : adds ? big_blind_ : 0;
    stack_ = MyStack();
    SetMaximum(*table);

    StartCountdowns(*seat);
    SetBettingValue(mMaxValue);
    UpdateUI();
    return true;
}

void BuyInPopup::SetMaximum(const TableInfo& table) {
    const bool buys = HoldsSeat() || mType == Type::AddChips;
    const int64 room = buys ? table.mMaxBuyinValue - mUserChips : 0;
    // Never below zero, even if the stack has grown past the table's maximum.
    mMaxValue = std::max<int64>(std::min(room, mAvaliableBalance), 0);
    // The field counts in whole units of the currency, the popup in its smallest amounts.
    _inputField->SetMost(mMaxValue / currency_.Unit());
}

// It never raises what the player is about to pay.
void BuyInPopup::ChangeMaximum() {
    const TablePtr table = Table();
    if (!table) return;
    // mMinValue can stay: mUserChips changes later only for AddChips, and there the minimum is a
    // big blind, whatever the stack.
    SetMaximum(*table);
    if (mType == Type::AddChips && mMaxValue < mMinValue) return GiveUp(*table);
    SetBettingValue(std::min(mBettingValue, mMaxValue));
    // An open keypad has its own copy of the range and would go on offering the old maximum.
    if (const auto keypad = Controller()->GetPopup<NumericInputPopup>(ui::PopupType::NumericInputPopup))
        keypad->SetRange(mMinValue, mMaxValue);
    UpdateUI();
}

// The hand that was played meanwhile, or another table, has left no room even for the smallest amount.
void BuyInPopup::GiveUp(const TableInfo& table) {
    // Tells the two reasons apart: if the table itself has no room the stack is full, otherwise
    // the balance is too small.
    const bool full = table.mMaxBuyinValue - mUserChips < mMinValue;
    ClosePopup();
    ui::PopupManager::Instance()->ShowToastPopup(
        Terms::Text(full ? "addchip_over_ingame" : "addchip_lack_ingame"), 2, app::Toast::Icon::Info);
}

void BuyInPopup::OnCreated() {
    TablePopupBase::OnCreated();
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateGold, this, &BuyInPopup::OnBalance);
}

// Another table has taken some of it, or the shop has added to it.
void BuyInPopup::OnBalance(const studio::QNVariant&) {
    // The signal may come while the popup is hidden, or without a change for this currency.
    if (!Table() || !IsActive() || mAvaliableBalance == currency_.Balance()) return;
    mAvaliableBalance = currency_.Balance();
    ChangeMaximum();
}

// The hand goes on behind a player who adds chips, and may end with his seat.
void BuyInPopup::OnFixedFrame() {
    if (mType != Type::AddChips || IsClose()) return;
    if (!MySeat()) return ClosePopup();
    if (stack_ == MyStack()) return;
    // From here on the stack at the table replaces the number of chips that came with the
    // parameters.
    mUserChips = stack_ = MyStack();
    ChangeMaximum();
}

void BuyInPopup::StartCountdowns(const SeatInfo& seat) {
    const auto cancel = [this] { ClosePopup(); };
    // A seat that is only reserved gets the whole time. Otherwise 15 seconds become 9, so that the
    // cancel is sent before the server's time is over.
    const auto time = double(Number("TimeCount") - (seat.IsReserve() ? 0 : kRebuyMargin));
    _textLeftTime->Show(time > 0);
    if (time > 0)
        countdown_.Start(
            time, time, [this] { UpdateLeftTime(); }, cancel, kStep);

    // A second clock, independent of the first. Whichever ends first closes the popup.
    ratholing_.Stop();
    if (const auto period = double(Number("ratholingTimeCount")); period > 0)
        ratholing_.Start(
            period, period, [this] { UpdateNotice(); }, cancel, kStep);
}

// On a PC, Escape is "Cancel". But no key that was meant for something else gives up a seat at which he has
// played.
bool BuyInPopup::IsUseOnAosBack() const {
    const SeatPtr seat = MySeat();
    return Window && (!HoldsSeat() || !seat || seat->IsReserve());
}

void BuyInPopup::OnClosed() {
    ratholing_.Stop();
    CloseKeypad();
    // A player who only adds chips keeps his seat, and one who has lost it has nothing to give up.
    // Neither sends a cancel.
    if (!HoldsSeat() || !MySeat()) return;
    Table()->mBuyinDemand = {};
    SendBuyin(mGCKey, _e_buyin_t::cancel);
}

void BuyInPopup::CloseKeypad() {
    if (const auto popups = Controller()) popups->ClosePopup(ui::PopupType::NumericInputPopup);
}

// --- Texts

void BuyInPopup::UpdateUI() {
    const TablePtr table = Table();
    if (!table) return;
    _textTitle->SetTerm(TitleOf(mType));
    _textMoneyKind->SetTerm(currency_.BuyInTerm());
    for (const auto& icon : _imageMoneyType) currency_.SetIcon(icon);
    _textAvailableBalance->Set(currency_.Text(mAvaliableBalance));

    const std::string game = TableCommonFuction::IsAOFHeadsUp(mGCKey)
                                 ? Terms::Text("lobbytitle_list_sub_aof")
                                 : app::GetGameTypeString(table->mGameType);
    _textBlind->Set(fmt::format("{} {} / {}", game,
                                app::DisplayChipUnitText(table->mSBValue, currency_.Type()),
                                app::DisplayChipUnitText(big_blind_, currency_.Type())));
    _textMinBuyIn->Set(currency_.Text(mMinValue));
    _textMaxBuyIn->Set(currency_.Text(mMaxValue));
    // With a single possible amount, or none, there is nothing to slide.
    _sliderBuyIn->SetInteractable(mMinValue < mMaxValue);
    UpdateNotice();
}

void BuyInPopup::UpdateLeftTime() {
    _textLeftTime->Set(TimeLeft("  ", countdown_.Seconds()));
    _textLeftTime->SetColor(engine::Styles::Color(countdown_.Seconds() < kUrgent ? "red" : "soft"));
}

// A limit of the player's own comes before the rule for those who return.
void BuyInPopup::UpdateNotice() {
    const TablePtr table = Table();
    if (!table) return;
    const bool adds = mType == Type::AddChips;
    // The later assignments win: a loss limit for the day comes before a bet limit, and both
    // before the ratholing text. The ratholing time below is shown in all these cases.
    const char* term = ratholing_.Running() ? "ratholing_msg" : "";
    if ((adds || HoldsSeat()) && table->mMaxBuyinDayloss)
        term = adds ? "krv_regulation_addchip_pop" : "krv_regulation_buyin_pop";
    else if ((adds || HoldsSeat()) && table->mMaxBuyinBetLimit)
        term = adds ? "krv_regulation_addchip_bet_pop" : "krv_regulation_buyin_bet_pop";
    _goNotice->SetActive(*term);
    if (*term) _textNotice->SetTerm(term);
    _textRatholingTime->Show(ratholing_.Running());
    _textRatholingTime->Set(TimeLeft(" : ", ratholing_.Seconds()));
}

// --- The amount

void BuyInPopup::SetBettingValue(int64 value) {
    mBettingValue = value;
    // An amount below the minimum is kept and shown, but it blocks OK.
    const bool enough = value >= mMinValue;
    _btnOK->SetInteractable(enough);
    // Field and slider are set silently, as their change handlers lead back here.
    _inputField->SetSilent(currency_.Digits(value));
    _textAmountValue->Set(currency_.Text(value));
    _textAmountValue->SetColor(GetAmountColor(enough));
    // An empty range has no position to work out, so the slider stands at its end.
    _sliderBuyIn->SetSilent(mMinValue == mMaxValue ? 1 : PositionOf(value, mMinValue, mMaxValue));
}

void BuyInPopup::OnChangedSlider(double position) {
    // Capped again, so that no step of the slider can exceed the maximum.
    SetBettingValue(std::min(AmountAt(position, mMinValue, mMaxValue, big_blind_), mMaxValue));
}

// What is no number, or more than the maximum, is taken back.
void BuyInPopup::OnChangedInput(std::string text) {
    const std::optional<int64> typed = currency_.Read(std::move(text));
    // Only the upper limit is enforced here. In a range of 2500 to 10000, a typed 12000 brings
    // back the former amount, while 300 stays and turns OK off.
    SetBettingValue(typed && *typed <= mMaxValue ? *typed : mBettingValue);
}

void BuyInPopup::OnClickKeypad() {
    Controller()->ShowNumericInputPopup(mGCKey, currency_.Type(), mMinValue, mMaxValue, mBettingValue,
                                        big_blind_, mUserChips, [self = engine::Ref(this)](int64 value) {
                                            // The keypad may answer after this popup is gone,
                                            // hence the checked reference.
                                            if (self) self->SetBettingValue(value);
                                        });
}

// Clears up as OnClosed does, but without the cancel, which would contradict the answer about to
// be sent.
bool BuyInPopup::CloseAnswered() {
    if (!TablePopupBase::CloseAnswered()) return false;
    ratholing_.Stop();
    CloseKeypad();
    return true;
}

void BuyInPopup::OnClickOk() {
    // The amount is tested first, so that one which is too small leaves the popup open. A second
    // click fails at CloseAnswered.
    if (mBettingValue < mMinValue || !CloseAnswered()) return;
    // The seat may have been lost in the meantime. Then the popup has closed and nothing is sent.
    if (MySeat() && (HoldsSeat() || mType == Type::AddChips)) SendAddChips(*Table(), mBettingValue);
}

void BuyInPopup::SendAddChips(TableInfo& table, int64 amount) {
    // Noted at the table before the ways part, so the registration for a tournament finds the same
    // values as the direct request.
    table.mBuyinType = _e_buyin_t::buyin;
    table.mBuyinCurrencyValue = amount;
    table.mCurrentCurrencyValue = currency_.Type() == app::MoneyType::Gold ? currency_.Balance() : 0;
    if (app::IsTounamentGame(table.mSiNumber)) return RequestRegistration(table);
    // If this is refused, no request goes out and the seat is not awaited either.
    if (!AwaitChips(mGCKey)) return;
    SendBuyin(mGCKey, _e_buyin_t::buyin, amount, table.mCurrentCurrencyValue);
    TableCommonFuction::AwaitSeat(mGCKey, true);
}

}  // namespace table
