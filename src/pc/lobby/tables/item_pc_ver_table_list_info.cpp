/*
 * Fills one row of the table list and, while the row is open, follows the players at its table.
 * UpdateInfo is the way in: it compares the new table with the old one, redraws the texts, sets
 * the height and starts the player updates. A press on the row just reports the table number
 * through the callback, and the row opens or closes when UpdateInfo comes back with a new
 * isExpand. The section's type decides which texts, which request and which form of the preview
 * are used.
 */
#include "pc/lobby/tables/item_pc_ver_table_list_info.h"

#include <fmt/format.h>

#include "engine/anim/tween.h"
#include "lobby/model/table_entry.h"
#include "net/packets/lobby/tournament/snapshots.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace pc {

using lobby::SECTION_TYPE;

constexpr double kSlideSeconds = 0.5;

void item_pc_ver_table_list_info::UpdateInfo(const TableListInfo& info, const Section& section,
                                             std::function<void(int32_t)> toggled) {
    // This has to be read before _curInfo is overwritten. Both numbers must match, or the row
    // counts as showing another table.
    const bool same_table = info.table_no == _curInfo.table_no && info.tour_no == _curInfo.tour_no;
    const bool was_open = same_table && _curInfo.isExpand;
    // A guard taken by a press for the former table must not hold back the button for the new one.
    if (!same_table) guard_.Clear();
    _curInfo = info;
    _curType = section.type;
    callback_toggled = std::move(toggled);

    // For coins the server chooses the table.
    const lobby::Service* service = section.group ? &lobby::ServiceOf(section.group->si_no) : nullptr;
    // Without a group, as for a tournament's tables, the button is hidden. With one, it is hidden
    // just for ring games that aren't played for poker chips.
    _btn_enter->Show(service && (service->ForPokerChips() || !service->IsRing()));
    _text_watching_players->Set(std::to_string(info.watching_players));
    _text_time->Show(_curType == SECTION_TYPE::NLH);
    // For a tournament's table the preview draws only the players.
    if (_obj_tournamentFelt) _obj_tournamentFelt->SetActive(_curType != SECTION_TYPE::NLH);
    if (_curType == SECTION_TYPE::NLH)
        ShowRingTable();
    else
        ShowTournamentTable();

    // The old updates stop before the row changes, so that players of the former table can't be
    // drawn into it. They start again below if the row is open.
    players_.Stop();
    // This is skipped when the same table was open and stays open, which keeps its players on view
    // and its content in place. In all other cases the height is set anew, even from closed to
    // closed, as the row may be fresh.
    if (!was_open || !info.isExpand) OnExpandChanged(!section.onStay);
    // The players are asked for last, because OnExpandChanged empties the preview.
    if (info.isExpand) GetDetailInfo();
}

void item_pc_ver_table_list_info::ShowRingTable() {
    _text_tableNo->Set(_curInfo.table_name);
    _text_playersCnt->Set(std::to_string(_curInfo.remain_players));
    _text_time->Set(lobby::RunningTimeText(_curInfo.running_time));
    _text_state->Hide();
    _img_stateIcon_running->Hide();
    _img_stateIcon_regist->Hide();
}

// In other states than these two it says nothing: the row may have shown another table before.
void item_pc_ver_table_list_info::ShowTournamentTable() {
    const bool running = _curInfo.state == packets::tour::_e_state::play;
    const bool registering = _curInfo.state == packets::tour::_e_state::reg;
    _text_tableNo->Set(fmt::format("# {}", _curInfo.table_no));
    _text_playersCnt->Set(fmt::format("{}/{}", _curInfo.remain_players, _curInfo.reg_players));
    _text_state->SetTerm(running ? "common_progress" : "common_setup");
    // The term above is set in any state, so for a table that is neither running nor registering
    // the text has to be hidden here.
    _text_state->Show(running || registering);
    _img_stateIcon_running->Show(running);
    _img_stateIcon_regist->Show(registering);
}

void item_pc_ver_table_list_info::OnCreated() {
    ui::BusyCover::Attach(_btn_enter->GetObject(), [this] {
        // The numbers are read at each check, so the cover follows the row when it is given
        // another table.
        return lobby::IsUnderWay(session::Wish::Table(_curInfo.si_no, _curInfo.table_no));
    });
}

void item_pc_ver_table_list_info::OnHidden() {
    guard_.Clear();
    // Once hidden, the row no longer counts as open. The next UpdateInfo then sets its height and
    // content again, even for the same table.
    _curInfo.isExpand = false;
}

// --- Opening

void item_pc_ver_table_list_info::OnExpandBtnClicked() {
    // The callback is copied first, since it may lead to UpdateInfo, which replaces the member
    // while the call is still running.
    if (const auto toggled = callback_toggled) toggled(_curInfo.table_no);
}

// The row takes its whole height at once, so that the list lays out only once. The content slides into it.
void item_pc_ver_table_list_info::OnExpandChanged(bool slide) {
    const bool open = _curInfo.isExpand;
    GetObject().SetSize({GetObject().Size().x, open ? EXPAND_HEIGHT : SHRINK_HEIGHT});
    _btn_open->SetStyle(open ? "pc-table-open" : "pc-flat");
    if (_img_arrow) _img_arrow->GetObject().SetRotation(open ? 180 : 0);
    // A slide that is still running would go on changing the content's height, and one from
    // Close_Action could switch the content off again.
    engine::Tween::StopAll(*this);
    mExpandContentRoot->SetActive(open);
    if (!open) return;
    // The preview is emptied so that the players of an earlier opening don't show until the first
    // answer.
    ShowPlayers({});
    Open_Action(!slide);
}

void item_pc_ver_table_list_info::Open_Action(bool at_once) {
    engine::Tween::StopAll(*this);
    mExpandContentRoot->SetActive(true);
    // The content starts from nothing, or it would appear at its old height before the first step.
    SetContentHeight(0);
    const auto step = [this](double height) { SetContentHeight(height); };
    // With heights of 33 and 383 the content slides from 0 to 350. At once means the same tween in
    // 0 seconds.
    Animate(*this, engine::Tween::Number(0, EXPAND_HEIGHT - SHRINK_HEIGHT, step),
            {.seconds = at_once ? 0 : kSlideSeconds, .ease = engine::Ease::OutExpo});
}

void item_pc_ver_table_list_info::Close_Action() {
    engine::Tween::StopAll(*this);
    const auto step = [this](double height) {
        SetContentHeight(height);
        // The content stays active while it shrinks and goes off below a height of 1: at 1.2 it is
        // still there, at 0.8 it is gone.
        mExpandContentRoot->SetActive(height >= 1);
    };
    Animate(*this, engine::Tween::Number(EXPAND_HEIGHT - SHRINK_HEIGHT, 0, step),
            {.seconds = kSlideSeconds, .ease = engine::Ease::OutExpo});
}

void item_pc_ver_table_list_info::SetContentHeight(double height) {
    mExpandContentRoot->SetSize({mExpandContentRoot->Size().x, float(height)});
}

void item_pc_ver_table_list_info::GetDetailInfo() {
    using namespace packets;
    if (_curType == SECTION_TYPE::SNG)
        return FollowTournamentPlayers<P_PC_Ver_SNG_Table_Detail_Info_RES>(
            P_PC_Ver_SNG_Table_Detail_Info_REQ());
    if (_curType == SECTION_TYPE::PNG)
        return FollowTournamentPlayers<P_PC_Ver_PNG_Table_Detail_Info_RES>(
            P_PC_Ver_PNG_Table_Detail_Info_REQ());
    // Types other than SNG and PNG are followed by the table number alone, with no tournament
    // number.
    players_.Restart(*this, lobby::FollowPlayers(_curInfo.table_no,
                                                 [this](const auto& players) { ShowPlayers(players); }));
}

// Reply can't be deduced from the arguments, so callers name it. A Request needs the fields
// tour_no and table_no, which are filled in here.
template <class Reply, class Request>
void item_pc_ver_table_list_info::FollowTournamentPlayers(Request request) {
    request.tour_no = _curInfo.tour_no;
    request.table_no = _curInfo.table_no;
    players_.Restart(
        *this, lobby::FollowPlayers<Reply>(request, [this](const auto& players) { ShowPlayers(players); }));
}

void item_pc_ver_table_list_info::ShowPlayers(const lobby::TablePlayers& players) {
    // The preview has two forms: a ring table passes its si_no, a tournament's table its type and
    // state.
    if (_curType == SECTION_TYPE::NLH)
        miniTableView->SetTablePlayerInfo(players, _curInfo.reg_players, false, _curInfo.si_no);
    else
        miniTableView->SetTablePlayerInfo(players, _curInfo.reg_players, _curType, _curInfo.state);
}

void item_pc_ver_table_list_info::OnClickEnter() {
    // Further presses do nothing while the guard is taken. It is cleared when the row is hidden or
    // gets another table.
    if (guard_.Take())
        lobby::EnterTable(
            {.game = _curInfo.si_no, .game_server = _curInfo.gs_no, .table = _curInfo.table_no});
}

}  // namespace pc
