/*
 * Fills the half-width cells for groups and the rows that pair them. A row passes each cell its
 * entry, hides the right cell when there is no second one, and can turn both into placeholders. A
 * group's cell keeps a copy of its group, which its icons, title width and click read later, so
 * UpdateInfo has to come first.
 */
#include "lobby/older/rows/cells.h"

#include "engine/anim/tween.h"
#include "engine/ui/container.h"
#include "lobby/model/table_entry.h"
#include "lobby/tournament_rows/row_parts.h"

namespace lobby {

void EffectControll_Recommend::ActiveFocused(bool isFocused) {
    using engine::Tween;
    engine::AlphaGroup& glow = *_canvasGroup_RecommendEff;
    // Stops a glow that is still running; otherwise its last step could hide the glow that starts
    // now.
    Tween::StopAll(glow);
    glow.SetOpacity(0);
    glow.Show(isFocused);
    if (!isFocused) return;
    // Fades in over 0.3 seconds and out over one, then hides the glow. It is started on the same
    // object that StopAll names above.
    engine::Sequence()
        .Then(glow, Tween::Fade(1), {.seconds = 0.3, .ease = engine::Ease::OutSine})
        .Then(glow, Tween::Fade(0), {.seconds = 1, .ease = engine::Ease::OutSine})
        .Call([&glow] { glow.Hide(); })
        .Start(glow);
}

// --- Groups

void gridItem_TableList_HoldemGroup::UpdateInfo(const Group& group, bool isRecommend, bool isRequestList) {
    // Compares with the old group, so it must run before the copy. A refresh of the same group
    // keeps the guard as it is, while a different group can be clicked at once.
    if (group.game_option_No != _listitem.game_option_No) guard_.Clear();
    _listitem = group;
    _isRecommend = isRecommend;
    _textGameType->SetTerm(ServiceOf(group.si_no).game == RingGameType::PLO ? "common_plo" : "common_nlh");
    _textSB_BB->Set(GoldUnitText(group.sb) + "/" + GoldUnitText(group.bb));
    _textUserCount->Set(std::to_string(group.group_user_cnt));
    _textBuyIn->Set(GoldUnitText(group.min_buyin));
    // A group for some other number of seats shows neither icon.
    ShowPart(_go6PlayerIcon, group.max_seat == 6);
    ShowPart(_go9PlayerIcon, group.max_seat == 9);
    ShowPart(_goContent, true);
    GetObject().SetActive(true);
    _effectControll_Recommend->Show(isRecommend);
    _effectControll_Recommend->ActiveFocused(isRequestList);
}

void gridItem_TableList_HoldemGroup::ShowPlaceholder() {
    ShowPart(_goContent, false);
    GetObject().SetActive(true);
}

void gridItem_TableList_HoldemGroup::ShowIcon() { ShowByBits(_goIcon, _listitem.icon); }

void gridItem_TableList_HoldemGroup::UpdatePosTableName() {
    // A recommended group shares its line with the icon: one 40 wide leaves 315 - 40 = 275 for the
    // title, while other groups get 295.
    const float width = _isRecommend ? MAX_HEAD_WIDTH - _effectControll_Recommend->GetRecommendIconWidth()
                                     : ORIGIN_TITLE_WIDTH;
    engine::Cell::Of(_textGameType->GetObject()).SetSize({width, -1});
}

void gridItem_TableList_HoldemGroup::OnClickEnter() {
    // Once taken, the guard holds back further clicks until the cell is hidden or gets another
    // group.
    if (guard_.Take()) EnterRingGame(_listitem.si_no, _listitem.game_option_No);
}

// --- Pairs

void gridItem_Table_NLHGroup::UpdateInfo(const Group& left, const Group* right, int64_t recommenMinBuyin,
                                         bool isRequestList) {
    // A group counts as recommended when its smallest buy-in equals the given one, so both cells
    // of a row can be marked.
    _goLeft->UpdateInfo(left, left.min_buyin == recommenMinBuyin, isRequestList);
    if (!right) return _goRight->GetObject().SetActive(false);
    _goRight->UpdateInfo(*right, right->min_buyin == recommenMinBuyin, isRequestList);
}

// Placeholders also bring back a right cell that an earlier row without a second group had hidden.
void gridItem_Table_NLHGroup::OnAllItem() {
    _goLeft->ShowPlaceholder();
    _goRight->ShowPlaceholder();
}

void gridItem_Table_SNG::UpdateInfo(const packets::_s_list_info& left, const packets::_s_list_info* right) {
    _goLeft->SetItemInfo(left);
    if (!right) return _goRight->GetObject().SetActive(false);
    _goRight->SetItemInfo(*right);
}

void gridItem_Table_SNG::OnAllItem() {
    _goLeft->ShowPlaceholder();
    _goRight->ShowPlaceholder();
}

}  // namespace lobby
