/*
 * Reads and edits the settings as two JSON documents held by the GameSettingManager: a temporary
 * one that takes the changes and a saved one to compare it with. A change is written first and
 * announced through the SignalManager after that, so a listener that reads back finds the new
 * value. Sending hands over the whole temporary document, not just the members that differ.
 */
#include "settings/options/pending.h"

#include "app/game_setting_manager.h"
#include "app/signal_manager.h"
#include "engine/store/preferences.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/session/send.h"

namespace settings {
namespace {

app::GameSettingManager& Manager() { return *app::GameSettingManager::Instance(); }

// A missing key gives a value-initialised T, which is 0 for a number and an empty text for a
// string. So callers can't tell a missing member from a stored 0.
template <class T>
T Member(const engine::Json& document, std::string_view key) {
    T value{};
    if (const auto member = document.find(key); member != document.end()) engine::TakeJson(*member, value);
    return value;
}

}  // namespace

int PendingNumber(std::string_view key) { return Member<int>(Manager().GetTempSettingData(), key); }
std::string PendingText(std::string_view key) {
    return Member<std::string>(Manager().GetTempSettingData(), key);
}
int SavedNumber(std::string_view key) { return Member<int>(Manager().GetSettingData(), key); }

void Change(std::string_view key, int value) {
    Manager().SetTempSettingData(key, value);
    app::SignalManager::Instance()->EmitUpdateGameSetting();
}

void Change(std::string_view key, const std::string& value) {
    Manager().SetTempSettingData(key, value);
    app::SignalManager::Instance()->EmitUpdateGameSetting();
}

// Compares the contents, not whether something was touched: a member set from 1 to 0 and back to 1
// counts as unmodified.
bool IsModified() { return Manager().GetTempSettingData() != Manager().GetSettingData(); }

void Reset() {
    Manager().ResetTempSettingData();
    app::SignalManager::Instance()->EmitUpdateGameSetting();
}

// Each sign-in takes the language from the device. So the player's choice holds even if the request, or its
// answer, is lost with the link.
void Send() {
    if (PendingNumber("language") != SavedNumber("language"))
        engine::StoredPreferences().SetInteger("Global_IntroLanguage", PendingNumber("language"));
    packets::P_Setting_Change_REQ request;
    request.settingData = engine::JsonText(Manager().GetTempSettingData());
    session::Send(request);
}

}  // namespace settings
