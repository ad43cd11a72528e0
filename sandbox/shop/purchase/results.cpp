// The lobby server's part of a purchase for money: it asks the payment service for the order, delivers, and
// closes it.
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/shop.h"
#include "net/packets/lobby/system/stores.h"
#include "sandbox/server/answers.h"
#include "sandbox/server/user.h"
#include "sandbox/shop/purchase/offers.h"
#include "sandbox/shop/purchase/payments.h"

namespace sandbox {
namespace {

using namespace packets;
using Order = Payments::Order;

// Whether the order can be delivered to this player; it is closed then.
template <class Reply, class Request>
bool Close(User& user, const Request& request, Reply& reply) {
    reply.product_id = request.product_id;
    reply.price = request.price;
    Order* order = Payments::Of(user.world).Find(request.order_id);
    if (!order || order->user != user.number || order->product.id != request.product_id ||
        order->state == Order::State::open) {
        reply.errCd = _e_lcs_err_t::jewel_fail_orvane;
        return false;
    }
    if (order->state == Order::State::delivered) {
        reply.errCd = _e_lcs_err_t::receipt_already_used;
        return false;
    }
    order->state = Order::State::delivered;
    return true;
}

P_Jewel_Shop_Solvane_RES SellDiamonds(User& user, const P_Jewel_Shop_Solvane_REQ& request) {
    P_Jewel_Shop_Solvane_RES reply;
    const auto product =
        std::ranges::find(Diamonds(), request.product_id, &_s_shop_jewel_product_info::product_id);
    if (product == Diamonds().end())
        reply.errCd = _e_lcs_err_t::product_id_none;
    else if (Close(user, request, reply)) {
        user.Add(_e_currency::jewel, product->quantity);
        const Balance& has = user.Has(_e_currency::jewel);
        reply.data = {product->quantity, has.amount, has.sequence};
    }
    return reply;
}

P_Special_Shop_Solvane_RES SellOffer(User& user, const P_Special_Shop_Solvane_REQ& request) {
    P_Special_Shop_Solvane_RES reply;
    const auto* offer = FindOffer(user.world, request.product_id);
    if (!offer)
        reply.errCd = _e_lcs_err_t::product_id_none;
    else if (Close(user, request, reply)) {
        DeliverOffer(user, *offer);
        const Balance& has = user.Has(_e_currency::gold);
        reply.data = {offer->gold_quantity, has.amount, has.sequence};
    }
    return reply;
}

const Answers<User> result_rows{
    Answer<P_Jewel_Shop_Solvane_REQ>(SellDiamonds),
    Answer<P_Special_Shop_Solvane_REQ>(SellOffer),
    Answer<P_Get_Lumbra_Balance_REQ>([](User&, const P_Get_Lumbra_Balance_REQ&) {
        return P_Get_Lumbra_Balance_RES();  // nobody has any of the partner's cash
    }),
    Answer<P_Jewel_Shop_Fail_REQ>(
        [](User&, const P_Jewel_Shop_Fail_REQ&) { return P_Jewel_Shop_Fail_RES(); }),
};

}  // namespace
}  // namespace sandbox
