#pragma once

#include "pc/lobby/tables/ring_game_list_page_pc.h"
#include "pc/lobby/tables/table_list_host.h"
#include "pc/lobby/tables/table_list_page_info_section.h"

namespace pc {

// The screen of hold'em, Omaha or all-in-or-fold: the list of groups, the selected one beside it, and the
// button that enters it.
class TableListPage_RingGame : public TableListHost {
public:
    TableListPage_RingGame() = default;
    static engine::Ref<TableListPage_RingGame> Make(engine::Object& root, lobby::RingGameType game);

    void OnPage(const ListFocus& focus) override;
    void UpdatePage() override;

    RingGameListPage_PC& GetListPage() const { return *_listPage; }
    TableListPage_InfoSection& GetInfoSection() const { return *_infoSection; }

    void OnCreated() override;
    void OnHidden() override;

protected:
    explicit TableListPage_RingGame(lobby::RingGameType game) : game_(game) {}

private:
    void OnClickEnter();

    engine::Ref<RingGameListPage_PC> _listPage;
    engine::Ref<TableListPage_InfoSection> _infoSection;
    engine::Ref<engine::Button> _btn_enterGroup;

    lobby::RingGameType game_ = lobby::RingGameType::NLH;
    engine::ClickGuard guard_;
    EXPOSE(TableListPage_RingGame, _listPage, _infoSection, _btn_enterGroup, OnClickEnter)
};

// The same screen, for a layout that is to show all-in-or-fold without being told so.
class TableListPage_AOF : public TableListPage_RingGame {
public:
    TableListPage_AOF() : TableListPage_RingGame(lobby::RingGameType::AOF) {}
    EXPOSE(TableListPage_AOF)
};

}  // namespace pc
