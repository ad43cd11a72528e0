#include "ui/content/atlas_type.h"

#include <iterator>

namespace app {

std::string_view AtlasTypeByFileName(AtlasType type) {
#define APP_ATLAS_FOLDER(name, folder) folder,
    static constexpr std::string_view kFolders[] = {APP_ATLASES(APP_ATLAS_FOLDER)};
#undef APP_ATLAS_FOLDER
    const auto place = static_cast<uint32_t>(type);
    return place < std::size(kFolders) ? kFolders[place] : std::string_view();
}

}  // namespace app
