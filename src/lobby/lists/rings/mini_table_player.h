#pragma once

#include "app/game_kind.h"
#include "net/packets/lobby/shared/ring_lists.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace lobby {

// The kinds of list beside which the PC lobby shows a table.
enum class SECTION_TYPE { NLH, SNG, PNG };

// One seat of a MiniTableView. A tap opens the player's profile.
class MiniTablePlayer : public engine::Component {
public:
    using Player = packets::_s_table_view_user_data;

    void SetPlayerInfo(const Player& player, app::Game si_no_);
    // Before the game has begun, it only says that somebody has registered.
    void SetPlayerInfo(const Player& player, packets::tour::_e_state state_);
    void Clear();  // and hides it

    void OnShown() override { FetchPortrait(); }

private:
    void Show(const Player& player, const std::string& stack);
    void UpdateSeatState(std::string_view position);
    void FetchPortrait();
    void OnClickProfile();

    engine::Ref<ui::PlayerPortrait> user_portrairt;
    engine::Ref<engine::Text> text_name, text_curStack;
    engine::Ref<engine::Image> img_userBadge;
    engine::Ref<engine::Object> obj_seatState, obj_button, obj_bigBlind, obj_smallBlind;

    int64_t user_ = 0;      // 0 while nobody is named
    int64_t pictured_ = 0;  // whose portrait was asked for
    EXPOSE(MiniTablePlayer, user_portrairt, text_name, text_curStack, img_userBadge, obj_seatState,
           obj_button, obj_bigBlind, obj_smallBlind, OnClickProfile)
};

}  // namespace lobby
