#pragma once

#include <map>
#include <string>

#include "app/lives.h"
#include "net/packets/core/types.h"
#include "studio/hook.h"
#include "studio/singleton.h"

namespace social {

// What the player has begun to write to somebody, until it is sent.
class Drafts : public studio::QNMonoSingleton<Drafts> {
public:
    std::map<packets::int64, std::string> to;  // by the partner's number

    void OnCreated() override {
        app::PlayerGone.Add(this, [this] { to.clear(); });
    }

private:
    EXPOSE(Drafts)
};

// From a table's window of the PC program, which may end before the message is sent.
inline studio::Hook<void(packets::int64 partner, const std::string& text)> TellLobbyOfDraft{
    "PCTableNetworkManager.Draft"};

}  // namespace social
