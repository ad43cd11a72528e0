/*
 * Draws the lines of a rake race, one for each channel, and opens and closes the panel that lists
 * them. SetPanelInfo builds the lines, and Spawn_Panel lets the panel grow from a point. The back
 * key's being taken is what counts as open, so Hide_Panel gives it up before the closing
 * animation, at whose end ClosePanel switches everything off.
 */
#include "lobby/lists/banners/rake_race_rank_panel.h"

#include "app/text/term.h"
#include "app/ui_util.h"
#include "engine/anim/tween.h"
#include "engine/ui/layout.h"

namespace lobby {

using engine::Ease;
using engine::Tween;

void Item_Rakerank::Set(const packets::_s_general_ranking_simple_info& rankInfo) {
    constexpr const char* kChannelColors[] = {"#FFFFFF", "#FFD940", "#FF8A00", "#FF4040",
                                              "#E86FEE", "#00C8FC", "#0CFF31"};
    const size_t channel = size_t(rankInfo.channel_type);
    // Channels beyond the table get its first colour. A negative one turns into a huge size_t and
    // is caught by the same test.
    const engine::Color color =
        app::UIUtil::ColorByHex(kChannelColors[channel < std::size(kChannelColors) ? channel : 0]);
    _text_rankname->Set(rankInfo.group_title);
    _text_rankname->SetColor(color);
    _img_flag->SetTint(color);
    _text_rank->Set(rankInfo.my_rank == 0
                        ? engine::Terms::Text("krv_none_ranks")
                        : app::FillTerm("rankingboard_reward_rainking",
                                        engine::NumberText(int64_t(rankInfo.my_rank), "#,0")));
    // A score of 1500 reads "(1,500 Pts)", or the same without brackets if useBracket_Score is
    // off.
    const std::string score = engine::NumberText(int64_t(rankInfo.my_score), "#,0") + " Pts";
    _text_point->Set(useBracket_Score ? "(" + score + ")" : score);
    Show();
}

void RakeRaceRankPanel::SetPanelInfo(const std::vector<packets::_s_general_ranking_simple_info>& list) {
    ClearList();
    for (const auto& channel : list)
        engine::Layouts::Build("RakeRankLine", *root_item_rankInfo)->Get<Item_Rakerank>()->Set(channel);
}

// The loop relies on Destroy taking the child out of the count at once; with a deferred removal it
// would not end.
void RakeRaceRankPanel::ClearList() {
    while (root_item_rankInfo->ChildCount() > 0) root_item_rankInfo->Child(0).Destroy();
}

void RakeRaceRankPanel::Spawn_Panel(engine::Vec2 spawnPoint) {
    back_key_.Take();
    rect_BackEventArea->Show();
    panel_info->SetWorldPosition(spawnPoint);
    // Shrunk to nothing before it is activated, so that it never appears at full size ahead of the
    // animation.
    panel_info->SetScale(0);
    panel_info->SetActive(true);
    engine::Animate(*panel_info, Tween::Scale(1), {.seconds = 0.3, .ease = Ease::OutBack});
}

void RakeRaceRankPanel::Hide_Panel() {
    // The key is released right below, so a second call during the closing animation stops here
    // and doesn't start it again.
    if (!IsOpen()) return;
    back_key_.Release();
    engine::Animate(*panel_info, Tween::Scale(0),
                    {.seconds = 0.3, .ease = Ease::InBack, .done = [this] { ClosePanel(); }});
}

void RakeRaceRankPanel::ClosePanel() {
    back_key_.Release();
    rect_BackEventArea->Hide();
    if (!panel_info) return;
    // Ends an opening or closing that is still running, so that no tween goes on working on the
    // hidden panel.
    Tween::StopAll(*panel_info);
    panel_info->SetActive(false);
}

// Late, so that the popups find the back key taken in this frame.
void RakeRaceRankPanel::OnLateFrame() {
    if (back_key_.WentDown()) Hide_Panel();
}

}  // namespace lobby
