#pragma once

#include "engine/ui/image.h"
#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/tournament_detail.h"
#include "tournament/info/pages/info_page.h"
#include "ui/widgets/portraits/pictures.h"

namespace packets {
struct P_MTT_KRV_Detail_Info_RES;
}

namespace tournament {

// A tournament's terms and its live figures. State and clocks come from the host.
class MTT_InfoPage_Info : public InfoPage {
public:
    using Detail = packets::_s_mtt_krv_lobby_detail_base_data;
    using Figures = packets::_s_mtt_krv_lobby_detail_update_data;
    using OnDetail = std::function<void(const packets::P_MTT_KRV_Detail_Info_RES&)>;

    // The callback gets the reply after the page has shown it. A hidden page ends the stream again then.
    void REQ_DetailInfo(OnDetail callback = {});
    // Keeps the detail live while another page of the same tournament is in sight, until this is called with
    // false.
    void Follow(bool on);
    bool IsFollowed() const { return follows_ || IsActive(); }
    void SetDetailInfoRES(const packets::P_MTT_KRV_Detail_Info_RES& reply);
    void Update_UpdateData(const Figures& figures);
    // With the latest figures. Empty until HasDetail.
    const Detail& MTT_DetailData() const { return base_data; }
    bool HasDetail() const { return has_detail_; }
    engine::Event<> DetailChanged;  // by a reply or a push
    engine::Event<> StructureWanted;

    void Update_state(State state);
    void Update_MainTime(std::string_view strTime, engine::Color color);
    void Update_SubTime(std::string_view strTime, std::string_view strTime2, engine::Color color,
                        engine::Color color2);
    void Update_GameSpeed(int32 icon_type);
    // Moves the card with prize, state and clocks there, without its ground. The page goes on filling it.
    void LendCard(engine::Object& place);

    void OnCreated() override;

private:
    void Req_info() override;
    void Req_End() override;
    void Resume() override {}  // the DetailFeed sees to that
    void Forget() override;
    void slot_OnUpdateData(const studio::QNVariant& bag);
    void OnClickMttStructureButton() { StructureWanted.Raise(); }

    // These stand in mtt_info_page_facts.cpp.
    void ShowEntry();
    void ShowRules();
    void SetBountyInfo();
    void ShowPrizePool();
    void ShowLevel();

    void SetCustomBackgroundImg();

    engine::Ref<engine::ScrollView> _scrollView;
    engine::Ref<engine::Image> _customBackground, _img_prizeIcon, _img_buyinIcon;
    engine::Ref<engine::Surface> _card, _stateBadge;
    engine::Ref<engine::Widget> _facts, _obj_bubbleProtection, _btn_structure, _obj_memo;
    engine::Ref<engine::Text> _text_state, _text_mainTime, _text_subTime, _text_subTime2, _text_totalPrize,
        _text_ticketCoinPrize, _text_buyin, _text_entrants, _text_startingChips, _text_gameType,
        _text_minMaxPlayers, _text_currentBlind, _text_blindLevelUp, _text_speed, _text_breakTime,
        _text_reEntry, _text_rebuy, _text_addon, _text_sitOutBlock, _text_timeChip, _text_wait,
        _text_bountyBuyin, _text_minBounty, _text_memo;

    engine::WebPictures::Load background_load_;
    Detail base_data;
    bool has_detail_ = false;
    bool follows_ = false;
    EXPOSE(MTT_InfoPage_Info, _card, _scrollView, _customBackground, _img_prizeIcon, _img_buyinIcon,
           _stateBadge, _facts, _obj_bubbleProtection, _btn_structure, _obj_memo, _text_state, _text_mainTime,
           _text_subTime, _text_subTime2, _text_totalPrize, _text_ticketCoinPrize, _text_buyin,
           _text_entrants, _text_startingChips, _text_gameType, _text_minMaxPlayers, _text_currentBlind,
           _text_blindLevelUp, _text_speed, _text_breakTime, _text_reEntry, _text_rebuy, _text_addon,
           _text_sitOutBlock, _text_timeChip, _text_wait, _text_bountyBuyin, _text_minBounty, _text_memo,
           OnClickMttStructureButton)
};

}  // namespace tournament
