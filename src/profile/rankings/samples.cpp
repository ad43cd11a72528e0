// Each screen with something in it, for those who draw it.
#include "commands/host/client_host.h"
#include "profile/rankings/boards/pub_popup.h"
#include "profile/rankings/history/history_popups.h"
#include "profile/rankings/standings/board_standings.h"
#include "profile/rankings/venues/pub_info_popup.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace rankings {
namespace {

// The week runs from a Monday's first second to the Sunday's last. ShowHead compares both ends
// with the current time, so the standings sample counts as running only while the clock lies
// within it.
constexpr const char *kSampleStart = "2026-05-11 00:00:00", *kSampleEnd = "2026-05-17 23:59:59";

// Both the popup and the part found below it are dereferenced at once, so a sample has to open its
// popup before it calls this.
template <class Part>
Part& PartOf(const ui::PopupKind& kind) {
    return *ui::PopupManager::Instance()->GetInstantiatePopup(kind)->GetObject().GetBelow<Part>(true);
}

// Used by two samples: twice in the list of periods, and once as the period whose details are
// open. Its rhno of 1 is the number that the rows of the history sample carry too.
packets::HISTORYLIST_Info SamplePeriod() {
    packets::HISTORYLIST_Info period;
    period.rhno = 1;
    period.title = "Tournaments of the week";
    period.start_time = kSampleStart;
    period.end_time = kSampleEnd;
    period.my_rank = 12;
    period.rank_type = 2;
    return period;
}

// The popup is opened first, then its page is handed the same board twice, so that two entries
// stand in the list without a reply from the server.
const ui::PopupSample boards_sample("PubPopup", [] {
    commands::ClientHost::Instance();  // the page asks, although nobody answers
    ui::ShowRankingListPopup(true, true, ui::enums::PubPopup::RANK_TOGGLE_TYPE::TOURNAMENT);
    packets::_s_general_ranking_info board;
    board.title = "Tournaments of the week";
    board.start_time = kSampleStart;
    board.end_time = kSampleEnd;
    board.special = true;
    board.status_type = packets::_e_ranking_status_type::_start_;
    board.first_nick_name = "Riverstone";
    board.first_score = 96'000;
    board.my_rank = 57;
    PartOf<Tournament_List_renew>(ui::PopupType::PubPopup).ShowBoards({board, board});
});

const ui::PopupSample standings_sample("TournamentInfoPopup_renew", [] {
    commands::ClientHost::Instance();
    ui::ShowRankingInfoPopup(1, 0);
    packets::P_GENERAL_Ranking_Info_RES reply;
    // The rank type decides about the rewards button: ShowHead hides it for _none_ and for the two
    // event types, so _mtt_ keeps it in view.
    reply.title = "Tournaments of the week";
    reply.rank_type = packets::_e_ranking_rank_type::_mtt_;
    reply.start_time = kSampleStart;
    reply.end_time = kSampleEnd;
    // Rank 7 is among the twenty rows below, so one of them is marked as the player's own.
    reply.my_rank = 7;
    // Whole-number division makes the scores fall with the rank: 96,000 for the first, 13,714 for
    // the seventh and 4,800 for the twentieth.
    for (packets::uint32 rank = 1; rank <= 20; ++rank)
        reply.rank_list.push_back(
            {.nick_name = "Player " + std::to_string(rank), .rank = rank, .score = 96'000 / rank});
    PartOf<BoardStandings>(ui::PopupType::RankingInfoPopup).ShowSample(reply);
});

const ui::PopupSample history_sample("RankHistoryPopup", [] {
    commands::ClientHost::Instance();
    ui::ShowRankHistoryPopup(2, 1, 0, "Tournaments of the week");
    packets::KRV_RANKING_HISTORYLIST_RES reply;
    reply.ranking_list = {SamplePeriod(), SamplePeriod()};
    // These rows refer to their period by rhno, so the 1 has to agree with SamplePeriod.
    for (int rank = 1; rank <= 3; ++rank) reply.rank_list.push_back({.rhno = 1, .rank = rank});
    PartOf<RankHistoryList>(ui::PopupType::RankHistoryPopup).ShowPeriods(reply);
});

const ui::PopupSample past_sample("RankHistoryInfoPopup", [] {
    const auto detail = std::make_shared<packets::KRV_RANKING_DETAIL_HISTORYLIST_RES>();
    // The same rank as in SamplePeriod, and within the twenty rows that follow.
    detail->my_rank = 12;
    detail->my_nickname = "Riverstone";
    for (int rank = 1; rank <= 20; ++rank)
        detail->list.push_back(
            {.rank = rank, .point = 96'000 / rank, .nickname = "Player " + std::to_string(rank)});
    ui::ShowRankHistoryInfoPopup(std::make_shared<packets::HISTORYLIST_Info>(SamplePeriod()), detail);
});

const ui::PopupSample result_sample("RankingRewardPopup", [] {
    // The braces fill the structure by position, so a change in the order of its members shifts
    // these values. The texts with bars are taken apart by ReadReward: "13|Sunday ticket|2" gives
    // currency 13, that name and the amount 2.
    ui::ShowRankingRewardPopup(std::make_shared<packets::_s_popuplist_info>(
        packets::_s_popuplist_info{packets::popuplist::ranking_board, 7, "Hold'em of the week",
                                   "11||100000000", "13|Sunday ticket|2", "15||250", ""}));
});

const ui::PopupSample venue_sample("PubInfoPopup", [] {
    packets::P_PUB_Place_Detail_Info_RES venue;
    venue.pub_user_no = 5;
    venue.pub_name = "The Lantern";
    venue.pub_addr = "3 Bridge Street";
    venue.phone = "02-555-1000";
    venue.introduction = "Two tables of hold'em every evening from six.";
    // Filled by position as well, with the same six values as the shares sample below.
    venue.rank_infos = {{1, "Week of 2026-05-11", VenueKind::place_week, 4, 1'234'567'890, 500'000}};
    ui::ShowPubInfoPopup(std::make_shared<packets::P_PUB_Place_Detail_Info_RES>(venue));
});

const ui::PopupSample shares_sample("PlaceRewardPopup", [] {
    commands::ClientHost::Instance();
    ui::ShowPlaceRewardPopup(
        std::make_shared<packets::_s_place_rank_detail_info>(packets::_s_place_rank_detail_info{
            1, "Week of 2026-05-11", VenueKind::place_week, 4, 1'234'567'890, 500'000}));
    // The shares go in after the popup is open, because PartOf looks for the part in the popup's
    // instance.
    PartOf<PlaceRewardPopup>(ui::PopupType::PlaceRewardPopup)
        .ShowShares({{1, 7, "Riverstone", 4'200, 250'000}, {2, 8, "Juniper", 3'100, 120'000}});
});

}  // namespace
}  // namespace rankings
