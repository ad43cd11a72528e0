#include "app/game_setting_manager.h"
#include "app/lives.h"
#include "platform_sdk/services/local_push_manager.h"
#include "studio/singleton.h"
#include "tournament/lists/source/list_source.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

// Signing out cancels the reminders of the player's tournaments, and the next sign-in says neither what they
// are called nor when they begin. So both lists of them are asked for.
class Reminders : public studio::QNMonoSingleton<Reminders> {
public:
    void SetAgain() {
        gold_.Load(ListType::My, false, true);
        chips_.Load(ListType::My, true, true);
    }

    void OnCreated() override {
        app::PlayerGone.Add(this, [this] {
            gold_.Close();
            chips_.Close();
            CancelCalls();
        });
    }

private:
    void Take(ListSource& list, bool complete) {
        constexpr double kNextTry = 30;
        const auto pushes = orvane::LocalPushManager::Instance();
        const auto settings = app::GameSettingManager::Instance();
        for (const mtt_list_totalInfo& entry : list.Entries())
            if (TournamentManager::Instance()->IsPlayingTournament(entry.data->tournament_id))
                pushes->SetTournamentLocalPush(entry.data->name, entry.data->tournament_id, entry.start_time,
                                               settings->IsNightNotification());
        const bool chips = list.ForPokerChips();
        list.Close();
        if (!complete) After(kNextTry, [&list, chips] { list.Load(ListType::My, chips, true); });
    }

    ListSource gold_{*this, [this](bool complete) { Take(gold_, complete); }};
    ListSource chips_{*this, [this](bool complete) { Take(chips_, complete); }};
    EXPOSE(Reminders)
};

const studio::Receiver set_again(SetRemindersAgain, [] { Reminders::Instance()->SetAgain(); });

}  // namespace
}  // namespace tournament
