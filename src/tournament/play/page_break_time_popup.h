#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "net/packets/game/tournament.h"

namespace tournament {

using RankedPlayer = packets::MTT_InGame_Rank_Change;

// A player's rank, name and stack, and what the place would pay now.
class Item_BreakTimeUser : public engine::Component {
public:
    void Set(const RankedPlayer& player, int64_t gcKey, bool isShowBB);

private:
    void ShowPrize(packets::_e_currency currency, int64_t amount, const std::string& name);

    engine::Ref<engine::Text> _textRank, _textName, _textChip, _textCoin, _textTicket, _textBounty;
    engine::Ref<engine::Image> _imgLabel, _imgPrizeIcon;
    engine::Ref<engine::Object> _goMyBg, _goPrizePass, _goPrizeLeavingOut;
    EXPOSE(Item_BreakTimeUser, _textRank, _textName, _textChip, _textCoin, _textTicket, _textBounty,
           _imgLabel, _imgPrizeIcon, _goMyBg, _goPrizePass, _goPrizeLeavingOut)
};

// Players by their rank, with a switch for stacks in big blinds.
class Page_BreakTimePopup : public engine::Component {
public:
    // `mine` stands below the list, if there is one.
    void Set(int64_t gcKey, packets::List<RankedPlayer> players, const RankedPlayer* mine);
    void UpdateUI();

private:
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _rankItems;
    engine::Ref<Item_BreakTimeUser> _myItem;
    engine::Ref<engine::Toggle> _btnBB;
    int64_t mGCKey = 0;
    packets::List<RankedPlayer> players_;
    std::optional<RankedPlayer> mine_;
    EXPOSE(Page_BreakTimePopup, _rankItems, _myItem, _btnBB, UpdateUI)
};

}  // namespace tournament
