#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "missions/model/cubes.h"
#include "ui/widgets/parts/list_status.h"
#include "ui/widgets/rewards/reward_view.h"

namespace packets {
struct P_Rake_Reward_TP_History_RES;
}

namespace missions {

// A cube that the player has had. One that isn't paid yet shows "-".
class item_rakeback_history : public engine::Component {
public:
    void SetItemRakeBackCubeRewardInfo(const packets::_s_rakereward_history& info);

private:
    engine::Ref<engine::Image> _img_box;
    engine::Ref<engine::Text> _textTitleCbueType, _textAcheiveDate, _textPayment;
    engine::Ref<ui::RewardView> _textRewardAmount;
    EXPOSE(item_rakeback_history, _img_box, _textTitleCbueType, _textAcheiveDate, _textPayment,
           _textRewardAmount)
};

// Which pages the bar below a paged list names: five at a time.
struct PageBar {
    static constexpr int kPagesPerBlock = 5;
    int page = 1, pages = 1;

    bool IsNeeded() const { return pages > 1; }
    int First() const { return (page - 1) / kPagesPerBlock * kPagesPerBlock + 1; }  // of the block
    bool HasBlockBefore() const { return First() > 1; }
    bool HasBlockBehind() const { return First() + kPagesPerBlock <= pages; }
};

// The player's past cubes, as many on a page as fit.
class RakeBackPageHistoryController : public engine::Component {
public:
    void SetPageRakeBackPageHistoryController(int page) { ask_.Restart(*this, Ask(page)); }

    void OnCreated() override;

private:
    engine::Routine Ask(int page);
    void Take(const packets::P_Rake_Reward_TP_History_RES* reply, int page);
    void Show(const packets::P_Rake_Reward_TP_History_RES& reply, int page);
    int MaxItem() const;
    void OnClickFirstButton() { SetPageRakeBackPageHistoryController(1); }
    void OnClickLeftButton() { SetPageRakeBackPageHistoryController(bar_.page - 1); }
    void OnClickRightButton() { SetPageRakeBackPageHistoryController(bar_.page + 1); }
    void OnClickLastButton() { SetPageRakeBackPageHistoryController(bar_.pages); }
    void OnClickNumber(int place) { SetPageRakeBackPageHistoryController(bar_.First() + place); }

    engine::Ref<engine::Object> _rtContent, _goLayout, _goFirstBtn, _goLeftBtn, _goRightBtn, _goLastBtn;
    engine::Ref<ui::ListStatus> _status;
    std::vector<engine::Ref<engine::Text>> _textHandNum;
    PageBar bar_;
    int wanted_ = 1;    // the page that was asked for last
    size_t shown_ = 0;  // rows
    engine::RoutineSlot ask_;
    float rowHeight = 88;  // with the space below it
    EXPOSE(RakeBackPageHistoryController, _rtContent, _goLayout, _goFirstBtn, _goLeftBtn, _goRightBtn,
           _goLastBtn, _status, _textHandNum, rowHeight, OnClickFirstButton, OnClickLeftButton,
           OnClickRightButton, OnClickLastButton, OnClickNumber)
};

}  // namespace missions
