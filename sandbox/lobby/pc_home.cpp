// What the PC lobby's home view shows besides tournaments: goods, videos, achievements.
#include "engine/data/dates.h"
#include "net/packets/lobby/system/account.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "sandbox/lobby/wording.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/world.h"
#include "sandbox/shop/purchase/money_goods.h"
#include "sandbox/shop/purchase/offers.h"
#include "sandbox/tv/videos.h"

namespace sandbox {
namespace {

using namespace packets;

// Offers that this player can buy, and a deck that is always there.
P_Get_User_Shop_PC_List_RES Advertised(User& user, const P_Get_User_Shop_PC_List_REQ&) {
    P_Get_User_Shop_PC_List_RES reply;
    // At most two offers get in, in the order of SpecialOffers. The size is tested first, so
    // IsOnSale isn't asked once both places are taken.
    for (const auto& offer : SpecialOffers(user.world))
        if (reply.list_data.size() < 2 && IsOnSale(user, offer))
            reply.list_data.push_back({offer.type_order, 1, offer.product_id, offer.sale_end_dt});
    // Added after the loop, the deck doesn't count towards the two offers, and the list has one to
    // three entries. Its end of sale stays empty.
    reply.list_data.push_back({1, 3, "deck_midnight", ""});
    return reply;
}

P_Get_User_Videotv_PC_List_RES Videos(User& user, const P_Get_User_Videotv_PC_List_REQ&) {
    const auto page = [&](const char* id) { return PageOfVideo(user.world, id); };
    P_Get_User_Videotv_PC_List_RES reply;
    // The English texts are keys into the phrases of wording.cpp and have to match them to the
    // letter; otherwise Say returns them untranslated.
    reply.list_data = {
        {1, Say(user, "The final table"), page("final-table"), Say(user, "#highlights #tournament")},
        {2, Say(user, "Omaha in 5 minutes"), page("omaha-intro"), Say(user, "#lesson #omaha")}};
    return reply;
}

const Answers<User> answers{
    Answer<P_Get_User_Shop_PC_List_REQ>(Advertised),
    Answer<P_Get_User_Videotv_PC_List_REQ>(Videos),
};

}  // namespace

}  // namespace sandbox
