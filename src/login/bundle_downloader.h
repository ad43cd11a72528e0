#pragma once

#include <functional>

#include "engine/content/content_packs.h"
#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace app {

// Measures and loads labelled content, and shows how far that is.
class BundleDownloader : public engine::Component {
public:
    using Labels = engine::ContentPacks::Labels;
    using Progress = std::shared_ptr<const engine::ContentPacks::Download>;
    using Bar = engine::Ref<engine::Image>;
    using Percent = engine::Ref<engine::Text>;
    using Done = std::function<void(bool whole)>;  // whether all of it has come

    // `done` hears how many bytes are still to be loaded.
    static engine::Routine CheckUpdateFiles(Labels labels, std::function<void(int64_t)> done);
    // Loads them, fills the bar and counts up to "100%". Bar, text and `done` may be missing.
    static engine::Routine PatchFile(Labels labels, Bar bar, Percent percent, bool addPercent, Done done);
    // The same for a download that is under way.
    static engine::Routine CheckDownload(Progress download, Bar bar, Percent percent, bool addPercent,
                                         Done done);
    // PatchFile as a routine of this component, in place of one that isn't done.
    void Download(Labels labels, Bar bar, Percent percent, bool addPercent, Done done);

    static std::string GetFileSize(int64_t bytes);  // "1.5 MB"

private:
    engine::RoutineSlot following_;
    EXPOSE(BundleDownloader)
};

}  // namespace app
