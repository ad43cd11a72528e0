#pragma once

namespace ui {

enum class SceneType { Unknown = -1, Splash, Intro, Lobby, GameRoom, Tutorial, Slot, SlotEnd };

// What popups need from the layers above them. The program sets one at start; tests override what they watch.
class PopupHost {
public:
    virtual ~PopupHost() = default;

    virtual SceneType Scene() const { return SceneType::Lobby; }
    virtual void Quit();
    virtual int OpenTables() const { return 0; }  // they close with the program
    // Runs the current step of the login again.
    virtual void RetryLogin() {}
    // Asks the lobby server for anything, so that its answer hides the waiting overlay.
    virtual void AskForSign() {}
    // The server doesn't answer: logs in anew, by the popup that tells about it.
    virtual void Reconnect() {}
};

PopupHost& Host();
void SetPopupHost(PopupHost* host);  // null: the plain one

}  // namespace ui
