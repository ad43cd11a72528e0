/*
 * Puts a mission's data into words: its game, its task, its progress and the time that is left.
 * The wording comes from the term tables and the numbers from the caller, and nothing is kept
 * between calls. The text of a condition goes through RuleName first, and the two forms of
 * ProgressOf end in the same one.
 */
#include "missions/model/mission_texts.h"

#include "app/text/game_labels.h"
#include "app/text/term.h"

namespace missions {

std::string RuleName(packets::_e_mission_rule rule) {
    using enum packets::_e_mission_rule;
    // A rule that isn't in this table gives an empty name, which TextOf passes on as it is.
    constexpr std::pair<packets::_e_mission_rule, const char*> kTerms[] = {
        {NLH, "common_nlh"}, {PLO, "common_plo"},   {AOF, "lobbytitle_list_sub_aof"},
        {PNG, "common_png"}, {sng, "common_sng"},   {mtt, "common_tournament"},
        {OFC, "common_ofc"}, {live, "common_live"}, {tv, "krv_tv_title"}};
    for (const auto& [known, term] : kTerms)
        if (known == rule) return engine::Terms::Text(term);
    return {};
}

std::string TextOf(const packets::_s_mission_condition_info& condition) {
    return app::GetMissionString(condition.mission_number, RuleName(condition.rule), condition.property1,
                                 condition.property2, condition.property3);
}

std::string ProgressOf(packets::int32 mission_number, packets::int64 current, packets::int64 clear) {
    constexpr packets::int32 kGoldWon = 1005;
    // Both counts of mission 1005 are divided by 100 and the rest is dropped, so 1850 of 5000
    // reads "18/50".
    const packets::int64 unit = mission_number == kGoldWon ? 100 : 1;
    return engine::FillText("{0:#,0}/{1:#,0}", current / unit, clear / unit);
}

std::string ProgressOf(const packets::_s_mission_condition_info& condition) {
    return ProgressOf(condition.mission_number, condition.current_count, condition.clear_count);
}

std::string LeftText(int seconds) {
    // 190800 seconds are 2 days and 5 hours; 18429 are "05:07:09". Exactly 86400 already counts as
    // a day.
    constexpr int kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;
    if (seconds <= 0) return engine::Terms::Text("common_expired");
    if (seconds >= kDay)
        return app::FillTerm("common_date_days", seconds / kDay) + " " +
               app::FillTerm("common_time_hour", seconds % kDay / kHour);
    return engine::FillText("{0:D2}:{1:D2}:{2:D2}", seconds / kHour, seconds % kHour / kMinute,
                            seconds % kMinute);
}

std::string MomentText(packets::int64 unix_seconds) {
    return engine::DateText(engine::FromUnixSeconds(unix_seconds), "yyyy-MM-dd HH:mm:ss");
}

}  // namespace missions
