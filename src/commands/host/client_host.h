#pragma once

#include "net/session/session_host.h"
#include "studio/singleton.h"

namespace commands {

// Stands between the session and the rest of the client, and opens the boxes that the layers below the popups
// want. This is the one of phones; the PC program's
// processes override what concerns their windows.
class ClientHost : public studio::QNMonoSingleton<ClientHost>, public session::SessionHost {
public:
    using int32 = packets::int32;
    using int64 = packets::int64;

    void OnCreated() override;
    void OnDestroyed() override { session::SetHost(nullptr); }

    session::Role GetRole() const override;
    session::ClientFacts Facts() const override;
    std::string WebAddress(session::WebService service) const override;
    session::Position GetPosition() override { return {}; }  // switched off, as GPSManager says

    void ShowWait(double seconds, bool image) override;
    void HideWait() override;

    void OnLinkUp() override;
    bool IsBlocked() override;
    void GoToIntro() override;
    void Reconnect() override;
    void ShowLoginElsewhere(std::function<void()> on_ok) override;
    void ForgetAccount(bool sign_out) override;

    bool ShowsResult(int32 table) override;
    void CloseTableView(int32 table) override;
    void OnTableMove(int64 gc_key) override;
    std::optional<int32> TableToReplace() override { return {}; }
    void ShowTableLimit() override;
    void ShowNoPosition() override;
    bool ShowError(packets::_e_lcs_err_t code) override;
    bool IsRegistered(int32 tournament) override;
    std::optional<session::ReEntry> TakeReEntry(int64 gc_key) override;
    void ForgetRegistrations() override;
    void BuyIntoPickAndGo(int32 option) override;
    void OnFolded(int64 gc_key) override;
    void OnHandShown(int64 gc_key) override;

    int64 WindowKey() const override { return 0; }
    void Relay(const packets::Packet&, int64) override {}
    packets::List<int32> WindowTableNumbers() override { return {}; }
    void OnLinkLost() override {}
    bool AskWindowToEnd(int64, bool) override { return false; }
    void CloseWindow(int64) override {}
    void OnReEntry(int64) override {}

private:
    // From the news of a login elsewhere until the intro or a new link. No reply will come, and an overlay
    // that waits for one would cover the news.
    bool sent_out_ = false;
};

}  // namespace commands
