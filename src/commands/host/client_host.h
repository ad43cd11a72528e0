#pragma once

#include "net/session/session_host.h"
#include "studio/singleton.h"

namespace commands {

// Tells the session who is asking, shows its notices, and leads the login on. It also opens the boxes that
// the layers below the popups want.
class ClientHost : public studio::QNMonoSingleton<ClientHost>,
                   public session::SessionHost,
                   public session::NoticeHost,
                   public session::LoginHost {
public:
    void OnCreated() override;
    void OnDestroyed() override;

    session::Role GetRole() const override;
    session::ClientFacts Facts() const override;
    std::string WebAddress(session::WebService service) const override;
    session::Position GetPosition() override { return {}; }  // switched off, as GPSManager says

    void ShowWait(double seconds, bool image) override;
    void HideWait() override;
    void ShowTableLimit() override;
    void ShowNoPosition() override;
    void ShowSlow() override;
    bool ShowError(packets::_e_lcs_err_t code) override;

    void OnLinkUp() override;
    void GoToIntro() override;
    void Reconnect() override;
    bool IsPlayerReading() override;
    void ForgetAccount(bool sign_out) override;
};

}  // namespace commands
