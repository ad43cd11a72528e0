/*
 * Turns the settings document into settings and back, and keeps a pending copy for screens to
 * edit. Load reads the known members, sets aside what it couldn't read and carries pending edits
 * over to the new state; GetSettingData puts the set-aside values back in. It also picks the card
 * faces for a table and repeats the jackpot request.
 */
#include "app/game_setting_manager.h"

#include "app/delegate_manager.h"
#include "app/game_kind.h"
#include "app/game_ui_manager.h"
#include "app/settings/setting_members.h"
#include "app/table_facts.h"
#include "engine/store/preferences.h"
#include "net/packets/lobby/ring/jackpots.h"
#include "net/session/send.h"

namespace app {
namespace {

using engine::Json;

Json Write(const GameSettings& settings) {
    Json document = Json::object();
    for (const SettingMember& member : SettingMember::All()) document[member.key] = member.write(settings);
    return document;
}

// Whether the client logs in by itself is remembered on the device, not in the document.
bool KeepsLogin() { return engine::StoredPreferences().GetInteger("PC_KeepLogin_Global") == 1; }

}  // namespace

bool GameSettingManager::Load(std::string_view text) {
    std::optional<Json> document = engine::ParseJson(text, "the settings document");
    if (!document || !document->is_object()) return false;

    // Both snapshots must come before the loop: one shows whether a setting changed, the other
    // tells the player's pending edits from values that were merely saved.
    const GameSettings before = *this;
    const Json saved_before = GetSettingData();
    bool changed = false;
    lacks_members_ = false;
    for (const SettingMember& member : SettingMember::All()) {
        const auto value = document->find(member.key);
        if (value == document->end()) {
            member.set_missing(*this);
            lacks_members_ = true;
        } else if (member.read(*this, *value)) {
            // What has been read is removed, so that the document ends up holding just unknown
            // members and those whose value couldn't be read.
            document->erase(value);
        }
        changed |= member.seen && member.write(*this) != member.write(before);
    }
    // The device's choice overrides whatever the document said about logging in.
    Set_AutoLogin(KeepsLogin());
    unread_ = std::move(*document);
    loaded_ = Write(*this);
    // Comes after unread_ and loaded_ are set, as it calls GetSettingData, which needs both.
    RebasePending(saved_before);

    if (auto tables = GameUIManager::Instance()->GetGameTableUI()) tables->RefreshInGameOption(changed);
    DelegateManager::Instance()->Emit(eDelegateEnum::UpdateGameSetting);
    return true;
}

Json GameSettingManager::GetSettingData() {
    Set_AutoLogin(KeepsLogin());
    Json document = Write(*this);
    for (const auto& [key, value] : unread_.items()) {
        // A member whose value couldn't be read goes back as it came, unless the setting has
        // changed since. If it stood at 3 after loading and still does, the server's own value is
        // written; if it is 4 now, 4 is.
        const bool changed_since = document.contains(key) && document[key] != loaded_[key];
        if (!changed_since) document[key] = value;
    }
    return document;
}

Json GameSettingManager::GetBettingSettingData() const {
    Json document = Json::object();
    for (const SettingMember& member : SettingMember::All())
        if (member.bet) document[member.key] = member.write(*this);
    return document;
}

Json GameSettingManager::Make_Setting_jsonData(bool notification, bool at_night, bool by_sms) {
    Json document = GetSettingData();
    document["notification"] = int(notification);
    document["nightnotification"] = int(at_night);
    document["smsnotification"] = int(by_sms);
    return document;
}

// What the player was about to change stays so; all else is as in the new document. Saving the pending copy
// can't bring back old values then, which another window or device has replaced meanwhile.
void GameSettingManager::RebasePending(const Json& saved_before) {
    // The new state takes the place of the pending copy, and the old copy is searched for edits.
    const Json edited = std::exchange(tempSettingJsonData, GetSettingData());
    for (const auto& [key, value] : edited.items()) {
        const auto saved = saved_before.find(key);
        // With 1 saved, 2 pending and 3 in the new document, 2 stays pending. Had the pending
        // value been 1, it would be no edit, and 3 would stand.
        if (saved != saved_before.end() && *saved != value) SetPending(key, value);
    }
}

void GameSettingManager::SetPending(std::string_view key, Json value) {
    const auto member = tempSettingJsonData.find(key);
    if (member != tempSettingJsonData.end()) *member = std::move(value);
}

Variation GameSettingManager::GetCardSettingByGCKey(int64_t gc_key) const {
    const auto table = AskTable(gc_key);
    if (!table) return GetCardSetting();

    const bool omaha = IsPLOGame(table->game);
    if (!IsTounamentGame(table->game)) {
        if (IsAOFGame(table->game)) return GetCard_ASetting();
        return omaha ? GetCard_OSetting() : GetCardSetting();
    }
    // Bounty is asked before the kind of tournament, so a bounty sng_game gets the bounty faces.
    if (table->bounty) return omaha ? GetCard_TOBSetting() : GetCard_T_BSetting();
    if (omaha) return GetCard_TOSetting();
    switch (table->tour_type) {
        case packets::tour::_e_tour_type::sng_game:
            return GetCard_SSetting();
        case packets::tour::_e_tour_type::png_game:
            return GetCard_PSetting();
        default:
            return GetCard_TSetting();
    }
}

void GameSettingManager::StartRepeatAOFPrizeUpdate() {
    // Stopping first keeps a second start from leaving two requests running. Both methods must use
    // the same name, as the calls are cancelled by it.
    StopRepeatAOFPrizeUpdate();
    Every(
        30, [] { session::Send(packets::P_RingGame_Jackpot_Prize_Info_REQ{}); }, engine::CallClock::Real,
        "Scheduler_UpdateAOFJackpotPrize");
}

void GameSettingManager::StopRepeatAOFPrizeUpdate() { CancelCalls("Scheduler_UpdateAOFJackpotPrize"); }

}  // namespace app
