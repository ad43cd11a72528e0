#pragma once

#include <optional>

#include "engine/lists/swipe_pager.h"
#include "net/packets/lobby/shared/tournament_lists.h"
#include "pc/lobby/bookmarks/bookmark_button.h"
#include "pc/lobby/tables/table_list_page_info_section.h"

namespace pc {

// The pane beside the list of sit-and-goes: terms and prizes, blinds, and the tables of that buy-in. A player
// registers by entering the table.
class SNG_InfoSection : public engine::Component {
public:
    // Another game slides in on its first page. The one that is shown stays on the page that the player
    // reads.
    void OnPage(const packets::_s_list_info& info, bool isMy);
    // While there is no game to show, with words that say so or, while the list loads, without.
    void emptyPanel(bool isActive);
    void OnClickRegist();
    void UpdateBookMark();

    // 0 while none is shown.
    int32_t GetTournamentIndex() const { return _info ? _info->tournament_id : 0; }
    int32_t GetTableNo() const { return _info ? _info->table_no : 0; }
    int32_t GetGsNo() const { return _info ? _info->gs_no : 0; }
    packets::_e_si_no GetSINo() const { return _info ? _info->si_no : packets::_e_si_no(); }
    bool GetIsPlay() const { return _info && _info->is_sng_play; }

    engine::Event<> BookmarkChanged;

    void OnCreated() override;

private:
    enum Page { kInfo, kBlinds, kTables };

    void OpenPages();
    void KeepOnly(int page);
    void AskForTables();
    void OnBookMarked();
    engine::Routine LockRegister();

    engine::Ref<engine::Object> _obj_content, _obj_emptyPanel, _slide;
    engine::Ref<engine::Text> _textTourID, _textButton, _text_btnState;
    engine::Ref<engine::SwipePager> _screenSwipe_Main;
    engine::Ref<TableListPage_InfoSection> _tableListPage_infoSection;
    engine::Ref<BookmarkButton> btn_bookmark;

    std::optional<packets::_s_list_info> _info;
    bool _isMy = false;
    engine::RoutineSlot register_lock_;
    EXPOSE(SNG_InfoSection, _obj_content, _obj_emptyPanel, _slide, _textTourID, _textButton, _text_btnState,
           _screenSwipe_Main, _tableListPage_infoSection, btn_bookmark, OnClickRegist)
};

}  // namespace pc
