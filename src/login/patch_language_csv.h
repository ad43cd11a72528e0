#pragma once

#include <string>

#include "engine/core/component.h"

namespace app {

// Brings texts that are newer than the program's own.
class PatchLanguageCSV : public engine::Component {
public:
    // Loads that table and puts its terms over the present ones. Without it, those stay.
    void PatchCSV(const std::string& fileName);

    void OnHidden() override;

private:
    void UseLocalizationCSV(const std::string& csv);

    int download_ = 0;  // 0: none
    EXPOSE(PatchLanguageCSV)
};

}  // namespace app
