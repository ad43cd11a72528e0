#pragma once

#include "engine/lists/list_view.h"
#include "shop/store/vip/vip_badge.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/parts/list_status.h"

namespace shop {

// On entering the lobby, in a new month: the player's grade, and what it brings.
class VIPCurGradePopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void ClosePopup() override;

    void OnCreated() override;

private:
    void DrawRewards();
    void OnClickVipShop();

    engine::Ref<VipBadge> _imageVIPLevel;
    engine::Ref<engine::Text> _textGrade;
    engine::Ref<engine::Object> _root_rewardInfo;
    EXPOSE(VIPCurGradePopup, _imageVIPLevel, _textGrade, _root_rewardInfo, OnClickVipShop)
};

// The grade has gone up or down.
class VIPChangeGradePopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

private:
    void OnClickVipShop();

    engine::Ref<VipBadge> _imageLevel, _imageNextLevel;  // the old one and the new one
    engine::Ref<engine::Object> _goUP, _goDOWN;
    engine::Ref<engine::Text> _nextLevelText;
    EXPOSE(VIPChangeGradePopup, _imageLevel, _imageNextLevel, _goUP, _goDOWN, _nextLevelText, OnClickVipShop)
};

// What each grade takes and gives.
class Vipinfo_item : public engine::Component {
public:
    void UpdateInfo(const packets::_s_vip_level_info& grade);

private:
    engine::Ref<VipBadge> _imgVip_number;
    engine::Ref<engine::Text> _textVip_money, _textVip_bonuscoin, _textVip_couponinfo;
    EXPOSE(Vipinfo_item, _imgVip_number, _textVip_money, _textVip_bonuscoin, _textVip_couponinfo)
};

// The guide to all grades, from the highest.
class VipInfoPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;

    void OnCreated() override;

private:
    void Redraw();
    void Ask();
    engine::Ref<engine::Object> GradeAt(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _loopListView_vipinfo;
    engine::Ref<ui::ListStatus> _status;
    EXPOSE(VipInfoPopup, _loopListView_vipinfo, _status)
};

}  // namespace shop
