/*
 * Supplies the window code with the program's settings, user number, tables and preferences. Each
 * call reads its source anew and nothing is cached here, so a change shows at the next question.
 */
#include "pc/lobby/frame/program_desktop.h"

#include "app/account/account_manager.h"
#include "app/game_setting_manager.h"
#include "app/streaming_mode.h"
#include "engine/store/preferences.h"
#include "pc/lobby/server/pc_lobby_network_manager.h"

namespace pc {

WindowSettings ProgramDesktop::Settings() const {
    const auto streaming = app::StreamingMode::Instance();  // none while the program quits
    // Without a streaming instance both streaming flags are false, and the other settings are
    // still filled in.
    return {.multiClientType = app::ProcessRole::multiClientType,
            .isLobbyHorizontal = app::ProcessRole::isLobbyHorizontal,
            .IsHorizontalMode = app::GameSettingManager::IsHorizontalMode(),
            .isStreamingMode = streaming && streaming->IsStreamingMode(),
            .isShowStreamingBar = streaming && streaming->IsShowStreamingBar()};
}

int64_t ProgramDesktop::UserNumber() const { return app::AccountManager::Instance()->userNumber; }

std::optional<std::vector<TableWindowEntry>> ProgramDesktop::TableWindows() const {
    const auto lobby = PCLobbyNetworkManager::Instance();
    // No value means that there is no lobby manager; an empty list means that there is one, but no
    // tables.
    if (!lobby) return std::nullopt;
    std::vector<TableWindowEntry> tables;
    // Slot windows are left out here, although LinkedDesktop handles them along with the tables.
    for (const auto& table : lobby->records.GetTableProcessList())
        tables.push_back({table->_displayNumber, table->_windowHandle});
    return tables;
}

int ProgramDesktop::GetInteger(std::string_view key) { return engine::StoredPreferences().GetInteger(key); }

void ProgramDesktop::SetInteger(std::string_view key, int value) {
    // An unchanged value causes no write to the store.
    if (GetInteger(key) != value) engine::StoredPreferences().SetInteger(key, value);
}

void ProgramDesktop::InOneStep(const std::function<void()>& change) {
    engine::StoredPreferences().InOneStep(change);
}

}  // namespace pc
