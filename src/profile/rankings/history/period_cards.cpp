/*
 * Fills the card of one finished period and answers its clicks. Set stores the period and the
 * dtype first, because the helpers that draw the kind, the dates and the best three read them from
 * the members, as the click handlers do later. A layout with venue portraits makes it a card of
 * venues, which changes the picture, the dates, the portraits and what both clicks open. ShowBest
 * also keeps the numbers of the finishers, which OnClickProfileBtn needs.
 */
#include "profile/rankings/history/period_cards.h"

#include "app/text/dates.h"
#include "app/text/players.h"
#include "app/text/term.h"
#include "profile/rankings/model/board_looks.h"
#include "profile/rankings/model/rank_texts.h"
#include "profile/rankings/model/web_answer.h"
#include "profile/rankings/venues/venue_detail.h"
#include "ui/openers/people.h"

namespace rankings {

constexpr int kWeekly = 1, kMonthly = 2;

void PeriodCard::Set(const Period& period, const Finishers& best, int dtype, std::function<void()> choose,
                     bool selected) {
    info = period;
    dtype_ = dtype;
    _title->Set(info.title);
    _channel->Set(info.channel_name.empty() ? engine::Terms::Text("ranking_all") : info.channel_name);
    // A phone hides this text when the player has no place; a PC keeps it and shows the
    // "rankingboard_rank_notplayed" term instead.
    _rank->Show(info.my_rank >= 1 || pc);
    _rank->Set(info.my_rank >= 1 ? app::FillTerm("ranking_myrank", info.my_rank)
                                 : engine::Terms::Text("rankingboard_rank_notplayed"));
    ShowKind();
    ShowDates();
    ShowBest(best);
    SetChoice(std::move(choose), selected);
}

void PeriodCard::ShowKind() {
    const auto type = packets::_e_ranking_rank_type(info.rank_type);
    const BoardLook& look = LookOf(type);
    // For venues the colour depends on dtype_ alone: 1 gives blue, and anything else, 0 included,
    // gives violet.
    _ground->SetStyle(!IsOfVenues()       ? look.ground
                      : dtype_ == kWeekly ? "rank-card-blue"
                                          : "rank-card-violet");
    _art->Set("emoji", IsOfVenues() ? "1F3E0" : look.picture);

    using enum packets::_e_ranking_rank_type;
    constexpr int kOmaha = 102;
    // A rake race is "common_plo" only with game rule 102 and "common_nlh" with any other. Types
    // not named here, such as _ring_nlh_, get null and so no label.
    const char* kind = type == _mtt_event_ ? "common_tournament"
                       : type == _ring_plo_ || (type == _rake_race_ && info.game_rule == kOmaha)
                           ? "common_plo"
                       : type == _ring_event_ || type == _rake_race_ ? "common_nlh"
                                                                     : nullptr;
    // Comes before the return, so that a card filled again with a type without a kind loses its
    // old label.
    _kindLabel->Show(kind && !IsOfVenues());
    if (!kind) return;
    _kind->SetTerm(kind);
    _kindLabel->SetStyle(type == _mtt_event_ ? "badge-red" : "badge-blue");
}

// A phone says the whole period, a PC "2026.05", or "2026" and "05.11~05.17". Those of venues have hours.
void PeriodCard::ShowDates() {
    if (!pc || IsOfVenues())
        return _date->Set(PeriodText(info.start_time, info.end_time, {.pc = pc, .clock = IsOfVenues()}));
    const auto day = [](const std::string& utc, bool year, bool days) {
        return app::ConvertUTCToLocalTimeImmediately_MonthDate_PC_Renewal(utc, year, days);
    };
    const bool month = dtype_ == kMonthly;
    _date->Set(month ? day(info.start_time, true, false)
                     : day(info.start_time, false, true) + "~" + day(info.end_time, false, true));
    // A month already has its year in _date. The empty text also clears what an earlier week left
    // here.
    _year->Set(
        month ? ""
              : app::ConvertUTCToLocalTimeImmediately_YearDate_PC_Renewal(info.start_time, info.end_time));
}

void PeriodCard::ShowBest(const Finishers& best) {
    // All places are hidden first, since `best` may have fewer than three entries and the card may
    // have shown another period before.
    for (const auto& place : _places) place->SetActive(false);
    for (const auto& finisher : best) {
        // Keeps the index within the three places: rank 3 becomes index 2, while 0 or 4 would fall
        // outside _user_no, which is accessed unchecked.
        if (finisher.rank < 1 || finisher.rank > 3) continue;
        const size_t place = size_t(finisher.rank - 1);
        _user_no[place] = finisher.uno;
        _places.at(place)->SetActive(true);
        if (IsOfVenues()) {
            SetVenuePicture(_venues.at(place), finisher.uno, finisher.img);
            continue;
        }
        _players.at(place)->SetAvatar(finisher.img);
        _players.at(place)->SetFrame(finisher.frame_id, finisher.frame_lv);
        _players.at(place)->DisplayNationalFlag(finisher.country);
        app::SetHighlightPlayer_TMP(packets::_e_client_label(finisher.user_st), "#ffffff", {},
                                    _badges.at(place));
    }
}

void PeriodCard::OnClickNextBtn() {
    // When Choose returns true the click is used up by the selection and nothing opens.
    if (Choose()) return;
    if (IsOfVenues()) {
        using namespace ui::enums::PubRankPopup;
        return ui::ShowPubRankingInfoPopup(
            dtype_ == kWeekly ? TIME_TOGGLE_TYPE::WEEK : TIME_TOGGLE_TYPE::MONTH, RANK_TOGGLE_TYPE::PLACE,
            info.rhno, 1);
    }
    packets::KRV_RANKING_DETAIL_HISTORYLIST_REQ request;
    request.rankingHistoryNo = info.rhno;
    request.rankingNo = info.rno;
    // The period is captured by value, because Set may give the card another one before the reply
    // comes. Without a reply no popup opens.
    const auto show = [period = info](const packets::KRV_RANKING_DETAIL_HISTORYLIST_RES* reply) {
        if (reply)
            ui::ShowRankHistoryInfoPopup(
                std::make_shared<const Period>(period),
                std::make_shared<const packets::KRV_RANKING_DETAIL_HISTORYLIST_RES>(*reply));
    };
    mCorKRV_RANKING_DETAIL_HISTORYLIST_REQ.Restart(*this, AskRankingService(request, show));
}

// `place` counts from 0, like the index under which ShowBest stored the number. For players, a
// number still at its initial 0 opens nothing.
void PeriodCard::OnClickProfileBtn(int place) {
    const packets::int64 number = _user_no[place];
    if (IsOfVenues())
        mCorKRV_RANKING_DETAIL_HISTORYLIST_REQ.Restart(*this, ShowVenue(number));
    else if (number > 0)
        ui::ShowProfilePopup(ui::enums::ProfilePopup::E_SCENE_TYPE::Lobby, number, 0);
}

}  // namespace rankings
