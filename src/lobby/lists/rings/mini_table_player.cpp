/*
 * Shows one player at a seat with name, stack, position marks and portrait. Both ways of filling a
 * seat use Show once play is on; before that, a tournament seat stays anonymous. The portrait is
 * requested only while the seat is visible, and again through OnShown if it wasn't.
 */
#include "lobby/lists/rings/mini_table_player.h"

#include "app/config/form_post.h"
#include "app/text/amounts.h"
#include "app/text/players.h"
#include "lobby/model/services.h"
#include "ui/openers/people.h"

namespace lobby {
namespace {

constexpr std::string_view kNameColor = "#A8A8A8";
constexpr int kProfileOperation = 2011;

}  // namespace

void MiniTablePlayer::SetPlayerInfo(const Player& player, app::Game si_no_) {
    Show(player, app::DisplayChipText(player.chip, ServiceOf(si_no_).stacks));
}

void MiniTablePlayer::SetPlayerInfo(const Player& player, packets::tour::_e_state state_) {
    using packets::tour::_e_state;
    if (state_ == _e_state::play) return Show(player, std::to_string(player.chip));
    // Sets user_ to 0, so that a tap on an anonymous seat opens no profile and no portrait is
    // requested. It also hides the seat, which is why it is activated again at the end.
    Clear();
    // A portrait reply still under way no longer matches and is dropped.
    pictured_ = 0;
    user_portrairt->ShowDefalut();
    user_portrairt->ShowNationalFlag(false);
    if (state_ == _e_state::reg) text_name->SetTerm("mtt_state_registered");
    text_curStack->Hide();
    UpdateSeatState(player.seat_pos);
    GetObject().SetActive(true);
}

void MiniTablePlayer::Show(const Player& player, const std::string& stack) {
    user_ = player.user_no;
    text_name->Set(player.userName);
    text_curStack->Set(stack);
    text_curStack->Show();
    app::SetHighlightPlayer_TMP(player.user_label, kNameColor, text_name, img_userBadge);
    UpdateSeatState(player.seat_pos);
    // Has to come before FetchPortrait, which does nothing on an inactive seat.
    GetObject().SetActive(true);
    FetchPortrait();
    user_portrairt->DisplayNationalFlag(player.country_flag);
}

// Leaves pictured_ alone: when the same player is shown again after a refill, the portrait is
// still there and needs no new request.
void MiniTablePlayer::Clear() {
    user_ = 0;
    text_name->Clear();
    text_curStack->Clear();
    app::SetHighlightPlayer_TMP({}, kNameColor, text_name, img_userBadge);
    UpdateSeatState({});
    GetObject().SetActive(false);
}

// The first mark is on for any of the three positions, the others for one each. Any other text, or
// none, turns them all off.
void MiniTablePlayer::UpdateSeatState(std::string_view position) {
    const std::pair<engine::Ref<engine::Object>, bool> marks[] = {
        {obj_seatState, position == "btn" || position == "bb" || position == "sb"},
        {obj_button, position == "btn"},
        {obj_bigBlind, position == "bb"},
        {obj_smallBlind, position == "sb"}};
    for (const auto& [mark, shown] : marks)
        if (mark) mark->SetActive(shown);
}

void MiniTablePlayer::FetchPortrait() {
    if (user_ == 0 || user_ == pictured_ || !IsActive()) return;
    pictured_ = user_;
    user_portrairt->ShowDefalut();
    const auto show = [this, user = user_](const app::FormReply& reply) {
        // The seat may have passed to another player before the reply came.
        if (user != pictured_) return;
        if (reply)
            user_portrairt->SetAvatar(reply.Text("i"));
        else
            pictured_ = 0;
    };
    app::PostFormAsPlayer(app::WebService::profile, kProfileOperation, {{"uno", std::to_string(user_)}}, this,
                          show);
}

void MiniTablePlayer::OnClickProfile() {
    if (user_ > 0) ui::ShowProfilePopup(ui::enums::ProfilePopup::E_SCENE_TYPE::Lobby, user_, 0);
}

}  // namespace lobby
