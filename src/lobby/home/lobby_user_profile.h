#pragma once

#include "engine/data/dates.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "lobby/home/area_object.h"
#include "net/packets/shared/enums.h"
#include "ui/widgets/portraits/player_portrait.h"
#include "ui/widgets/texts/marquee.h"

namespace lobby {

using packets::int32;
using packets::int64;

// Who the player is, in the lobby's header: name, picture and level. Where a layout has a box for it, also
// the player's place in a ranked tournament.
class LobbyUserProfile : public AreaObject {
public:
    void ResetData() override;
    void ShowPlayer();  // as the account says

    // --- The tournament's box
    void UpdateTourmentRank(int32 rank);  // 0: out of the ranking
    void UpdateTourmentName(const std::string& name);
    void UpdateTourmentPoint(int64 point);
    void UpdateTourmentUpDown(int32 state);    // -1 and 1: the place got worse or better
    void UpdateTourmentBox(bool on);           // the time in place of the rank
    void UpdateTourmentTime(int32 startTime);  // Unix seconds
    void UpdateTournamentType(packets::tour::_e_tour_type type) { tourType = type; }
    void ShowAction();
    void HideAction();

    void OnShown() override;
    void OnHidden() override;

private:
    void OnClickProfile();
    void OnClickTournament();
    void OnClickMyTournaments();
    void OnLocalize();
    engine::Routine DoUpdateTime(engine::UtcTime start);

    engine::Ref<engine::Text> _text_name, _text_level;
    engine::Ref<ui::PlayerPortrait> _playerPortrait;

    engine::Ref<engine::Text> _text_tourment_rank, _text_tourment_point;
    engine::Ref<ui::Marquee> _text_tourment_name;
    engine::Ref<engine::Object> _img_up, _img_down, _obj_tourbox;
    engine::Ref<engine::Text> _text_tourment_time_name, _text_tourment_time;
    int32 tournamentRank = 0;
    std::string tournamentName;
    packets::tour::_e_tour_type tourType = packets::tour::_e_tour_type::mtt_game;
    engine::RoutineSlot mCorDoUpdateTime;
    EXPOSE(LobbyUserProfile, _text_name, _text_level, _playerPortrait, _text_tourment_rank,
           _text_tourment_point, _text_tourment_name, _img_up, _img_down, _obj_tourbox,
           _text_tourment_time_name, _text_tourment_time, OnClickProfile, OnClickTournament,
           OnClickMyTournaments)
};

}  // namespace lobby
