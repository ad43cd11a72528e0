#pragma once

#include "slots/host/developer/slot_rest_client.h"

namespace slots {

// Plays a machine at a developer's slot server, past the lobby. Only for test builds, and only where
// content/deployment.ini names that server.
class KRVSlotNetworkManager : public engine::Component {
public:
    using OnComplete = KRVSlotRestClient::OnComplete;

    // Signs this device in, and registers it first where that is needed.
    void Connect(std::function<void(bool success, const KRVSlotClientResponse& response)> onComplete);
    void Disconnect() { isConnected = false; }
    bool IsConnected() const { return isConnected; }

    void Login(OnComplete onComplete);
    void Register(OnComplete onComplete);
    void GameEnter(int32 slotID, OnComplete onComplete);
    void GameBet(int32 slotID, int64 totalBet, OnComplete onComplete);
    // A cheat asks for a result; below 0 there is none.
    void GameSpin(int32 slotID, const std::string& buy, const std::vector<int32>& syms, int32 cheat,
                  OnComplete onComplete);
    void GameChoice(int32 slotID, int32 choice, int32 cheat, OnComplete onComplete);
    void GameSpecial(int32 slotID, const std::string& act, int32 cheat, OnComplete onComplete);
    void KenoSpecial(int32 slotID, const std::vector<int32>& extras, OnComplete onComplete);
    void GameClear(int32 slotID, OnComplete onComplete);

    void OnCreated() override;

private:
    enum class With { Nothing, Coins };
    void Ask(const char* req, int32 slotID, engine::Json body, With with, OnComplete onComplete);
    void Post(engine::Json body, int retry, OnComplete onComplete);

    engine::Ref<KRVSlotRestClient> client;
    bool isConnected = false;
    EXPOSE(KRVSlotNetworkManager)
};

}  // namespace slots
