/*
 * Fills a mission's row from the server's data: one line for each condition, then the rewards,
 * then the state of the collect button. ItemMission::Set hands the mission's own state down to its
 * lines, since a condition looks different once the whole mission is settled. The rule, type and
 * number kept by the Set methods are what the click handlers later act on.
 */
#include "missions/board/item_mission.h"

#include "app/sound/sound_manager.h"
#include "missions/board/go_to_game.h"
#include "missions/model/mission_board.h"
#include "missions/model/mission_texts.h"
#include "ui/widgets/parts/row_pool.h"
#include "ui/widgets/rewards/reward_view.h"

namespace missions {

using packets::_e_mission_condition_clear_type;

// Rules without a case of their own, such as NLH and PLO, get the cards.
static const char* SpriteOf(packets::_e_mission_rule rule) {
    using enum packets::_e_mission_rule;
    switch (rule) {
        case mtt:
            return "trophy";
        case sng:
            return "clock";
        case live:
            return "pin";
        case tv:
            return "tv";
        case etc:
        case none:
            return "star";
        default:
            return "cards";
    }
}

void MissionCondition::Set(const packets::_s_mission_condition_info& info, _e_mission_clear_type mission) {
    rule_ = info.rule;
    const bool done = info.clear == _e_mission_condition_clear_type::complete;
    // Here none means that the mission has neither a reward waiting nor one collected.
    const bool open = mission == _e_mission_clear_type::none;
    _icon->Set("icons", SpriteOf(rule_));
    _dec->Set(TextOf(info));
    _dec->SetLook(done ? "done" : "");
    _count->Set(ProgressOf(info));
    // Progress beyond the goal is cut off: 7 of 5 fills the bar to 1. A goal of 0 can't be divided
    // by, so the bar is then full or empty by the condition's state.
    _fill->SetShown(info.clear_count > 0
                        ? std::clamp(float(info.current_count) / float(info.clear_count), 0.f, 1.f)
                        : float(done));
    // The count goes away only for a finished condition of a mission that is no longer open.
    _countObj->SetActive(!done || open);
    _checkMark->SetActive(done);
    _goButton->SetActive(!done && open && LeadsSomewhere(rule_));
}

void MissionCondition::OnClickGo() { GoToGame(rule_); }

void ItemMission::Set(_e_mission_type type, const packets::_s_mission_info& info) {
    type_ = type;
    number_ = info.number;
    const auto& conditions = info.condition_Info_list;
    const auto done = std::ranges::count(conditions, _e_mission_condition_clear_type::complete,
                                         &packets::_s_mission_condition_info::clear);
    // A package keeps its title even with a single condition.
    _title->SetActive(info.package_type == packets::_e_mission_package_type::package ||
                      conditions.size() > 1);
    _missionCount->Set(fmt::format("{}/{}", done, conditions.size()));

    _conditionTran->SetActive(!conditions.empty());
    ui::RowPool lines(*_conditionTran);
    for (const bool finished : {false, true})  // what is left to do stands first
        for (const auto& condition : conditions)
            if ((condition.clear == _e_mission_condition_clear_type::complete) == finished)
                lines.Next<MissionCondition>().Set(condition, info.clear_type);

    ui::RowPool rewards(*_rewardTran);
    for (const auto& reward : info.reward_Info_list)
        if (reward.currency != packets::_e_currency::none)
            rewards.Next<ui::RewardView>("MissionReward")
                .Set({reward.currency, reward.reward_count, reward.ticket_name});

    const bool collected = info.clear_type == _e_mission_clear_type::complete;
    // While the mission is open, neither the button nor the marks for a collected reward show.
    _getButton->SetActive(info.clear_type == _e_mission_clear_type::enable_reward);
    _getDisable->SetActive(collected);
    _close->SetActive(collected);
}

void ItemMission::OnClickGet() {
    // The sound plays only if the board accepts the request.
    if (MissionBoard::Instance()->Collect(type_, number_)) app::SoundManager::Instance()->PlaySound(37);
}

}  // namespace missions
