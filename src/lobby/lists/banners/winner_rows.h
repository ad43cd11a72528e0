// One win in a list of jackpot winners.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "net/packets/shared/enums.h"
#include "net/packets/web/jackpots.h"
#include "table/cards/card_row.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace lobby {

// The part of a row that both lists share. A derived row's UpdateInfo has to call Fill; the
// exposed ShowDetailPopup is virtual, so the name bound here runs the derived row's version.
class JackpotWinnerRow : public engine::Component {
protected:
    // `highlighted`: it is the player's own win.
    void Fill(const packets::JACKPOT_USER_INFO& win, packets::_e_si_no siNo, bool highlighted, bool isNew);
    // Formats for the currency of _siNo, so it is right only once Fill has set that.
    std::string PrizeText(int64_t prize) const;
    virtual void ShowDetailPopup() = 0;

    // Written by Fill, and handed by the derived rows to their detail popups.
    packets::_e_si_no _siNo = packets::_e_si_no::HO_AOF;

private:
    engine::Ref<engine::Widget> _img_highlight, _obj_New;
    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<engine::Text> _text_playerName, _text_channelName, _text_winningTime, _text_prize;
    std::vector<engine::Ref<engine::Image>> _img_currencyIcon;
    table::CardRow _handCard, _comCard;
    EXPOSE(JackpotWinnerRow, _img_highlight, _obj_New, _playerPortrait, _text_playerName, _text_channelName,
           _text_winningTime, _text_prize, _img_currencyIcon, _handCard, _comCard, ShowDetailPopup)
};

class Item_JackpotUser : public JackpotWinnerRow {
public:
    // `index` counts from 0 and matters only when `search_type` orders by prize, for the medal.
    void UpdateInfo(const packets::JACKPOT_USER_INFO& userInfo, int index, packets::_e_si_no siNo,
                    int search_type, bool isNew);

private:
    void ShowDetailPopup() override;

    engine::Ref<engine::Image> _img_medal;
    // A copy of the win shown last, from which the detail popup is opened.
    packets::JACKPOT_USER_INFO _userInfo;
    EXPOSE(Item_JackpotUser, _img_medal)
};

// Has no medal, but a second prize and a count below the shared part.
class Item_BBJ_JackpotUser : public JackpotWinnerRow {
public:
    void UpdateInfo(const packets::BBJ_JACKPOT_USER_INFO& userInfo, packets::_e_si_no siNo, bool isNew);

private:
    void ShowDetailPopup() override;

    engine::Ref<engine::Text> _text_prize_other, _text_prize_other_cnt;
    packets::BBJ_JACKPOT_USER_INFO _userInfo;
    EXPOSE(Item_BBJ_JackpotUser, _text_prize_other, _text_prize_other_cnt)
};

}  // namespace lobby
