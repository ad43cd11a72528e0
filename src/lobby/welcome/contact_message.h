#pragma once

#include <string>

#include "engine/draw/picture.h"
#include "engine/http/http.h"
#include "net/packets/core/types.h"
#include "ui/openers/general.h"

namespace lobby {

// What a message is about, by ui::ContactUsCategory_KRV.
struct ContactCategory {
    int code;  // on the wire
    const char* term;
};
const ContactCategory& RowOf(ui::ContactUsCategory_KRV category);

// To support, about something or another player.
struct ContactMessage {
    ui::ContactUsType type = ui::ContactUsType::Shop;
    packets::int64 about = 0;  // the number of a reported player
    int category = 0;          // its code
    std::string email;         // of somebody without an account
    std::string reason;
    engine::Picture picture;  // may be empty

    // With a picture it goes to the store of pictures.
    engine::HttpRequest ToRequest() const;
};

}  // namespace lobby
