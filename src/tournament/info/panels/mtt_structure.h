#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/tournament_results.h"
#include "tournament/info/pages/info_page.h"

namespace tournament {

// One step of a tournament of several days. A click opens that step's information.
class Item_MultiDayTourny : public engine::Component {
public:
    void UpdateInfo(const packets::_s_tour_struct& info, bool isSelect, bool is2ndCurrency,
                    std::function<void()> callback);

private:
    void OnClickTourny();

    engine::Ref<engine::Text> _textDay, _textTitle, _textStartTime, _textBuyin, _textPrize;
    engine::Ref<engine::Widget> _goBuyin, _goPrize, _goGoButton;
    int32 tour_no_ = 0;
    std::function<void()> _closeCallback;
    EXPOSE(Item_MultiDayTourny, _textDay, _textTitle, _textStartTime, _textBuyin, _textPrize, _goBuyin,
           _goPrize, _goGoButton, OnClickTourny)
};

// All steps of such a tournament. It covers its parent.
class MttStructure : public StreamView {
public:
    // Shows the panel, with the step of that tournament marked.
    void UpdateInfo(int32 structNo, int32 tournamentIndex, bool is2ndCurrency);
    void ClosePopup() { GetObject().SetActive(false); }

    void OnCreated() override;

private:
    bool Begin() override;
    void OnSteps(const studio::QNVariant& bag);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    void OnClickClose() { ClosePopup(); }

    engine::Ref<engine::ListView> _mLoopListView;
    packets::List<packets::_s_tour_struct> _listData;
    int32 _structNo = 0, _tournamentIndex = 0;
    bool _is2ndCurrency = false;
    EXPOSE(MttStructure, _mLoopListView, OnClickClose)
};

}  // namespace tournament
