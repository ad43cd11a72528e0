/*
 * Drives the piggy bank panel: which parts show, which clip plays and what its counters say. The
 * visible parts follow mIsCrash and the clip follows mLevel, except during a crash. SetCrash
 * starts the crash clip, whose end comes back through FxPiggyJackpot to ResetPiggy and level 0.
 * Init has to come first, as the currency, the unit and the heads-up check are all found by the
 * table key it stores.
 */
#include "table/modes/piggy_jackpot_ui.h"

#include <algorithm>

#include "app/signal_manager.h"
#include "engine/data/text_pattern.h"
#include "table/chips/chips.h"
#include "table/model/amounts.h"
#include "table/model/currency.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/modes/jackpot_prize.h"

namespace table {

using TableCommonFuction::GetTableInfo;

void PiggyJackpotUI::OnCreated() {
    app::SignalManager::Instance()->AddListener(app::ESignal::AofJackpotPrizeInfo, this,
                                                &PiggyJackpotUI::OnUpdateQuillpotPrize);
}

// Animations start from the beginning when they are shown again, and a crash that was cut off never ends.
void PiggyJackpotUI::OnShown() { mIsCrash ? ResetPiggy() : SetLevel(mLevel, true); }

// Anything but chips counts as gold, a missing table included.
MoneyType PiggyJackpotUI::Money() const {
    const TablePtr table = GetTableInfo(mGCKey);
    return table && table->mMoneyType == MoneyType::Poker_Chip ? MoneyType::Poker_Chip : MoneyType::Gold;
}

// The division drops the rest: with a unit of 100, 1250 becomes 12. Without a table the value
// stays undivided.
int64 PiggyJackpotUI::ConvertByMoneyType(int64 value) const {
    return GetTableInfo(mGCKey) ? value / Currency(Money()).Unit() : value;
}

void PiggyJackpotUI::Init(int64 gcKey) {
    mGCKey = gcKey;
    for (const auto& icon : _imgCurrency) Currency(Money()).SetIcon(icon);
    _fxAnimation->Init(Money(), [this] { ResetPiggy(); });
    _txJackpotCounter->initValue(0);
    SetJackpotValue(0);
    ResetPiggy();
}

void PiggyJackpotUI::Show() {
    GetObject().SetActive(true);
    UpdatePiggyState();
    SetLevel(mLevel, true);
    if (GetTableInfo(mGCKey)) RequestJackpotPrizes();
}

void PiggyJackpotUI::ResetPiggy() {
    mIsCrash = false;
    UpdatePiggyState();
    SetLevel(0, true);
    SetMaxValue(0);
}

void PiggyJackpotUI::UpdatePiggyState() {
    const bool supported = !TableCommonFuction::IsAOFHeadsUp(mGCKey);
    _baseNotSupport->SetActive(!supported);
    _basePiggy->SetActive(supported);
    _goLighting->SetActive(supported && !mIsCrash);
    _baseMax->SetActive(supported && !mIsCrash);
    _baseGain->SetActive(supported && mIsCrash);
}

// Going to 3 plays 2to3 whatever the level was before; 3 again plays 3_NoChange; with isSkip it is
// 3_Idle. There is no step into level 0, so a drop to it plays the idle clip.
void PiggyJackpotUI::SetLevel(int level, bool isSkip) {
    level = std::clamp(level, 0, MAX_LEVEL_PIGGYJACKPOT);
    const int before = std::exchange(mLevel, level);
    // A new level ends a crash, whose clip it replaces.
    if (std::exchange(mIsCrash, false)) UpdatePiggyState();
    if (!isSkip && level == before)
        _fxAnimation->Play(fmt::format("Aof_PiggyJackpot_stack_{}_NoChange", level));
    else if (!isSkip && level > 0)
        _fxAnimation->Play(fmt::format("Aof_PiggyJackpot_stack_{}to{}", level - 1, level));
    else
        _fxAnimation->Play(fmt::format("Aof_PiggyJackpot_stack_{}_Idle", level));
}

void PiggyJackpotUI::SetMaxValue(int64 value) {
    const TablePtr table = GetTableInfo(mGCKey);
    _txMaxValue->Set(value > 0 && table ? ChipText(mGCKey, value, table->mMoneyType) : "0");
}

void PiggyJackpotUI::SetCrash(int64 value) {
    // Must be set before UpdatePiggyState, which reads it to swap the lighting and the maximum for
    // the gain.
    mIsCrash = true;
    UpdatePiggyState();
    _txGainCounter->SetForcedChageToStringValue(engine::NumberText(ConvertByMoneyType(value), "#,##0"));
    _fxAnimation->Play("Aof_PiggyJackpot_Crash");
}

void PiggyJackpotUI::OnUpdateQuillpotPrize(const studio::QNVariant& vParam) {
    const TablePtr table = GetTableInfo(mGCKey);
    // A hidden panel skips the signal. It catches up later, because Show sends a new request.
    if (!table || !IsActive()) return;
    if (const auto prize = JackpotPrize(vParam, table->mSiNumber, table->mGameOptionNumber))
        SetJackpotValue(*prize);
}

void PiggyJackpotUI::SetJackpotValue(int64 value) {
    _txJackpotCounter->GetObject().SetActive(value != 0);
    // The raw value decides, so an amount below one unit still shows the counter, at 0.
    _goJackpotNoValue->SetActive(value == 0);
    _txJackpotCounter->SetValue(ConvertByMoneyType(value));
}

}  // namespace table
