#pragma once

#include "engine/ui/image.h"

namespace table {

// Covers or uncovers the player's own cards. It is there only while a table's window is streamed.
class HandCoverButton : public engine::Component {
public:
    void Display(bool covered);

private:
    engine::Ref<engine::Image> _imageCovered, _imageOpen;
    EXPOSE(HandCoverButton, _imageCovered, _imageOpen)
};

}  // namespace table
