/*
 * Fills the rows for games and for days, and passes clicks on to the list's owner. UpdateInfo
 * stores the callback and sets the visible parts; the texts come ready-made from the functions of
 * game_texts. A row for a game keeps its record, which ShowResult reads and a click hands back.
 */
#include "handhistory/lobby/game_rows.h"

#include "app/game_kind.h"
#include "app/sound/sound_manager.h"
#include "app/text/dates.h"
#include "app/text/term.h"

namespace handhistory {
namespace {

using packets::_e_currency;

// Indexed by GameResult::Tone, so the order has to be Nothing, Won, Lost.
constexpr engine::Color kResultColors[] = {{255, 255, 255}, {241, 187, 0}, {254, 89, 79}};  // by tone
constexpr engine::Color kChosenDayColor{255, 198, 0}, kOtherDayColor{170, 182, 176};

constexpr std::pair<_e_currency, const char*> kResultIcons[] = {
    {_e_currency::gold, "icon_coin"},
    {_e_currency::ticket, "coin_ticket_small"},
    {_e_currency::poker_chip, "icon_pokerchip"},
    {_e_currency::poker_chip_ticket, "chip_ticket_small"}};

}  // namespace

void Item_HandHistory::UpdateInfo(const GameRecord& data, Delegate_OnClickItem onCallback) {
    _data = data;
    _onCallBack = std::move(onCallback);
    _textGameType->Set(KindText(data));
    _textTitle->Set(data.table_nm);
    const std::string stake = StakeText(data);
    // Shown or hidden on each update, so nothing is left from a record the row showed before.
    _textStake->Show(!stake.empty());
    _textStake->Set(stake);
    _textRank->Set(RankText(data, running_term_.c_str()));
    const auto start = engine::ReadWallTime(data.start_date);
    // The record's start is in Korean time and is shown in local time; an unreadable date leaves
    // the text empty.
    _textTime->Set(start ? app::GetDateToTimeString(app::GetKoreaToLocalDate(*start)) : "");
    _textPlayCount->Set(app::FillTerm("handhistory_ns", data.hand_cnt));
    _goPokerChip->Show(data.currency == _e_currency::poker_chip || app::IsTableCurrencyPokerChip(data.si_no));
    _imageInsurance->Show(data.png_insurance);
    // Insurance without a reward keeps its icon, but in grey.
    _imageInsurance->SetGrey(!data.png_insurance_reward);
    ShowResult();
}

void Item_HandHistory::ShowResult() {
    const GameResult result = ResultOf(_data);
    _textChangeMoney->Set(result.text);
    _textChangeMoney->SetColor(kResultColors[int(result.tone)]);
    _textBountyChangeMoney->Show(!result.bounty.empty());
    _textBountyChangeMoney->Set(result.bounty);
    // Hidden first, so that a result of tone Nothing, or a currency outside the table, ends up
    // with no icon.
    _imageCurrency->Show(false);
    for (const auto& [currency, icon] : kResultIcons) {
        if (currency != _data.currency || result.tone == GameResult::Tone::Nothing) continue;
        _imageCurrency->Set("100.currency_icons", icon);
        _imageCurrency->Show(true);
    }
}

void Item_HandHistory::OnClickItem() {
    if (_onCallBack) _onCallBack(_data);
}

void Item_HandHistory_pc::OnClickItem() {
    // The sound comes before the callback, which may open another view.
    app::SoundManager::Instance()->PlaySound(37);
    Item_HandHistory::OnClickItem();
}

void Item_HandHistory_date::UpdateInfo(const HandHistoryDateInfo& date, std::function<void()> onCallback) {
    _onCallBack = std::move(onCallback);
    _textDate->Set(date._Date);
    _textDate->SetColor(date._isCheck ? kChosenDayColor : kOtherDayColor);
    _goCheck->Show(date._isCheck);
}

// The call fills this row anew, so it runs on a copy.
void Item_HandHistory_date::OnClickItem() {
    if (const auto call = _onCallBack) call();
}

}  // namespace handhistory
