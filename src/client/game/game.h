#pragma once

#include <memory>
#include <string>

#include "client/game/phone_screen.h"
#include "client/game/stand_ins.h"
#include "engine/platform/web_view.h"
#include "ui/popup/popup_host.h"

namespace pc {
class Desktop;
class ProgramDesktop;
struct StartArguments;
}  // namespace pc

namespace client {

// Puts the game's layers together, before its first scene opens. Screens that are only looked at don't need
// it.
class Game : private ui::PopupHost {
public:
    // The server is an address like "127.0.0.1:8080", where everything is; without one, the deployment's.
    explicit Game(const std::string& server);
    // A process of the PC program: its lobby, or one of the windows. The desktop has this process's window.
    Game(const std::string& server, const pc::StartArguments& arguments, pc::Desktop& desktop);
    ~Game() override;

    static constexpr const char* kFirstScene = "Velmora_Start";  // of a phone
    const char* FirstScene() const;
    // Whoever played on this device is forgotten.
    static void ForgetPlayer();

private:
    void Join(const std::string& server);
    ui::SceneType Scene() const override;
    int OpenTables() const override;
    void RetryLogin() override;
    void AskForSign() override;
    void Reconnect() override;

    std::unique_ptr<pc::ProgramDesktop> desktop_;
    std::optional<PhoneScreen> phone_;
    std::optional<StandInStore> store_;  // these two against the sandbox only
    std::optional<StandInAds> ads_;
};

// Where nobody can look at a web page, its question is answered with yes.
class PagesUnseen : public engine::InPlaceOf<engine::WebView> {
public:
    void Show(const std::string& address, Listener listener) override;
    void Place(const engine::Rect&) override {}
    void Close() override {}
    bool Showing() override { return false; }
};

}  // namespace client
