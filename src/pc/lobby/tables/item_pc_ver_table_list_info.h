#pragma once

#include "engine/ui/button.h"
#include "lobby/lists/rings/mini_table_view.h"

namespace pc {

using TableListInfo = lobby::TableData;

// One table in the information section. Opened, it shows who sits there.
class item_pc_ver_table_list_info : public engine::Component {
public:
    // What all rows of a section have in common.
    struct Section {
        lobby::SECTION_TYPE type = lobby::SECTION_TYPE::NLH;
        const lobby::Group* group = nullptr;  // none for the tables of a tournament
        bool onStay = false;                  // refreshed in place: an open row doesn't slide open again
    };

    // An open row follows its players. `toggled` hears which table is to be opened or closed.
    void UpdateInfo(const TableListInfo& info, const Section& section,
                    std::function<void(int32_t table_no)> toggled);
    const TableListInfo& Info() const { return _curInfo; }

    // These only slide the content. The row keeps its height.
    void Open_Action(bool at_once = false);
    void Close_Action();

    void OnCreated() override;
    void OnHidden() override;

private:
    void ShowRingTable();
    void ShowTournamentTable();
    void OnExpandChanged(bool slide);
    void SetContentHeight(double height);
    void GetDetailInfo();
    template <class Reply, class Request>
    void FollowTournamentPlayers(Request request);
    void ShowPlayers(const lobby::TablePlayers& players);
    void OnExpandBtnClicked();
    void OnClickEnter();

    engine::Ref<engine::Button> _btn_open, _btn_enter;
    engine::Ref<engine::Text> _text_tableNo, _text_playersCnt, _text_watching_players, _text_time,
        _text_state;
    engine::Ref<engine::Image> _img_stateIcon_running, _img_stateIcon_regist, _img_arrow;
    engine::Ref<engine::Object> mExpandContentRoot, _obj_tournamentFelt;
    engine::Ref<lobby::MiniTableView> miniTableView;
    float SHRINK_HEIGHT = 33, EXPAND_HEIGHT = 383;

    TableListInfo _curInfo;
    lobby::SECTION_TYPE _curType = lobby::SECTION_TYPE::NLH;
    std::function<void(int32_t)> callback_toggled;
    engine::ClickGuard guard_;
    engine::RoutineSlot players_;
    EXPOSE(item_pc_ver_table_list_info, _btn_open, _btn_enter, _text_tableNo, _text_playersCnt,
           _text_watching_players, _text_time, _text_state, _img_stateIcon_running, _img_stateIcon_regist,
           _img_arrow, mExpandContentRoot, _obj_tournamentFelt, miniTableView, SHRINK_HEIGHT, EXPAND_HEIGHT,
           OnExpandBtnClicked, OnClickEnter)
};

}  // namespace pc
