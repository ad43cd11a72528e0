#pragma once

#include <string>

#include "app/enums.h"
#include "studio/hook.h"

namespace app {

// The names of the edition that this program is.
struct Edition {
    SiteType site = SiteType::TQN;
    std::string ProjectName = "TQNPoker";
    std::string CompanyName = "Quenvar";
    std::string ExcutableFileName = "TQNPoker";
};

// Whether developers use this build: only theirs has something that answers. It may ask for a slot machine's
// result, and reads "Test.ini".
inline studio::Hook<bool()> IsTestBuild{"Edition.IsTestBuild"};

const Edition& GetEdition();
void SetSite(SiteType site, BuildType build = BuildType::NONE);

// Of the PC program: the folder of its table and slot windows, and the name of its launcher.
inline constexpr const char* clientFolderName = "KRV";
inline constexpr const char* launcherExcutableFileNameKorea = "TQN Poker Launcher";

}  // namespace app
