#include "app/last_played_game.h"

#include "app/player_keys.h"
#include "engine/store/preferences.h"
#include "net/packets/core/json.h"

namespace app {
namespace {

std::string LastPlayedGameKey() { return "LastPlayedGame" + PlayerKeys::userID; }
std::string LastPlayedSlotKey() { return "LastPlayedSlot" + PlayerKeys::userID; }
std::string OpenSlotKey() { return "OpenSlot" + PlayerKeys::userID; }

}  // namespace

void LastPlayedGameManager::SetLastPlayedGame(const LastPlayedGameInfo& game) {
    engine::StoredPreferences().SetText(LastPlayedGameKey(), packets::ToJsonText(game));
}

std::optional<LastPlayedGameInfo> LastPlayedGameManager::GetLastPlayedGame() const {
    const std::string text = engine::StoredPreferences().GetText(LastPlayedGameKey());
    const auto json = text.empty() ? std::nullopt : engine::ParseJson(text, LastPlayedGameKey());
    return json ? packets::FromJson<LastPlayedGameInfo>(*json) : std::nullopt;
}

void LastPlayedGameManager::SaveLastPlayedSlotGame(int slot) {
    engine::StoredPreferences().SetInteger(LastPlayedSlotKey(), slot);
}

int LastPlayedGameManager::LoadLastPlayedSlotGame() const {
    return engine::StoredPreferences().GetInteger(LastPlayedSlotKey(), -1);
}

void LastPlayedGameManager::SetOpenSlotGame(const std::string& title) {
    engine::StoredPreferences().SetText(OpenSlotKey(), title);
}

std::string LastPlayedGameManager::OpenSlotGame() const {
    return engine::StoredPreferences().GetText(OpenSlotKey());
}

}  // namespace app
