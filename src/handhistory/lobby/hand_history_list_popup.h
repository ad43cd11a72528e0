#pragma once

#include "handhistory/detail/hand_history_detail_panel.h"
#include "handhistory/lobby/game_texts.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/parts/paged_list.h"

namespace app {
struct FormReply;
}

namespace handhistory {

// The hands of one game: a panel over the list of games. Where its layout has a detail panel, as on a PC, one
// hand is selected and shown there. Elsewhere a click opens the detail popup.
class HandHistoryListPopup : public ui::BasePopupMonoBehaviour {
public:
    using BasePopupMonoBehaviour::ShowPopup;
    void ShowPopup(const GameRecord& data);
    // For samples: shows these in place of the server's.
    void ShowSample(const GameRecord& data, const std::vector<Hand>& hands);
    void DisablePopup() override;

    void OnCreated() override;
    void OnHidden() override;

private:
    void OpenEmpty(const GameRecord& data);
    void RequestPage();
    void OnPage(const app::FormReply& reply);
    void ShowPage(bool has_more);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    void ShowDetailPopup(int index);
    void ToggleBB(bool isOn);

    engine::Ref<ui::PagedList> _hands;
    engine::Ref<engine::Text> _textTitle;
    engine::Ref<engine::Widget> _goPokerChipTag;
    engine::Ref<HandHistoryDetailPanel> _detailpanel;

    GameRecord _data;
    std::vector<std::shared_ptr<const Hand>> _datas;
    int _page = 1;            // the next one
    int _isCheckHistory = 0;  // the selected hand
    bool _isDisplayBB = false;
    int request_ = 0;  // counts them, so that the reply to an earlier one is dropped
    EXPOSE(HandHistoryListPopup, _hands, _textTitle, _goPokerChipTag, _detailpanel, ToggleBB, DisablePopup)
};

}  // namespace handhistory
