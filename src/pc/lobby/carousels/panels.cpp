#include "pc/lobby/carousels/panels.h"

#include "app/config/deployment.h"
#include "app/config/game_config.h"
#include "app/sound/sound_manager.h"
#include "app/text/game_labels.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/packets/web/videos.h"
#include "net/session/send.h"
#include "net/session/web_requests.h"
#include "pc/lobby/shell/pc_lobby_main.h"
#include "pc/lobby/shell/start_time.h"
#include "pc/lobby/shell/web_page.h"
#include "ui/openers/rewards.h"
#include "ui/widgets/pictures/texture_tools.h"

namespace pc {
namespace {

using packets::_e_mission_rule;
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

const MissionType* FindMissionType(_e_mission_type type) {
    const auto found = std::ranges::find(kMissionTypes, type, &MissionType::type);
    return found == std::end(kMissionTypes) ? nullptr : found;
}

std::string RuleName(_e_mission_rule rule) {
    constexpr std::pair<_e_mission_rule, const char*> kTerms[] = {
        {_e_mission_rule::mtt, "common_mtt"},   {_e_mission_rule::sng, "common_sng"},
        {_e_mission_rule::live, "common_live"}, {_e_mission_rule::tv, "krv_tv_title"},
        {_e_mission_rule::NLH, "common_nlh"},   {_e_mission_rule::OFC, "common_ofc"}};
    for (const auto& [known, term] : kTerms)
        if (known == rule) return engine::Terms::Text(term);
    return {};
}

std::string ThumbnailHost() {
    const std::string host = app::DeploymentSetting("videos", "thumbnails");
    const std::string& images = app::GameConfig::Current().Images(app::ImageStore::banner);
    return host.empty() ? images.substr(0, images.find('/', images.find("//") + 2)) : host;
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
    Clear(mCorDoUpdateTime);
    _TexttimeLang->Clear();
    _Texttime->Clear();
    const auto state = _info.data.data.state;
    if (const char* term = TermOfEnded(state)) _TexttimeLang->SetTerm(term);
    if (state <= packets::tour::_e_state::play) mCorDoUpdateTime.Restart(*this, CountTime());
}

engine::Routine ItemPCbottomTourny::CountTime() {
    for (;; co_await engine::Seconds(0.1)) {
        const StartTime start = StartTime::Of(_info.data.start_time);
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
    _TextDesc->Set(app::GetMissionString(info.mission_number, RuleName(info.rule), info.property1,
                                         info.property2, info.property3));
    _TextCount->Set(fmt::format("{}/{}", info.current_count, info.clear_count));
    _imageGauge->SetShown(
        info.clear_count > 0 ? std::min(1.f, float(info.current_count) / float(info.clear_count)) : 0);
}

void ItemPCbottomMission::OnClickMission() {
    PlaySound(0);
    const MissionType* type = FindMissionType(type_);
    if (const auto lobby = PCLobbyMain::Current(); lobby && type) lobby->ShowMissionByType(type->tab);
}

// --- Videos

std::string VideoIdOf(std::string_view link) {
    constexpr size_t kLength = 11;
    for (const std::string_view before : {"?v=", "&v=", ".be/", "/embed/", "/shorts/", "/live/"}) {
        const size_t at = link.find(before);
        if (at == link.npos) continue;
        const std::string_view rest = link.substr(at + before.size());
        const std::string_view id = rest.substr(0, rest.find_first_of("?&/#"));
        const auto plain = [](unsigned char c) {
            return c < 128 && (std::isalnum(c) || c == '-' || c == '_');
        };
        if (id.size() == kLength && std::ranges::all_of(id, plain)) return std::string(id);
    }
    return {};
}

void ItemPCbottomTv::Set(const packets::_s_videotv_pc_data& info) {
    link_ = info.link;
    _areaMarquee_title->SetText(info.title);
    _Text_Tag->Set(info.tag_string);
    const std::string id = VideoIdOf(link_);
    if (id.empty() || !_imageLoader) return;
    // The platform's pictures are 4:3, with black bars above and below.
    _imageLoader->Set(ThumbnailHost() + "/vi/" + id + "/sddefault.jpg", [this](const engine::Sprite& loaded) {
        const engine::Vec2 size = loaded.NativeSize();
        const engine::Picture whole = loaded.Render(int(size.x), int(size.y));
        _imageLoader->Set(engine::Sprite(loaded.Name(), ui::TextureTools::ResampleAndCrop(whole, 640, 360)));
    });
}

void ItemPCbottomTv::OnClickPlay() {
    mCorKRVTV_SHOW_REQ.Restart(
        *this,
        session::SendPacketWebReq(packets::KRVTV_SHOW_REQ(), [](const packets::KRVTV_COMMON_RES& reply) {
            if (reply.mission_complete != 1) return;
            ui::ShowMissionAcheivePopup(false);
            session::Send(packets::P_Get_Lobby_Info_REQ{});
        }));
    PlaySound(37);
    OpenWebPage(link_);
}

}  // namespace pc
