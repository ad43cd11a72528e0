/*
 * Stands in for the package installer in tests: it records what each package holds, then returns
 * the preset error, so that nothing is really installed.
 */
#pragma once

#include "engine/base/files.h"
#include "ui/content/package_installer.h"

namespace app {

struct ScriptedInstaller : engine::InPlaceOf<PackageInstaller> {
    std::string error;
    std::vector<std::string> installed;  // what was in the packages

    bool Offered() override { return true; }
    std::string Install(const std::filesystem::path& package) override {
        installed.push_back(engine::ReadFile(package).value_or("none"));
        return error;
    }
};

}  // namespace app
