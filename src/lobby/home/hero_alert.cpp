/*
 * Shows one short message at a time, first the day's greeting and then a hint about the player's
 * grade, each for kSeconds. StartHeroAlert picks the greeting or the hint, and each runs as a
 * routine in its own slot. Both routines share the same objects, so initUI stops them and hides
 * everything before another message begins. The day on which each was last shown is kept in the
 * stored preferences.
 */
#include "lobby/home/hero_alert.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/game_ui_manager.h"
#include "app/signal_manager.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "engine/core/world.h"
#include "engine/store/preferences.h"
#include "lobby/home/lobby_base.h"

namespace lobby {
namespace {

constexpr double kSeconds = 10;

// By the device's own calendar, for each player.
bool IsFirstOnThisDate(const char* what) {
    const engine::UtcTime now = engine::FromTicksSinceYear1(engine::World::Get().clock.UtcTicks());
    const std::string today = engine::DateText(engine::ToLocal(now), "yyyy-MM-dd");
    // The user number is part of the key, so two players on one device each have their own day.
    const std::string key = what + std::to_string(app::AccountManager::Instance()->userNumber);
    engine::Preferences& preferences = engine::StoredPreferences();
    if (preferences.GetText(key) == today) return false;
    // Asking uses the day up: a second call with the same name returns false until the date
    // changes. Call it only when the message will really be shown.
    preferences.SetText(key, today);
    return true;
}

void ShowPart(const engine::Ref<engine::Object>& object, bool show) {
    if (object) object->SetActive(show);
}

}  // namespace

void HeroAlert::OnCreated() {
    engine::Terms::Changed().Add(this, &HeroAlert::WriteGreeting);
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateNickname, this, &HeroAlert::OnNickname);
}

void HeroAlert::WriteGreeting() {
    nicknameText->Set(app::FillTerm("lobby_greeting", app::AccountManager::Instance()->userName));
}

void HeroAlert::StartHeroAlert(bool isLoadedRakeInfo) {
    // A second call while a message stands would otherwise cut it short and, as the day is already
    // stored, not bring it back.
    if (nicknameCoroutine.Running() || rankChangeCoroutine.Running()) return;
    initUI();
    if (IsFirstOnThisDate("NicknameLastLogin"))
        nicknameCoroutine.Restart(*this, Greet(isLoadedRakeInfo));
    else
        rankChangeCoroutine.Restart(*this, StartRankRoutain());
}

void HeroAlert::initUI() {
    Clear(nicknameCoroutine);
    Clear(rankChangeCoroutine);
    for (const auto& object : {animRoot, nicknameObject, rankRoot, rankUpObject, rankDownObject})
        ShowPart(object, false);
}

engine::Routine HeroAlert::Greet(bool then_rank) {
    WriteGreeting();
    ShowPart(animRoot, true);
    ShowPart(nicknameObject, true);
    co_await engine::Seconds(kSeconds);
    initUI();
    // The hint starts only after initUI, which would otherwise stop it and hide its objects again.
    if (then_rank) rankChangeCoroutine.Restart(*this, StartRankRoutain());
}

void HeroAlert::StopNicknameRoutine() {
    // Without a running greeting nothing changes, so a hint that already stands isn't restarted.
    if (!nicknameCoroutine.Running()) return;
    initUI();
    rankChangeCoroutine.Restart(*this, StartRankRoutain());
}

HeroAlert::Rankstate HeroAlert::GetRankInfos() {
    const auto data = app::DataManager::Instance();
    const std::optional<engine::UtcTime> end = engine::ReadDate(data->MyRake_Info.end_dt);
    // With four days left, or an end date that can't be read, there is no hint. With two days left
    // the percentage decides: 80 and above is a rise, 30 and below a fall, and 31 to 79 gives
    // NONE.
    if (!end || *end - app::GetCurrentUTCTime() >= std::chrono::hours(3 * 24)) return Rankstate::NONE;
    const packets::int32 percent = data->GetRakebackGradePerNum();
    return percent > 79 ? Rankstate::RANK_UP : percent < 31 ? Rankstate::RANK_DOWN : Rankstate::NONE;
}

engine::Routine HeroAlert::StartRankRoutain() {
    const Rankstate state = GetRankInfos();
    // The state is tested first, so a day without a hint isn't marked as used and a later call can
    // still show one.
    if (state == Rankstate::NONE || !IsFirstOnThisDate("RankLastLogin")) co_return;
    ShowPart(rankRoot, true);
    ShowPart(state == Rankstate::RANK_UP ? rankUpObject : rankDownObject, true);
    ShowPart(animRoot, true);
    co_await engine::Seconds(kSeconds);
    initUI();
}

// To the profile's page about the grades.
void HeroAlert::OnClickRank() {
    const auto lobby = app::GameUIManager::Instance()->GetLobby<LobbyBase>();
    if (!lobby) return;
    lobby->OnClick_HeroButton(2);
    if (rankChangeCoroutine.Running()) initUI();
}

}  // namespace lobby
