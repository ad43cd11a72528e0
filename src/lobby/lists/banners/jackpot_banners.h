// The banners above the lists of ring games that say what a jackpot holds. Both start hidden, and show
// themselves in SetBannerInfo.
#pragma once

#include <functional>

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/shared/enums.h"
#include "ui/widgets/portraits/player_portrait.h"
#include "ui/widgets/texts/text_counter.h"

namespace packets {
struct P_RingGame_Jackpot_Prize_Info_RES;
struct KRV_NEWLY_JACKPOT_USERINFO_RES;
}  // namespace packets

namespace lobby {

class JackpotBanner : public engine::Widget {
public:
    using Prizes = packets::P_RingGame_Jackpot_Prize_Info_RES;

    // The page's way to the list of winners.
    std::function<void()> callback_JackpotUserList;

    void OnShown() override { counted_ = false; }

protected:
    // Shows the banner, and counts to an amount as servers send it: from 0 at first, then from what it shows.
    void ShowPrize(packets::_e_si_no game, int64_t prize);
    void OnClick_JackpotUserList();

    packets::_e_si_no game_ = packets::_e_si_no::HO_AOF;

private:
    engine::Ref<ui::TextCounter> textCounter_jackpotPrize;
    engine::Ref<engine::Image> _img_icon;
    bool counted_ = false;  // since it was shown
    EXPOSE(JackpotBanner, textCounter_jackpotPrize, _img_icon, OnClick_JackpotUserList)
};

// Of hold'em and Omaha.
class BBJackpotBanner : public JackpotBanner {
public:
    void SetBannerInfo(const Prizes& info, packets::_e_si_no siNumber);

private:
    void OnClick_Help();
    EXPOSE(BBJackpotBanner, OnClick_Help)
};

// Of all-in-or-fold, with the latest winner.
class AOF_JackpotUserBanner : public JackpotBanner {
public:
    void SetBannerInfo(const Prizes& info, packets::_e_si_no curSino);

    void OnHidden() override { winner_request_.Stop(); }

private:
    void ShowWinner(const packets::KRV_NEWLY_JACKPOT_USERINFO_RES& winner);
    void OnClickHelp();

    engine::Ref<engine::Object> obj_NoData, obj_info;
    engine::Ref<ui::PlayerPortrait> portrait_jackpotUser;
    engine::Ref<engine::Text> text_jackpotUserName, text_jackpotWinnerPrize;
    engine::Ref<engine::Image> img_jackpotWinnerPrizeIcon;

    int64_t _accumulate_prize = 0;
    // One for both currencies, so that the other's late reply is dropped.
    engine::RoutineSlot winner_request_;
    EXPOSE(AOF_JackpotUserBanner, obj_NoData, obj_info, portrait_jackpotUser, text_jackpotUserName,
           text_jackpotWinnerPrize, img_jackpotWinnerPrizeIcon, OnClickHelp)
};

}  // namespace lobby
