// Every popup that the PC's lobby can open, in a window of its real size: no text lies over another, and none
// is cut off.
#include <gtest/gtest.h>

#include "app/constants.h"
#include "app/process_role.h"
#include "client/command_line/sight.h"
#include "engine/http/scripted_http.h"
#include "engine/lists/scroll_view.h"
#include "engine/platform/scripted.h"
#include "engine/ui/mask.h"
#include "engine/ui/members.h"
#include "engine/ui/testing.h"
#include "engine/ui/text.h"
#include "tests/harness/log/errors.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"
#include "ui/widgets/texts/marquee.h"

namespace pc {
namespace {

using engine::Object;
using engine::Rect;
using engine::Text;

// Reads a member by its name through the engine's reflection. T must be the member's own type,
// since the cast from a bare pointer checks nothing.
template <class T>
T SettingOf(Text& text, std::string_view name) {
    return *static_cast<const T*>(engine::Members::Of(text.GetClass())->FindField(name)->In(text));
}

// Two opposite corners are enough for objects that are shifted, scaled, mirrored or turned by
// right angles. Mirroring may swap them: with a.x = 30 and b.x = 10, the result starts at 10 and
// is 20 wide.
Rect OnScreen(const Object& object, const Rect& area) {
    const engine::Affine to_world = object.ToWorld();
    const engine::Vec2 a = to_world.Apply({area.x, area.y}),
                       b = to_world.Apply({area.Right(), area.Bottom()});
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(a.x - b.x), std::abs(a.y - b.y)};
}

// Areas that don't meet give a width or height of 0, not a negative one: 0 to 10 and 20 to 30
// would give -10. Two negative sides would otherwise multiply to a positive area.
Rect Common(const Rect& a, const Rect& b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(0.f, std::min(a.Right(), b.Right()) - x),
            std::max(0.f, std::min(a.Bottom(), b.Bottom()) - y)};
}

// The part of the screen in which an object can be seen.
Rect WindowOf(const Object& object) {
    const engine::Vec2 screen = engine::World::Get().ScreenSize();
    // The origin lies in the middle of the screen, so a width of 1320 runs from -660 to 660.
    Rect window{-screen.x / 2, -screen.y / 2, screen.x, screen.y};
    // Starts at the parent: an object's own mask or scroll view does not narrow its own window.
    for (const Object* above = object.Parent(); above; above = above->Parent())
        if (above->Get<engine::Mask>() || above->Get<engine::ScrollView>())
            window = Common(window, OnScreen(*above, above->Area()));
    return window;
}

struct Words {
    std::string text;
    // Just the part that its window lets through, on the screen; it may be empty.
    Rect ink;
    bool cut;
};

Words Read(Text& text) {
    const Object& object = text.GetObject();
    const Rect area = object.Area();
    const auto align = SettingOf<engine::Vec2>(text, "align");
    const bool ellipsis = SettingOf<bool>(text, "ellipsis");
    // Lays the text out anew with the component's own settings, to learn the size that its letters
    // really take.
    const engine::TextLayout layout(text.Get(), engine::Styles::TextStyle(text.Style()),
                                    {.width = area.w,
                                     .height = area.h,
                                     .wrap = SettingOf<bool>(text, "wrap"),
                                     .ellipsis = ellipsis,
                                     .smallest_size = SettingOf<float>(text, "smallest"),
                                     .rich = SettingOf<bool>(text, "rich")});
    // Room is negative where the text is larger than its area. With a width of 100 and align.x at
    // 0.5, a text of 60 starts at 20, and one of 140 at -20, so that it sticks out on both sides.
    const engine::Vec2 size = layout.Size(), room = area.Size() - size;
    const Rect ink = OnScreen(object, {area.x + room.x * align.x, area.y + room.y * align.y, size.x, size.y});
    const Rect seen = Common(ink, WindowOf(object));
    // What lies in a list can be scrolled into view, and marquees run through their window.
    const bool runs = object.Get<ui::Marquee>() || object.GetAbove<engine::ScrollView>();
    // Text that is wholly out of sight is not cut, nor is one that shortens itself with an
    // ellipsis. Up to 2 units of width may be missing.
    return {text.Get(), seen, !runs && !ellipsis && seen.h > 0 && seen.w < ink.w - 2};
}

bool IsOpaque(const Object& object) {
    const auto surface = object.Get<engine::Surface>();
    if (!surface || surface->Style().empty()) return false;
    return engine::Styles::SurfaceStyle(surface->Style()).from.a > 200;
}

class Popups : public testing::Test {
protected:
    Popups() { app::ProcessRole::Set(session::Role::lobby); }

    // What can be read, without what lies under something else.
    static std::vector<Words> Visible() {
        std::vector<Words> visible;
        client::WalkInSight([&](Object& object) {
            // Objects that come later in the walk count as lying over earlier ones. The cover is
            // handled before the object's own text is added, so a button's surface does not remove
            // its own label.
            if (IsOpaque(object)) {
                const Rect cover = Common(OnScreen(object, object.Area()), WindowOf(object));
                std::erase_if(visible, [&](const Words& words) {
                    const Rect hidden = Common(words.ink, cover);
                    // Words go once more than half of their visible area is covered; with less,
                    // they stay and can be reported.
                    return hidden.w * hidden.h > 0.5f * words.ink.w * words.ink.h;
                });
            }
            const auto text = object.Get<Text>();
            if (text && !text->Get().empty()) visible.push_back(Read(*text));
            return false;
        });
        // Text that its window hides altogether has come back with an empty ink.
        std::erase_if(visible, [](const Words& words) { return words.ink.w < 1 || words.ink.h < 1; });
        return visible;
    }

    // As members of the fixture, these exist before the test makes its first world and outlive the
    // last.
    engine::ScriptedHttp http;
    engine::ScriptedDevice device;
    engine::ScriptedKeyStore key_store;
    engine::ScriptedWebView web_view;
};

TEST_F(Popups, HaveRoomForTheirWords) {
    // These need a server.
    const std::set<std::string> of_the_game{app::_StringSplashScene, app::_StringIntroScene,
                                            app::_StringLobbyScene, app::_StringMultiClientLobbyScene};
    int popups = 0;
    for (const std::string& sample : engine::World::SceneNames()) {
        if (of_the_game.contains(sample)) continue;
        // Each scene gets a world of its own, so no popup is carried over to the next.
        engine::TestWorld stage;
        stage.world.SetScreenSize({1320, 850});
        stage.world.LoadScene(sample);
        stage.world.StepFor(1);
        const auto scene = ui::PopupManager::Instance()->GetPopupController();
        const bool is_popup = scene && !scene->GetInstantiatePopupList().empty();
        popups += is_popup;
        const std::vector<Words> seen = is_popup ? Visible() : std::vector<Words>();
        for (const Words& words : seen) {
            EXPECT_FALSE(words.cut) << sample << " cuts off: " << words.text;
            for (const Words& other : seen) {
                const Rect both = Common(words.ink, other.ink);
                // Comparing addresses within one vector takes each pair once and leaves out a word
                // against itself. An overlap must exceed both limits: 50 by 6 still passes.
                if (&other > &words && both.w > 4 && both.h > 6)
                    ADD_FAILURE() << sample << " has one over the other: " << words.text << " | "
                                  << other.text;
            }
        }
        stage.world.Quit();
    }
    // Without this, the test would pass if no scene opened a popup at all.
    EXPECT_GT(popups, 50);
}

}  // namespace
}  // namespace pc
