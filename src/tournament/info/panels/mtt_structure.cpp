/*
 * Lists the steps of a tournament that runs over several days and lets the player jump from one to
 * another. MttStructure asks for the steps by structure number, keeps the list that the signal
 * brings and fills one row for each. A click on a row hides the panel, closes the information
 * popup and asks the server for the chosen step. Showing the panel is what starts the request, so
 * UpdateInfo stores its arguments first.
 */
#include "tournament/info/panels/mtt_structure.h"

#include "app/signal_manager.h"
#include "app/text/term.h"
#include "net/packets/lobby/tournament/lists.h"
#include "net/session/send.h"
#include "tournament/info/rows/item_mtt_info_popup_blind.h"
#include "tournament/model/currencies.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_manager.h"

namespace tournament {

void Item_MultiDayTourny::UpdateInfo(const packets::_s_tour_struct& info, bool isSelect, bool is2ndCurrency,
                                     std::function<void()> callback) {
    tour_no_ = info.tour_no;
    _closeCallback = std::move(callback);
    // step_depth counts back from the end: 0 is the last day and gets its own wording, and each
    // higher value is one day earlier.
    const int32 day = Item_mtt_InfoPopup_Blind::kLastDay - info.step_depth;
    _textDay->Set(app::FillTerm(info.step_depth != 0 ? "krv_common_daysc" : "krv_common_lasttime", day));
    Paint({_textDay}, isSelect ? ink::kPrize : "#dadada");
    MarkRow(GetObject(), isSelect);
    // The step that is already open offers no way to itself.
    _goGoButton->Show(!isSelect);
    _textTitle->Set(info.tour_name);

    const engine::DateParts start =
        engine::PartsOf(engine::ToLocal(engine::FromUnixSeconds(info.start_time)));
    // Hours and minutes are padded to two digits, so five past nine reads 09:05.
    _textStartTime->Set(fmt::format("{} {:02}:{:02}",
                                    app::FillTerm("common_date_ymd", start.year, start.month, start.day),
                                    start.hour, start.minute));

    const Currency& money = CurrencyOf(is2ndCurrency);
    // The first day shows its price and the final its prize pool. Days in between show neither,
    // and a final that falls on day 1 shows just the prize.
    _goBuyin->Show(day <= 1 && !info.is_final);
    _goPrize->Show(info.is_final);
    _textBuyin->Set(money.Text(info.buyin) + " + " + money.Text(info.fee));
    _textPrize->Set(money.Text(info.prize_pool));
}

void Item_MultiDayTourny::OnClickTourny() {
    packets::P_MTT_Tour_Struct_Info_REQ request;
    // The number is copied before anything closes, so that the later steps read nothing from this
    // row, which goes away with the popup.
    request.tour_no = tour_no_;
    _closeCallback();
    ui::PopupManager::Instance()->ClosePopup(ui::PopupType::Tournament_MTT_Information);
    session::Send(request);
}

void MttStructure::OnCreated() {
    StreamView::OnCreated();
    _mLoopListView->Init(0, this, &MttStructure::OnGetItemByIndex);
    app::SignalManager::Instance()->AddListener(app::ESignal::GetMultiDayTournyList, this,
                                                &MttStructure::OnSteps);
}

void MttStructure::UpdateInfo(int32 structNo, int32 tournamentIndex, bool is2ndCurrency) {
    // Hiding first makes the activation below a real change even if the panel was open, so a new
    // request goes out.
    ClosePopup();
    _structNo = structNo;
    _tournamentIndex = tournamentIndex;
    _is2ndCurrency = is2ndCurrency;
    _mLoopListView->SetCount(0);
    GetObject().SetActive(true);
}

bool MttStructure::Begin() {
    // The request carries just the structure number, but without a tournament no row could be
    // marked, so none is sent.
    if (_tournamentIndex <= 0) return false;
    packets::P_MTT_Tour_Struct_REQ request;
    request.tour_struct_no = _structNo;
    session::Send(request);
    return true;
}

void MttStructure::OnSteps(const studio::QNVariant& bag) {
    const auto* steps = bag.GetObject<packets::List<packets::_s_tour_struct>>("InfoList");
    // The list isn't matched against _structNo. A missing list, or one that comes while this panel
    // isn't streaming, is ignored.
    if (!steps || !Streaming()) return;
    Came();
    _listData = *steps;
    _mLoopListView->SetCount(int(_listData.size()), false, true);
}

engine::Ref<engine::Object> MttStructure::OnGetItemByIndex(engine::ListView& list, int index) {
    const packets::_s_tour_struct& step = _listData[size_t(index)];
    const auto row = NewInfoRow<Item_MultiDayTourny>(list, index);
    // The row whose number equals _tournamentIndex is marked. The callback lets a row hide this
    // panel without knowing it.
    row->UpdateInfo(step, step.tour_no == _tournamentIndex, _is2ndCurrency, [this] { ClosePopup(); });
    return row->GetObject();
}

}  // namespace tournament
