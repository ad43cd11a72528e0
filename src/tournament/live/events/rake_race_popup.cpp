#include "tournament/live/events/leader_board_popup.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"

namespace tournament {
namespace {

// The leader board of the running rake race, for the stakes of the table at which it is opened.
class RakeRacePopup : public TournamentLeaderBoardPopup {
public:
    void Show(LeaderBoard board) override {
        const bool known = board.stakes >= 1 && board.stakes <= 4;
        _textLevel->SetTerm("rakerace_stakes_group" + (known ? std::to_string(board.stakes) : "_none"));
        TournamentLeaderBoardPopup::Show(std::move(board));
    }

protected:
    engine::Routine Ask(std::function<void(LeaderBoard)> done) override {
        return DoGetRakeRace(TournamentManager::Instance()->GetExistRakeRaceEventNo(),
                             int(GetParam().GetLong("sb")), std::move(done));
    }

private:
    engine::Ref<engine::Text> _textLevel;
    EXPOSE(RakeRacePopup, _textLevel)
};

const ui::PopupClass<RakeRacePopup> rake_race_row(ui::PopupType::RakeRace);

}  // namespace
}  // namespace tournament
