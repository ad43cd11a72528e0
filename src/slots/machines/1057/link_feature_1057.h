/*
 * Adds nothing to CoinLink but a type of its own to expose.
 */
#pragma once

#include "slots/kit/coin_link.h"

namespace slots::machine1057 {

class LinkFeature1057 : public CoinLink {
    EXPOSE(LinkFeature1057)
};

}  // namespace slots::machine1057
