#include "ui/widgets/pictures/image_loader_utility.h"

#include "engine/base/log.h"
#include "ui/widgets/pictures/web_texture_manager.h"

namespace ui {

using engine::Image;
using engine::Ref;
using engine::WebPictures;

namespace {

// On the image's object: a load ends with the image that it is for.
class ImageLoad : public engine::Component {
public:
    static ImageLoad& Of(Image& image) {
        const Ref<ImageLoad> load = image.GetObject().Get<ImageLoad>();
        return load ? *load : image.GetObject().Add<ImageLoad>();
    }
    WebPictures::Load load;
    EXPOSE(ImageLoad)
};

}  // namespace

void ImageLoaderUtility::CancelActiveLoad(Ref<Image> targetImage) {
    if (targetImage) ImageLoad::Of(*targetImage).load.reset();
}

void ImageLoaderUtility::LoadImage(const std::string& imageUrl, Ref<Image> targetImage,
                                   std::function<void()> onSuccess,
                                   std::function<void(const std::string& error)> onError,
                                   const engine::Sprite& placeholder) {
    if (!targetImage) return;
    CancelActiveLoad(targetImage);
    if (imageUrl.empty() || !placeholder.Empty()) targetImage->Set(placeholder);
    if (imageUrl.empty()) return;
    const auto loaded = [targetImage, onSuccess](const engine::Sprite& picture, const std::string&) {
        targetImage->Set(picture);
        if (onSuccess) onSuccess();
    };
    const auto failed = [imageUrl, onError](const std::string& error) {
        engine::LogError("Failed to load image: {}. Error: {}", imageUrl, error);
        if (onError) onError(error);
    };
    WebPictures& pictures = WebTextureManager::Instance()->stored;
    if (auto load = pictures.Get(imageUrl, WebPictures::FileName(imageUrl), loaded, failed))
        ImageLoad::Of(*targetImage).load = std::move(load);
}

}  // namespace ui
