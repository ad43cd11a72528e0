/*
 * Turns kinds of games, missions, rake-back rewards and states of lists into texts and images.
 * Small tables pair a value with the key of a term, and the term gives the words, or the name of
 * the image, in the player's language. Functions that take a Text or Image change it in place, and
 * may leave it as it was for a value they don't know; the others return their result. Nothing is
 * kept between calls.
 */
#include "app/text/game_labels.h"

#include "app/game_kind.h"
#include "app/palette.h"
#include "app/text/amounts.h"
#include "app/text/hands.h"
#include "app/text/term.h"
#include "engine/data/numbers.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/shared/rewards.h"

namespace app {
namespace {

using engine::Terms;
using packets::tour::_e_tour_type;

bool IsOneOf(_e_si_no game, _e_si_no one, _e_si_no other) { return game == one || game == other; }

// The name of the hand, the sums and the counts that a mission's text speaks of.
std::string Property(char kind, int64 value) {
    // 'H' takes the value as the number of a hand and 'G' as gold, which DisplayChipText expects
    // in hundredths. Any other letter prints a plain count with separators: 1234 is "1,234".
    if (kind == 'H') return GetHandString(int(value));
    return kind == 'G' ? DisplayChipText(value, MoneyType::Gold) : engine::NumberText(value, "#,0");
}

struct Mission {
    int32 number;
    const char* term;
    // One letter for each of the three properties, in their order, read by Property. It takes
    // exactly three, as GetMissionString reads all of them: in "HNG" the first is a hand, the
    // second a count, the third gold.
    const char* properties;  // hand, gold or number
};
// Missions may share a term, as 1001 and 1021 do, but a number should stand here once: the search
// stops at the first match.
constexpr Mission kMissions[] = {
    {1001, "krv_mission_count_play", "NNN"},       {1002, "krv_mission_count_win", "NNN"},
    {1003, "krv_mission_take_hands", "HNN"},       {1004, "krv_mission_gold_win", "GNN"},
    {1005, "krv_mission_gold_collect", "GNN"},     {1006, "krv_mission_take_fantasy", "NNN"},
    {1011, "krv_mission_count_play_buyin", "NGN"}, {1012, "krv_mission_count_win_buyin", "NGN"},
    {1013, "krv_mission_take_hands_buyin", "HNG"}, {1014, "krv_mission_gold_win_buyin", "GGN"},
    {1021, "krv_mission_count_play", "NNN"},       {1022, "krv_mission_count_win_mtt", "NNN"},
    {1031, "krv_mission_count_play_buyin", "NGN"}, {1032, "krv_mission_count_win_mtt_buyin", "NGN"},
    {1041, "krv_mission_count_play_limit", "NNN"}, {1042, "krv_mission_count_win_mtt_limit", "NNN"},
    {1051, "krv_mission_count_watch", "NNN"},      {1052, "krv_mission_count_commnet", "NNN"},
    {1053, "krv_mission_count_like", "NNN"},       {1061, "krv_mission_count_total", "NNN"},
    {1071, "krv_mission_count_play_buyin", "NGN"}, {1072, "krv_mission_count_win_mtt_buyin", "NGN"},
};

// States that show a line in place of the list. INIT and COMPLETE hide the text and are dealt with
// in SetState_Loading before this is searched.
constexpr struct {
    LOADING_STATE state;
    const char* term;
} kListStates[] = {
    {LOADING_STATE::LOADING, "common_data_loading"},
    {LOADING_STATE::MTT_NOLIST, "storagebox_nonetournament"},
    {LOADING_STATE::RINGGAME_NOLIST, "no_activate_table"},
    {LOADING_STATE::SLOT_NOLIST, "no_slot_list"},
    {LOADING_STATE::RANKING_NOLIST, "rankingboard_not_list"},
    {LOADING_STATE::RANKING_HISTORY_NOLIST, "common_rank_unhistory"},
    {LOADING_STATE::RANKING_NOINFO, "ranking_noinforank"},
    {LOADING_STATE::EVENT_NOLIST, "tournament_notournament"},
    {LOADING_STATE::EVENT_HISTORY_NOLIST, "common_unmass_complete"},
    {LOADING_STATE::NEWS_NOLIST, "no_news_alert"},
    {LOADING_STATE::TV_NOLIST, "krv_tv_no_list_msg"},
};

}  // namespace

// --- Games

std::string GetGameTypeString(packets::_e_game_limit limit) {
    // The limit stands for the game here: pot limit is told as PLO and no limit as NLH. Any other
    // limit gives an empty text.
    if (limit == packets::_e_game_limit::pot_limit) return Terms::Text("common_plo");
    return limit == packets::_e_game_limit::no_limit ? Terms::Text("common_nlh") : "";
}

// These names are fixed and don't go through the terms, so they are the same in every language.
std::string GetGameTypebyLog(_e_si_no game, _e_tour_type tournament) {
    constexpr struct {
        _e_si_no game;
        const char* name;
    } kGames[] = {{_e_si_no::HO_TOURNEY_PNG, "png"}, {_e_si_no::HO_NORMAL, "nlh"},
                  {_e_si_no::OM_NORMAL, "plo"},      {_e_si_no::HO_SECOND, "nlh_p"},
                  {_e_si_no::HO_AOF, "aof"},         {_e_si_no::HO_AOF_SECOND, "aof_p"},
                  {_e_si_no::OM_SECOND, "plo_p"}};
    constexpr struct {
        _e_tour_type kind;
        const char* name;
    } kTournaments[] = {{_e_tour_type::sng_game, "sng"},
                        {_e_tour_type::mtt_game, "mtt"},
                        {_e_tour_type::png_game, "png"},
                        {_e_tour_type::mtt_game_poker_chip, "mtt_p"}};
    // The two tourney games say nothing about the kind of tournament, so `tournament` decides:
    // HO_TOURNEY with sng_game is "sng". For other games it is ignored.
    if (IsOneOf(game, _e_si_no::HO_TOURNEY, _e_si_no::OM_TOURNEY)) {
        for (const auto& row : kTournaments)
            if (row.kind == tournament) return row.name;
    }
    for (const auto& row : kGames)
        if (row.game == game) return row.name;
    // Reached by games without a row, and by the two tourney games when the tournament's kind
    // isn't listed: the enum's own name is better than none.
    return packets::ToText(game);
}

void SetGameTypeString(engine::Ref<engine::Text> text, _e_si_no game, int table_number) {
    std::string name;
    // A game that is in neither pair gets no name, and the text keeps the colour it had.
    if (IsOneOf(game, _e_si_no::HO_NORMAL, _e_si_no::HO_TOURNEY)) {
        name = Terms::Text("common_nlh");
        text->SetColor(COMMON_GREEN_COLOR);
    } else if (IsOneOf(game, _e_si_no::OM_NORMAL, _e_si_no::OM_TOURNEY)) {
        name = Terms::Text("common_plo");
        text->SetColor(COMMON_BLUE_COLOR);
    }
    // For tournaments, any table number but 0 means a sit-and-go, and 0 a multi-table one. The
    // kind follows the game's name after a slash.
    if (IsTounamentGame(game)) name += "/" + Terms::Text(table_number != 0 ? "common_sng" : "common_mtt");
    text->Set(name);
}

// The images swap roles. Outside tournaments `first` shows the poker game and `second` is hidden;
// in a tournament `second` shows the poker game and `first` the kind of tournament.
void SetGameTypeImage(engine::Ref<engine::Image> first, engine::Ref<engine::Image> second, _e_si_no game,
                      _e_tour_type tournament) {
    // Without `first` nothing happens, and `second` isn't hidden or shown either.
    if (!first) return;
    const auto set = [](engine::Ref<engine::Image> image, const char* term) {
        // The image's name is itself the text of a term, so each language can have its own
        // picture.
        image->Set("00.common", Terms::Text(term));
    };
    const auto set_poker = [&](engine::Ref<engine::Image> image) {
        if (IsOneOf(game, _e_si_no::HO_NORMAL, _e_si_no::HO_TOURNEY)) set(image, "nlh_text_image");
        if (IsOneOf(game, _e_si_no::OM_NORMAL, _e_si_no::OM_TOURNEY)) set(image, "plo_text_image");
    };
    if (second) second->GetObject().SetActive(IsTounamentGame(game));
    if (!IsTounamentGame(game)) return set_poker(first);
    set_poker(second);
    // A tournament that is neither of these kinds leaves `first` with the image it had.
    if (tournament == _e_tour_type::sng_game) set(first, "sng_text_image");
    if (tournament == _e_tour_type::mtt_game || tournament == _e_tour_type::mtt_game_poker_chip)
        set(first, "mtt_text_image");
}

// --- Missions

std::string GetMissionString(int32 mission, std::string_view rule, int64 property1, int64 property2,
                             int64 property3) {
    for (const auto& [number, term, kinds] : kMissions) {
        if (number != mission) continue;
        // The text's places are filled in this order: the rule first, then the three properties,
        // each written by its letter. For 1013 these are the rule, a hand, a count and a sum of
        // gold.
        return FillTerm(term, rule, Property(kinds[0], property1), Property(kinds[1], property2),
                        Property(kinds[2], property3));
    }
    // An unknown mission has an empty text, not an error.
    return {};
}

std::string GetSharkRoadMissionString(int day, bool hard) {
    // The day is padded to two digits to match the keys: day 5 of the hard list is
    // "krv_shark_mission_list_hard_05".
    return Terms::Text(fmt::format("krv_shark_mission_list_{}_{:02}", hard ? "hard" : "normal", day));
}

// --- Rake-back

std::string GetRakeRewardNoToString(int32 reward) {
    // Zero means no reward and must leave here, or it would be looked up as chest 0.
    if (reward == 0) return {};
    // The last digit is the number within the chest and the digits before it are the chest: 23 is
    // chest 2, number 3. The chest goes into the key by its enum name.
    const auto chest = packets::_e_rekereward_box_no(reward / 10);
    return Terms::Text(fmt::format("tresure_{}_{}", packets::ToText(chest), reward % 10));
}

RakeBack_Change_Info Make_Rakeback_Change_Info(const packets::List<packets::_s_popuplist_info>& changes) {
    // The numbers come as text; what can't be read as one counts as 0.
    const auto number = [](const std::string& text) { return engine::NumberOr0<int32>(text); };
    RakeBack_Change_Info info;
    if (changes.empty()) return info;
    // The packet's fields carry other things than their names say: `nickname` holds the type,
    // `tick_name` the level before and `allin_cnt` the one after. Several changes have no single
    // type, hence -1.
    info.type = changes.size() == 1 ? number(changes[0].nickname) : -1;
    // Expects the changes in the order they happened. With 1 to 2, 2 to 3 and 3 to 4 the result
    // runs from 1 to 4.
    info.from = number(changes.front().tick_name);
    info.to = number(changes.back().allin_cnt);
    // The rewards of all changes are added up, and CappedSum limits the total.
    for (const auto& change : changes) info.reward = engine::CappedSum(info.reward, change.balance);
    return info;
}

// --- Lists

void SetState_Loading(LOADING_STATE state, engine::Ref<engine::Text> text) {
    if (!text) return;
    // Both hide the text. INIT also puts the loading term in, while COMPLETE empties it.
    if (state == LOADING_STATE::INIT || state == LOADING_STATE::COMPLETE) {
        text->GetObject().SetActive(false);
        return state == LOADING_STATE::INIT ? text->SetTerm("common_data_loading") : text->Clear();
    }
    // A state without a row changes neither the words nor whether they are seen.
    for (const auto& row : kListStates) {
        if (row.state != state) continue;
        text->SetTerm(row.term);
        text->GetObject().SetActive(true);
    }
}

bool IsEventTargetSlot(int slot, bool season) {
    constexpr int kSlots[] = {1021, 1043, 1023, 1042, 1049};
    // Outside a season no slot counts. The count is 0 or 1, as the numbers differ, and turns into
    // the answer.
    return season && std::count(std::begin(kSlots), std::end(kSlots), slot);
}

}  // namespace app
