/*
 * Lets the player pick a time attack by duration and challenge, and start it. The offers live in
 * SpinAndGoManager; the panel keeps a filtered copy for the chosen duration. A toggle, UpdateInfo
 * or the signal for new offers leads to RefreshList, which redraws the rows and ends in
 * OnSelectTimeAttack, so that the description, the ticks and the start button agree with the list.
 */
#include "tournament/spin/lobby/time_attack_list_panel.h"

#include "app/signal_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "tournament/model/spin_and_go_manager.h"

namespace tournament {

void TimeAttackListPanel::OnCreated() {
    for (int index = 0; index < std::ssize(_toggleTime); ++index)
        _toggleTime[size_t(index)]->Changed.Add(this, [this, index](bool on) {
            if (on) OnSelectTime(index);
        });
    // The offers may come after the panel has opened.
    app::SignalManager::Instance()->AddListener(app::ESignal::SngTimeAttack, this,
                                                &TimeAttackListPanel::OnTimeAttack);
}

void TimeAttackListPanel::UpdateInfo() {
    GetObject().SetActive(true);
    for (size_t index = 0; index < _text_toggle.size(); ++index)
        _text_toggle[index]->Set(std::to_string(index + 1) + engine::Terms::Text("common_hour"));
    OnSelectTime(2);
}

void TimeAttackListPanel::OnSelectTime(int index) {
    // Set silently, so that moving the ticks does not come back here through Changed.
    for (int toggle = 0; toggle < std::ssize(_toggleTime); ++toggle)
        _toggleTime[size_t(toggle)]->SetSilent(toggle == index);
    // Toggles count from 0 and hours from 1: index 2 stands for three hours.
    _selectTime = index + 1;
    _selectListIndex = 0;
    RefreshList();
}

void TimeAttackListPanel::RefreshList() {
    _timeAttackList = SpinAndGoManager::Instance()->_timeAttackList;
    // Only the copy is thinned out, so the other durations stay in the manager for the next
    // toggle.
    std::erase_if(_timeAttackList, [this](const auto& offer) { return offer.time != _selectTime; });
    for (size_t index = 0; index < _timeAttackListItem.size(); ++index) {
        _timeAttackListItem[index]->GetObject().SetActive(index < _timeAttackList.size());
        if (index >= _timeAttackList.size()) continue;
        const auto& offer = _timeAttackList[index];
        _timeAttackListItem[index]->Set(
            int32_t(index), offer.rank_point, offer.reward, offer.time_attack_unique_no,
            [this](int32_t chosen, int32_t) { OnSelectTimeAttack(size_t(chosen)); });
    }
    // New offers keep the player's choice while its index still exists; with index 2 chosen and
    // two offers left, it goes back to 0.
    OnSelectTimeAttack(_selectListIndex < _timeAttackList.size() ? _selectListIndex : 0);
}

void TimeAttackListPanel::OnSelectTimeAttack(size_t index) {
    _selectListIndex = index;
    _btn_startTimeAttack->SetInteractable(!_timeAttackList.empty());
    // Must come before the indexing below: with no offers even index 0 is out of range.
    if (_timeAttackList.empty()) return _textDesc->SetTerm("pc_time_attack_none");
    for (size_t item = 0; item < _timeAttackListItem.size(); ++item)
        _timeAttackListItem[item]->SetCheck(item == index);
    const auto& offer = _timeAttackList[index];
    _textDesc->SetRich(app::FillTerm("png_time_attack_description1",
                                     app::FillTerm("common_time_hour", _selectTime),
                                     SpinAndGoManager::DisplayRankingPoint(offer.rank_point),
                                     app::DisplayChipText(offer.reward, app::MoneyType::Gold)));
}

void TimeAttackListPanel::OnClickStart() {
    if (_timeAttackList.empty()) return;
    SpinAndGoManager::Instance()->SendStartTimeAttack(
        _timeAttackList[_selectListIndex].time_attack_unique_no);
    ClosePanel();
}

}  // namespace tournament
