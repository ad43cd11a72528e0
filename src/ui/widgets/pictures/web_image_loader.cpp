#include "ui/widgets/pictures/web_image_loader.h"

#include "ui/widgets/pictures/web_texture_manager.h"

namespace ui {

void WebImageLoader::Set(const std::string& url, Loaded complete, std::function<void()> fail) {
    load_.reset();
    wanted_ = Wanted{url, std::move(complete), std::move(fail)};
    ShowState(State::Loading);
    Load();
}

void WebImageLoader::Load() {
    engine::WebPictures& pictures = WebTextureManager::Instance()->pictures;
    if (!wanted_ || (!IsActive() && pictures.Find(wanted_->url).Empty())) return;
    const std::string url = wanted_->url;
    const auto loaded = [this](const engine::Sprite& picture, const std::string&) {
        const Wanted done = *std::exchange(wanted_, {});
        _image->Set(picture);
        ShowState(State::Loaded);
        if (done.complete) done.complete(picture);
    };
    const auto failed = [this](const std::string&) {
        const Wanted done = *std::exchange(wanted_, {});
        ShowState(State::Empty);
        if (done.fail) done.fail();
    };
    // Whoever is called back inside the call may want another picture already.
    if (auto load = pictures.Get(url, url, loaded, failed)) load_ = std::move(load);
}

void WebImageLoader::Clear() {
    load_.reset();
    wanted_.reset();
    ShowState(State::Empty);
}

void WebImageLoader::ShowState(State state) {
    _image->Show(state == State::Loaded);
    if (_loading) _loading->SetActive(state == State::Loading);
    if (_obj_Default) _obj_Default->SetActive(state != State::Loaded);
}

}  // namespace ui
