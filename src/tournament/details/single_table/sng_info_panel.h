/*
 * Declares the page with a sit-and-go's terms and prizes. Its update methods are public, so the
 * page can be filled directly as well as from the signals. Called directly, they skip the checks
 * for the right game and for a streaming page, which are made in the slots.
 */
#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/image.h"
#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "tournament/details/single_table/single_table_page.h"

namespace tournament {

// A sit-and-go's terms, and what its places win.
class SNG_InfoPanel : public SingleTablePage {
public:
    // Sets the speed's text, frame and icons together. Req_info passes an empty value to reset
    // them, and UpdateInfo passes the real speed.
    void SetGameSpeed(packets::_e_bliend_up_speed speed);
    void UpdateInfo(const packets::P_SNG_Detail_Info& detail);
    void UpdatePrizeInfo(packets::List<packets::_s_prize_info> prizes);

    void OnCreated() override;

private:
    void Req_info() override;
    // Pairs with StartDetailAndPrizes in Req_info and ends both parts at once.
    void Req_End() override { Game().EndDetailAndPrizes(); }
    void slot_OnUpdateInfo(const studio::QNVariant& bag);
    void slot_OnUpdatePrize(const studio::QNVariant& bag);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::Text> _textTitle, _textAllUserCount, _textMaxUserMessage, _textPrizePool,
        _textStartChip, _textGameType, _textBuyIn, _textBlindUp, _textGameSpeed;
    engine::Ref<engine::Surface> _img_GameSpeedIcon_base;
    engine::Ref<engine::Image> _img_GameSpeedTourboIcons, _img_GameSpeedHyperIcons;
    engine::Ref<engine::Widget> group_prizeInfo, text_NoList;
    engine::Ref<engine::ListView> _looplist_Prizes;

    // The prizes behind the list's rows. A row index is an index into this list, and
    // OnGetItemByIndex returns nothing for one past its end.
    packets::List<packets::_s_prize_info> datas;
    EXPOSE(SNG_InfoPanel, _textTitle, _textAllUserCount, _textMaxUserMessage, _textPrizePool, _textStartChip,
           _textGameType, _textBuyIn, _textBlindUp, _textGameSpeed, _img_GameSpeedIcon_base,
           _img_GameSpeedTourboIcons, _img_GameSpeedHyperIcons, group_prizeInfo, text_NoList,
           _looplist_Prizes)
};

}  // namespace tournament
