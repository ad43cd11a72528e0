#pragma once

#include "engine/core/component.h"

namespace table {

// Backs of the player's deck, laid over the own cards while an audience watches.
class StremmingHandProtecter : public engine::Component {
public:
    void Refresh();
    void OnCreated() override { Refresh(); }

private:
    EXPOSE(StremmingHandProtecter)
};

}  // namespace table
