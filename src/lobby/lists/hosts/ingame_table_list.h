#pragma once

#include "engine/ui/text.h"
#include "lobby/lists/hosts/list_page_slot.h"
#include "table/screen/game_table_controller.h"
#include "ui/popup/base_popup.h"

namespace lobby {

// The list of one kind of game inside the game room. It is the page that the multi-table popup has for it.
class IngameTableController : public engine::Component {
public:
    using E_GAME_TYPE = table::GameTableController::E_GAME_TYPE;

    void OnCreated() override;
    void Initialize(E_GAME_TYPE gameType);
    void StartUpdateList();
    void StopUpdateList();
    E_GAME_TYPE GetGameType() const { return game_; }

private:
    void ShowGold();

    std::vector<engine::Ref<ListPageSlot>> _lists;  // in the order of ListPage
    engine::Ref<engine::Text> _textGold;
    E_GAME_TYPE game_ = E_GAME_TYPE::NLH;
    EXPOSE(IngameTableController, _lists, _textGold)
};

// Lists games for one empty table slot: a table that is opened while it is up takes that slot.
class IngameTableList : public ui::InstantiatePopup {
public:
    enum class E_VIEW_TYPE { Unknown = -1, PUBLIC, CLUB, MAX };

    bool ShowPopup() override;
    void ClosePopup() override;

    int GetTableNum() const { return _index; }
    IngameTableController::E_GAME_TYPE GetGameType() const { return _ingameController->GetGameType(); }
    void UpdateList();

    void OnClickIconTooltipDown(engine::Ref<engine::Object> icon);
    void OnClickBubbleTooltipUp();
    void OnClickPublic() { SetView(E_VIEW_TYPE::PUBLIC); }
    void OnClickClub() { SetView(E_VIEW_TYPE::CLUB); }
    void OnClickClose();

private:
    void SetView(E_VIEW_TYPE view);

    engine::Ref<IngameTableController> _ingameController;
    engine::Ref<engine::Object> _goClubBtn, _goPublic, _goClub, _goIconTootip;
    E_VIEW_TYPE _viewType = E_VIEW_TYPE::PUBLIC;
    int _index = -1;
    EXPOSE(IngameTableList, _ingameController, _goClubBtn, _goPublic, _goClub, _goIconTootip, OnClickPublic,
           OnClickClub, OnClickClose)
};

}  // namespace lobby
