// What the PC lobby's home view shows of the player: VIP grade and the latest achievement.
#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "engine/content/terms.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/system/account.h"
#include "net/session/send.h"
#include "pc/lobby/shell/lobby_hooks.h"
#include "profile/model/achievements.h"
#include "shop/model/vip_grades.h"

namespace pc {

// The grade, and how many of its coupons are left.
class PCLobbyVIP : public engine::Component {
public:
    static void UpdateVipInfo() { shop::AskForVipInfo(); }

    void OnCreated() override {
        shop::VipInfoChanged.Add(this, &PCLobbyVIP::Set_info);
        shop::CouponsChanged.Add(this, &PCLobbyVIP::Set_info);
    }
    void OnShown() override { Set_info(); }

private:
    void Set_info() {
        const int grade = std::max(1, app::AccountManager::Instance()->vip_user_info.lv);
        const int64_t coupons = shop::MonthlyReward(grade, packets::_e_currency::coupon);
        _text_VIP->SetNumber(grade);
        _textCount->Set(coupons < 1 ? "-" : fmt::format("{}/{}", shop::UnusedCoupons().size(), coupons));
    }
    void OnClickGotoVIP() {
        if (const auto lobby = PCLobbyMain::Current()) lobby->ShowShopByType(PCLobbyMain::ShopTab::VIP);
    }

    engine::Ref<engine::Text> _text_VIP, _textCount;
    EXPOSE(PCLobbyVIP, _text_VIP, _textCount, OnClickGotoVIP)
};

// The last one of the player's list.
class PCLobbyAchivement : public engine::Component {
public:
    void OnCreated() override { engine::Terms::Changed().Add(this, &PCLobbyAchivement::Ask); }
    void OnShown() override { Ask(); }

private:
    void Ask() {
        session::Send(packets::P_Get_User_Achievement_PC_List_REQ(), this, &PCLobbyAchivement::SetAchivement);
    }
    void SetAchivement(const packets::P_Get_User_Achievement_PC_List_RES& reply) {
        if (!Succeeded(reply.errCd) || reply.list_data.empty()) return;
        const auto& last = reply.list_data.back();
        const bool badge = last.badge_img_code != 0;
        const profile::RewardPicture picture{
            badge ? profile::RewardPicture::Kind::Badge : profile::RewardPicture::Kind::Trophy,
            badge ? last.badge_img_code : last.trophy_img_code};
        _imgAchivement->Set(picture.Atlas(), picture.Sprite());
        _textName->Set(engine::Terms::Text(last.achievement_name));
        _textDesc->Set(engine::Terms::Text(last.achievement_note));
        _textCount->Set(last.badge_cnt == 0 ? engine::Terms::Text("krv_pc_achievement_none")
                                            : engine::Terms::Text("krv_pc_my_badge") + ": " +
                                                  app::GetChipsUnit(last.badge_cnt));
    }
    void OnClickAchievements() {
        if (const auto lobby = PCLobbyMain::Current()) lobby->OnClick_Achievement();
    }

    engine::Ref<engine::Image> _imgAchivement;
    engine::Ref<engine::Text> _textName, _textDesc, _textCount;
    EXPOSE(PCLobbyAchivement, _imgAchivement, _textName, _textDesc, _textCount, OnClickAchievements)
};

static const studio::Receiver vip_info(UpdateVipPanel, &PCLobbyVIP::UpdateVipInfo);
static const studio::Receiver coupon_list(MakeCouponList, &shop::AskForCoupons);

}  // namespace pc
