#pragma once

#include "engine/ui/widget.h"

namespace tournament {

// Shows what was drawn in a phone's units in the PC lobby's: its children fill it at two thirds of their
// size.
class TwoThirds : public engine::Widget {
public:
    void OnShown() override { OnSized(); }
    void OnSized() override;
    std::optional<engine::Wish> WantsHeight(float width) override;

private:
    EXPOSE(TwoThirds)
};

}  // namespace tournament
