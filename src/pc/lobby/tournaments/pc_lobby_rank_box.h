#pragma once

#include "net/packets/shared/enums.h"
#include "ui/widgets/texts/marquee.h"

namespace packets {
struct P_GENERAL_My_Rank_List_RES;
struct P_MTT_Lobby_Tour_List_RES;
}  // namespace packets

namespace pc {

// On the home view: the player's next tournaments with their countdown, then their places in the rankings,
// one at a time.
class PCLobbyRankBox : public engine::Component {
public:
    struct _rank_info {
        uint64_t schedule_id = 0;  // a tournament's number, or a ranking's schedule
        std::string title;
        uint32_t rank = 0;
        uint64_t score = 0;
        int32_t start_time = 0;  // 0 for a ranking
        packets::tour::_e_tour_type tour_Type{};
    };

    // Asks for both lists. What is shown stays until they have come.
    void MakeGamelist();
    void OnClickNextTournament_Btn();

    void SetUserTourmentRank(uint32_t rank, uint64_t point, const std::string& name);
    void SetUserTourmentInfo(const std::string& name, int32_t strattime);

    void OnCreated() override;

private:
    void OnTournaments(const packets::P_MTT_Lobby_Tour_List_RES& reply);
    void OnRanks(std::vector<_rank_info> tournaments, const packets::P_GENERAL_My_Rank_List_RES& reply);
    void ShowEntry(const _rank_info& entry);
    void UpdateTourmentBox(bool onoff);
    void UpdateTourmentName(const std::string& name);
    engine::Routine DoUpdateTime(int32_t startTime);

    engine::Ref<engine::Object> _obj_tourbox, _obj_rankbox, _btn_nextRank;
    engine::Ref<engine::Text> _text_tourment_time_name, _text_tourment_time, _text_tourment_rank,
        _text_tourment_point;
    engine::Ref<ui::AreaMarqueeText_LoopSelector> _text_tourment_name;

    std::vector<_rank_info> _rankingInfoList_new;
    size_t _rank_index = 0;
    engine::RoutineSlot mCorDoUpdateTime;
    EXPOSE(PCLobbyRankBox, _obj_tourbox, _obj_rankbox, _btn_nextRank, _text_tourment_time_name,
           _text_tourment_time, _text_tourment_rank, _text_tourment_point, _text_tourment_name,
           OnClickNextTournament_Btn)
};

}  // namespace pc
