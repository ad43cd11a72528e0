/*
 * Finds or creates the signal for an id, and holds the emitters that aren't templates but take
 * packets which the header merely declares. The packet headers are included here, so that users of
 * the signal manager needn't include them.
 */
#include "app/signal_manager.h"

#include "net/packets/game/hand.h"
#include "net/packets/game/play.h"
#include "net/packets/lobby/system/lobby.h"

namespace app {

studio::QNSignal& SignalManager::GetSignal(ESignal id) {
    // try_emplace builds a signal only when the id is new; later calls get the same one.
    return mSignalDic.try_emplace(id, packets::ToText(id), this).first->second;
}

void SignalManager::EmitStreamingHandInfo(int64_t gc_key, const packets::P_PCard_INFO& hand) {
    Emit(ESignal::StreamingHandInfo, "gckey", gc_key, "hand_Info", hand);
}

void SignalManager::EmitStreamingTimeInfo(int64_t gc_key, const packets::P_Time_INFO& time) {
    Emit(ESignal::StreamingTimeInfo, "gckey", gc_key, "time_Info", time);
}

void SignalManager::EmitUpdateLobbyButtonInfo(const packets::P_Lobby_Button_INFO& info) {
    Emit(ESignal::LobbyButtonInfo, "info", info);
}

void SignalManager::EmitUpdateLobbyNoticeInfo(const packets::P_Lobby_Notice_INFO& info) {
    Emit(ESignal::LobbyNoticeInfo, "info", info);
}

}  // namespace app
