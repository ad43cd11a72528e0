/*
 * Dresses the plate and its picture from the one look chosen for an offer.
 */
#include "shop/purchase/offer_picture.h"

#include "shop/purchase/offer_texts.h"

namespace shop {

void OfferPicture::Set(const ListItemInfo& offer) {
    const OfferLook look = LookOf(offer);
    SetStyle(look.ground);
    _imageItem->Set(look.picture);
}

}  // namespace shop
