#include "ui/widgets/texts/window_text_size.h"

#include "app/constants.h"
#include "app/process_role.h"
#include "engine/ui/text.h"

namespace ui {
namespace {

float UsualSize(const engine::Component& text) {
    return engine::Styles::TextStyle(text.GetObject().Get<engine::Text>()->Style()).size;
}

void ShowInSize(const engine::Component& text, float size) {
    text.GetObject().SetScale(size / UsualSize(text));
}

}  // namespace

void TextResizer::Fit() {
    if (!app::ProcessRole::IsTable()) return;
    const float height = engine::World::Get().ScreenSize().y, usual = UsualSize(*this);
    const auto adjusted = [usual](int size, float more) {
        return size ? static_cast<float>(size) : usual + more;
    };
    if (height > 900) return ShowInSize(*this, usual);
    ShowInSize(*this,
               height > 500 ? adjusted(_resizeFontAdjustment1, 5) : adjusted(_resizeFontAdjustment2, 8));
}

void FontSizeController::Fit() {
    const float usual = UsualSize(*this);
    if (!app::ProcessRole::IsTable() || usual > _maxSize) return;
    const float largest = app::Table_Window.Width_Max, smallest = app::Table_Window.Width_Min;
    const float part = (largest - engine::World::Get().ScreenSize().x) / (largest - smallest);
    ShowInSize(*this, std::floor(usual + (_maxSize - usual) * std::clamp(part, 0.f, 1.f)));
}

}  // namespace ui
