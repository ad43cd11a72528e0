/*
 * Moves a table's key to the server of a given game type once a delay is over. Run doesn't look at
 * the clock itself, so IsPlayNow has to be asked first.
 */
#include "table/commands/move_table_command.h"

#include "app/config/game_config.h"
#include "app/real_time.h"
#include "net/session/network_manager.h"
#include "ui/popup/popup_manager.h"

namespace table {

using packets::_e_si_no;

MoveTableCommand::MoveTableCommand(int64 gcKey, _e_si_no siNumber, float delayTime)
    : mGCKey(gcKey), mSiNumber(siNumber), mStartTime(app::QNRealTime::time()), mDelayTime(delayTime) {}

// The comparison is strict: with a delay of 2 begun at 100, it turns true just after 102.
bool MoveTableCommand::IsPlayNow() const { return app::QNRealTime::time() - mStartTime > mDelayTime; }

void MoveTableCommand::Run() const {
    const app::GameConfig& config = app::GameConfig::Current();
    session::RelaySessions& sessions = session::NetworkManager::Instance()->tables;
    sessions.SetTableDataInfo(mGCKey, {._connectGameType = mSiNumber});
    if (mSiNumber == _e_si_no::HO_TOURNEY) sessions.RelayConnect(config.mtt_gsIp, config.mtt_gs_Port, mGCKey);
    // For other game types neither branch connects.
    if (mSiNumber == _e_si_no::HO_NORMAL)
        sessions.RelayConnect(config.mtt_gsIp, config.holdem_gs_Port, mGCKey);
    ui::PopupManager::Instance()->CloseAllMsgPopup();
}

}  // namespace table
