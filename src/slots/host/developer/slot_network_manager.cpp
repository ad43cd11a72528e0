#include "slots/host/developer/slot_network_manager.h"

#include "app/config/deployment.h"
#include "net/session/session_host.h"
#include "slots/host/play/my_info.h"

namespace slots {

using engine::Json;

void KRVSlotNetworkManager::OnCreated() {
    Component::OnCreated();
    client = &GetObject().Add<KRVSlotRestClient>();
}

void KRVSlotNetworkManager::Post(Json body, int retry, OnComplete onComplete) {
    const std::string address = app::DeploymentSetting("slots", "developer");
    if (address.empty() || !session::Host().Facts().test_build) {
        engine::LogWarning("This build has no development slot server");
        return onComplete({.ret = 1, .error = "no server"});
    }
    client->Post(address, body, std::move(onComplete), retry);
}

// What changes the play isn't sent twice.
void KRVSlotNetworkManager::Ask(const char* req, int32 slotID, Json body, With with, OnComplete onComplete) {
    body["req"] = req;
    body["slotid"] = slotID;
    if (with == With::Coins)
        body["coin"] = KRVSlotMyInfo::serverCoin != 0 ? KRVSlotMyInfo::serverCoin : KRVSlotMyInfo::Coin();
    const bool repeatable = body["req"] == "enter" || body["req"] == "bet";
    Post(std::move(body), repeatable ? KRVSlotRestClient::DEFAULT_RETRY : 0, std::move(onComplete));
}

// --- Signing in

void KRVSlotNetworkManager::Connect(std::function<void(bool, const KRVSlotClientResponse&)> onComplete) {
    if (isConnected) return;
    Login([this, onComplete](const KRVSlotClientResponse& login) {
        if (login.Done()) {
            isConnected = true;
            client->ClearDefaultMessages();
            return onComplete(true, login);
        }
        Register([this, onComplete](const KRVSlotClientResponse& registered) {
            registered.Done() ? Connect(onComplete) : onComplete(false, registered);
        });
    });
}

void KRVSlotNetworkManager::Login(OnComplete onComplete) {
    Post({{"req", "slot_login"}, {"device_id", KRVSlotMyInfo::UUID}, {"ver", ""}, {"store", 1}},
         KRVSlotRestClient::DEFAULT_RETRY, std::move(onComplete));
}

void KRVSlotNetworkManager::Register(OnComplete onComplete) {
    Post({{"req", "slot_register"}, {"device_id", KRVSlotMyInfo::UUID}}, KRVSlotRestClient::DEFAULT_RETRY,
         std::move(onComplete));
}

// --- Playing

void KRVSlotNetworkManager::GameEnter(int32 slotID, OnComplete onComplete) {
    Ask("enter", slotID, Json::object(), With::Nothing, std::move(onComplete));
}

void KRVSlotNetworkManager::GameBet(int32 slotID, int64 totalBet, OnComplete onComplete) {
    Ask("bet", slotID, {{"bet", totalBet}}, With::Nothing, std::move(onComplete));
}

void KRVSlotNetworkManager::GameSpin(int32 slotID, const std::string& buy, const std::vector<int32>& syms,
                                     int32 cheat, OnComplete onComplete) {
    Json body = Json::object();
    if (!buy.empty()) body["buy"] = buy;
    if (!syms.empty()) body["syms"] = syms;
    if (cheat >= 0) body["cheat"] = cheat;
    Ask("spin", slotID, std::move(body), With::Coins, std::move(onComplete));
}

void KRVSlotNetworkManager::GameChoice(int32 slotID, int32 choice, int32 cheat, OnComplete onComplete) {
    Json body{{"choice", choice}};
    if (cheat >= 0) body["cheat"] = cheat;
    Ask("choice", slotID, std::move(body), With::Coins, std::move(onComplete));
}

void KRVSlotNetworkManager::GameSpecial(int32 slotID, const std::string& act, int32 cheat,
                                        OnComplete onComplete) {
    Json body{{"act", act}};
    if (cheat >= 0) body["cheat"] = cheat;
    Ask("special", slotID, std::move(body), With::Coins, std::move(onComplete));
}

void KRVSlotNetworkManager::KenoSpecial(int32 slotID, const std::vector<int32>& extras,
                                        OnComplete onComplete) {
    Ask("special", slotID, {{"act", "pick"}, {"extras", extras}}, With::Coins, std::move(onComplete));
}

void KRVSlotNetworkManager::GameClear(int32 slotID, OnComplete onComplete) {
    Ask("clear", slotID, Json::object(), With::Nothing, std::move(onComplete));
}

}  // namespace slots
