/*
 * Fills the insurance popup's rows for outs, pots and players with cards, amounts and chances. The
 * rows keep no data, so each call sets everything that they show.
 */
#include "table/offers/insurance_rows.h"

#include "app/text/amounts.h"
#include "app/text/term.h"
#include "table/model/seat_info.h"

namespace table {

std::vector<int32> ValuesOf(const std::vector<Card>& cards) {
    std::vector<int32> values;
    for (const Card& card : cards) values.push_back(card.Value());
    return values;
}

void gridItem_AII_OutsInfo::UpdateInfo(const InsuranceCover::Out& out, bool isNoCheck, int64 gcKey) {
    ShowCards(_imageCard, std::vector<int32>{out.card}, gcKey);
    _goCheck->SetActive(out.ticked);
    // Locked outs are dimmed even though they are ticked, since tapping can't change them.
    _goDim->SetActive(isNoCheck || !out.ticked);
}

void gridItem_AII_PotInfo::UpdateInfo(const InsuranceCover::Pot& pot, MoneyType money, bool selected) {
    _textCaption->Set(
        app::FillTerm(pot.potIdx == 0 ? "insurance_mainpot" : "insurance_sidepot", int(pot.potIdx)));
    _textAmount->Set(app::DisplayChipText(pot.potChip, money));
    _goSelect->SetActive(selected);
}

void gridItem_AII_UserInfo::UpdateInfo(const SeatInfo& seat, int32 winProb10k, std::optional<int32> outsCnt) {
    ShowCards(_imageCard, ValuesOf(seat.mHoleCardList), seat.mGCKey);
    _textNickname->Set(seat.mUserInfo->_nickName);
    const std::string outs = outsCnt ? fmt::format("({} Outs)", *outsCnt) : "";
    // A chance of 4550 reads "45.5%", and with 9 outs "45.5%(9 Outs)".
    _textWinProb->Set(fmt::format("{:g}%{}", winProb10k / 100.0, outs));
    _textWinProb->SetColor(outsCnt ? _otherColor : _myColor);
}

}  // namespace table
