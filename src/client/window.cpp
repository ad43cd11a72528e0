#include "client/window.h"

#include <SDL.h>
#include <fmt/format.h>

#include "client/x11/method_key.h"
#include "client/x11/restack.h"
#include "engine/input/sdl_events.h"
#include "engine/platform/come_forward.h"
#include "engine/ui/desktop_scale.h"
#include "engine/ui/input_field.h"
#include "pc/window/frame/window_component.h"

namespace client {
namespace {

using engine::Vec2;

constexpr float kLeastSide = 320;  // points, of the shorter side: below that, small texts can't be read
constexpr int kIconSize = 128;

// Without a display, SDL may fall back to drawing for nobody. Only who asks for that gets it.
bool NobodySees() {
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return !std::getenv("SDL_VIDEODRIVER") && (driver == "offscreen" || driver == "dummy");
}

// A phone's height rarely fits on a monitor, where a panel and the window's caption take a tenth. What SDL
// calls usable can be next to nothing while another monitor has the panel.
Vec2 FitOnMonitor(Vec2 size) {
    SDL_Rect monitor;
    if (SDL_GetDisplayBounds(0, &monitor) != 0) return size;
    return size * std::min({1.0f, monitor.w / size.x, monitor.h * 0.9f / size.y});
}

// SDL's own client for input methods cuts long texts, and puts keys before the letters that were typed first.
// By these settings SDL 2.26 gives up on it. Our own one needs them as they were.
class WithoutInputMethods {
public:
    WithoutInputMethods() {
        for (auto& [name, value, before] : settings_) {
            if (const char* const set = std::getenv(name)) before = set;
            setenv(name, value, 1);
        }
    }
    ~WithoutInputMethods() {
        for (const auto& [name, value, before] : settings_)
            before ? setenv(name, before->c_str(), 1) : unsetenv(name);
    }

private:
    struct {
        const char *name, *value;
        std::optional<std::string> before;
    } settings_[2] = {{"IBUS_ADDRESS", "/dev/null", {}}, {"SDL_IM_MODULE", "none", {}}};
};

int StartSdl() {
    const WithoutInputMethods without;
    return SDL_Init(SDL_INIT_VIDEO);
}

void SetPcHints() {
    SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0");  // the window may have to ask first
    SDL_SetHint(SDL_HINT_RENDER_VSYNC, "0");               // a covered window would get hardly any frames
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
}

}  // namespace

Window::Window(engine::World& world, engine::Ui& ui, Vec2 size, Kind kind) : world_(world), ui_(ui) {
    // Desktops group windows by this name. SDL would take that of the program's file.
    for (const char* name : {"SDL_VIDEO_X11_WMCLASS", "SDL_VIDEO_WAYLAND_WMCLASS"})
        setenv(name, "cardroom", 0);
    const bool pc = kind == Kind::Pc;
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // one click is enough after another program
    if (pc) SetPcHints();
    if (StartSdl() != 0 || NobodySees())
        throw std::runtime_error("There is no display to open a window on. Try --headless.");
    engine::desktop_scale = ScaleOnX11();
    if (!pc) size = FitOnMonitor(size * engine::desktop_scale);
    SDL_Window* window = SDL_CreateWindow("Card room", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                          static_cast<int>(size.x), static_cast<int>(size.y),
                                          SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI |
                                              (pc ? SDL_WINDOW_BORDERLESS | SDL_WINDOW_HIDDEN : 0));
    window_ = std::shared_ptr<SDL_Window>(window, [](SDL_Window* gone) {
        if (gone) SDL_DestroyWindow(gone);
        SDL_Quit();
    });
    if (window) canvas_ = engine::Canvas::ForWindow(window);
    if (!canvas_) throw std::runtime_error(fmt::format("no window can be opened: {}", SDL_GetError()));

    // Finding out that there is no graphics card takes longer than all else. The tables' windows inherit it.
    if (pc && !SDL_GetHintBoolean(SDL_HINT_FRAMEBUFFER_ACCELERATION, SDL_TRUE))
        setenv(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0", 1);

    const Vec2 least = size * std::min(1.0f, kLeastSide / std::min(size.x, size.y));
    if (pc)
        desktop_.emplace(window);
    else
        SDL_SetWindowMinimumSize(window, static_cast<int>(least.x), static_cast<int>(least.y));
    SetIcon();
    TakeSize();
    if (SDL_GetCurrentVideoDriver() == std::string_view("x11")) {
        composer_.emplace(ui.input, [window] { return HasKeyboardOnX11(window); });
        SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);
    }
    world.In(engine::Phase::Input, [self = engine::Ref(this)] {
        if (self) self->TakeEvents();
    });
    world.In(engine::Phase::Draw, [self = engine::Ref(this)] {
        if (self) self->Draw();
    });
    engine::ComeForward.Add(this, &Window::OnComeForward);
}

// Desktops may refuse to put a window in front of the one in use, but mark it then.
void Window::OnComeForward() {
    if (world_.Focused()) return;
    SDL_RaiseWindow(window_.get());
    SDL_FlashWindow(window_.get(), SDL_FLASH_UNTIL_FOCUSED);
}

void Window::SetIcon() {
    engine::Picture icon = engine::Sprites::Find("common", "program").Render(kIconSize, kIconSize);
    if (icon.Empty()) return;
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon.Row(0), kIconSize, kIconSize, 32,
                                                              kIconSize * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(window_.get(), surface);
    SDL_FreeSurface(surface);
}

void Window::TakeSize() {
    int points = 0;
    SDL_GetWindowSize(window_.get(), &points, nullptr);
    const Vec2 pixels = canvas_->PixelSize();
    pixels_per_point_ = points > 0 ? pixels.x / points : 1;
    world_.SetScreenSize(pixels);
    taken_ = pixels;
}

// A phone that has turned has another shape. Where the desktop refuses that, the window's own one holds.
void Window::FollowScreen() {
    const Vec2 screen = world_.ScreenSize();
    if (desktop_ || screen == taken_) return;
    int least_width = 0, least_height = 0;
    SDL_GetWindowMinimumSize(window_.get(), &least_width, &least_height);
    if ((least_width < least_height) != (screen.x < screen.y))
        SDL_SetWindowMinimumSize(window_.get(), least_height, least_width);
    SDL_SetWindowSize(window_.get(), static_cast<int>(screen.x / pixels_per_point_),
                      static_cast<int>(screen.y / pixels_per_point_));
    TakeSize();
}

void Window::TakeEvents() {
    FollowScreen();
    EndLostPressOnX11(window_.get());
    if (composer_) composer_->Follow();
    AskForText();
    if (desktop_) {
        const pc::Point cursor = desktop_->Cursor();
        pointer_moves_ = cursor != cursor_.value_or(cursor);
        cursor_ = cursor;
    }
    engine::TakeSdlEvents(engine::InputField::InUse() != nullptr,
                          [this](const SDL_Event& event) { TakeEvent(event); });
    if (composer_) composer_->Follow();
}

void Window::TakeEvent(const SDL_Event& event) {
    if (composer_ && event.type == SDL_SYSWMEVENT) {
        composer_->Follow();
        return composer_->Judge(MethodKeyOnX11(event));
    }
    if (composer_ && composer_->HasTaken(event)) return;
    if (desktop_) TellComponent(event);
    if (engine::FeedSdlEvent(ui_.input, event, canvas_->PixelSize(), pixels_per_point_)) return;
    if (event.type == SDL_QUIT) world_.RequestQuit();
    if (event.type == SDL_RENDER_TARGETS_RESET) canvas_->Invalidate();
    if (event.type == SDL_WINDOWEVENT) TakeWindowEvent(event.window.event);
}

// An input method's choices appear beside the caret.
void Window::AskForText() {
    const engine::InputField* const field = engine::InputField::InUse();
    if (!field) {
        if (SDL_IsTextInputActive()) SDL_StopTextInput();
        return;
    }
    const engine::Rect caret = field->CaretArea();
    const Vec2 corner = Vec2{caret.x, -caret.Bottom()} + world_.ScreenSize() * 0.5f;
    const auto points = [&](float pixels) { return static_cast<int>(pixels / pixels_per_point_); };
    const SDL_Rect place{points(corner.x), points(corner.y), points(caret.w), points(caret.h)};
    SDL_SetTextInputRect(&place);
    if (!SDL_IsTextInputActive()) SDL_StartTextInput();
    if (!composer_) return;
    int left = 0, top = 0;
    SDL_GetWindowPosition(window_.get(), &left, &top);
    engine::Platform<engine::InputMethod>().PlaceAt(
        {float(left + place.x), float(top + place.y), float(place.w), float(place.h)});
}

void Window::TakeWindowEvent(int event) {
    if (event == SDL_WINDOWEVENT_FOCUS_GAINED) return world_.SetFocused(true);
    if (event == SDL_WINDOWEVENT_FOCUS_LOST) return world_.SetFocused(false);
    if (event == SDL_WINDOWEVENT_SIZE_CHANGED) TakeSize();
    if (event == SDL_WINDOWEVENT_SIZE_CHANGED || event == SDL_WINDOWEVENT_EXPOSED) canvas_->Invalidate();
}

// A window that comes under a resting pointer hears of it as if the pointer had come.
void Window::TellComponent(const SDL_Event& event) {
    using enum pc::WindowMessage;
    constexpr std::pair<int, pc::WindowMessage> kMessages[] = {{SDL_WINDOWEVENT_CLOSE, Close},
                                                               {SDL_WINDOWEVENT_MOVED, Move},
                                                               {SDL_WINDOWEVENT_MAXIMIZED, Move},
                                                               {SDL_WINDOWEVENT_RESTORED, Move},
                                                               {SDL_WINDOWEVENT_LEAVE, PointerLeave}};
    const bool enters = event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_ENTER;
    if ((event.type == SDL_MOUSEMOTION || enters) && pointer_moves_) pc::SendWindowMessage(PointerMove);
    if (event.type == SDL_MOUSEBUTTONUP && event.button.button == SDL_BUTTON_LEFT)
        pc::SendWindowMessage(LeftButtonUp);
    if (event.type == SDL_MOUSEBUTTONUP && event.button.button == SDL_BUTTON_RIGHT)
        pc::SendWindowMessage(RightButtonUp);
    for (const auto& [number, message] : kMessages)
        if (event.type == SDL_WINDOWEVENT && event.window.event == number) pc::SendWindowMessage(message);
}

void Window::Draw() {
    if (desktop_) desktop_->Appear();
    if (SDL_GetWindowFlags(window_.get()) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED)) return;
    canvas_->Begin();
    ui_.Draw(*canvas_);
    canvas_->End();
}

}  // namespace client
