// What the PC lobby's home view shows of the player: VIP grade and the latest achievement.
#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "engine/content/terms.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/system/account.h"
#include "net/session/send.h"
#include "net/session/way_back.h"
#include "pc/lobby/shell/lobby_hooks.h"
#include "profile/model/achievements.h"
#include "shop/model/vip_grades.h"

namespace pc {

// The grade, and how many of its coupons are left.
class PCLobbyVIP : public engine::Component {
public:
    // Static, so that the hook at the end can call it without a panel. It just asks; the panel is
    // redrawn through VipInfoChanged.
    static void UpdateVipInfo() { shop::AskForVipInfo(); }

    void OnCreated() override {
        // Both events redraw everything, since the count joins the two sources: the unused
        // coupons, and the monthly number that goes with the grade.
        shop::VipInfoChanged.Add(this, &PCLobbyVIP::Set_info);
        shop::CouponsChanged.Add(this, &PCLobbyVIP::Set_info);
        // The link may have taken the first answer with it.
        session::WayBack::Instance()->Restored.Add(this, [] { UpdateVipInfo(); });
    }
    // Draws from what is already known, without a request.
    void OnShown() override { Set_info(); }

private:
    void Set_info() {
        // A grade of 0, as before any answer, counts as 1, both for the number shown and for the
        // reward looked up.
        const int grade = std::max(1, app::AccountManager::Instance()->vip_user_info.lv);
        const int64_t coupons = shop::MonthlyReward(grade, packets::_e_currency::coupon);
        _text_VIP->SetNumber(grade);
        // With 3 coupons unused of 5 a month this reads "3/5". A grade without monthly coupons
        // shows "-", even if unused ones remain.
        _textCount->Set(coupons < 1 ? "-" : fmt::format("{}/{}", shop::UnusedCoupons().size(), coupons));
    }
    void OnClickGotoVIP() {
        // There may be no lobby at the moment; the press does nothing then.
        if (const auto lobby = PCLobbyMain::Current()) lobby->ShowShopByType(PCLobbyMain::ShopTab::VIP);
    }

    engine::Ref<engine::Text> _text_VIP, _textCount;
    EXPOSE(PCLobbyVIP, _text_VIP, _textCount, OnClickGotoVIP)
};

// The last one of the player's list.
class PCLobbyAchivement : public engine::Component {
public:
    void OnCreated() override {
        // Name and note are looked up as terms, so when the terms change the kept entry is drawn
        // again without a new request.
        engine::Terms::Changed().Add(this, &PCLobbyAchivement::ShowLast);
        session::WayBack::Instance()->Restored.Add(this, [this] {
            // A hidden panel needs no request now, as OnShown asks anyway.
            if (GetObject().ActiveInTree()) Ask();
        });
    }
    void OnShown() override { Ask(); }

private:
    void Ask() {
        session::Send(packets::P_Get_User_Achievement_PC_List_REQ(), this, &PCLobbyAchivement::SetAchivement);
    }
    void SetAchivement(const packets::P_Get_User_Achievement_PC_List_RES& reply) {
        // After a failure or an empty list the entry shown before stays.
        if (!Succeeded(reply.errCd) || reply.list_data.empty()) return;
        // Kept as a copy, because ShowLast runs again long after the reply, whenever the terms
        // change.
        last_ = reply.list_data.back();
        ShowLast();
    }
    void ShowLast() {
        // The terms may change before the first list has come.
        if (!last_) return;
        // An image code of 0 means that there is no badge picture, and the trophy's is taken
        // instead. Kind and code must be chosen by the same test, or the picture would be looked
        // up among the wrong ones.
        const bool badge = last_->badge_img_code != 0;
        const profile::RewardPicture picture{
            badge ? profile::RewardPicture::Kind::Badge : profile::RewardPicture::Kind::Trophy,
            badge ? last_->badge_img_code : last_->trophy_img_code};
        _imgAchivement->Set(picture.Atlas(), picture.Sprite());
        _textName->Set(engine::Terms::Text(last_->achievement_name));
        _textDesc->Set(engine::Terms::Text(last_->achievement_note));
        // With a count of 0 the text for none stands alone; with 3 it is the label, a colon and
        // the 3 as GetChipsUnit writes it.
        _textCount->Set(last_->badge_cnt == 0 ? engine::Terms::Text("krv_pc_achievement_none")
                                              : engine::Terms::Text("krv_pc_my_badge") + ": " +
                                                    app::GetChipsUnit(last_->badge_cnt));
    }
    void OnClickAchievements() {
        if (const auto lobby = PCLobbyMain::Current()) lobby->OnClick_Achievement();
    }

    // Empty until the first list with an entry has arrived.
    std::optional<packets::_s_user_achievement_pc_info> last_;
    engine::Ref<engine::Image> _imgAchivement;
    engine::Ref<engine::Text> _textName, _textDesc, _textCount;
    EXPOSE(PCLobbyAchivement, _imgAchivement, _textName, _textDesc, _textCount, OnClickAchievements)
};

// These tie the lobby's hooks to the requests, so that callers elsewhere need not know the panel
// or the shop.
static const studio::Receiver vip_info(UpdateVipPanel, &PCLobbyVIP::UpdateVipInfo);
static const studio::Receiver coupon_list(MakeCouponList, &shop::AskForCoupons);

}  // namespace pc
