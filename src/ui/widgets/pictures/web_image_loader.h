#pragma once
#include "engine/content/web_pictures.h"
#include "engine/ui/image.h"

namespace ui {

// Shows a picture from the web: until it is there, something else, with a sign that it is coming.
class WebImageLoader : public engine::Component {
public:
    using Loaded = std::function<void(const engine::Sprite&)>;

    // One of the two comes, inside the call when the picture is known, unless the loader is cleared or given
    // another address before. While it is hidden, nothing is loaded.
    void Set(const std::string& url, Loaded complete = {}, std::function<void()> fail = {});
    void Set(const engine::Sprite& sprite) { _image->Set(sprite); }
    const engine::Sprite& ImageSprite() const { return _image->GetSprite(); }
    void Clear();

    void OnShown() override { Load(); }
    void OnHidden() override { load_.reset(); }

private:
    enum class State { Empty, Loading, Loaded };
    struct Wanted {
        std::string url;
        Loaded complete;
        std::function<void()> fail;
    };
    void Load();
    void ShowState(State state);

    engine::Ref<engine::Image> _image;
    engine::Ref<engine::Object> _obj_Default;
    engine::Ref<engine::Object> _loading;

    std::optional<Wanted> wanted_;
    engine::WebPictures::Load load_;
    EXPOSE(WebImageLoader, _image, _obj_Default, _loading)
};

}  // namespace ui
