#include "ui/content/package_installer.h"

namespace app {
namespace {

class NoInstaller : public PackageInstaller {
    bool Offered() override { return false; }
    std::string Install(const std::filesystem::path&) override { return "not available on this device"; }
};

}  // namespace

PackageInstaller& PackageInstaller::Native() {
    static NoInstaller none;
    return none;
}

}  // namespace app
