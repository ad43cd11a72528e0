#include "ui/widgets/parts/small_parts.h"

#include "engine/content/terms.h"
#include "ui/content/atlas_manager.h"

namespace ui {

void ClickController::OnClick(const engine::Gesture& gesture) {
    if (gesture.clicks == 1) onSingleClick.Raise();
    if (gesture.clicks == 2) onDoubleClick.Raise();
}

bool ClickController::BindEvent(std::string_view event, const Handler& handler) {
    if (event == "single") return BindTo(onSingleClick, handler);
    if (event == "double") return BindTo(onDoubleClick, handler);
    return Control::BindEvent(event, handler);
}

void ImageLocalizeController::OnCreated() {
    engine::Terms::Changed().Add(this, &ImageLocalizeController::Localize);
    Localize();
}

void ImageLocalizeController::Localize() {
    const std::string name = engine::Terms::Text(_imageKey);
    const size_t slash = name.find('/');
    if (slash != name.npos) Set(name.substr(0, slash), name.substr(slash + 1));
}

void TargetTextValueCopy::OnFirstRun() {
    if (targetText) GetObject().Get<engine::Text>()->Set(targetText->Get());
}

void RawImageEx::SetDefaultRawImage() {
    if (_isSetOnStart && GetSprite().Empty()) SetTexture(_imgName);
}

void RawImageEx::SetTexture(std::string_view key, std::function<void()> done) {
    app::AtlasManager::Instance()->SetTexture(this, key, std::move(done), _imgName);
}

}  // namespace ui
