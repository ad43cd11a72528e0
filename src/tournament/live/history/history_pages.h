// The three pages about one finished tournament of a league, on the phone and in the PC lobby.
#pragma once

#include "engine/lists/list_view.h"
#include "net/packets/web/event_history.h"
#include "tournament/live/events/live_parts.h"
#include "tournament/parts/tournament_prize_item.h"

namespace tournament {

// From this step on, a tournament stood still at the end of one of its days.
inline constexpr int kFirstPausedStep = 6;

// A page asks for its data each time it is shown, once it knows its tournament.
class EventHistory_InfoPage : public engine::Component {
public:
    // Fills all three pages below `host`.
    static void InitPages(engine::Object& host, int32_t id, const std::string& title, int64_t prize);

    // An override must call this one, or the retry event stays unconnected.
    void OnCreated() override { _status->RetryWanted.Add(this, &EventHistory_InfoPage::Ask); }
    void OnShown() override { Ask(); }

protected:
    // Empties the page before a new request, so that nothing of an earlier tournament stays
    // visible while it loads.
    virtual void Clear() = 0;
    // Returns the web request as a routine; its callback fills the page and reports the result to
    // _status.
    virtual engine::Routine Request() = 0;

    engine::Ref<ui::ListStatus> _status;
    // Stays 0 until InitPages sets it, and Ask sends nothing while it is 0.
    int32_t _tournamentID = 0;
    std::string _title;
    // Read by the prize page, which lists no prizes when this is below 1.
    int64_t _prize_value = 0;

private:
    void Ask();

    // Each page has its own slot, so pages load independently and a repeated ask restarts only its
    // own request.
    engine::RoutineSlot request_;
    EXPOSE(EventHistory_InfoPage, _status)
};

// Combines three sources: the prize total from InitPages, the game code from the facts page and
// the list from its own reply.
class EventHistory_InfoPage_Prize : public EventHistory_InfoPage {
public:
    // Stores the code, which Show reads for the icon and the pool amount.
    void SetCurSINO(packets::_e_si_no code);
    void OnCreated() override;

private:
    // Goes through Show, so clearing hides the pool as well as the rows.
    void Clear() override { Show({}); }
    engine::Routine Request() override;
    void Show(packets::List<packets::EVENTHISTORY_PRIZE> prizes);

    engine::Ref<engine::ListView> _looplist_Main;
    engine::Ref<engine::Object> objPrizePool;
    engine::Ref<engine::Text> _textPrizePool;
    engine::Ref<engine::Image> _img_currencyIcon;
    packets::List<packets::EVENTHISTORY_PRIZE> _list;
    packets::_e_si_no _curSiNO{};
    EXPOSE(EventHistory_InfoPage_Prize, _looplist_Main, objPrizePool, _textPrizePool, _img_currencyIcon)
};

// Draws everything from a single record, apart from the title, which comes from InitPages.
class EventHistory_InfoPage_Info : public EventHistory_InfoPage {
public:
    void Show(const packets::EVENTHISTORY_TOURINFO& d);

    engine::Ref<EventHistory_InfoPage_Prize> _prizePage;  // learns the currency from this page

private:
    // Hiding the root is enough, since Show turns it on again and refills the fields.
    void Clear() override { group_infoRoot->SetActive(false); }
    engine::Routine Request() override;
    void Update_BaseData(const packets::EVENTHISTORY_TOURINFO& d);
    void Update_UpdateData(const packets::EVENTHISTORY_TOURINFO& d);
    void Update_ResultInfo(const packets::EVENTHISTORY_TOURINFO& d);

    engine::Ref<engine::Object> group_infoRoot;
    engine::Ref<Item_LiveEventInfoImage> _img_customBG;
    engine::Ref<engine::Image> _img_currency_icon, _obj_mtt_pause, _obj_mtt_finish;
    engine::Ref<engine::Text> _text_mainTime_value, _text_subTime_value, _text_totalPrize_value,
        _text_buyin_value, _text_entryCnt_value, _text_startingChips_value, _text_gameType_value,
        _text_minMaxPlayer_value, _text_blindLevelup_value, _text_breakTime_value, _text_reEntry_value,
        _text_rebuy_value, _text_addon_value;
    EXPOSE(EventHistory_InfoPage_Info, group_infoRoot, _img_customBG, _img_currency_icon, _obj_mtt_pause,
           _obj_mtt_finish, _text_mainTime_value, _text_subTime_value, _text_totalPrize_value,
           _text_buyin_value, _text_entryCnt_value, _text_startingChips_value, _text_gameType_value,
           _text_minMaxPlayer_value, _text_blindLevelup_value, _text_breakTime_value, _text_reEntry_value,
           _text_rebuy_value, _text_addon_value)
};

class EventHistory_InfoPage_Blind : public EventHistory_InfoPage {
public:
    void OnCreated() override;

private:
    // Only the rows go; _lists keeps its old levels until the next reply replaces them.
    void Clear() override { _loopList_Main->SetCount(0); }
    engine::Routine Request() override;

    engine::Ref<engine::ListView> _loopList_Main;
    packets::List<packets::EVENTHISTORY_BLIND> _lists;
    EXPOSE(EventHistory_InfoPage_Blind, _loopList_Main)
};

// One blind level. The interval arrives in seconds and is turned into a minute text.
class Item_LiveEventHistory_Blind : public engine::Component {
public:
    void Set(const packets::EVENTHISTORY_BLIND& level);

private:
    engine::Ref<engine::Text> _textLevel, _textSB_BB, _textAnte, _textMinute;
    EXPOSE(Item_LiveEventHistory_Blind, _textLevel, _textSB_BB, _textAnte, _textMinute)
};

// One prize row. A value of 0 hides the prize item and shows _textChips instead.
class Item_LiveEventHistory_Prize : public engine::Component {
public:
    void Set(const packets::EVENTHISTORY_PRIZE& info_);

private:
    engine::Ref<engine::Text> _textRanking, _textNickname, _textChips;
    engine::Ref<engine::Object> _goMyrank;
    engine::Ref<TournamentPrizeItem> _prizeItem_1st;
    EXPOSE(Item_LiveEventHistory_Prize, _textRanking, _textNickname, _textChips, _goMyrank, _prizeItem_1st)
};

}  // namespace tournament
