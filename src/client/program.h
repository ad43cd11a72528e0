#pragma once
#include <filesystem>
#include <memory>

#include "client/command_line/options.h"
#include "client/command_line/script.h"
#include "client/game/game.h"
#include "client/window.h"
#include "engine/ui/ui.h"
#include "pc/desktop/made_up_desktop.h"
#include "pc/window/start/start_arguments.h"

namespace client {

// The running client: its world, and the window if there is a display.
class Program {
public:
    // Throws std::runtime_error where no window can be had.
    explicit Program(const Options& options);
    ~Program();

    // It is one of the PC program's windows, which runs until the lobby or the player ends it.
    bool IsChild() const { return start_.role != app::MultiClientType::Lobby; }
    bool HasLostLobby() const;

    // The game, from its start.
    void Play();
    // The game goes to a screen by itself. Throws std::runtime_error if it doesn't get there.
    void PlayUntil(const std::string& screen);
    void OpenSlot(const std::string& machine);  // by its number, as a player who comes from the lobby
    // By the name of a scene, layout or class. False, after a message with the nearest names, when there is
    // no such screen.
    bool Open(const std::string& screen);
    // Until the player closes the window.
    void Run();
    void RunScript(const std::filesystem::path& file);  // throws ScriptError
    bool Shot(const std::filesystem::path& file);
    // One frame: as long as a real one, or a sixtieth of a second where nobody waits for it.
    void Frame();

private:
    void OpenWindow(engine::Vec2 size);
    pc::Desktop& MakeUpDesktop();

    const Options options_;
    pc::StartArguments start_;
    pc::MadeUpDesktop made_up_desktop_;  // the PC program's, without a display
    engine::World world_;
    engine::Ui ui_{world_};
    std::unique_ptr<Window> window_;  // none without a display
    std::unique_ptr<Game> game_;
    std::unique_ptr<PagesUnseen> pages_;
    bool in_real_time_;
    double last_frame_ = 0;  // when it began, and how long this thread had worked by then
    double worked_ = 0;
};

}  // namespace client
