#include "client/program.h"

#include <SDL.h>
#include <fmt/format.h>

#include <chrono>
#include <thread>

#include "client/game/self_player.h"
#include "engine/base/files.h"
#include "engine/data/dates.h"
#include "engine/input/sdl_events.h"
#include "engine/sound/audio_source.h"
#include "engine/sound/speaker.h"
#include "engine/ui/button.h"
#include "engine/ui/layout.h"
#include "engine/ui/ui_canvas.h"

namespace client {
namespace {

using engine::Vec2;

constexpr double kFrame = 1.0 / 60;  // seconds

double Now() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

// How long this machine has slept since its start.
double SecondsAsleep() {
    timespec all{}, awake{};
    clock_gettime(CLOCK_MONOTONIC, &awake);
    clock_gettime(CLOCK_BOOTTIME, &all);
    return static_cast<double>(all.tv_sec - awake.tv_sec) +
           1e-9 * static_cast<double>(all.tv_nsec - awake.tv_nsec);
}

int64_t UtcTicks() {
    return engine::TicksSinceYear1(
        std::chrono::time_point_cast<engine::Ticks>(std::chrono::system_clock::now()));
}

// Without a display, SDL may fall back to drawing for nobody. Only who asks for that gets it.
bool NobodySees() {
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return !std::getenv("SDL_VIDEODRIVER") && (driver == "offscreen" || driver == "dummy");
}

bool IsPcShape(Vec2 size) { return size.x > size.y; }

}  // namespace

Program::Program(const Options& options)
    : options_(options), in_real_time_(!options.headless), asleep_(SecondsAsleep()) {
    const Vec2 size{static_cast<float>(options.width), static_cast<float>(options.height)};
    world_.clock.SetUtcTicks(UtcTicks());
    world_.SetScreenSize(size);
    if (IsPcShape(size)) engine::Layouts::SetVariant("pc");
    if (options.headless)
        canvas_ = engine::Canvas::InMemory(options.width, options.height);
    else
        OpenWindow(size);
}

// While everything that a component may ask for still stands.
Program::~Program() { world_.Quit(); }

void Program::OpenWindow(Vec2 size) {
    if (SDL_Init(SDL_INIT_VIDEO) != 0 || NobodySees())
        throw std::runtime_error("There is no display to open a window on. Try --headless.");
    // A phone's height rarely fits on a monitor: then the same shape, smaller.
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) == 0)
        size = size * std::min({1.0f, room.w / size.x, room.h * 0.94f / size.y});
    SDL_Window* window = SDL_CreateWindow("Card room", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                          static_cast<int>(size.x), static_cast<int>(size.y),
                                          SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    window_ = std::shared_ptr<SDL_Window>(window, [](SDL_Window* gone) {
        if (gone) SDL_DestroyWindow(gone);
        SDL_Quit();
    });
    if (window) canvas_ = engine::Canvas::ForWindow(window);
    if (!canvas_) throw std::runtime_error(fmt::format("no window can be opened: {}", SDL_GetError()));
    TakeWindowSize();
    engine::SpeakerOn();
    engine::Button::SetClickSound(
        [source = engine::Ref(world_.ServiceRoot().Add<engine::AudioSource>())](const std::string& clip) {
            source->SetClip(engine::AudioClip::Find(clip));
            source->Play();
        });
    world_.In(engine::Phase::Input, [this] { TakeEvents(); });
    world_.In(engine::Phase::Draw, [this] { Draw(); });
}

void Program::TakeWindowSize() {
    int points = 0;
    SDL_GetWindowSize(window_.get(), &points, nullptr);
    const Vec2 pixels = canvas_->PixelSize();
    pixels_per_point_ = points > 0 ? pixels.x / points : 1;
    world_.SetScreenSize(pixels);
}

void Program::TakeEvents() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        if (engine::FeedSdlEvent(ui_.input, event, canvas_->PixelSize(), pixels_per_point_)) continue;
        if (event.type == SDL_QUIT) world_.RequestQuit();
        if (event.type != SDL_WINDOWEVENT) continue;
        if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) TakeWindowSize();
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) world_.SetFocused(true);
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) world_.SetFocused(false);
    }
}

void Program::Draw() {
    canvas_->Begin();
    ui_.Draw(*canvas_);
    canvas_->End();
}

bool Program::Open(const std::string& screen) {
    using engine::Layouts;
    const std::vector<std::string> scenes = engine::World::SceneNames();
    if (std::find(scenes.begin(), scenes.end(), screen) != scenes.end()) return world_.LoadScene(screen);
    if (!Layouts::Exists(screen)) {
        const std::vector<std::string> nearest = Layouts::Nearest(screen);
        fmt::print(stderr, "There is no screen \"{}\". Near are: {}\n", screen, fmt::join(nearest, ", "));
        return false;
    }
    world_.RegisterScene("Screen", [screen](engine::Object& root) {
        auto& canvas = root.AddChild("canvas").Add<engine::UiCanvas>();
        // A PC window shows everything at two thirds of a phone's size.
        const Vec2 reference =
            IsPcShape(engine::World::Get().ScreenSize()) ? Vec2{1920, 1200} : Vec2{720, 1280};
        canvas.SetReference(reference, engine::UiCanvas::Fit::Expand);
        Layouts::Build(screen, canvas.GetObject());
    });
    return world_.LoadScene("Screen");
}

void Program::Play() {
    if (options_.fresh) Game::ForgetPlayer();
    if (options_.headless) pages_ = std::make_unique<PagesUnseen>();
    game_ = std::make_unique<Game>(options_.server);
    world_.LoadScene(Game::kFirstScene);
}

void Program::PlayUntil(const std::string& screen) {
    in_real_time_ = true;  // servers take their time
    engine::UiDriver driver(world_, ui_);
    client::PlayUntil(screen, world_, driver, [this] { Frame(); });
}

void Program::Frame() {
    if (!in_real_time_) return world_.Step(kFrame);
    // Nobody announces it when a PC is put to sleep. The calendar moves between the two calls.
    const double asleep = SecondsAsleep();
    if (asleep - std::exchange(asleep_, asleep) > 2) {
        world_.Suspend();
        world_.Step(0, UtcTicks());
        world_.Resume();
    }
    const double now = Now();
    world_.Step(last_frame_ > 0 ? now - last_frame_ : kFrame, UtcTicks());
    last_frame_ = now;
    const double left = now + kFrame - Now();
    if (left > 0) std::this_thread::sleep_for(std::chrono::duration<double>(left));
}

void Program::Run() {
    while (!world_.QuitRequested()) Frame();
}

void Program::RunScript(const std::filesystem::path& file) {
    const std::optional<std::string> text = engine::ReadFile(file);
    if (!text) throw ScriptError(fmt::format("{}: can't be read", file.string()));
    Stage stage{world_, {world_, ui_}, [this] { Frame(); }, [this](const auto& to) { return Shot(to); }};
    Script(*text, file.string()).Run(stage);
}

bool Program::Shot(const std::filesystem::path& file) {
    Draw();
    return canvas_->Shot().SavePng(file);
}

}  // namespace client
