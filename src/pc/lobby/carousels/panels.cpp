/*
 * Fills the carousel panels from the server's records and handles their clicks. Each Set writes
 * the texts at once and keeps what a later click or timer needs. The tournament panel goes on with
 * a routine that rewrites its time, the mission panel finds its terms and its tab in
 * kMissionTypes, and the video panel derives its thumbnail from the link.
 */
#include "pc/lobby/carousels/panels.h"

#include "app/sound/sound_manager.h"
#include "app/text/game_labels.h"
#include "app/web_page.h"
#include "missions/model/mission_texts.h"
#include "pc/lobby/shell/pc_lobby_main.h"
#include "pc/lobby/shell/start_time.h"
#include "tv/model/reply_service.h"
#include "tv/model/video_links.h"

namespace pc {
namespace {

using packets::_e_mission_type;

void PlaySound(int sound) { app::SoundManager::Instance()->PlaySound(sound); }

struct MissionType {
    _e_mission_type type;
    const char *title, *progress;
    PCLobbyMain::MissionTab tab;
};
constexpr MissionType kMissionTypes[] = {
    {_e_mission_type::daily, "daily_mission", "dailymission_rate", PCLobbyMain::MissionTab::DAY},
    {_e_mission_type::weekly, "weekly_mission", "weeklymission_rate", PCLobbyMain::MissionTab::WEEK},
    {_e_mission_type::special, "krv_mission_special", "specialmission_rate",
     PCLobbyMain::MissionTab::SPECIAL}};

// Null for a kind without a row. Set then leaves the title and the progress label alone, and a
// click opens no page.
const MissionType* FindMissionType(_e_mission_type type) {
    const auto found = std::ranges::find(kMissionTypes, type, &MissionType::type);
    return found == std::end(kMissionTypes) ? nullptr : found;
}

}  // namespace

// --- Tournaments

bool ItemPCbottomTourny::ForPokerChips() const {
    return _info.tour_type == packets::tour::_e_tour_type::mtt_game_poker_chip;
}

void ItemPCbottomTourny::Set(const packets::_s_pc_ver_lobby_mtt_info& info) {
    _info = info;
    _TextTitle->Set(info.data.data.name);
    _TextDesc->Set(info.pc_top_memo);
    _goPokerChip->Show(ForPokerChips());
    SetTimer();
}

void ItemPCbottomTourny::SetTimer() {
    // The old count is ended before the texts are cleared, as it would write to them again.
    Clear(mCorDoUpdateTime);
    _TexttimeLang->Clear();
    _Texttime->Clear();
    const auto state = _info.data.data.state;
    if (const char* term = TermOfEnded(state)) _TexttimeLang->SetTerm(term);
    // Relies on the order of the states: play and those before it get a running time, while later
    // ones keep what was set above.
    if (state <= packets::tour::_e_state::play) mCorDoUpdateTime.Restart(*this, CountTime());
}

engine::Routine ItemPCbottomTourny::CountTime() {
    for (;; co_await engine::Seconds(0.1)) {
        const StartTime start = StartTime::Of(_info.data.start_time);
        // Chosen on each pass, since the start may go by while the panel is in view.
        _TexttimeLang->SetTerm(start.passed ? "common_progresstime" : "mtt_info_time1");
        _Texttime->Set(start.distance);
    }
}

void ItemPCbottomTourny::OnClickTourny() {
    using enum ui::enums::CurrencyTypeSelector::TYPE;
    PlaySound(37);
    if (const auto lobby = PCLobbyMain::Current())
        lobby->OnTournamentPageByTournamentID(_info.data.data.tournament_id,
                                              ForPokerChips() ? POKERCHIP : COIN, false);
}

// --- Missions

void ItemPCbottomMission::Set(const packets::_s_user_mission_pc_info& info) {
    type_ = info.type;
    if (const MissionType* type = FindMissionType(type_)) {
        _TextTitle->SetTerm(type->title);
        _TextProgress->SetTerm(type->progress);
    }
    _TextDesc->Set(app::GetMissionString(info.mission_number, missions::RuleName(info.rule), info.property1,
                                         info.property2, info.property3));
    _TextCount->Set(missions::ProgressOf(info.mission_number, info.current_count, info.clear_count));
    // 3 of 4 fills 0.75 of the gauge, and 7 of 5 is capped at 1. A clear_count of 0 gives an empty
    // gauge instead of a division by 0.
    _imageGauge->SetShown(
        info.clear_count > 0 ? std::min(1.f, float(info.current_count) / float(info.clear_count)) : 0);
}

void ItemPCbottomMission::OnClickMission() {
    PlaySound(0);
    const MissionType* type = FindMissionType(type_);
    if (const auto lobby = PCLobbyMain::Current(); lobby && type) lobby->ShowMissionByType(type->tab);
}

// --- Videos

void ItemPCbottomTv::Set(const packets::_s_videotv_pc_data& info) {
    link_ = info.link;
    _areaMarquee_title->SetText(info.title);
    _Text_Tag->Set(info.tag_string);
    const std::string id = tv::VideoIdOf(link_);
    // Title and tag are set by now, so a link without an id only goes without its picture.
    if (id.empty() || !_imageLoader) return;
    // Once the picture has loaded, the callback puts in its place the sprite that WithoutBars
    // makes of it.
    _imageLoader->Set(tv::ThumbnailOf(id),
                      [this](const engine::Sprite& loaded) { _imageLoader->Set(tv::WithoutBars(loaded)); });
}

void ItemPCbottomTv::OnClickPlay() {
    tv::VideoReports::Instance()->Watched(tv::VideoKind::Tv);
    PlaySound(37);
    app::OpenWebPage(link_);
}

}  // namespace pc
