#pragma once

#include <string>

#include "app/account/account_manager.h"
#include "net/packets/core/enumeration.h"

namespace app {

// The login, step by step. The numbers are not the order.
ENUM(LoginState, int, Unknown = 0, Start_Intro = 1, Download_Config = 2, Check_Config = 3, OrvaneInit = 4,
     WebCall_Config = 5, Check_WebConfig = 6, Check_AssetBundleVersion = 7, Download_AssetBundle = 8,
     LS_Connect = 9, LS_Reconnect = 10, LS_SendData = 11, LS_Login = 12, LS_Login_Complete = 13, SignUp = 14,
     Load_DataResource = 15, Change_LobbyScene = 16)

// What the replies of the lobby server ask of the login, which implements this and sets itself. Until then,
// and in programs without a login, nothing happens.
class LoginSteps {
public:
    virtual ~LoginSteps() = default;

    virtual void SetState(LoginState /*state*/) {}
    // From wherever the player is. Popups have been closed.
    virtual void GoToIntro() {}
    // Goes on only for testers while that maintenance lasts. Not once the player is in the lobby.
    virtual void CheckWhiteList(int32_t /*maintenance*/) {}

    // --- The intro screen, as long as it is there
    virtual bool HasIntro() const { return false; }
    // The ways to sign in, for a player who has to start over.
    virtual void ShowSignIn() {}
    virtual void SetLoginStepText(const std::string& /*text*/) {}
    virtual void SetLoginLoadingPercent(LoginState /*then*/, float /*percent*/) {}
    // Sends the login request for an account that the platform knows.
    virtual void LoginProcess(const std::string& /*player*/, const std::string& /*ticket*/,
                              AccountType /*type*/) {}
    // Sends the registration of such an account at the lobby server.
    virtual void SendRegisterAccount(const std::string& /*player*/, AccountType /*type*/,
                                     const std::string& /*email*/, const std::string& /*tracking_code*/) {}

    static LoginSteps& Current() { return *current_; }
    static void SetCurrent(LoginSteps* steps) { current_ = steps ? steps : &none_; }

private:
    static LoginSteps none_;
    static LoginSteps* current_;
};

inline LoginSteps LoginSteps::none_;
inline LoginSteps* LoginSteps::current_ = &LoginSteps::none_;

}  // namespace app
