#pragma once

#include "engine/core/routine.h"
#include "net/packets/core/types.h"
#include "ui/widgets/portraits/pub_portrait.h"

namespace rankings {

// Opens a venue's own page, or says why it can't. A routine of whoever shows the venue; nothing for number 0.
engine::Routine ShowVenue(packets::int64 number);

// The picture that a venue has sent, and until then, or without one, a sign that is always the same for it.
void SetVenuePicture(engine::Ref<ui::PubPortrait> portrait, packets::int64 number,
                     const std::string& picture);

}  // namespace rankings
