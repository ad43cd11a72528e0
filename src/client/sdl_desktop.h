#pragma once

#include "pc/desktop/desktop.h"

struct SDL_Cursor;
struct SDL_Window;

namespace client {

// The real desktop, of which SDL shows the monitors and this process's window. That window's handle is the
// process id, so that no two of our windows share one.
class SdlDesktop : public pc::Desktop {
public:
    using Handle = pc::WindowHandle;

    // The window has no frame and is still hidden.
    explicit SdlDesktop(SDL_Window* window);
    ~SdlDesktop() override;

    // Before drawing. The window appears only now, when all moves of the frame that showed it are made.
    void Appear();

    std::vector<pc::MONITORINFOEX> Monitors() const override;
    pc::Point Cursor() const override;
    bool IsForeignKeyHeld() const override;
    Handle WindowOf(int32_t process) const override { return IsOwn(process) ? handle_ : 0; }
    Handle Foreground() const override;
    std::optional<pc::RECT> VisibleRect(Handle window) const override;
    pc::PixelSize ClientSize(Handle window) const override;
    bool IsMinimized(Handle window) const override;
    bool IsMaximized(Handle window) const override;
    bool Move(Handle window, const pc::RECT& visible) override;
    bool Show(Handle window, pc::ShowCommand command) override;
    void Raise(Handle window, bool with_focus) override;
    void SetTitle(Handle window, std::string_view title) override;
    void SetFrame(Handle window, pc::WindowFrame frame) override;
    void SetSizeLimits(Handle window, pc::PixelSize smallest, pc::PixelSize largest) override;
    bool Destroy(Handle window) override;
    void SetCursorShape(std::optional<pc::SizingWindowSide> side) override;

private:
    bool IsOwn(Handle window) const { return window != 0 && window == handle_; }
    void ApplyLimits(pc::PixelSize size);

    SDL_Window* window_;
    SDL_Cursor* cursor_ = nullptr;
    Handle handle_;  // 0 once it is destroyed
    bool appearing_ = false;
    bool stays_behind_ = false;  // when it appears
    pc::PixelSize smallest_{1, 1};
};

}  // namespace client
