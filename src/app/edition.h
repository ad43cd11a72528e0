#pragma once

#include <string>

#include "app/enums.h"

namespace app {

// The names of the edition that this program is.
struct Edition {
    SiteType site = SiteType::TQN;
    std::string ProjectName = "TQNPoker";
    std::string CompanyName = "Quenvar";
    std::string ExcutableFileName = "TQNPoker";
};

const Edition& GetEdition();
void SetSite(SiteType site, BuildType build = BuildType::NONE);

// Of the PC program: the folder of its table and slot windows, and the name of its launcher.
inline constexpr const char* clientFolderName = "KRV";
inline constexpr const char* launcherExcutableFileNameKorea = "TQN Poker Launcher";

}  // namespace app
