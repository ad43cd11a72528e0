#pragma once
#include "engine/ui/image.h"

namespace ui {

// Pictures from the web that are kept on disk for 30 days.
struct ImageLoaderUtility {
    // Another load for the same image takes the place of one under way, which then calls nobody.
    static void LoadImage(const std::string& imageUrl, engine::Ref<engine::Image> targetImage,
                          std::function<void()> onSuccess = {},
                          std::function<void(const std::string& error)> onError = {},
                          const engine::Sprite& placeholder = {});
    static void CancelActiveLoad(engine::Ref<engine::Image> targetImage);
};

}  // namespace ui
