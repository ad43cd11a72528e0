/*
 * Joins a tournament of the web answer with its prize, and declares the row that shows it. The row
 * keeps its position and the callback but not the tournament, so it has to be filled again when
 * another one takes its place.
 */
#pragma once

#include "engine/ui/alpha_group.h"
#include "net/packets/web/event_history.h"
#include "ui/widgets/texts/marquee.h"

namespace lobby {

struct PlayedTournament : packets::EVENTHISTORY_TOURLIST {
    int64_t total_value = 0;  // of its prizes
};

// One tournament of a league that is over.
class Item_MTT_History_NormalInfo : public engine::Component {
public:
    void Set_Info(const PlayedTournament& info, int index, bool isSelected,
                  std::function<void(int)> callback);
    void SetSelected(bool isSelected) { _canvasGroup_select->SetOpacity(isSelected); }
    // Lets a list tell its rows the chosen position, and each marks itself by comparing. A bool
    // argument takes the overload above instead.
    void SetSelected(int selectedIndex) { SetSelected(selectedIndex == _index); }
    void OnSelectItem();

private:
    engine::Ref<engine::Object> _goOdd, _goEnd, _goPause, _goTicket;
    engine::Ref<engine::AlphaGroup> _canvasGroup_select;
    engine::Ref<ui::Marquee> _textTitle;
    engine::Ref<engine::Text> _textEndDate, _textBuyIn, _textUserCount, _textPrize;
    int _index = 0;
    std::function<void(int)> _callback;
    EXPOSE(Item_MTT_History_NormalInfo, _goOdd, _goEnd, _goPause, _goTicket, _canvasGroup_select, _textTitle,
           _textEndDate, _textBuyIn, _textUserCount, _textPrize, OnSelectItem)
};

}  // namespace lobby
