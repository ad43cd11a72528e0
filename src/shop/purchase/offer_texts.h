// How special offers are described, wherever they are shown: on cards, in popups, before and after buying.
#pragma once

#include "engine/draw/sprite.h"
#include "shop/model/list_item_info.h"

namespace shop {

std::string OfferName(const ListItemInfo& offer);
// "2.5M gold + card deck for 7 days + Sunday ticket x1"
std::string OfferReward(const ListItemInfo& offer);
std::string OfferKicker(const ListItemInfo& offer);  // for whom it is
std::string OfferGuide(const ListItemInfo& offer);   // how it works, for a tooltip

// What its picture stands on, by the name of a style.
struct OfferLook {
    engine::Sprite picture;
    std::string ground;
};
OfferLook LookOf(const ListItemInfo& offer);

// The lines of a card. What the offer hasn't got is empty.
struct OfferLines {
    std::string gold;   // what there is at once, or each day
    std::string bonus;  // and what comes on top
    std::string note;   // for whom, how often or until when
    std::string limit;  // how many are left
};
OfferLines LinesOf(const ListItemInfo& offer);

bool IsDaily(const ListItemInfo& offer);     // pays out day by day, which its calendar shows
bool ComesAgain(const ListItemInfo& offer);  // can be bought again when it has run out
// Offers that are made to one player end. The time of the others is when they can be bought again.
bool Ends(const ListItemInfo& offer);
bool HasEnded(const ListItemInfo& offer);

std::string GoldText(int64_t gold);  // of a number as it travels, in hundredths
// Of whole coins: one unit, and one digit that is never rounded up. "1234.5만"
std::string GetMoneyString(int64_t chip);

}  // namespace shop
