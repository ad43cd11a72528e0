#pragma once

#include <functional>

#include "engine/content/content_packs.h"
#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace app {

// Shows how far a download of content is.
class BundleDownloader : public engine::Component {
public:
    using Download = std::shared_ptr<const engine::ContentPacks::Download>;

    // Fills the bar and counts up to "100%"; either may be missing. `done` hears whether all of it has come.
    void PatchFile(Download download, engine::Ref<engine::Image> bar, engine::Ref<engine::Text> percent,
                   bool addPercent, std::function<void(bool whole)> done);

private:
    engine::Routine Follow(Download download, engine::Ref<engine::Image> bar,
                           engine::Ref<engine::Text> percent, std::string sign,
                           std::function<void(bool)> done);

    engine::RoutineSlot following_;
    EXPOSE(BundleDownloader)
};

}  // namespace app
