/*
 * Opens the popup of one sit-and-go and leads the player from it to the table. ShowPopup reads a
 * lobby or club entry from the parameters, gives the game to each page below it, and opens the
 * info page. The button goes straight to the table, or first waits for a position if the club
 * entry asks for one. The table kept by ReadEntry is what both ways use, so reading has to come
 * before a click.
 */
#include "tournament/details/single_table/tournament_sng_information_popup.h"

#include "commands/boxes.h"
#include "login/scene_manager.h"
#include "net/packets/lobby/shared/clubs.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "platform_sdk/services/gps_manager.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace tournament {
namespace {

const ui::PopupClass<Tournament_SNG_InformationPopup> sng_information_row(
    ui::PopupType::Tournament_SNG_Information);

// The sample opens the popup with an empty list entry and then fills the info page by hand, so its
// figures don't come from an answer. A Blinds_up of 180 shows as 3 minutes.
const ui::PopupSample sng_information_sample("Tournament_SNG_InformationPopup", [] {
    using packets::_e_currency;
    ui::ShowSNGInformationPopup(std::make_shared<const packets::_s_list_info>());
    SNG_InfoPanel& page = ui::PopupManager::Instance()->Find<Tournament_SNG_InformationPopup>()->Page_Info();
    page.UpdateInfo({.reg_players = 6,
                     .name = "Six-handed Turbo",
                     .buyin = 10'000'00,
                     .fee = 1'000'00,
                     .start_chips = 3'000,
                     .si_no = packets::_e_si_no::HO_TOURNEY,
                     .speed = packets::_e_bliend_up_speed::turbo,
                     .Blinds_up = 180,
                     .prize_pool = 60'000'00,
                     .sng_player_cnt = 23,
                     .level_1_bb = 50});
    page.UpdatePrizeInfo({{1, 1, _e_currency::gold, 39'000'00}, {2, 2, _e_currency::gold, 21'000'00}});
});

}  // namespace

void Tournament_SNG_InformationPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    InfoPage::FollowPager(*_screenSwipe_Main);
}

bool Tournament_SNG_InformationPopup::ShowPopup() {
    const std::optional<SingleTable> game = ReadEntry();
    // Without an entry there is nothing to show, and the popup reports failure before its pages
    // are touched.
    if (!game) return false;
    _textTourID->Set(std::to_string(game->tournament));
    // Init closes a page, so this loop must run before OnPage below, or the info page would be
    // hidden again.
    for (const auto& page : GetObject().GetAllBelow<SingleTablePage>(true)) page->Init(*game);
    _screenSwipe_Main->GoTo(int(E_PANEL_TYPE::Info));
    _page_info->OnPage();
    return InstantiatePopup::ShowPopup();
}

// A lobby entry is used before a club entry if both are given, yet _isClubGame is true whenever a
// club entry is there. The result carries what the pages need, and table_ what entering the table
// needs.
std::optional<SingleTable> Tournament_SNG_InformationPopup::ReadEntry() {
    const auto* listed = GetParam().GetObject<ui::TournamentEntry>("tour_data");
    const auto* of_club = GetParam().GetObject<ui::ClubTournamentEntry>("club_tour_data");
    _isClubGame = of_club && *of_club;
    // Just the club branch sets this from its entry, so it is cleared first to keep an earlier
    // club's rule from applying to this game.
    needs_position_ = false;
    if (listed && *listed) {
        const packets::_s_list_info& entry = **listed;
        table_ = {entry.si_no, entry.gs_no, entry.tournament_id, entry.table_no};
        is_play_ = entry.is_sng_play;
        return SingleTable{
            .tournament = table_.tournament, .table = table_.table, .game_option = entry.game_option_No};
    }
    if (!_isClubGame) return std::nullopt;
    const packets::_s_club_list_info& entry = **of_club;
    table_ = {entry.si_no, entry.gs_no, entry.tour_no, entry.table_no};
    is_play_ = entry.is_sng_play;
    needs_position_ = entry.restrict_gps;
    return SingleTable{.tournament = table_.tournament, .table = table_.table, .of_club = true};
}

void Tournament_SNG_InformationPopup::OnClickRegist() {
    if (!guard_.Take()) return;
    // This way doesn't close the popup. The routine goes to the table once the position is loaded.
    if (needs_position_) {
        if (orvane::GPSManager::CheckEnableGPS()) mCorDoEnterSNGTable.Restart(*this, DoEnterSNGTable());
        return;
    }
    // The scene is read before GoToTable, so that it tells where the player was when clicking. The
    // popup closes itself if that was a game room and GoToTable succeeded.
    const bool at_tables = app::SceneManager::Instance()->GetCurrentSceneType() == ui::SceneType::GameRoom;
    if (GoToTable(table_) && at_tables) ClosePopup();
}

engine::Routine Tournament_SNG_InformationPopup::DoEnterSNGTable() {
    const auto gps = orvane::GPSManager::Instance();
    gps->LoadGPSInfo();
    // Looks every 0.1 seconds whether the position has loaded. On a timeout the player is told,
    // and the routine ends without going to the table.
    while (!gps->isLoadComplete) {
        if (gps->isTimeout) co_return commands::TellTerm("clubgame_gps_load_error");
        co_await engine::Seconds(0.1);
    }
    GoToTable(table_);
}

}  // namespace tournament
