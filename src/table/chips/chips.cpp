/*
 * Shows one amount as piles of chips with a number, and plays their way in and out. DisplayChips
 * takes a new amount, lets Draw split it and fill the slots, and starts the flight from the seat;
 * CorLand then shows the number and clears the previous piles. Move sends the piles to another
 * object and reports back after a fixed time, not from the tweens. DisplayChips,
 * DisplayBettingChips and Move call ResetPosition before they draw, so that no late step of an old
 * animation touches the new picture.
 */
#include "table/chips/chips.h"

#include <algorithm>

#include "app/text/amounts.h"
#include "table/cards/table_sounds.h"
#include "table/chips/chips_controller.h"
#include "table/model/amounts.h"
#include "table/model/table_info.h"
#include "table/screen/table_lookups.h"

namespace table {
namespace {

using enum packets::_e_select_flag;

constexpr size_t kMostPiles = 3;
constexpr float kBetSpacing = 0.15f;  // seconds between the piles of a bet
constexpr float kMoveSpacing = 0.2f;
// Each entry covers the whole flight: three piles leave at 0, 0.15 and 0.3 seconds, and the last
// lands at 0.6, before 0.9.
constexpr float kLandingTime[] = {0.3f, 0.5f, 0.9f};  // by the number of piles

constexpr std::pair<packets::_e_select_flag, TableSound> kSounds[] = {
    {CO_BTN_ANTE, TableSound::Bet},    {CO_BTN_SMALL, TableSound::Bet},
    {CO_BTN_BIG, TableSound::Bet},     {CO_BTN_BET, TableSound::Bet},
    {CO_BTN_CALL, TableSound::Call},   {CO_BTN_RAISE, TableSound::Raise},
    {CO_BTN_ALLIN, TableSound::AllIn}, {CO_BTN_ALLIN_RAISE, TableSound::AllIn}};

// Without an amount, these actions leave the seat's bet as it is.
constexpr packets::_e_select_flag kKeepsBet[] = {{},          CO_BTN_ANTE,  CO_BTN_SMALL, CO_BTN_BIG,
                                                 CO_BTN_POST, CO_BTN_CHECK, CO_BTN_FOLD};

}  // namespace

int64 Chips::ConvertEnumChipUnitToNumber(ChipUnit chip) {
    if (chip < ChipUnit::Chip_1 || chip >= ChipUnit::Chip_Max) return 0;
    int64 worth = 1;
    for (int i = 0; i < int(chip); ++i) worth *= 10;
    return worth;
}

// Goes from the highest unit down and drops what is left after three piles. A tournament amount of
// 12345 gives one Chip_10k, two Chip_1k and three Chip_100, and 45 isn't drawn. Other money types
// are divided by 100 first, so 99 gives no pile. Chip_100b can count above 9, as no higher unit
// takes the rest; ChipSlot then draws its capacity.
std::vector<Chips::Pile> Chips::Compose(int64 amount, MoneyType moneyType) {
    int64 value =
        moneyType == MoneyType::Tournament || moneyType == MoneyType::Poker_Chip ? amount : amount / 100;
    std::vector<Pile> piles;
    for (int unit = int(ChipUnit::Chip_100b); unit >= 0 && piles.size() < kMostPiles; --unit) {
        const int64 worth = ConvertEnumChipUnitToNumber(ChipUnit(unit));
        if (value < worth) continue;
        piles.push_back({ChipUnit(unit), value / worth});
        value %= worth;
    }
    std::stable_sort(piles.begin(), piles.end(), [](Pile a, Pile b) { return a.count < b.count; });
    return piles;
}

void Chips::Initialize(int64 gcKey, int32 seatIndex, MoneyType moneyType, UIDirection uiDir,
                       ChipBettingDirection bettingDir) {
    Reset();
    mGCKey = gcKey;
    mSeatIndex = seatIndex;
    mMoneyType = moneyType;
    mBettingDir = bettingDir;
    _textChips = uiDir == UIDirection::Left ? _textChipsRight : _textChipsLeft;
    _textChipsLeft->Show(_textChips == _textChipsLeft);
    _textChipsRight->Show(_textChips == _textChipsRight);
}

std::string Chips::ShownText() const {
    return GetObject().Active() && has_text_ && mAmount != 0 ? _textChips->Get() : "";
}

// --- Showing an amount

void Chips::DisplayChips(int64 amount, packets::_e_select_flag flag, bool playSound, bool showText,
                         bool stackAnimation, bool isBbcChip, ChipCategory chipCategory) {
    if (amount == 0 && std::count(std::begin(kKeepsBet), std::end(kKeepsBet), flag)) return;
    // Read before mAmount is overwritten, because it asks about the old amount.
    const bool adds = mAmount != 0;
    // The server repeats every bet at the end of a round; only a new amount flies in.
    if (amount == mAmount && mBettingDir != ChipBettingDirection::None) stackAnimation = false;
    mAmount = amount;
    mChipCategory = chipCategory;
    ResetPosition();
    // Keeps the old piles in view while the raise flies in. It has to come after ResetPosition,
    // which empties the previous slots, and before Draw, which refills the current ones.
    if (adds && stackAnimation && mBettingDir != ChipBettingDirection::None && GetObject().ActiveInTree())
        for (size_t i = 0; i < kMostPiles; ++i) _previousSlots[i]->CopyFrom(*_chipSlots[i]);
    Draw(showText, isBbcChip);
    if (playSound) PlaySound(flag);
    if (stackAnimation) PlayAnimationChipStack(adds);
}

void Chips::DisplayBettingChips(int64 amount, bool isBbcChip, ChipCategory chipCategory) {
    if (amount != 0) {
        mAmount = amount;
        mChipCategory = chipCategory;
    }
    // An empty stack is left as it is, hidden or not.
    if (mAmount == 0) return;
    ResetPosition();
    Draw(true, isBbcChip);
}

void Chips::Draw(bool showText, bool isBbcChip) {
    has_text_ = showText;
    // A stack that never went through Initialize has no side chosen yet, and takes the right text.
    if (!_textChips && showText) {
        _textChips = _textChipsRight;
        _textChips->Show();
    }
    OnLocalize();
    SetChipImage(mAmount, isBbcChip);
    _tooltip->Set(mGCKey, mAmount, mChipCategory);
    Show(true);
    ShowText(showText);
}

void Chips::OnLocalize() {
    if (_textChips) _textChips->Set(has_text_ ? ChipText(mGCKey, mAmount, mMoneyType) : "");
}

// The lowest pile stands in front.
void Chips::SetChipImage(int64 amount, bool isBbcChip) {
    const std::vector<Pile> piles = Compose(amount, mMoneyType);
    // At least 1 even without piles, as PlayAnimationChipStack uses this count minus 1 as an index
    // into kLandingTime.
    mChipsLineCount = std::max<size_t>(1, piles.size());
    for (const auto& slot : _chipSlots) slot->Reset();
    // Fills from the last slot backwards: two piles take slots 2 and 1, and slot 0 stays empty.
    for (size_t i = 0; i < piles.size(); ++i)
        _chipSlots[kMostPiles - 1 - i]->SetImage(piles[i].unit, int32(piles[i].count), isBbcChip);
}

void Chips::ShowText(bool isShow) {
    for (const auto& part : _label) part->SetOpacity(isShow && mAmount != 0 ? 1 : 0);
}

void Chips::PlaySound(packets::_e_select_flag flag) const {
    if (!TableCommonFuction::IsShowTable(mGCKey)) return;
    for (const auto& [action, sound] : kSounds)
        if (action == flag) Play(sound);
}

// --- Moving

void Chips::PlayAnimationChipStack(bool isAddChip) {
    if (!IsActive()) return;
    if (mBettingDir == ChipBettingDirection::None) {
        for (const auto& slot : _chipSlots) slot->PlayAnimationPushStack();
        return;
    }
    const auto controller = TableCommonFuction::GetChipsController(mGCKey);
    const auto seat = controller ? controller->GetAcquiredChipSlotTransform(mSeatIndex) : nullptr;
    // A first bet hides its number until CorLand; a raise keeps it in view.
    if (!isAddChip) ShowText(false);
    for (size_t i = 0; seat && i < mChipsLineCount; ++i)
        _chipSlots[kMostPiles - mChipsLineCount + i]->PlayAnimationBettingMove(seat->WorldPosition(),
                                                                               float(i) * kBetSpacing);
    // Runs even without a seat to fly from, since a number hidden above has to come back.
    mCorPlayAnimationChipStack.Restart(*this, CorLand(kLandingTime[mChipsLineCount - 1]));
}

engine::Routine Chips::CorLand(float delay) {
    co_await engine::Seconds(delay);
    ShowText(has_text_);
    for (const auto& slot : _previousSlots) slot->Reset();
}

void Chips::Move(engine::Ref<engine::Object> destTr, float time, int64 chips, bool fade, bool delay,
                 bool hide, bool isBbcChip, std::function<void()> lpComplete) {
    // When this returns early, lpComplete isn't called.
    if (!IsActive() || !destTr) return;
    ResetPosition();
    SetChipImage(chips, isBbcChip);
    ShowText(false);
    for (size_t i = 0; i < kMostPiles; ++i)
        _chipSlots[kMostPiles - 1 - i]->PlayAnimationMove(destTr->WorldPosition(), time,
                                                          delay ? float(i) * kMoveSpacing : 0, fade, hide);
    // The extra second covers the last pile, which leaves 0.4 seconds after the first.
    if (lpComplete)
        mCorWaitForComplete.Restart(*this,
                                    CorWaitForComplete(delay ? time + 1 : time, std::move(lpComplete)));
}

engine::Routine Chips::CorWaitForComplete(float seconds, std::function<void()> complete) {
    co_await engine::Seconds(seconds);
    complete();
}

// Does at once what CorLand would have done later, clearing the previous piles and showing the
// number. A stopped CorWaitForComplete never calls its callback.
void Chips::ResetPosition() {
    mCorPlayAnimationChipStack.Stop();
    mCorWaitForComplete.Stop();
    for (const auto& slot : _chipSlots) slot->ResetPosition();
    for (const auto& slot : _previousSlots) slot->Reset();
    ShowText(has_text_);
}

void Chips::Reset() {
    mAmount = 0;
    mChipCategory = ChipCategory::Bet;
    // Cleared before ResetPosition, whose ShowText goes by this flag and by mAmount.
    has_text_ = false;
    ResetPosition();
    for (const auto& slot : _chipSlots) slot->Reset();
    OnLocalize();
    Show(false);
}

}  // namespace table
