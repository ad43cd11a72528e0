#pragma once

#include "tournament/details/tournament/mtt_game_info.h"
#include "tournament/info/pages/info_page.h"

namespace packets {
struct P_MTT_Detail_Info_RES;
struct _s_list_info;
}  // namespace packets

namespace tournament {

class Tournament_InformationPopup;

// The first page of Tournament_InformationPopup: clocks, price, prize pool and rules. It tells the popup of
// the tournament's state and of late registration.
class Information_InfoPanel : public InfoPage {
public:
    // What a list knows already. In a PC table window, where the detail can't be asked for, that is all.
    void Preview(const packets::_s_list_info& entry);
    void UpdateInfo(const packets::P_MTT_Detail_Info_RES& reply);
    void UpdateChangeInfo(const packets::P_MTT_Lobby_Detail_Update_Data& update);
    bool HasBounties() const { return bounties_; }

    void OnCreated() override;

private:
    void Req_info() override;
    void Req_End() override;
    void Forget() override;
    void slot_OnUpdateList(const studio::QNVariant& bag);
    void ShowBuyIn(int64 buyin, int64 fee);
    void ShowFigures(int32 remaining, int32 joined, int64 prize_pool);
    void ShowTimes();
    engine::Routine DoUpdateTime();
    void OnClickMttStructureButton();
    Tournament_InformationPopup& Popup() const;

    engine::Ref<engine::Text> _textPrefixTime, _textTime, _textSuffixTime, _textBuyIn, _textPrizePool,
        _textLiveEventPrizePool, _textAllUserCount;
    std::vector<engine::Ref<engine::Image>> _imageMoneyType;
    engine::Ref<engine::Widget> _textBuyInFreeroll, _goMttStructureBtn;
    engine::Ref<Mtt_GameInfo> _gameInfo;

    Schedule schedule_;
    int32 _structNo = 0;
    bool bounties_ = false;
    engine::RoutineSlot mCorDoUpdateTime;
    EXPOSE(Information_InfoPanel, _textPrefixTime, _textTime, _textSuffixTime, _textBuyIn, _textPrizePool,
           _textLiveEventPrizePool, _textAllUserCount, _imageMoneyType, _textBuyInFreeroll,
           _goMttStructureBtn, _gameInfo, OnClickMttStructureButton)
};

}  // namespace tournament
