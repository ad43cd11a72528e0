/*
 * Records each hand once and shares that record between the table's own list and the histories of
 * its players. BeforeResult makes it and AfterResult sends it to the clients at the table, each in
 * the version for its user. OnList later supplies the hands that a client lacks.
 */
#include "sandbox/server/world.h"
#include "sandbox/table/history/played_games.h"
#include "sandbox/table/poker_table.h"

// The last hands of a table. Each also goes into the lobby's history of the users who played it.
namespace sandbox {
namespace {

using namespace packets;

class HandHistory : public Feature {
public:
    using Feature::Feature;

    // As a feature of order Rest this comes after care, insurance and bingo, so their payments and
    // notes are in the record.
    void BeforeResult(HandInPlay& play) override {
        const HandSetting setting{play.number(),
                                  table_.world().clock.Utc(),
                                  table_.number(),
                                  table_.Name(),
                                  table_.option()._si_no,
                                  table_.currency(),
                                  table_.stakes,
                                  table_.dealer(),
                                  table_.TournamentNumber()};
        const auto hand = std::make_shared<PlayedHand>(setting, play.hand(), play.deeds(), play.notes);
        // These values come from the seats and not from the hand. They are filled in before the
        // record is shared.
        for (PlayedHand::Player& player : hand->players) {
            player.user = play.SeatOf(player).user;
            player.shown = play.LiesOpen(player);
            player.care = play.SeatOf(player).care;
        }
        for (const Hand::Player& player : play.hand().Players())
            if (!play.SeatOf(player).house) FileHand(*play.SeatOf(player).user, hand);
        // One hand is added at a time, so dropping one here keeps the list at its limit.
        if (hands_.size() == PokerTable::kHandsOfHistory) hands_.pop_front();
        hands_.push_back(hand);
    }

    void AfterResult(HandInPlay&) override {
        for (const Ring::Client& client : table_.ring().clients) {
            P_Hnd_Hst_Stage_End_Info info;
            // The last entry is the hand just played, which BeforeResult has added.
            info.data = TableLogOf(*hands_.back(), client.watcher->user);
            client.watcher->Send(info);
        }
    }

    // The request names the hands that the client has. Its popup opens with the last push, so there is one.
    void OnList(Watcher& watcher, const P_Hnd_Hst_List_REQ& request) {
        Respond(watcher, P_Hnd_Hst_List_RES());
        P_Hnd_Hst_List_INFO info;
        for (const auto& hand : hands_) {
            if (std::ranges::count(request.stage_no_list, hand->number) > 0) continue;
            // Each hand is held back until the next is found. If 5, 6 and 7 are lacking, 6
            // releases 5, 7 releases 6, and 7 itself goes out below with the end mark. If none is
            // lacking, an empty message carries the mark.
            if (info.data.stage_no != 0) watcher.Send(info);
            info.data = TableLogOf(*hand, watcher.user);
        }
        info.isListEnd = true;
        watcher.Send(info);
    }

private:
    std::deque<std::shared_ptr<const PlayedHand>> hands_;
};

const FeatureKind hand_history_kind(FeatureOrder::Rest, Games::All, MakeFeature<HandHistory>);
const Answers<PokerTable, Watcher> hand_history_rows{AnswerBy(&HandHistory::OnList)};

}  // namespace
}  // namespace sandbox
