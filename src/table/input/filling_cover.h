#pragma once

#include "engine/core/component.h"

namespace table {

// Lies over a button that doesn't take a press yet. The button fills from left to right.
class FillingCover : public engine::Component {
public:
    void Play(double seconds);

    void OnHidden() override;

private:
    void SetFilled(double part);
    EXPOSE(FillingCover)
};

}  // namespace table
