#pragma once
#include "engine/base/files.h"
#include "engine/content/web_pictures.h"
#include "studio/singleton.h"

namespace ui {

// Pictures that were loaded from the web.
class WebTextureManager : public studio::QNMonoSingleton<WebTextureManager> {
public:
    engine::WebPictures pictures;  // of this run, by their addresses
    engine::WebPictures stored{engine::DataFolder() / "pictures"};
    // Players upload them. No place shows one larger than this, and this program uploads none.
    engine::WebPictures portraits{engine::DataFolder() / "portraits",
                                  {.most_pixels = 1'000'000, .longest_side = 240}};

    void OnCreated() override;
    // Deletes the files of a folder that are older than 30 days.
    static void DeleteExpiredCache(const std::filesystem::path& folder);

private:
    EXPOSE(WebTextureManager)
};

}  // namespace ui
