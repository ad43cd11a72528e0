#pragma once

#include "engine/lists/list_view.h"
#include "lobby/lists/banners/jackpot_banners.h"
#include "lobby/lists/banners/rake_race_banner.h"
#include "lobby/lists/rings/currency_type_selector.h"
#include "lobby/lists/rings/ring_row.h"
#include "lobby/lists/rings/tag_filter.h"
#include "lobby/model/windowed_list.h"
#include "studio/variant.h"

namespace lobby {

// The list of one game's groups in the chosen currency: all that the phone's page and the PC's have in
// common.
//
// Opening asks for the jackpots, then for the rake races, then for the groups, which the server keeps
// pushing. Every later jackpot reply runs the last two steps again. Any of the widgets but the selector may
// be missing.
class RingPage : public engine::Component {
public:
    using GameType = RingGameType;
    enum class State { Loading, Shown, Empty, Failed };

    void OnClose();
    // Jackpot replies no longer renew the list, until it is opened again or its currency is changed.
    void OnChangeNextPage() { follows_jackpots_ = false; }

    const Service& GetService() const { return ServiceOf(_selectedGameType, _currencyType); }
    app::Game GetSi_No() const { return GetService().si_no; }
    GameType GetCurDetailGameType() const { return GetService().detail; }
    State GetState() const { return state_; }
    const std::vector<Group>& Groups() const { return _show_grouplists; }

    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override;

protected:
    // Shows the page, in the currency that the selector has stored. `tag` is a place in the tag row, or -1.
    void Open(GameType game, int tag);
    // The rake races and the groups again, in the stored currency.
    void Renew();
    void DrawRows();  // after _show_grouplists has changed. The list stays where it is
    const Group* GroupAt(int index) const;
    RowOptions OptionsOf(const Group& group);
    int64_t JackpotOf(const Group& group) const;  // its share

    // --- What the two pages do differently
    virtual engine::Ref<engine::Object> OnGetTableByGameType(engine::ListView& list, int index) = 0;
    virtual void OnClickGroupItem(const Group& group) = 0;
    virtual void onClick_bbjBannerUserListBtn() = 0;
    virtual void onClick_aofJackpotUserListBtn() = 0;
    // Called once for each request of the groups. Answers the last position to ask for.
    virtual int OnRequest(int end) { return end; }
    virtual void OnBeforePush() {}
    // _show_grouplists and the state are new: after a push, a change of tags, and with no rows while loading.
    virtual void OnListChanged() { DrawRows(); }
    // By the player. GetService() is the new one; its list is asked for after this.
    virtual void OnCurrencyChanged() {}
    // A new list is scrolled to the first such group.
    virtual bool ComesIntoSight(const Group& group) const { return IsRecommended(group); }

    engine::Ref<CurrencyTypeSelector> _selector;
    engine::Ref<engine::ListView> _loopListView;
    std::vector<Group> _show_grouplists;  // as drawn. Made anew at every push and change of tags

private:
    void Load();
    void Ask();
    engine::Routine WatchLoading();
    void ChangeCurrency(CurrencyType type);
    void slot_OnUpdateQuillpotPrize(const studio::QNVariant& bag);
    void CheckRakeRace();
    void TakeRakeRaces(const packets::P_GENERAL_Ranking_Simple_List_RES& reply);
    void Req_GameList(int start, int end);
    void OnUpdateGameList(const studio::QNVariant& bag);
    void OnFilter(const Tag_Filter::Selection&);
    void OnRefused(app::Game service);
    void ShowList();
    void ScrollToRecommended();
    void SetState(State state);
    void OnClickPLOHelp();
    void OnClickRetry() { Load(); }

    engine::Ref<Tag_Filter> _filter;
    engine::Ref<BBJackpotBanner> _bbjackpotBanner;
    engine::Ref<RakeRaceBanner> _rakeRaceBanner;
    engine::Ref<AOF_JackpotUserBanner> _aofJackpotUserBanner;
    engine::Ref<engine::Text> _text_loadState;
    engine::Ref<engine::Object> btn_PLOHelp, btn_retry;  // shown for Omaha, and after a failure

    GameType _selectedGameType = GameType::NLH;
    CurrencyType _currencyType = CurrencyType::COIN;
    WindowedList<Group> _grouplists{
        *this, {.size = 40}, [this](int start, int end) { Req_GameList(start, end); }};
    RakeRaces _simplelist;
    int64_t _accumulate_prize = 0;
    State state_ = State::Loading;
    bool opened_ = false;
    bool follows_jackpots_ = false;
    bool asked_ = false;  // for the groups, since loading began
    bool isInit = false;  // the list has been scrolled to the recommended group
    engine::RoutineSlot watch_;
    EXPOSE(RingPage, _selector, _loopListView, _filter, _bbjackpotBanner, _rakeRaceBanner,
           _aofJackpotUserBanner, _text_loadState, btn_PLOHelp, btn_retry, OnClickPLOHelp, OnClickRetry)
};

}  // namespace lobby
