/*
 * Opens the list of tournaments under one tag and titles the button to match. The tag and the text
 * come from the server's recommendation; what it leaves out is filled from the terms and, failing
 * these, from fixed values. Each showing reads the stored recommendation again.
 */
#include "lobby/home/widgets/recommend_mtt_button.h"

#include "app/data_manager.h"
#include "app/sound/sound_manager.h"
#include "app/text/term.h"
#include "engine/data/numbers.h"
#include "net/packets/lobby/system/lobby.h"
#include "ui/openers/games.h"

namespace lobby {
namespace {

// The operator sets it in the texts.
packets::int32 DefaultTag() {
    // 46 serves when the text can't be read as a number.
    return engine::ReadNumber<packets::int32>(engine::Terms::Text("main_lobby_mtt_num_live")).value_or(46);
}

}  // namespace

void RecommendMTTButton::OnShown() {
    const auto info = app::DataManager::Instance()->RecommendTourInfo;
    UpdateRecommendMTTButton(info ? *info : packets::P_Lobby_Recommend_Tour_INFO());
}

void RecommendMTTButton::UpdateRecommendMTTButton(const packets::P_Lobby_Recommend_Tour_INFO& info) {
    // A tag of 0 counts as none given.
    recommendTag = info.tag_no != 0 ? info.tag_no : DefaultTag();
    if (!info.text.empty())
        tournamentTitleText->Set(info.text);
    else if (app::TextOfTerm("main_lobby_mtt_today"))
        tournamentTitleText->SetTerm("main_lobby_mtt_today");
    else
        tournamentTitleText->Set("오늘의추천 토너먼트");
}

void RecommendMTTButton::ShowMTTList() {
    if (!guard_.Take()) return;
    app::SoundManager::Instance()->PlaySound(87);
    const auto tag = std::make_shared<packets::_s_tour_tagicon>();
    tag->tag_id = std::to_string(recommendTag);
    tag->room_type = 11;  // tournaments of the lobby
    ui::ShowTournamentListPopup(tag, false, 0);
}

}  // namespace lobby
