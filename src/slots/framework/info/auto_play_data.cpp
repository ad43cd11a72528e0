/*
 * Takes a snapshot of the auto play conditions of a machine and sums them up in one state. Two
 * snapshots can be compared by IsNewsAfter, which leaves out changes that nobody needs to hear of,
 * such as spins counting down. The rest turns a snapshot into text for the log or into JSON. A
 * snapshot doesn't follow the machine afterwards; a new one has to be made.
 */
#include "slots/framework/info/auto_play_data.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/data/json.h"

namespace slots {
namespace {

using State = AutoPlayData::State;

AutoPlayData::ConditionData Summary(AutoPlayData::ConditionName name, const AutoPlayCondition& condition) {
    // The value from the moment of Apply: with 50 spins applied and 20 left it is still 50, so a
    // mere countdown makes no difference between snapshots.
    const int64 applied = condition.AppliedValue().originValue;
    // Asked before On, so that a condition that is both counts as complete.
    if (condition.IsComplete) return {name, State::Complete, applied};
    if (condition.IsOnWithApply()) return {name, State::On, applied};
    return {name, State::Off, condition.EditValue().value};
}

}  // namespace

AutoPlayData::AutoPlayData(const SlotMachineInfo& info, std::string name, PlayMode mode, bool isShortOfCoins)
    : slotID(info.ID), slotName(std::move(name)), autoPlayMode(mode) {
    const AutoPlayInfo& play = info.AutoPlay();
    // The order has to stay fixed, since IsNewsAfter compares by position and not by name. The
    // play mode isn't among them; it has its own field.
    conditions = {Summary(ConditionName::Spin, play.spinCountCondition),
                  Summary(ConditionName::CoinUp, play.coinUpCondition),
                  Summary(ConditionName::CoinDown, play.coinDownCondition),
                  Summary(ConditionName::Multiple, play.multipleWinCondition),
                  Summary(ConditionName::Time, play.timeCondition),
                  Summary(ConditionName::Feature, play.featureCondition)};
    // One complete condition outweighs others that are still on.
    state = !GetCompleteConditions().empty() ? State::Complete
            : !GetActiveConditions().empty() ? State::On
                                             : State::Off;
    // Lack of coins is told only as a detail of Off; while something is on or complete it stays
    // None.
    if (state == State::Off && isShortOfCoins) offStateDetail = OffStateDetail::ShortOfCoins;
}

// Returns copies, in the order of `conditions`.
std::vector<AutoPlayData::ConditionData> AutoPlayData::ConditionsIn(State wanted) const {
    std::vector<ConditionData> found;
    std::copy_if(conditions.begin(), conditions.end(), std::back_inserter(found),
                 [&](const ConditionData& condition) { return condition.state == wanted; });
    return found;
}

bool AutoPlayData::IsNewsAfter(const AutoPlayData& last) const {
    // That auto play is off after it has told its end is none.
    if (state != last.state) return last.state != State::Complete;
    // Off before and now: edited settings or another play mode are no news then.
    if (state == State::Off) return false;
    const auto IsSame = [](const ConditionData& a, const ConditionData& b) {
        // The value counts only for a condition that is on. If one goes from 50 to 100 spins while
        // on, that is news; a changed setting of one that is off isn't.
        return a.state == b.state && (a.state != State::On || a.value == b.value);
    };
    return autoPlayMode != last.autoPlayMode ||
           !std::equal(conditions.begin(), conditions.end(), last.conditions.begin(), last.conditions.end(),
                       IsSame);
}

std::string AutoPlayData::ConditionData::ToString() const {
    return fmt::format("Condition Name : {} , State :  {} , Value : {}", packets::ToText(name),
                       packets::ToText(state), value);
}

std::string AutoPlayData::ToString() const {
    std::string text = fmt::format("** Auto Play Data **\nSlot ID : {}\nSlot Name : {}\nTotal State : {}\n",
                                   slotID, slotName, packets::ToText(state));
    if (state == State::Off) text += fmt::format("Off State Detail : {}\n", packets::ToText(offStateDetail));
    text += fmt::format("PlayMode : {}\n", packets::ToText(autoPlayMode));
    for (const ConditionData& condition : conditions) text += condition.ToString() + "\n";
    return text;
}

std::string AutoPlayData::ToJson() const {
    std::string total = packets::ToText(state);
    // State and detail share one field, joined by an underscore.
    if (offStateDetail != OffStateDetail::None) total += "_" + packets::ToText(offStateDetail);
    // Made an array at once, so that a default AutoPlayData, which has no conditions, still gives
    // a list.
    engine::Json settings = engine::Json::array();
    for (const ConditionData& condition : conditions) {
        settings.push_back({{"condition_name", packets::ToText(condition.name)},
                            {"value", condition.value},
                            {"state", packets::ToText(condition.state)}});
    }
    return engine::JsonText({{"slotid", slotID},
                             {"slotname", slotName},
                             {"total_state", total},
                             {"speed_mode", packets::ToText(autoPlayMode)},
                             {"condition_detail", {{"settings", settings}}}});
}

}  // namespace slots
