/*
 * Enlarges texts as their window gets smaller, by scaling the object and leaving the style alone.
 * TextResizer picks a size by the window's height, FontSizeController blends one from its width.
 * Both compute from the style's size, so repeated calls don't add up.
 */
#include "ui/widgets/texts/window_text_size.h"

#include "app/constants.h"
#include "app/process_role.h"
#include "engine/ui/desktop_scale.h"
#include "engine/ui/text.h"

namespace ui {
namespace {

float UsualSize(const engine::Component& text) {
    return engine::Styles::TextStyle(text.GetObject().Get<engine::Text>()->Style()).size;
}

// In an ordinary monitor's pixels.
engine::Vec2 WindowSize() { return engine::World::Get().ScreenSize() * (1 / engine::desktop_scale); }

void ShowInSize(const engine::Component& text, float size) {
    // A size of 30 for a style of 20 gives a scale of 1.5.
    text.GetObject().SetScale(size / UsualSize(text));
}

struct Widths {
    float usual, least;
};

// Nothing on phones, and in the windows of popups and slot machines.
std::optional<Widths> WindowWidths() {
    using app::ProcessRole;
    constexpr float kWideLobby = 1320;
    if (ProcessRole::IsTable()) return Widths{app::Table_Window.Width_Max, app::Table_Window.Width_Min};
    if (!ProcessRole::IsLobby()) return {};
    if (ProcessRole::isLobbyHorizontal) return Widths{kWideLobby, app::Lobby_Window_Horizontal.Width_Min};
    return Widths{app::Lobby_Window.Width_Max, app::Lobby_Window.Width_Min};
}

}  // namespace

void TextResizer::Fit() {
    if (!app::ProcessRole::IsTable()) return;
    const float height = WindowSize().y, usual = UsualSize(*this);
    const auto adjusted = [usual](int size, float more) {
        // With a usual size of 20 and both fields 0, a middle window gives 25 and a small one 28.
        return size ? static_cast<float>(size) : usual + more;
    };
    if (height > 900) return ShowInSize(*this, usual);
    const bool is_middle = height > 500 && height < 900;  // 900 itself counts as small
    ShowInSize(*this, is_middle ? adjusted(_resizeFontAdjustment1, 5) : adjusted(_resizeFontAdjustment2, 8));
}

void FontSizeController::Fit() {
    const float usual = UsualSize(*this);
    const std::optional<Widths> window = WindowWidths();
    if (!window || usual > _maxSize) return;
    const float narrower = window->usual - WindowSize().x;
    // With widths of 1000 usual and 600 least, a window of 800 gives 0.5, and a text of 15 with a
    // _maxSize of 25 becomes 20. The lower limit of 1 prevents a division by 0 if both widths are
    // equal.
    const float part = narrower < 1 ? 0 : narrower / std::max(1.f, window->usual - window->least);
    ShowInSize(*this, std::floor(usual + (_maxSize - usual) * std::clamp(part, 0.f, 1.f)));
}

}  // namespace ui
