/*
 * Shows games with high multipliers, either as panels of a banner or as rows of a list. The banner
 * throws away its pages and builds one for each ranking the manager has, filling it through
 * SetTopData. List rows go through Set, which also keeps the whole game for the watch and result
 * buttons. Both ways end in DisplayUser, which fills the portraits and remembers the user numbers
 * for the profile clicks.
 */
#include "lobby/tournament_rows/top_spiner.h"

#include "app/text/durations.h"
#include "app/text/term.h"
#include "engine/data/numbers.h"
#include "engine/ui/layout.h"
#include "lobby/tournament_rows/row_parts.h"
#include "table/model/table_common.h"
#include "tournament/model/go_to_table.h"
#include "tournament/model/spin_and_go_manager.h"
#include "ui/openers/games.h"
#include "ui/openers/people.h"

namespace lobby {
namespace {

using Spinners = packets::List<packets::_s_png_top_spiner_rank_data>;

// Any other type is treated as monthly, both for the background and for the banner's layout.
constexpr int kWeekly = 1;

// A running game names its players in fields of its own, an ended one in a list.
Spinners PlayersOf(const tournament::TopSpinerTotalData& game) {
    // The first player's fields decide for all three. With no picture and frame -1 the list is
    // used; with just one of the two missing, nobody is shown.
    if (game.user_1_img_name.empty() && game.user_1_frame_idx == -1) return game.datas;
    if (game.user_1_img_name.empty() || game.user_1_frame_idx == -1) return {};
    // Filled by position, so the order must follow the packet's struct. The empty second and the
    // zero sixth value stand for fields that DisplayUser doesn't read.
    return {{game.user_1_no, "", game.user_1_img_name, game.user_1_frame_idx, game.user_1_frame_lv, 0,
             game.user_1_label, game.user_1_flag},
            {game.user_2_no, "", game.user_2_img_name, game.user_2_frame_idx, game.user_2_frame_lv, 0,
             game.user_2_label, game.user_2_flag},
            {game.user_3_no, "", game.user_3_img_name, game.user_3_frame_idx, game.user_3_frame_lv, 0,
             game.user_3_label, game.user_3_flag}};
}

}  // namespace

// Keeps no game in _topSpinerTotalData, so the watch and result handlers do nothing on a row
// filled this way.
void gridItem_TopSpinerListItem::SetTopData(const packets::_s_png_top_spiner_top_data& data) {
    dateType = data.type;
    int64_t prize = 0;
    // Adds up the rewards of the listed players: 500, 300 and 200 give 500, 800 and then 1000.
    for (const auto& player : data.datas) prize = engine::CappedSum(prize, player.reward);
    const std::string times = app::FillTerm("handhistory_bae", data.mutiple);
    _textSpinValue->Set(times);
    _textTotalPrizeWithSpinValue->SetRich(
        fmt::format("<size=30>{}</size><size=24>({})</size>", GoldUnitText(prize), times));
    DisplayUser(data.datas);
    GetObject().SetActive(true);
}

void gridItem_TopSpinerListItem::Set(const tournament::TopSpinerTotalData& data, int dateType_,
                                     std::function<void()> callback) {
    // A shared copy that can't be changed: the result popup can go on holding it while this row is
    // filled with another game.
    _topSpinerTotalData = std::make_shared<const tournament::TopSpinerTotalData>(data);
    dateType = dateType_;
    _callback = std::move(callback);
    _textBuyin->Set(engine::Terms::Text("common_buy-in") + " : " + GoldUnitText(data.buyin));
    _textTotalPrize->Set(engine::Terms::Text("common_totalprize") + " : " + GoldUnitText(data.total_reward));
    _textSpinValue->Set(app::FillTerm("handhistory_bae", data.mutiple));
    _textState->Set(data.isLive ? engine::Terms::Text("mtt_list_running")
                                : app::GetEndTimeStringByUTCTimeString(data.end_time));
    DisplayUser(PlayersOf(data));
    ShowPart(_goLiveTag, data.isLive);
    ShowPart(_goWatchButton, data.isLive);
    ShowPart(_goResultButton, !data.isLive);
    // The table is looked up for a live game only, since && stops before the call for an ended
    // one.
    ShowPart(_goWatchDisableButton,
             data.isLive && table::TableCommonFuction::CheckOpenedTable(packets::_e_si_no::HO_TOURNEY,
                                                                        data.table_no, data.tour_no, false));
    // Reads dateType, so it must come after the assignment above.
    RefreshBG(data.isLive);
    GetObject().SetActive(true);
}

// A place without a player must not keep the picture of the row's game before.
void gridItem_TopSpinerListItem::DisplayUser(const Spinners& players) {
    // Runs over the places, not the players, so that spare places are emptied too. With two
    // players and three portraits, the third is hidden and its number becomes 0. The smaller of
    // the two sizes keeps both lookups in range.
    for (size_t place = 0; place < std::min(_playerPortrait.size(), _list_UserNo.size()); ++place) {
        ui::PlayerPortrait& portrait = *_playerPortrait[place];
        const bool taken = place < players.size();
        portrait.GetObject().SetActive(taken);
        _list_UserNo[place] = taken ? players[place].user_no : 0;
        if (!taken) continue;
        portrait.SetAvatar(players[place].img_name);
        portrait.SetFrame(players[place].frame_idx, players[place].frame_lv);
        portrait.DisplayNationalFlag(players[place].flag);
        portrait.SetUserBadge(players[place].user_label, "#ffffff", nullptr);
    }
}

void gridItem_TopSpinerListItem::RefreshBG(bool isLive) {
    // An ended game gets the plain panel whatever its period; only live ones are told apart by
    // week and month.
    _imageBG->SetStyle(!isLive ? "panel" : dateType == kWeekly ? "tile-blue" : "tile-violet");
}

void gridItem_TopSpinerListItem::OnClickTopSpinerButton() { ui::ShowSpinAndGoTopSpinerPopup(dateType); }

void gridItem_TopSpinerListItem::OnClickResultButton() {
    if (_topSpinerTotalData) ui::ShowSpinAndGoTopSpinerResultPopup(_topSpinerTotalData);
}

void gridItem_TopSpinerListItem::OnClickProfileBtn(int place) {
    // An empty place holds 0 and opens nothing. A place outside 0 to 2 makes at() throw, a
    // negative one too, as it becomes a huge size_t.
    if (const int64_t user = _list_UserNo.at(size_t(place)); user > 0)
        ui::ShowProfilePopup(ui::enums::ProfilePopup::E_SCENE_TYPE::Lobby, user, 0);
}

// A refused tap doesn't block the next.
void gridItem_TopSpinerListItem::OnClickWatchButton() {
    // This copy keeps the game alive to the end of the call, even if the row is filled again
    // meanwhile.
    const auto game = _topSpinerTotalData;
    // The guard is asked last, so a game that can't be watched doesn't take it.
    if (!game || game->gs_no == 0 || game->tour_no == 0 || !guard_.Take()) return;
    if (!tournament::GoToTable({packets::_e_si_no::HO_TOURNEY, game->gs_no, game->tour_no, game->table_no}))
        return guard_.Clear();
    // Reached only when GoToTable has accepted. The guard then stays taken.
    if (const auto callback = _callback) callback();
}

// --- The banner

void SpinAndGoTopSpinerBanner::Refresh() {
    // A hidden banner isn't updated, so it needs a Refresh once it is visible.
    if (!IsActive()) return;
    // The old pages go first, because ShowTopSpinerBanner only adds. The first page is removed
    // until none is left, which needs no index that shifts.
    const auto& rankings = tournament::SpinAndGoManager::Instance()->_topSpinerTopDataList;
    while (_simpleScroll->PageCount() > 0) _simpleScroll->Remove(0);
    ShowDefaultBanner(rankings.empty());
    ShowTopSpinerBanner(rankings);
    _simpleScroll->SetAutoAdvance(true);
}

void SpinAndGoTopSpinerBanner::ShowDefaultBanner(bool show) {
    // The default banner and the page toggles exclude each other, as there are no pages to mark
    // without rankings.
    ShowPart(_defaultBanner, show);
    ShowPart(_pagToggle, !show);
}

void SpinAndGoTopSpinerBanner::ShowTopSpinerBanner(
    const packets::List<packets::_s_png_top_spiner_top_data>& list) {
    // Both layouts must contain a gridItem_TopSpinerListItem, since the result of Get is used at
    // once.
    for (const auto& ranking : list)
        engine::Layouts::Build(ranking.type == kWeekly ? "TopSpinerWeek" : "TopSpinerMonth",
                               _simpleScroll->GetObject())
            ->Get<gridItem_TopSpinerListItem>()
            ->SetTopData(ranking);
    // Once after the loop, when all pages are in place, and for an empty list as well.
    _simpleScroll->Rebuild();
}

}  // namespace lobby
