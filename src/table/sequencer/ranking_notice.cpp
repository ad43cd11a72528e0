#include "table/sequencer/ranking_notice.h"

#include "app/game_setting_manager.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_manager.h"

namespace table {

using namespace packets;

bool CheckRankingShowCondition(int32 prevRank, int32 newRank) {
    if (newRank < 1 || newRank >= prevRank) return false;
    return newRank <= 100 || prevRank - newRank >= (newRank <= 10'000 ? 100 : 1'000);
}

const _s_genenral_rank_change_info* ClimbToShow(const P_GENERAL_Rank_Change_NOTI& info) {
    using enum _e_ranking_rank_type;
    const _s_genenral_rank_change_info *event = nullptr, *other = nullptr;
    for (const auto& change : info.rank_change_info_list) {
        if (!CheckRankingShowCondition(int32(change.old_rank), int32(change.cur_rank))) continue;
        if (change.rank_type == _rake_race_) return &change;
        if (change.rank_type != _mtt_event_ && change.rank_type != _ring_event_)
            other = &change;
        else if (!event)
            event = &change;
    }
    return event ? event : other;
}

void ShowRankingNotice(const P_GENERAL_Rank_Change_NOTI& info) {
    using Type = ui::enums::RankingNoticePopup::Type;
    const auto* climb = ClimbToShow(info);
    if (!climb || !app::GameSettingManager::Instance()->IsShowRankEffect()) return;
    if (ui::PopupManager::Instance()->GetInstantiatePopup(ui::PopupType::RankingNotice)) return;
    const bool rake_race = climb->rank_type == _e_ranking_rank_type::_rake_race_;
    ui::ShowRankingNoticePopup(rake_race ? Type::RakeRace : Type::Daily, climb->ranking_name,
                               int32(climb->old_rank), int32(climb->cur_rank), int64(climb->cur_point));
}

}  // namespace table
