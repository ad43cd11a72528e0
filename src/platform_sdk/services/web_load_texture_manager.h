#pragma once
#include <functional>
#include <string>

#include "engine/content/web_pictures.h"
#include "studio/singleton.h"

namespace orvane {

// Pictures that the service publishes, kept on the device. `key` is a picture's file name, `url` what stands
// before it.
//
//     load_ = WebLoadTextureManager::Instance()->LoadTextrue(name, url, [this](const Sprite& picture) { ...
//     });
//
// Keep the answered load for as long as you want the picture: a load that is dropped ends.
class WebLoadTextureManager : public studio::QNMonoSingleton<WebLoadTextureManager> {
public:
    using Load = engine::WebPictures::Load;

    WebLoadTextureManager();
    // Banners and backgrounds: kept for the rest of the month. The callback comes only with a picture.
    [[nodiscard]] Load LoadTextrue(const std::string& key, const std::string& url,
                                   std::function<void(const engine::Sprite&)> done);
    // Pictures with a version, as in "cimg_12345_3.png": a newer one replaces the older one. The callback
    // comes once, with an empty picture when there is none.
    [[nodiscard]] Load LoadTextrueByKey(
        const std::string& key, const std::string& url,
        std::function<void(const engine::Sprite&, const std::string& key)> done);

    // Empties the folder of pictures with a version, and in a new month that of the banners.
    void Initialize();
    void OnCreated() override { Initialize(); }

private:
    void ClearBannersMonthly();

    engine::WebPictures banners_, versioned_;
    EXPOSE(WebLoadTextureManager)
};

}  // namespace orvane
