/*
 * Loads and draws three pages about one tournament: its facts, its blind levels and its prizes.
 * InitPages gives all of them the same id, title and prize; a visible page then asks for its data
 * at once, a hidden one when it is shown. Asking clears the page, shows the loading state and
 * starts a web request whose reply fills it. The facts page also hands the game code from its
 * reply to the prize page, which picks its currency by it.
 */
#include "tournament/live/history/history_pages.h"

#include "app/text/amounts.h"
#include "app/text/durations.h"
#include "app/text/term.h"
#include "engine/data/dates.h"
#include "net/session/web_requests.h"
#include "tournament/model/currencies.h"

namespace tournament {
namespace {

using app::FillTerm;
using engine::NumberText;
using engine::Terms;
using namespace packets;

// The value, or nothing: its whole line is hidden then.
void SetFact(engine::Ref<engine::Text> text, bool applies, const std::string& value) {
    // Hides the parent and not just the text, so the parent must hold nothing but this one fact.
    text->GetObject().Parent()->SetActive(applies);
    text->Set(value);
}

std::string PurchaseText(const Currency& currency, int64 price, int64 chips, int32 times) {
    const std::string cost = app::DisplayChipText(price, currency.money), got = NumberText(chips, "n0");
    // With times at 3 the first wording gets the cost, the chips and 3; with 0 or less the second
    // gets the word for unlimited instead.
    return times > 0 ? FillTerm("infopopup_under_addon", cost, got, NumberText(times, "n0"))
                     : FillTerm("krv_common_chips", cost, got, Terms::Text("clubgame_unlimited"));
}

}  // namespace

void EventHistory_InfoPage::InitPages(engine::Object& host, int32_t id, const std::string& title,
                                      int64_t prize) {
    const auto info = host.GetBelow<EventHistory_InfoPage_Info>(true);
    // Linked before any page asks, because the facts reply passes the game code on through this
    // pointer.
    info->_prizePage = host.GetBelow<EventHistory_InfoPage_Prize>(true);
    // Drops the code of the tournament shown before, so that its currency is not carried over.
    info->_prizePage->SetCurSINO({});
    EventHistory_InfoPage* const pages[] = {
        info.Get(), host.GetBelow<EventHistory_InfoPage_Blind>(true).Get(), info->_prizePage.Get()};
    for (EventHistory_InfoPage* page : pages) {
        page->_tournamentID = id;
        page->_title = title;
        page->_prize_value = prize;
        // A page that is already visible gets no new OnShown, so it has to be asked here.
        if (page->IsActive()) page->Ask();
    }
}

void EventHistory_InfoPage::Ask() {
    // Clear may itself report an empty result, as the prize page does, so ShowLoading comes after
    // it.
    Clear();
    _status->ShowLoading(0);
    // An id of 0 means InitPages has not given the page a tournament yet; nothing is sent then.
    if (_tournamentID > 0 && IsSignedIn()) request_.Restart(*this, Request());
}

// --- Information

engine::Routine EventHistory_InfoPage_Info::Request() {
    return session::SendEventPacketWebReq(
        KRV_EVENTHISTORY_INFO_REQ{.tourNo = _tournamentID}, [this](const KRV_EVENTHISTORY_INFO_RES& reply) {
            // Only the first record is used. With none, the facts stay hidden as Clear left them.
            reply.list.empty() ? _status->ShowResult(0) : Show(reply.list[0]);
        });
}

void EventHistory_InfoPage_Info::Show(const EVENTHISTORY_TOURINFO& d) {
    _status->ShowResult(1);
    group_infoRoot->SetActive(true);
    Update_BaseData(d);
    Update_UpdateData(d);
    Update_ResultInfo(d);
}

void EventHistory_InfoPage_Info::Update_BaseData(const EVENTHISTORY_TOURINFO& d) {
    constexpr int32 kOmahaRing = 102;
    const auto game = _e_si_no(d.si_no);
    const Currency& currency = CurrencyOf(game);
    if (_prizePage) _prizePage->SetCurSINO(game);
    // A buy-in or starting stack below 1 is replaced by a text instead of being shown as an
    // amount.
    _text_buyin_value->Set(d.buyin < 1 ? Terms::Text("common_freeroll")
                                       : app::DisplayChipText(d.buyin, currency.money));
    _text_startingChips_value->Set(d.start_chip < 1 ? Terms::Text("multiday_player_start_chip")
                                                    : NumberText(d.start_chip, "n0"));
    // The first label applies to the currency's own omaha code and also to code 102, which is
    // tested separately.
    _text_gameType_value->SetTerm(game == currency.omaha || d.si_no == kOmahaRing ? "common_plo"
                                                                                  : "common_nlh");
    _text_minMaxPlayer_value->SetRich(
        fmt::format("<color=#FFD200>{}</color>/{}", d.min_register, d.max_register));
    // One break time is enough to show the line: 5 and 0 fill in as 5 minutes and 0 minutes.
    SetFact(_text_breakTime_value, d.break_time1 || d.break_time2,
            FillTerm("infopopup_under_rest", FillTerm("common_time_minute", d.break_time1),
                     FillTerm("common_time_minute", d.break_time2)));
    SetFact(_text_reEntry_value, d.num_reentry > 0, FillTerm("infopopup_under_cannumber", d.reentry_count));
    SetFact(_text_rebuy_value, d.enable_rebuyin,
            PurchaseText(currency, d.gold_rebuyin, d.chip_rebuyin, d.num_rebuyin));
    SetFact(_text_addon_value, d.enable_addon,
            PurchaseText(currency, d.gold_addon, d.chip_addon, d.num_addon));
    // A name without an underscore is not passed on as a picture.
    _img_customBG->Set(d.bg_fn.find('_') == d.bg_fn.npos ? "" : d.bg_fn, app::ImageStore::tourbg);
}

void EventHistory_InfoPage_Info::Update_UpdateData(const EVENTHISTORY_TOURINFO& d) {
    const Currency& currency = CurrencyOf(_e_si_no(d.si_no));
    // With a ticket number above 0, both the icon and the total stand for a ticket, and
    // total_value is not shown.
    const bool ticket = d.ticket_no > 0;
    _img_currency_icon->Set(ticket ? currency.TicketIcon() : currency.Icon());
    _text_totalPrize_value->Set(ticket ? Terms::Text("common_tournament_ticket")
                                       : app::DisplayChipText(d.total_value, currency.money));
    _text_entryCnt_value->SetNumber(d.enroll);
    // 90 seconds become 1 and 30 and use krv_mae_up; 600 become 10 and 0 and use krv_bun_up.
    const int minutes = d.blindup_sec / 60, seconds = d.blindup_sec % 60;
    _text_blindLevelup_value->Set(FillTerm(seconds ? "krv_mae_up" : "krv_bun_up", minutes, seconds));
}

void EventHistory_InfoPage_Info::Update_ResultInfo(const EVENTHISTORY_TOURINFO& d) {
    const auto end = engine::ReadDate(d.end_time);
    // Dereferences end, so it may be called only where end is known to hold a date, as in the
    // branch below.
    const auto part = [&](const char* pattern) { return engine::DateText(engine::ToLocal(*end), pattern); };
    _text_mainTime_value->Set(
        end ? FillTerm("infopopup_timetext", part("MM"), part("dd"), part("HH"), part("mm")) : "-");
    // Step 6 and above counts as paused, step 5 as finished; both icons and the line under the
    // time follow from this one test.
    const bool paused = d.step_no >= kFirstPausedStep;
    _obj_mtt_pause->Show(paused);
    _obj_mtt_finish->Show(!paused);
    _text_subTime_value->Set(paused ? _title + " " + Terms::Text("common_quit")
                                    : Terms::Text("infopopup_endtime"));
}

// --- Blinds

void EventHistory_InfoPage_Blind::OnCreated() {
    EventHistory_InfoPage::OnCreated();
    _loopList_Main->Init(0, [this](engine::ListView& list, int index) {
        const auto row = list.NewRow("Item_LiveEventHistory_Blind");
        row->SetName("Item_LiveEventHistory_Blind" + std::to_string(index));
        row->Get<Item_LiveEventHistory_Blind>()->Set(_lists.at(index));
        return row;
    });
}

engine::Routine EventHistory_InfoPage_Blind::Request() {
    return session::SendEventPacketWebReq(KRV_EVENTHISTORY_BLIND_REQ{.tourNo = _tournamentID},
                                          [this](const KRV_EVENTHISTORY_BLIND_RES& reply) {
                                              // A copy is kept because rows are built from it by
                                              // index, also after this callback has returned.
                                              _lists = reply.list;
                                              _loopList_Main->SetCount(int(_lists.size()), true, true);
                                              _status->ShowResult(_lists.size());
                                          });
}

void Item_LiveEventHistory_Blind::Set(const EVENTHISTORY_BLIND& level) {
    _textLevel->SetNumber(level.level);
    _textSB_BB->Set(fmt::format("{} / {}", app::GetChipsUnit(level.sb_amt), app::GetChipsUnit(level.bb_amt)));
    _textAnte->Set(app::GetChipsUnit(level.ante));
    _textMinute->Set(app::GetTimeStringMinute(level.interval_sec, true));
}

// --- Prizes

void EventHistory_InfoPage_Prize::OnCreated() {
    EventHistory_InfoPage::OnCreated();
    _looplist_Main->Init(0, [this](engine::ListView& list, int index) {
        const auto row = list.NewRow("Item_LiveEventHistory_Prize");
        row->SetName("Item_LiveEventHistory_Prize" + std::to_string(index));
        row->Get<Item_LiveEventHistory_Prize>()->Set(_list.at(index));
        return row;
    });
}

void EventHistory_InfoPage_Prize::SetCurSINO(_e_si_no code) { _curSiNO = code; }

engine::Routine EventHistory_InfoPage_Prize::Request() {
    return session::SendEventPacketWebReq(
        KRV_EVENTHISTORY_PRIZE_REQ{.tourNo = _tournamentID},
        [this](const KRV_EVENTHISTORY_PRIZE_RES& reply) { Show(reply.list); });
}

void EventHistory_InfoPage_Prize::Show(List<EVENTHISTORY_PRIZE> prizes) {
    // Without a prize any records are dropped, so the page counts as empty and hides the pool.
    if (_prize_value < 1) prizes.clear();
    _list = std::move(prizes);
    // The size is read from _list, as prizes has been moved from.
    _looplist_Main->SetCount(int(_list.size()), true, true);
    _status->ShowResult(_list.size());
    objPrizePool->SetActive(!_list.empty());
    _img_currencyIcon->Set(CurrencyOf(_curSiNO).Icon());
    _textPrizePool->Set(app::DisplayChipText(_prize_value, CurrencyOf(_curSiNO).money));
}

void Item_LiveEventHistory_Prize::Set(const EVENTHISTORY_PRIZE& info_) {
    constexpr engine::Color kChipColor{}, kPrizeColor{241, 187, 0}, kFinishColor{0x86, 0x96, 0x8E};
    const bool paid = info_.value != 0, own = info_.user_flag == 1;
    // A value of 0 gives a dash. With a value of 500, rank 0 gives the advancement text and rank 3
    // gives 3.
    _textRanking->Set(info_.value < 1  ? "-"
                      : info_.rank < 1 ? Terms::Text("krv_history_advancement")
                                       : std::to_string(info_.rank));
    _textRanking->SetColor(paid ? kChipColor : kFinishColor);
    _textNickname->Set(info_.nickname);
    // The colour for the player's own row needs a prize as well; without one the name keeps the
    // finish colour, though the marker still shows.
    _textNickname->SetColor(!paid ? kFinishColor : own ? kPrizeColor : kChipColor);
    _goMyrank->SetActive(own);
    _textChips->Show(!paid);
    _prizeItem_1st->GetObject().SetActive(paid);
    const auto currency = _e_currency(info_.currency);
    if (paid)
        _prizeItem_1st->SetPrizeItem(currency, info_.value, info_.valuestr, false,
                                     currency == _e_currency::poker_chip_ticket, false);
}

}  // namespace tournament
