#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "lobby/model/groups.h"
#include "ui/popup/base_popup.h"

namespace lobby {

void ShowOpenMultiTablePopup(const Group& group);

// Asks how many tables of a group to open. The number follows the places that are free.
class OpenMultiTablePopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void CheckTableCount();
    void CheckMaxTable();  // without a free place: says so, and closes
    int OpenTableCount() const { return _openTableCount; }

    void OnCreated() override;

private:
    void OnClickPlus() { Change(1); }
    void OnClickMinus() { Change(-1); }
    void Change(int by);
    void OpenMultiTable();

    engine::Ref<engine::Button> _btn_minus, _btn_plus;
    engine::Ref<engine::Text> _textTitle, _textBlind, _textTableCount;

    Group _group_view_data;
    int _openTableCount = 1;
    EXPOSE(OpenMultiTablePopup, _btn_minus, _btn_plus, _textTitle, _textBlind, _textTableCount, OnClickPlus,
           OnClickMinus, OpenMultiTable)
};

}  // namespace lobby
