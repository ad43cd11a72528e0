// The compact forms of a tournament's result, in a box over the table.
#pragma once

#include "table/screen/table_popup_base.h"
#include "tournament/result/prey_list.h"

namespace tournament {

// One prize: an amount, a ticket, a thing or a title.
class result_PrizeItem : public engine::Component {
public:
    // A type that it doesn't know leaves it as it is.
    void SetPrizeItem(packets::_e_currency rewardType, packets::int64 rewardAmount,
                      std::string_view rewardName);
    void SetPrizeItem(std::string_view liveEventPrizeTitle) { Draw(nullptr, liveEventPrizeTitle); }

private:
    void Draw(const char* icon, std::string_view text);

    engine::Ref<engine::Image> _goIcon;
    engine::Ref<engine::Text> _textPrize;
    EXPOSE(result_PrizeItem, _goIcon, _textPrize)
};

// Place, prizes and winning hand.
class TournamentPrizePopup : public table::TablePopupBase {
public:
    void OnClickWatching();
    void OnClickLobby();

protected:
    using Notice = packets::P_TGM_Reward_NOTI;
    bool Fill() final;
    virtual void FillMore(const Notice&) {}

    engine::Ref<engine::Object> _goWatchingBtn;

private:
    void SetPrizes(const Notice& notice);

    engine::Ref<engine::Image> _imageTrophy;
    engine::Ref<engine::Text> _textTournamentName, _textRank, _textGreeting;
    engine::Ref<result_PrizeItem> _prizeFirst, _prizeSecond;
    engine::Ref<ResultHand> _goWinningHand;
    engine::Ref<engine::Object> _goAbnormally, _btnLeavePrize;
    EXPOSE(TournamentPrizePopup, _goWatchingBtn, _btnLeavePrize, _imageTrophy, _textTournamentName, _textRank,
           _textGreeting, _prizeFirst, _prizeSecond, _goWinningHand, _goAbnormally, OnClickWatching,
           OnClickLobby)
};

// The same with those whom the player knocked out, and the points won for the ranking board.
class TournamentPrizePopupKRV : public TournamentPrizePopup {
public:
    void OnClickExit();

private:
    void FillMore(const Notice& notice) override;

    engine::Ref<PreyList> _goPreyPlayers;
    engine::Ref<engine::Object> _goRankBoardChange;
    engine::Ref<engine::Text> _textRankBoardCurrent, _textRankBoardChange;
    EXPOSE(TournamentPrizePopupKRV, _goPreyPlayers, _goRankBoardChange, _textRankBoardCurrent,
           _textRankBoardChange, OnClickExit)
};

}  // namespace tournament
