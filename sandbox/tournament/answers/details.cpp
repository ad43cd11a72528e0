// A scheduled tournament's description and live figures: in the lobby's two forms, and for a player in it.
#include "net/packets/lobby/tournament/details.h"

#include "sandbox/tournament/answers/in_language.h"
#include "sandbox/tournament/answers/pages.h"
#include "sandbox/tournament/answers/records.h"

namespace sandbox {
namespace {

using namespace packets;

// The three forms name most of their fields alike.
template <class Record>
Record CommonTerms(const Tournament& tournament) {
    // The fields set here have to exist under these names in each Record the template is used
    // with, or it doesn't compile. What a form names differently is set by its own function below.
    const TournamentTerms& terms = tournament.terms;
    Record record;
    record.time_start_reg = int32(tournament.OpensAt());
    record.lr_type = LateKind(tournament);
    record.lr_time = LateSeconds(tournament);
    record.break_time_start_minute = kBreakAtMinute;
    record.break_time_interval_minute = kBreakMinutes;
    record.re_entry_cnt = terms.re_entries;
    record.rebuyin_cnt = terms.rebuys;
    // Without rebuys both the chips and the price are sent as 0. With them a rebuy is shown as the
    // starting stack for one more buy-in, and the fee isn't counted in.
    record.rebuy_chips = terms.rebuys ? terms.chips : 0;
    record.rebuyin_gold = terms.rebuys ? terms.buy_in : 0;
    record.addon_cnt = terms.add_ons;
    record.addon_chips = terms.add_ons ? terms.AddOnChips() : 0;
    record.addon_gold = terms.add_ons ? terms.buy_in : 0;
    record.is_bubble_protection = terms.bubble_protection;
    record.is_multi_day_tour = terms.HasStages();
    // back() on an empty list is undefined, so HasStages() has to hold before the last stage's
    // number is read. A tournament without stages sends 0.
    record.step_no = terms.HasStages() ? tournament.stages.back()->number : 0;
    record.tournament_memo = terms.memo;
    return record;
}

// Adds to CommonTerms what the two lobby forms share. The form for a player inside calls its name
// field differently, so PlayersTerms starts from CommonTerms instead.
template <class Record>
Record LobbyTerms(const Tournament& tournament) {
    const TournamentTerms& terms = tournament.terms;
    auto record = CommonTerms<Record>(tournament);
    record.tournament_name = terms.name;
    record.starting_chips = terms.chips;
    record.game_type = int32(terms.Game());
    record.buyin = terms.buy_in;
    record.buyin_fee = terms.fee;
    record.min_player = terms.min_players;
    record.max_player = terms.max_players;
    record.lr_bi_type = uint8(terms.late_levels);
    // A nonzero stop level marks a first-day stage, as in StageDepth, while the final is told by
    // being open to qualified players.
    record.is_multi_day_buyin = terms.stop_level != 0;
    record.is_multi_day_final = terms.pay == TournamentTerms::Pay::Qualified;
    return record;
}

// Blinds and level are both taken from the current Level(), so a push never shows the blinds of
// one level beside the number of another.
template <class Record>
Record CommonFigures(const Tournament& tournament) {
    const Blinds blinds = BlindsAt(tournament.Level());
    Record record;
    record.state = tournament.state();
    record.remain_user_cnt = tournament.Remaining();
    record.join_user_cnt = int32(tournament.entries().size());
    record.Current_Level = tournament.Level();
    record.cur_blind_SB = blinds.small;
    record.cur_blind_BB = blinds.big;
    record.cur_blind_ANTE = blinds.ante;
    return record;
}

template <class Record>
Record LobbyFigures(const Tournament& tournament) {
    auto record = CommonFigures<Record>(tournament);
    record.end_time = int32(tournament.end());
    record.prize_pool = tournament.Pool();
    record.bounty_prize_pool = tournament.BountyPool();
    record.is_p_bounty = tournament.terms.bounty;
    return record;
}

// These figures go out twice: inside the first reply, through NewerTerms, and alone in each later
// push.
_s_mtt_krv_lobby_detail_update_data NewerFigures(const Tournament& tournament) {
    auto figures = LobbyFigures<_s_mtt_krv_lobby_detail_update_data>(tournament);
    // Here Blinds_up is the time left in the level. OlderFigures fills its field of the same name
    // with the full length of a level, so the two can't share this line.
    figures.Blinds_up = tournament.SecondsToNextLevel();
    SetPrizeTickets(figures, tournament);
    return figures;
}

_s_mtt_krv_lobby_detail_base_data NewerTerms(const Tournament& tournament) {
    auto data = LobbyTerms<_s_mtt_krv_lobby_detail_base_data>(tournament);
    // InLanguageOf reaches these nested figures through the name update_data, so NewerDetail needs
    // just one call for the whole record.
    data.update_data = NewerFigures(tournament);
    data.start_time = int32(tournament.start());
    data.last_level = kLastLevel;
    data.level_1_bb = BlindsAt(1).big;
    data.is_holdem_pub = tournament.terms.pay == TournamentTerms::Pay::NamedTicket;
    data.buyin_ticket_name = TicketName(tournament.terms.ticket);
    data.d_buyin_yn = tournament.terms.double_entry;
    data.mtt_sit_out_block_lv = tournament.terms.sit_out_level;
    data.mtt_sit_out_block_cnt = kHandsToSitOut;
    return data;
}

P_MTT_Lobby_Detail_Update_Data OlderFigures(const Tournament& tournament) {
    auto figures = LobbyFigures<P_MTT_Lobby_Detail_Update_Data>(tournament);
    figures.Blinds_up = LevelSeconds(tournament.terms);
    // Only a running tournament is asked about a break; before the start and after the end the
    // answer is false.
    figures.break_time_yn = tournament.IsRunning() && IsBreak(tournament.terms, tournament.now());
    figures.buyins = tournament.BuyIns();
    SetStacks(figures, tournament);
    // Until there is a winner the pointer is null, and both fields keep their defaults.
    if (const Entry* winner = tournament.Winner()) {
        figures.winner_name = winner->user->nickname;
        figures.winner_img = winner->user->picture;
    }
    return figures;
}

// Holds the description alone. Unlike the newer form, the reply has a separate field for the
// figures, which OlderDetail fills.
P_MTT_Lobby_Detail_Data OlderTerms(const Tournament& tournament) {
    const TournamentTerms& terms = tournament.terms;
    auto data = LobbyTerms<P_MTT_Lobby_Detail_Data>(tournament);
    data.tour_no = tournament.number;
    data.time_start = int32(tournament.start());
    data.Late_Reg = terms.late_levels > 0;
    data.table_type = terms.seats;
    data.Game_Speed = terms.speed;
    // This form carries the two limits under two names each: CommonTerms has already set
    // re_entry_cnt and rebuyin_cnt from the same terms, so a change to one has to be made to the
    // other.
    data.re_entry = terms.re_entries;
    data.rebuy_cnt = terms.rebuys;
    data.break_time = true;
    data.rebuyin_enable = terms.rebuys > 0;
    data.addon_enable = terms.add_ons > 0;
    return data;
}

P_MTT_InGame_Detail_Update_Data PlayersFigures(const Tournament& tournament, const User& user) {
    auto figures = CommonFigures<P_MTT_InGame_Detail_Update_Data>(tournament);
    // The blinds after the current ones: at level 4 these are the blinds of level 5, due when
    // next_levelUP_time has run out.
    const Blinds next = BlindsAt(tournament.Level() + 1);
    figures.next_levelUP_time = tournament.SecondsToNextLevel();
    figures.next_blind_SB = next.small;
    figures.next_blind_BB = next.big;
    figures.next_blind_ANTE = next.ante;
    // Comes out as 0 for a user whom the ranking doesn't list, because RankOf finds no entry to
    // match.
    figures.my_position = RankOf(tournament, user);
    figures.total_buyin_cnt = tournament.BuyIns();
    figures.time_end = int32(tournament.end());
    SetStacks(figures, tournament);
    return figures;
}

P_MTT_InGame_Detail_Data PlayersTerms(const Tournament& tournament) {
    const TournamentTerms& terms = tournament.terms;
    auto data = CommonTerms<P_MTT_InGame_Detail_Data>(tournament);
    data.tour_no = tournament.number;
    data.name = terms.name;
    data.time_start = int32(tournament.start());
    data.lr_bi_value = uint8(terms.late_levels);
    data.rebuyin_enable = terms.rebuys > 0;
    data.addon_enable = terms.add_ons > 0;
    data.tag_data = terms.tags;
    return data;
}

void NewerDetail(User& user, const P_MTT_KRV_Detail_Info_REQ& request) {
    auto [reply, tournament] = ReplyAbout<P_MTT_KRV_Detail_Info_RES>(user, request);
    // The refusal already carries its error code from ReplyAbout. Leaving here also keeps a page
    // that is already open, as the views are ended further down.
    if (!tournament) return user.Send(reply);
    reply.data = InLanguageOf(user, NewerTerms(*tournament));
    user.Send(reply);
    // Its pushes name no tournament, so a client can follow only one.
    Views::EndAll<P_MTT_KRV_Detail_Change_INFO>(user);
    // Starts after the reply is sent, so the description comes before its changes. Pushes carry
    // figures only, and these are translated anew each time.
    KeepPushing<P_MTT_KRV_Detail_Change_INFO>(user, request,
                                              [](auto& push, const Tournament& now, auto&, User& reader) {
                                                  push.data = InLanguageOf(reader, NewerFigures(now));
                                              });
}

void OlderDetail(User& user, const P_MTT_Detail_Info_REQ& request) {
    auto [reply, tournament] = ReplyAbout<P_MTT_Detail_Info_RES>(user, request);
    if (!tournament) return user.Send(reply);
    reply.detailData = InLanguageOf(user, OlderTerms(*tournament));
    reply.detail_updateData = OlderFigures(*tournament);
    user.Send(reply);
    // No other view is ended here. Views are started under the tournament's number, and EndOfPage
    // ends just the one that the request names.
    KeepPushing<P_MTT_Detail_Change_INFO>(user, request, [](auto& push, const Tournament& now, auto&...) {
        push.detailChange = OlderFigures(now);
    });
}

void PlayersDetail(User& user, const P_MTT_InGame_Info_REQ& request) {
    auto [reply, tournament] = ReplyAbout<P_MTT_InGame_Info_RES>(user, request);
    if (!tournament) return user.Send(reply);
    reply.InGame_Detail_Info = InLanguageOf(user, PlayersTerms(*tournament));
    reply.InGame_Detail_update_Info = PlayersFigures(*tournament, user);
    user.Send(reply);
    // The rank belongs to one player, so the filler needs the user as well as the tournament. It
    // holds a reference, so the user has to outlive the view.
    KeepPushing<P_MTT_InGame_Change_INFO>(user, request,
                                          [&user](auto& push, const Tournament& now, auto&...) {
                                              push.InGame_Detail_update_Info = PlayersFigures(now, user);
                                          });
}

// Nothing in this file reads the object: constructing it at start-up is what puts the rows to use.
// For a page to stop, the push type in its end row has to be the one its handler starts.
const Answers<User> details_rows{
    Answer<P_MTT_KRV_Detail_Info_REQ>(NewerDetail),
    // Clients name no tournament in it.
    Answer<P_MTT_KRV_Detail_Info_End_REQ>([](User& user, const P_MTT_KRV_Detail_Info_End_REQ& request) {
        Views::EndAll<P_MTT_KRV_Detail_Change_INFO>(user);
        return Echo<P_MTT_KRV_Detail_Info_End_RES>(request);
    }),
    Answer<P_MTT_Detail_Info_REQ>(OlderDetail),
    EndOfPage<P_MTT_Detail_Info_End_REQ, P_MTT_Detail_Info_End_RES, P_MTT_Detail_Change_INFO>(),
    Answer<P_MTT_InGame_Info_REQ>(PlayersDetail),
    EndOfPage<P_MTT_InGame_Info_End_REQ, P_MTT_InGame_Info_End_RES, P_MTT_InGame_Change_INFO>(),
};

}  // namespace
}  // namespace sandbox
