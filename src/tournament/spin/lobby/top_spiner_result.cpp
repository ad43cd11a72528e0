/*
 * Shows one game of the top list: Set writes the buy-in, date, multiple and total prize, and
 * DisplayUser fills a place for each player. _list_UserNo is rebuilt in the same order as the
 * places, which lets OnClickProfileBtn turn a place into a user number. Amounts are written in the
 * one currency that CurrencyOf(false) gives.
 */
#include "tournament/spin/lobby/top_spiner_result.h"

#include "app/text/dates.h"
#include "app/text/players.h"
#include "app/text/term.h"
#include "tournament/model/currencies.h"
#include "tournament/model/spin_and_go_manager.h"
#include "ui/openers/people.h"

namespace tournament {

void TopSpinerResult::Set(const TopSpinerTotalData& game) {
    const Currency& gold = CurrencyOf(false);
    _textBuyin->SetRich(fmt::format("<size=18>{}</size><size=32>  {}</size>",
                                    engine::Terms::Text("common_buy-in"), gold.Text(game.buyin)));
    _textDate->Set(app::ConvertUTCToLocalTime_KRV(game.end_time, true, false, false));
    _textSpinValue->Set(app::FillTerm("handhistory_bae", game.mutiple));
    _textTotalPrize->Set(gold.Text(game.total_reward));
    _textGameNumber->Set(fmt::format("TN {}", game.tour_no));
    DisplayUser(game);
}

void TopSpinerResult::DisplayUser(const TopSpinerTotalData& game) {
    constexpr const char* kPlaceTerms[] = {"common_rank_first", "common_rank_second", "common_rank_third"};
    _list_UserNo.clear();
    // _goPlace sets the number of places; the other vectors are read at the same index and must
    // reach as far.
    for (size_t i = 0; i < _goPlace.size() && i < std::size(kPlaceTerms); ++i) {
        _goPlace[i]->SetActive(i < game.datas.size());
        if (i >= game.datas.size()) continue;
        const auto& player = game.datas[i];
        _list_UserNo.push_back(player.user_no);
        // Equal second and third places share a term: indices 0, 1, 2 become 0, 1, 1.
        const size_t place = game.is_rank2_rank3_same == 1 ? std::min<size_t>(i, 1) : i;
        _textPlayerRank[i]->SetTerm(kPlaceTerms[place]);
        _playerPortrait[i]->SetAvatar(player.img_name);
        _playerPortrait[i]->SetFrame(player.frame_idx, player.frame_lv);
        _playerPortrait[i]->DisplayNationalFlag(player.flag);
        _textPlayerNickname[i]->Set(player.user_name);
        _textPlayerPrize[i]->Set(CurrencyOf(false).Text(player.reward));
        app::SetHighlightPlayer_TMP(player.user_label, "#FFFFFF", _textPlayerNickname[i], _img_badges[i]);
    }
}

void TopSpinerResult::OnClickProfileBtn(int place) {
    // A place without a player, or a user number of 0, opens no profile.
    if (place < std::ssize(_list_UserNo) && _list_UserNo[size_t(place)] > 0)
        ui::ShowProfilePopup(ui::enums::ProfilePopup::E_SCENE_TYPE::Lobby, _list_UserNo[size_t(place)], 0);
}

}  // namespace tournament
