/*
 * Declares a text that sets its own words on its creation.
 */
#pragma once

#include "engine/ui/text.h"

namespace ui {

// "Ver 1.0.0"
class VersionText : public engine::Text {
public:
    void OnCreated() override;
    static std::string GetBuileDate();
    EXPOSE(VersionText)
};

}  // namespace ui
