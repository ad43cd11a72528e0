#pragma once

#include <string>

#include "app/config/form_post.h"
#include "engine/core/component.h"
#include "engine/http/http.h"
#include "studio/hook.h"

namespace app {

// Shows a message that runs across the lobby also in the PC program's other windows, which cover it.
inline studio::Hook<void(const std::string& text)> TellWindows{"PCLobbyNetworkManager.TellWindows"};

// Learns where the client has to connect, and whether it may: from a file, and then from the configuration
// service. The login manager starts its steps; each ends with the next state of the login, or with something
// that the player has to answer.
class LoginController : public engine::Component {
public:
    void DoDownloadGameConfig();
    void DoGetWebConfig_Sync();
    void CallWebConfig_async();
    // A lost server may have moved. Then it is connected to at its new address.
    void LookForServer();

    // The server announces a maintenance to those who play.
    void CheckWhiteList(int maintenance) { AskMaintenanceNotice(maintenance, nullptr); }
    // The shop sold something that there is no more: its list is an old one.
    void CheckRPShop(int version);

private:
    // Where and for whom the service is.
    void AskWebConfig(FormHandler handler);
    void OnWebConfig(const FormReply& reply);
    void OnRefused();
    engine::Routine TryAgain();
    void CheckConfig();
    void AskMaintenanceNotice(int maintenance, engine::Component* login_step);
    void OnMaintenanceNotice(const FormReply& reply, bool in_login);
    void ShowMaintenance(const std::string& message, bool in_login);
    void CallCheckAppVersion();

    // Lists that the device keeps.
    void OnListVersions(const FormReply& reply);
    void GoOnWithLists();
    void CheckBubble(int version);
    void ParseBubbleString();
    void CheckLocalize(int version);
    void ParseLocalizeCSV();

    int testCount = 0;  // refusals so far
    engine::RoutineSlot trying_again_;
    int _maintenanceNum = 0;
    std::string _maintenanceStart;
    std::string _maintenanceEnd;
    std::string _recommand_version;
    std::string _force_version;
    EXPOSE(LoginController)
};

}  // namespace app
