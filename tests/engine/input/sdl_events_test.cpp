/*
 * Feeds hand-made SDL events to the input and looks at what widgets make of them: key numbers,
 * pointer positions, clicks and slider values. Three functions are covered. KeyOfSdl translates a
 * key, FeedSdlEvent hands one event to the input, and TakeSdlEvents collects waiting events from
 * SDL's own queue. Only the last test needs that queue, so it alone starts SDL's event subsystem.
 */
#include "engine/input/sdl_events.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/testing.h"
#include "engine/ui/typing_key.h"

namespace engine {
namespace {

// The numbers are stored in settings and sent between processes.
TEST(SdlEventsTest, KeysHaveTheirFixedNumbers) {
    // No fixed offset leads from SDL's numbers to these. SDL has keypad 0 behind keypad 9, here it
    // comes before 1; right shift precedes left shift, yet left GUI precedes right GUI. Escape and
    // Android's back key share 27. A key without a number, as the volume key, gives 0.
    const std::pair<int, int> keys[] = {
        {SDLK_0, 48},         {SDLK_9, 57},          {SDLK_a, 97},          {SDLK_z, 122},
        {SDLK_BACKQUOTE, 96}, {SDLK_RETURN, 13},     {SDLK_TAB, 9},         {SDLK_ESCAPE, 27},
        {SDLK_DELETE, 127},   {SDLK_AC_BACK, 27},    {SDLK_KP_0, 256},      {SDLK_KP_1, 257},
        {SDLK_KP_9, 265},     {SDLK_KP_PERIOD, 266}, {SDLK_KP_DIVIDE, 267}, {SDLK_KP_MULTIPLY, 268},
        {SDLK_KP_MINUS, 269}, {SDLK_KP_PLUS, 270},   {SDLK_KP_ENTER, 271},  {SDLK_KP_EQUALS, 272},
        {SDLK_UP, 273},       {SDLK_LEFT, 276},      {SDLK_PAGEDOWN, 281},  {SDLK_F1, 282},
        {SDLK_F12, 293},      {SDLK_F15, 296},       {SDLK_RSHIFT, 303},    {SDLK_LSHIFT, 304},
        {SDLK_RCTRL, 305},    {SDLK_LCTRL, 306},     {SDLK_RALT, 307},      {SDLK_LALT, 308},
        {SDLK_LGUI, 311},     {SDLK_RGUI, 312},      {SDLK_VOLUMEUP, 0}};
    for (const auto& [sdl, number] : keys)
        EXPECT_EQ(static_cast<int>(KeyOfSdl(sdl)), number) << SDL_GetKeyName(sdl);
}

TEST(SdlEventsTest, KeysAndPointerReachTheWidgets) {
    TestWorld test;
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = SDLK_LCTRL;
    EXPECT_TRUE(FeedSdlEvent(test.ui.input, event, {720, 1280}, 1));
    EXPECT_TRUE(test.ui.input.Held(Key::LeftControl));
    EXPECT_FALSE(test.ui.input.Held(Key::RightControl));

    // SDL_Event is a union: without clearing, bytes of the key would be read as parts of the
    // button.
    event = {};
    event.type = SDL_MOUSEBUTTONDOWN;
    event.button.x = 180;
    event.button.y = 320;
    event.button.button = SDL_BUTTON_LEFT;
    // With a scale of 2, the point 180, 320 becomes 360, 640, half of 720 by 1280.
    FeedSdlEvent(test.ui.input, event, {720, 1280}, 2);
    EXPECT_EQ(test.ui.input.PointerPosition(), (Vec2{0, 0})) << "the middle, in the world";

    event = {};
    event.type = SDL_QUIT;
    // False tells the caller that the input has no use for the event.
    EXPECT_FALSE(FeedSdlEvent(test.ui.input, event, {720, 1280}, 1));
}

// As when a thumb rests on the glass, or two of them type.
TEST(SdlEventsTest, EachFingerPressesByItself) {
    TestScreen screen;
    // Takes y as SDL gives it for fingers, from 0 at the top to 1 at the bottom. The canvas counts
    // from its middle upwards, so 0.2 becomes 640 - 256 = 384 and 0.8 becomes -384.
    const auto add = [&](const char* name, float y) -> Object& {
        Object& object = screen.canvas.AddChild(name);
        object.SetSize({700, 100});
        object.SetAnchoredPosition({0, 640 - y * 1280});
        return object;
    };
    std::string clicked;
    constexpr float kFold = 0.2f, kCall = 0.4f, kAmount = 0.6f, kNothing = 0.8f;
    for (const auto& [name, y] : {std::pair{"fold", kFold}, {"call", kCall}}) {
        auto& button = add(name, y).Add<Button>();
        // Copies name, since the handler outlives this turn of the loop.
        button.Clicked.Add(&button, [&clicked, name = name] { clicked += std::string(name) + " "; });
    }
    auto& amount = add("amount", kAmount).Add<Slider>();
    amount.SetRange(0, 100);
    screen.world.StepFor(1);
    // Returns what was clicked by this one event and empties the log for the next.
    const auto touch = [&](uint32_t type, SDL_FingerID finger, float x, float y) {
        SDL_Event event{};
        event.type = type;
        event.tfinger.fingerId = finger;
        event.tfinger.x = x;
        event.tfinger.y = y;
        FeedSdlEvent(screen.ui.input, event, {720, 1280}, 1);
        screen.world.StepFor(0.02);
        return std::exchange(clicked, {});
    };
    for (const float rests_on : {kNothing, kCall, kAmount}) {
        SCOPED_TRACE(rests_on);
        touch(SDL_FINGERDOWN, 5, 0.5f, rests_on);
        // Read only now, because the first finger may itself have set the slider by touching it.
        const double value = amount.Value();
        touch(SDL_FINGERDOWN, 6, 0.5f, kFold);
        EXPECT_EQ(touch(SDL_FINGERUP, 6, 0.5f, kFold), "fold ");
        // It neither moves what the first one holds nor lets it go.
        touch(SDL_FINGERDOWN, 6, 0.9f, kNothing);
        touch(SDL_FINGERMOTION, 6, 0.1f, kAmount);
        EXPECT_EQ(touch(SDL_FINGERUP, 6, 0.1f, kAmount), "");
        // Here both fingers are on the slider, and it still obeys only the first: 0.1 would give
        // another value than 0.5.
        if (rests_on == kAmount) {
            touch(SDL_FINGERDOWN, 6, 0.1f, kAmount);
            touch(SDL_FINGERUP, 6, 0.1f, kAmount);
        }
        EXPECT_EQ(amount.Value(), value);
        EXPECT_EQ(touch(SDL_FINGERUP, 5, 0.5f, rests_on), "") << "only one of them pays";
    }
    // Two thumbs on a pad's keys: what goes down first counts first.
    for (const auto& [name, x] : {std::pair{"5", 0.2f}, {"6", 0.8f}}) {
        Object& object = screen.canvas.AddChild(name);
        object.SetSize({300, 100});
        // The keys' middles lie at -216 and 216. With a width of 300 they leave a gap of 132
        // between them.
        object.SetAnchoredPosition({(x - 0.5f) * 720, 640 - kNothing * 1280});
        auto& key = object.Add<TypingKey>();
        key.Clicked.Add(&key, [&clicked, name = name] { clicked += name; });
    }
    screen.world.StepFor(1);
    EXPECT_EQ(touch(SDL_FINGERDOWN, 5, 0.2f, kNothing), "");
    // A second finger going down completes the first key, so "5" comes before "6" although finger
    // 5 is lifted last. Its own release then adds nothing.
    EXPECT_EQ(touch(SDL_FINGERDOWN, 6, 0.8f, kNothing), "5");
    EXPECT_EQ(touch(SDL_FINGERUP, 6, 0.8f, kNothing), "6");
    EXPECT_EQ(touch(SDL_FINGERUP, 5, 0.2f, kNothing), "");
    // A thumb that lies flat may count as two: still one press.
    touch(SDL_FINGERDOWN, 5, 0.5f, kCall);
    // Only 0.02 * 720, about 14 units, from the first finger and on the same button, unlike the
    // two thumbs above, which were 432 apart.
    touch(SDL_FINGERDOWN, 6, 0.52f, kCall);
    EXPECT_EQ(touch(SDL_FINGERUP, 5, 0.5f, kCall) + touch(SDL_FINGERUP, 6, 0.52f, kCall), "call ");
    touch(SDL_FINGERDOWN, 5, 0.2f, kNothing);
    touch(SDL_FINGERDOWN, 6, 0.22f, kNothing);
    EXPECT_EQ(touch(SDL_FINGERUP, 5, 0.2f, kNothing) + touch(SDL_FINGERUP, 6, 0.22f, kNothing), "5");
}

// Keys are asked for once a frame; a slow one would lose their order.
TEST(SdlEventsTest, OneKeyGoesDownInAFrame) {
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    const auto take = [](bool typing) {
        std::vector<SDL_Event> events;
        TakeSdlEvents(typing, [&](const SDL_Event& event) { events.push_back(event); });
        return events;
    };
    // Clears away what the start of SDL may have put into the queue.
    take(false);
    const auto press_keys = [] {
        // The 1 comes twice, so a repeated key has to wait for its own turn as well.
        for (const int sdl_key : {SDLK_2, SDLK_1, SDLK_1}) {
            for (const auto type : {SDL_KEYDOWN, SDL_TEXTINPUT, SDL_KEYUP}) {
                SDL_Event event{};
                event.type = type;
                // Text events keep their text in these bytes, so they get no key.
                if (type != SDL_TEXTINPUT) event.key.keysym.sym = sdl_key;
                SDL_PushEvent(&event);
            }
        }
    };
    press_keys();
    for (const int sdl_key : {SDLK_2, SDLK_1, SDLK_1}) {
        // Each call ends before the next key down: nine events come as three times down, text and
        // up.
        const std::vector<SDL_Event> events = take(false);
        ASSERT_EQ(events.size(), 3u);
        EXPECT_EQ(events[0].key.keysym.sym, sdl_key);
        EXPECT_EQ(events[2].type, SDL_KEYUP);
    }
    EXPECT_TRUE(take(false).empty());
    press_keys();
    // Text keeps its order by itself, so a field may have all nine at once.
    EXPECT_EQ(take(true).size(), 9u) << "into a text field";
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

}  // namespace
}  // namespace engine
