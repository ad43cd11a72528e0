/*
 * Fills the parts that the result screens share: the text of a place, a player, the winning hand
 * and the changes in the rankings. Each Set writes into views that the layout provides, and hides
 * those for which there is no data. ResultRankChanges takes its wording from RankText and its
 * arrows and colours from MoveOf.
 */
#include "tournament/result/result_parts.h"

#include "app/text/hands.h"
#include "app/text/players.h"
#include "app/text/term.h"
#include "table/cards/card_base.h"
#include "tournament/result/rewards.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace tournament {

std::string RankText(int64 rank) {
    static constexpr const char* kEnglish[] = {"1st", "2nd", "3rd"};
    // The range check also guards the array index. Rank 4 goes through the term even in English.
    if (rank >= 1 && rank <= 3 && engine::Terms::Current().name == "EN") return kEnglish[rank - 1];
    return app::FillTerm("rankingboard_reward_rainking", engine::NumberText(rank, "N0"));
}

void ResultPlayer::Set(std::string_view name, const std::string& image, std::string_view flag,
                       packets::_e_client_label label) {
    _playerPortrait->SetAvatar(image);
    _playerPortrait->DisplayNationalFlag(flag);
    _textUserName->Set(name);
    app::SetHighlightPlayer_TMP(label, "#DADADA", _textUserName, _img_badge);
}

void ResultHand::Set(std::string_view text) {
    constexpr size_t kBoard = 5, kHoleViews = 4;
    const auto cards = app::GetCardIndex(text);
    const bool whole = cards.size() == kBoard + 2 || cards.size() == kBoard + kHoleViews;
    GetObject().SetActive(whole);
    if (!whole) return;
    // An earlier hand may have used all four hole views, so everything is hidden before the new
    // cards are placed.
    for (const auto& view : _winningHand) view->Show(false);
    const size_t hole = cards.size() - kBoard;
    for (size_t i = 0; i < cards.size(); ++i) {
        // The board starts at view 4 whatever the number of hole cards. Of seven cards, 0 and 1 go
        // to views 0 and 1, and 2 to 6 go to views 4 to 8; views 2 and 3 stay hidden. Nine cards
        // fill the views in order, so the layout needs nine, or at() throws.
        const auto view = _winningHand.at(i < hole ? i : i - hole + kHoleViews);
        view->Show();
        if (cards[i] == app::kHiddenCard)
            view->DisplayCardBack();
        else
            view->DisplayCard(cards[i]);
    }
}

void ResultRankChanges::Set(const packets::P_GENERAL_Rank_Change_NOTI& ranks) {
    const auto& changes = ranks.rank_change_info_list;
    _goNoRank->SetActive(changes.empty());
    // The layout's rows set the limit: surplus changes are dropped and surplus rows hidden. The
    // other vectors run parallel to _goRanking and must be at least as long as the rows in use,
    // because at() throws otherwise.
    for (size_t i = 0; i < _goRanking.size(); ++i) {
        _goRanking[i]->SetActive(i < changes.size());
        if (i >= changes.size()) continue;
        const RankMove move = MoveOf(changes[i].old_rank, changes[i].cur_rank);
        _textRankName.at(i)->Set(changes[i].ranking_name);
        _textRankNew.at(i)->Set(RankText(changes[i].cur_rank));
        _textRankChange.at(i)->Set(move.text);
        _textRankChange[i]->SetColor(move.color);
        _imageRankChangeArrow.at(i)->Show(move.arrow != nullptr);
        if (move.arrow) _imageRankChangeArrow[i]->Set("icons", move.arrow);
        _imageRankChangeArrow[i]->SetTint(move.color);
    }
}

}  // namespace tournament
