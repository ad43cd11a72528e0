/*
 * Shows one sit-and-go in three swiped pages and lets the player enter it or bookmark its buy-in.
 * All of it hangs on _info, which OnPage sets and emptyPanel clears; button handlers and late
 * replies check it first. A different game hides every page, gives each its new ids and slides in
 * on the first, while the same game only has its labels refreshed. The tables are asked for each
 * time a move to their page begins.
 */
#include "pc/lobby/sit_and_go/sng_info_section.h"

#include "app/bookmarks.h"
#include "app/sound/sound_manager.h"
#include "lobby/model/recommendations.h"
#include "net/packets/lobby/tournament/snapshots.h"
#include "net/session/send.h"
#include "pc/lobby/tournaments/slide_in.h"
#include "tournament/details/single_table/single_table_page.h"
#include "tournament/model/go_to_table.h"
#include "tournament/model/reply_gate.h"

namespace pc {

void SNG_InfoSection::OnCreated() {
    btn_bookmark->Init([this](bool) { OnBookMarked(); });
    // The page moved to is asked for its tables at the start of the move, and the pages left
    // behind are hidden only at its end, so they stay in sight while they slide.
    _screenSwipe_Main->MoveStarted.Add(this, [this](int page) {
        if (page == kTables) AskForTables();
    });
    _screenSwipe_Main->MoveEnded.Add(this, &SNG_InfoSection::KeepOnly);
    _tableListPage_infoSection->RetryWanted.Add(this, &SNG_InfoSection::AskForTables);
}

void SNG_InfoSection::OnPage(const packets::_s_list_info& info, bool isMy) {
    // Compared before _info is overwritten, since GetTournamentIndex reads it. After emptyPanel it
    // yields 0, so even the game shown before counts as another and its pages are opened again.
    const bool another = GetTournamentIndex() != info.tournament_id;
    _info = info;
    _isMy = isMy;
    _text_btnState->SetTerm(isMy ? "krv_re_enter" : "common_register");
    _textButton->Show(info.is_sng_play);
    _textTourID->Set(std::to_string(info.tournament_id));
    UpdateBookMark();
    if (another) OpenPages();
}

void SNG_InfoSection::emptyPanel(bool isActive) {
    _info.reset();
    _obj_content->SetActive(false);
    _obj_emptyPanel->SetActive(isActive);
}

// --- The pages

void SNG_InfoSection::OpenPages() {
    // A lock still running from the former game would swallow a click on this one for up to 1.5
    // seconds.
    register_lock_.Stop();
    // No page has the number -1, so all three are hidden and their streams stop before they are
    // given another game.
    KeepOnly(-1);
    for (const auto& page : _slide->GetAllBelow<tournament::SingleTablePage>(true)) {
        page->Init({.tournament = _info->tournament_id,
                    .table = _info->table_no,
                    .game_option = _info->game_option_No});
        page->OnPage();
    }
    _obj_emptyPanel->SetActive(false);
    _obj_content->SetActive(true);
    _screenSwipe_Main->GoTo(kInfo);
    // KeepOnly has hidden the first page as well, and it never shows one, so the page is turned on
    // here.
    _screenSwipe_Main->GetObject().Child(kInfo).SetActive(true);
    SlideIn(*_slide);
}

// A page's stream runs while the pager's child around it is shown.
void SNG_InfoSection::KeepOnly(int page) {
    for (const int other : {kInfo, kBlinds, kTables})
        if (other != page) _screenSwipe_Main->GetObject().Child(size_t(other)).SetActive(false);
}

void SNG_InfoSection::AskForTables() {
    if (!_info) return;
    _tableListPage_infoSection->ShowNothing(false);
    packets::P_PC_Ver_SNG_Table_Info_REQ request;
    // The request names the buy-in and not the game, so the reply covers the tables of that
    // buy-in.
    request.buyin = _info->buyin;
    session::Send(request, this, [this](const packets::P_PC_Ver_SNG_Table_Info_RES* reply) {
        // By the time the reply comes, the pane may be empty or the player on another page; it is
        // then dropped. Coming back to the tables asks anew.
        if (!_info || _screenSwipe_Main->Page() != kTables) return;
        // No reply and a refused one look the same to the player. Retrying from that view leads
        // back to AskForTables.
        if (!reply || !tournament::Accepted(*reply)) return _tableListPage_infoSection->ShowFailure();
        _tableListPage_infoSection->UpdateSection(reply->datas, lobby::SECTION_TYPE::SNG, nullptr,
                                                  _info->table_no, false);
    });
}

// --- The buttons

void SNG_InfoSection::OnClickRegist() {
    // A second click within 1.5 seconds does nothing, so a double click does not ask for the table
    // twice.
    if (!_info || register_lock_.Running()) return;
    register_lock_.Restart(*this, LockRegister());
    app::SoundManager::Instance()->PlaySound(87);
    tournament::GoToTable({_info->si_no, _info->gs_no, _info->tournament_id, _info->table_no});
}

// The routine does no work: that it is still running is the lock.
engine::Routine SNG_InfoSection::LockRegister() { co_await engine::Seconds(1.5); }

void SNG_InfoSection::UpdateBookMark() {
    if (!_info) return;
    // The player's own games have no bookmark button.
    btn_bookmark->Show(!_isMy);
    btn_bookmark->SetBookmarkButton(
        app::Bookmarks::Instance()->isBookMaked(app::BOOKMARK_KIND::SNG, std::to_string(_info->buyin)));
}

void SNG_InfoSection::OnBookMarked() {
    if (!_info) return;
    app::SoundManager::Instance()->PlaySound(37);
    lobby::ToggleBookmark(app::BOOKMARK_KIND::SNG, std::to_string(_info->buyin));
    // The button is not redrawn here. The screen listens to this event and calls UpdateBookMark,
    // then redraws the list, where other rows may share the buy-in.
    BookmarkChanged.Raise();
}

}  // namespace pc
