/*
 * Shows a player's place among those left, or for an observer the players left among all entries.
 * Show has to come before UpdateRanking, because it stores the bounty flag that the style and the
 * colour depend on.
 */
#include "table/modes/tounament_ranking_button.h"

#include "engine/data/text_pattern.h"

namespace table {

void TounamentRankingButton::Show(bool isShow, bool isBounty) {
    mIsBounty = isBounty;
    Widget::Show(isShow);
    if (isShow) SetBg(false);
}

void TounamentRankingButton::SetBg(bool isObserve) {
    SetStyle(mIsBounty ? "tile-red" : isObserve ? "panel" : "tile-violet");
    _imgIconPlay->Show(!isObserve);
    _imgIconObserve->Show(isObserve);
}

void TounamentRankingButton::OnLocalize() {
    _txtRank->SetTerm(mIsObserve ? "sys_notices_nowcounts" : "sys_notices_nowranks");
}

void TounamentRankingButton::UpdateRanking(int myRank, int remainCount, int entryCount, bool isMoneyIn,
                                           bool isObserve) {
    mIsObserve = isObserve;
    SetBg(isObserve);
    // The caption depends on mIsObserve, so it is set again after each change.
    OnLocalize();
    _goMoneyIn->Show(isMoneyIn && !isObserve);
    // A player placed 10th when 9 are left reads 10 / 10; an observer with 9 left of 50 reads 9 /
    // 50.
    const int64_t part = isObserve ? remainCount : myRank;
    // Who goes out has one place more than players are left.
    const int64_t whole = isObserve ? entryCount : std::max(remainCount, myRank);
    if (part == 0 || whole == 0) return _txtRankCount->Set("-/-");
    const std::string first = fmt::format("<color={}>{}</color>", mIsBounty ? "#fbda59" : "#FFD300",
                                          engine::NumberText(part, "n0"));
    _txtRankCount->SetRich(fmt::format("{} / {}", isMoneyIn || isObserve ? first : "<b>" + first + "</b>",
                                       engine::NumberText(whole, "n0")));
}

}  // namespace table
