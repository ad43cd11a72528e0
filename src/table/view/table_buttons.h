/*
 * Gathers a table's buttons in one component, together with the handlers that answer their clicks.
 * Methods that take a TableInfo are handed the table's state by their caller, while the click
 * handlers take no arguments and must find their table, view and popups through the private
 * look-ups. The view, the popup controller and two button classes are only forward-declared, which
 * spares users of this header from including theirs.
 */
#pragma once

#include "engine/ui/button.h"
#include "table/model/types.h"

namespace table {

class HoldemGameTable;
class TablePopupController;
class TimeChipShortCutButton;
class TounamentRankingButton;

// The buttons around a table: which are seen, and what they open.
class TableButtons : public engine::Component {
public:
    engine::Ref<engine::Button> _btnMenu, _btnHandHistory, _btnEmoji, _btnAddOn, _btnRebuy, _btnRegister;
    engine::Ref<TounamentRankingButton> _rankButton;

    // Static, so it works on whichever button is handed in and touches no state of this component.
    static void Enable(engine::Ref<engine::Button> button, bool enabled);  // with its sign

    void Init(const TableInfo& table);
    void Clear();
    void SetAddButton(const TableInfo& table);
    void UpdateTimeChipButton(const TableInfo& table);
    void CheckChipDownButtonEnable(const TableInfo& table);
    void OnClickIngameBuyTimeChipButton();

    void OnCreated() override;

private:
    // View and Popups return references, so callers get no null to test for. Table returns a
    // pointer, which can be empty.
    HoldemGameTable& View() const;
    TablePopupController& Popups() const;
    TablePtr Table() const;

    void OnClickMenuButton();
    void OnClickGameSettingShortCutButton();
    void OnClickAddChipShortCutButton();
    void OnClickHandHistoryButton();
    void OnClickEmoticonButton();
    void OnClickIngameShopButton();
    void OnClickTimeChipShortCutButton();
    void OnClickMainPotButton();
    void OnClickAddOnButton();
    void OnClickRebuyButton();
    void OnClickSNGRegisterButton();
    void OnClickTounamentButton();
    void OnClickChipDownButton();
    void OnClickRakeRace();

    engine::Ref<engine::Button> _btnAddChip, _btnChipDown, _btnShop, _btnRakeRace;
    engine::Ref<engine::Object> _goShopBadge;
    engine::Ref<TimeChipShortCutButton> _btnTimeChipShortCut;

    // The list repeats member names, so a member that is renamed or removed has to change here as
    // well.
    EXPOSE(TableButtons, _btnMenu, _btnHandHistory, _btnEmoji, _btnAddOn, _btnRebuy, _btnRegister,
           _btnAddChip, _btnChipDown, _btnShop, _btnRakeRace, _goShopBadge, OnClickMenuButton,
           OnClickGameSettingShortCutButton, OnClickAddChipShortCutButton, OnClickHandHistoryButton,
           OnClickEmoticonButton, OnClickIngameShopButton, OnClickTimeChipShortCutButton,
           OnClickMainPotButton, OnClickAddOnButton, OnClickRebuyButton, OnClickSNGRegisterButton,
           OnClickTounamentButton, OnClickChipDownButton, OnClickRakeRace)
};

}  // namespace table
