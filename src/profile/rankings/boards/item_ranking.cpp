/*
 * Draws one ranking as a card and answers its taps. Set stores the ranking and its kind, then the
 * Show methods fill the card from these members, which the click handlers read again later.
 * ShowStatus has the last word on what is visible, because it covers a ranking that waits or is
 * over. In a selecting list a tap chooses the card; elsewhere it opens the standings.
 */
#include "profile/rankings/boards/item_ranking.h"

#include "app/text/players.h"
#include "app/text/term.h"
#include "profile/rankings/model/board_looks.h"
#include "profile/rankings/model/rank_texts.h"
#include "profile/rankings/standings/board_picture.h"
#include "ui/openers/people.h"

namespace rankings {

using enum packets::_e_ranking_rank_type;
using Status = packets::_e_ranking_status_type;

void ItemRanking::Set(const Board& info, packets::_e_ranking_rank_type type, std::function<void()> choose,
                      bool selected) {
    // Copied, so the card doesn't depend on the caller's list after this call. Both members must
    // be set before the Show methods run.
    _info = info;
    _type = type;
    const BoardLook& look = LookOf(type);
    _ground->SetStyle(look.ground);
    _art->Set("emoji", look.picture);

    _title->Set(info.title);
    // A phone has no room for both, and neither says enough alone.
    const std::string &channels = info.channel_name_list, &tags = info.tag_name_list;
    // On a phone a ranking with both channels and tags shows no tag line, while on a PC the same
    // ranking shows its tags. With just one of them, that one is shown; with neither, the text for
    // all.
    _tag->Show(pc || channels.empty() || tags.empty());
    _tag->Set(!tags.empty() ? tags : !channels.empty() ? channels : engine::Terms::Text("ranking_all"));
    _period->Set(PeriodText(info.start_time, info.end_time, {.pc = pc}));
    _special->Show(info.special);
    _historyButton->Show(type == _ring_nlh_ || type == _mtt_ || type == _ring_plo_);
    ShowKind();
    ShowLeader();
    // Has to follow ShowLeader, which may show _first again; this hides it for a ranking that
    // isn't running.
    ShowStatus();
    SetChoice(std::move(choose), selected);
}

// Events and rake races mix their games.
void ItemRanking::ShowKind() {
    using Game = packets::_e_ranking_game_type;
    // An event of a game that is neither PLO nor NLH counts as a tournament and gets the red
    // badge. A rake race never does: it reads PLO or else NLH, in blue.
    const bool event = _type == _mtt_event_ || _type == _ring_event_;
    const bool omaha = _info.game_type == Game::_ring_plo_;
    const bool tournament = event && !omaha && _info.game_type != Game::_ring_nlh_;
    _kindLabel->Show(event || _type == _rake_race_);
    _kind->SetTerm(omaha ? "common_plo" : tournament ? "common_tournament" : "common_nlh");
    _kindLabel->SetStyle(tournament ? "badge-red" : "badge-blue");
}

void ItemRanking::ShowLeader() {
    // A leader needs both a name and a score; at zero points nobody leads yet.
    _first->Show(!_info.first_nick_name.empty() && _info.first_score != 0);
    _playerPortrait->SetAvatar(_info.first_img);
    _playerPortrait->SetFrame(int(_info.first_frame_id), int(_info.first_frame_lv));
    _playerPortrait->DisplayNationalFlag(_info.first_flag);
    _nickName->Set(_info.first_nick_name);
    app::SetHighlightPlayer_TMP(_info.first_user_label, "#ffffff", _nickName, _labelBadge);
    _point->Set(PointsText(_info.first_score));
    // Rank 0 means that the player has no place, so a text stands in for the number.
    _myRank->Set(_info.my_rank ? app::FillTerm("ranking_myrank", _info.my_rank)
                               : engine::Terms::Text("rankingboard_rank_notplayed"));
}

// Before its start and after its end a ranking has no places to show.
void ItemRanking::ShowStatus() {
    const bool waits = _info.status_type == Status::_wait_, over = _info.status_type == Status::_end_;
    _cover->Show(waits || over);
    _status->Show(waits || over);
    // While the ranking runs this sets the finished term, unseen because _status is hidden.
    _status->SetTerm(waits ? "ranking_soon" : "common_tournament_finished");
    _myRankObj->Show(!waits && !over);
    if (waits || over) _first->Show(false);
    picture_ = LoadBoardPicture(waits || over ? _info.img_rb3 : _info.img_rb, _bg);
}

void ItemRanking::OnClickMain() {
    // Choose() tells whether the tap was taken as a selection; the standings open if it wasn't.
    if (!Choose()) ui::ShowRankingInfoPopup(packets::int64(_info.schedule_id), int(_info.my_rank));
}

void ItemRanking::OnClickHistory() {
    // Tournament histories are asked for with channel 0, whatever channel the card has.
    ui::ShowRankHistoryPopup(int(_type), int(_info.date_type), _type == _mtt_ ? 0 : int(_info.channel_type),
                             _info.title);
}

}  // namespace rankings
