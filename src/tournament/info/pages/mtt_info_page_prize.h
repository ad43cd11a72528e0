/*
 * Declares the prize page, which keeps a window of prize rows beside the state that its buttons
 * need. The rows, the items and the target tournament come with pushes, the percentage with a
 * reply, and the click handlers use whatever came last.
 */
#pragma once

#include "engine/ui/image.h"
#include "lobby/model/windowed_list.h"
#include "tournament/info/pages/info_page.h"
#include "tournament/info/panels/mtt_sub_panel_achievement.h"

namespace packets {
// Named here only by reference, so the packet's full header is needed just where its fields are
// read.
struct P_MTT_Prize_Change_INFO;
}

namespace tournament {

// The prize pool and who gets what. A live event, and a day that isn't the last, have a description instead.
class MTT_InfoPage_Prize : public InfoPage {
public:
    void OnCreated() override;

private:
    void Req_info() override;
    void Req_End() override;
    // Asks through the window without the reset in Req_info, so what is on show stays.
    void Resume() override { lists.AskAgain(); }
    void AskFor(int start, int end);
    void slot_OnUpdateList(const studio::QNVariant& bag);
    void UpdateChangeInfo(const packets::P_MTT_Prize_Change_INFO& push);
    // With split, the bounty pool is added to the sum and both parts are listed.
    void ShowPrizePool(const packets::P_MTT_Prize_Change_INFO& push, bool split);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    void OnClickQuestion();
    void OnClickTargetTourny();
    // Opens with the items of the latest push.
    void OnClickAchievement() { subPanel->OpenPanel(item_datas); }

    engine::Ref<engine::ListView> _looplist_Main;
    engine::Ref<engine::Widget> group_noPrize, objPrizePool, objGroup_Bounty, objScrollViewRoot,
        objDescription, _btn_question, _btn_achievement, _goTargetTourny;
    engine::Ref<engine::Image> _img_currencyIcon;
    engine::Ref<engine::Text> _textPrizePool, _text_bounty_NormalPrizePool, _text_bounty_BountyPrizePool,
        textLiveEventTitle, textDescription, textTargetTourName;
    engine::Ref<MTT_subPanel_Achievement> subPanel;

    // The lambda points to this page, so the window must not outlive it.
    lobby::WindowedList<packets::_s_prize_info> lists{
        *this, {.size = 70, .step = 15}, [this](int start, int end) { AskFor(start, end); }};
    // Replaced with each push. Req_info hides the button that opens them until the next one comes.
    packets::List<packets::_s_mtt_itme_data> item_datas;
    // At 0 the question button is hidden.
    int32 payoutPercent = 0;
    int32 targetTournyNum = 0;
    bool described_ = false;  // a description stands in place of the payouts
    // Taken from the subject at each push, so that rows built later agree with the pool shown
    // above them.
    bool isbounty = false;
    EXPOSE(MTT_InfoPage_Prize, _looplist_Main, group_noPrize, objPrizePool, objGroup_Bounty,
           objScrollViewRoot, objDescription, _btn_question, _btn_achievement, _goTargetTourny,
           _img_currencyIcon, _textPrizePool, _text_bounty_NormalPrizePool, _text_bounty_BountyPrizePool,
           textLiveEventTitle, textDescription, textTargetTourName, subPanel, OnClickQuestion,
           OnClickTargetTourny, OnClickAchievement)
};

}  // namespace tournament
