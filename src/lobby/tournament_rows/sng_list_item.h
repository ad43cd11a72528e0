/*
 * Declares a list row that keeps its own copy of one packet entry, its place in the list and two
 * callbacks for the list that owns it. SetItemInfo supplies all of these at once, and the selected
 * look can be changed afterwards through either SetSelected. The click handlers are named in
 * EXPOSE together with the parts of the layout. Hiding the row clears its click guard.
 */
#pragma once

#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/tournament_lists.h"

namespace lobby {

// One sit and go. A player registers by entering its table.
class gridItem_SNGListItem : public engine::Component {
public:
    // Both callbacks default to an empty std::function, which throws when called, so test them
    // before use.
    void SetItemInfo(const packets::_s_list_info& item, bool isMySNG = false, int index = 0,
                     bool isSelected = false, std::function<void(int)> callback_selected = {},
                     std::function<void(bool)> callback_bookMarkOn = {});
    void ShowPlaceholder();  // shows its ground only, and leads nowhere
    void SetSelected(bool isSelected);
    // A list can pass the same chosen index to its rows: for 2, the row with _index 2 gets true
    // and the others false. An int argument picks this overload, a bool the one above.
    void SetSelected(int selectedIndex) { SetSelected(selectedIndex == _index); }
    void OnSelectItem();

    void OnClickInformation();
    void OnClickRegister();
    void OnChange_BookMark();

    void OnCreated() override;
    void OnHidden() override { guard_.Clear(); }

private:
    engine::Ref<engine::Object> _goContent, obj_Recommend, _go6PlayerIcon, _go9PlayerIcon, _goBuyInText,
        _btn_Detail, _img_bookmarkOn;
    std::vector<engine::Ref<engine::Object>> _goIcon;  // add-on, rebuy, bounty, turbo, hyper-turbo
    engine::Ref<engine::Image> _imagePrize;
    engine::Ref<engine::Text> _textTitle, _textBuyIn, _textPrizePool, _textUserCount, _textNoBuyInText,
        _textSeats;
    engine::Ref<engine::AlphaGroup> _canvasGroup_select;

    packets::_s_list_info _itemData;
    int _index = 0;
    std::function<void(int)> _callback_selected;
    std::function<void(bool)> _callback_bookMarkOn;
    engine::ClickGuard guard_;
    EXPOSE(gridItem_SNGListItem, _goContent, obj_Recommend, _go6PlayerIcon, _go9PlayerIcon, _goBuyInText,
           _btn_Detail, _img_bookmarkOn, _goIcon, _imagePrize, _textTitle, _textBuyIn, _textPrizePool,
           _textUserCount, _textNoBuyInText, _textSeats, _canvasGroup_select, OnSelectItem,
           OnClickInformation, OnClickRegister, OnChange_BookMark)
};

}  // namespace lobby
