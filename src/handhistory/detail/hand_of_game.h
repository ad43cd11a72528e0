#pragma once

#include <memory>
#include <string>

#include "handhistory/model/hand.h"

namespace handhistory {

// A hand of the lobby's history, with what only its game's record knows.
struct HandOfGame {
    std::shared_ptr<const Hand> hand;
    std::string title;
    packets::_e_si_no si_no{};
    packets::_e_currency currency{};
    int32 png_multiple = 0;
    bool isBounty = false;
};

// The phone's detail view.
void ShowHandHistoryDetailPopup(const HandOfGame& shown);

}  // namespace handhistory
