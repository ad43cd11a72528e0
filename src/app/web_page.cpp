/*
 * Lets only addresses that begin with http or https, in lower case, reach the system's browser;
 * others give false.
 */
#include "app/web_page.h"

#include "engine/platform/device.h"
#include "engine/platform/platform.h"

namespace app {

bool OpenWebPage(const std::string& address) {
    if (!address.starts_with("https://") && !address.starts_with("http://")) return false;
    return engine::Platform<engine::Browser>().Open(address);
}

}  // namespace app
