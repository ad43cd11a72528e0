#pragma once

#include <string>
#include <string_view>

#include "app/settings/game_settings.h"
#include "studio/singleton.h"

namespace app {

// The player's settings, which the lobby server keeps as one JSON document. Read them here:
//
//     if (GameSettingManager::Instance()->IsVibration()) ...
//
// Screens change a pending copy and send its text. The server's answer brings the new document, and that is
// loaded. Members that this version doesn't know, or can't read, go back to the server as they came.
class GameSettingManager : public studio::QNMonoSingleton<GameSettingManager>, public GameSettings {
public:
    // False, with all settings as they were, when the text is no document. What is missing in an older one
    // has its default.
    bool Load(std::string_view document);
    // The last document was an older one: the server should get a complete one.
    bool LacksMembers() const { return lacks_members_; }

    // All members, always in the same order.
    engine::Json GetSettingData();
    engine::Json GetBettingSettingData() const;  // those of the bet presets alone
    // All members, with the player's consent to be notified.
    engine::Json Make_Setting_jsonData(bool notification, bool at_night, bool by_sms);

    // --- The pending copy
    void ResetTempSettingData() { tempSettingJsonData = GetSettingData(); }
    const engine::Json& GetTempSettingData() const { return tempSettingJsonData; }
    // Only members that it has; others are ignored.
    void SetTempSettingData(std::string_view key, int value) { SetPending(key, value); }
    void SetTempSettingData(std::string_view key, std::string_view value) {
        SetPending(key, std::string(value));
    }

    // The card faces of that table; those of ring games when it isn't open.
    Variation GetCardSettingByGCKey(int64_t gc_key) const;

    // Always so in this version.
    static constexpr bool IsOuts() { return true; }
    static constexpr bool IsHorizontalMode() { return false; }

    // Asks every 30 s for the jackpot that the lobby shows.
    void StartRepeatAOFPrizeUpdate();
    void StopRepeatAOFPrizeUpdate();

    void OnCreated() override { ResetTempSettingData(); }

private:
    void RebasePending(const engine::Json& saved_before);
    void SetPending(std::string_view key, engine::Json value);

    bool lacks_members_ = false;
    engine::Json loaded_ = engine::Json::object();  // our members as they were then
    engine::Json unread_ = engine::Json::object();  // what the last document had that means nothing to us
    engine::Json tempSettingJsonData = engine::Json::object();
};

}  // namespace app
