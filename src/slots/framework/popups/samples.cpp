// The common popups with something in them: "./run --screen CommonEpicWinPopup".
#include "slots/framework/info/slot_machine_utils.h"
#include "slots/framework/popups/big_win_popup.h"
#include "slots/framework/popups/buy_feature_popup.h"
#include "slots/framework/popups/choice_popup.h"
#include "slots/framework/popups/free_spin_popup.h"
#include "slots/framework/popups/message_popup.h"
#include "slots/framework/popups/paytable_popup.h"
#include "slots/framework/popups/popup_names.h"
#include "slots/framework/popups/popup_system.h"
#include "slots/framework/popups/result_popups.h"
#include "ui/popup/popup_sample.h"

namespace slots {
namespace {

template <class T>
struct Sample : ui::PopupSample {
    // The lambda keeps the bare pointer, so the characters of the name have to outlive the sample.
    Sample(const char* name, void (*fill)(T&))
        : PopupSample(name, [name, fill] {
              // The rate is static: it stays at 1 for whatever is opened after this sample.
              SlotMachineUtils::exchangeRate = 1;
              // Open only queues the request, so there is no popup to fill yet; fill goes along as
              // the handler that receives it.
              PopupSystem::Get()->Open<T>(name).OnInitialize(fill).SetBackgroundAlpha(0.7f);
          }) {}
};

// The amount is a template argument, so each ShowWin is a plain function and fits the pointer that
// Sample takes. T has to be named for another kind of popup, since the pointer's parameter type
// must match.
template <int64 kCoins, class T = BigWinPopup>
void ShowWin(T& popup) {
    popup.Initialize(
        kCoins, false, [] {}, false, false);
}

const Sample<BigWinPopup> big(POPUP_NAME_BIGWIN, &ShowWin<84'000>);
const Sample<BigWinPopup> huge(POPUP_NAME_HUGEWIN, &ShowWin<325'000>);
const Sample<BigWinPopup> mega(POPUP_NAME_MEGAWIN, &ShowWin<1'284'500>);
const Sample<BigWinPopup> epic(POPUP_NAME_EPICWIN, &ShowWin<12'845'000>);
// This amount is beyond 32 bits, whose signed limit is 2,147,483,647, so kCoins has to be an
// int64.
const Sample<JackpotPopup> jackpot(POPUP_NAME_JACKPOT, &ShowWin<5'000'000'000, JackpotPopup>);
// A lambda converts to Sample's function pointer only as long as it captures nothing.
const Sample<FreeSpinPopup> free_spins(POPUP_NAME_FREE, [](FreeSpinPopup& popup) {
    popup.Initialize(10, false, false, true);
});
const Sample<ExtraSpinPopup> extra_spins(POPUP_NAME_EXTRA,
                                         [](ExtraSpinPopup& popup) { popup.Initialize(5, true); });
// The empty share action hides the share button. Opened again in the same PopupSystem, with no
// other win told in between, it shows 640,000 at once instead of counting.
const Sample<ResultWinPopup> result(POPUP_NAME_RESULT_WIN,
                                    [](ResultWinPopup& popup) { popup.Initialize(640'000, false, {}); });
const Sample<ResultLosePopup> lost(POPUP_NAME_RESULT_LOSE,
                                   [](ResultLosePopup& popup) { popup.Initialize(0, false); });
const Sample<ChoicePopup> choice(POPUP_NAME_CHOICE,
                                 [](ChoicePopup& popup) { popup.Initialize({}, false, false); });
const Sample<BuyFeaturePopup> buy("BuyFeaturePopup", [](BuyFeaturePopup& popup) {
    popup.Initialize({}, 1'000'000, [](bool) {});
});
const Sample<MessagePopup> message(POPUP_MESSAGE, [](MessagePopup& popup) {
    popup.Initialize("Auto play has ended", "Your balance is higher than 1,000,000.", "OK");
});
void ShowPaytable(PaytablePopup& popup) {
    PaytableInfo info;
    for (const char* page : {"Paytable1008Pays", "Paytable1008Features"}) info.Add({page});
    popup.Initialize(info, {{{1, 1, 1}, {2, 2, 2}, {0, 0, 0}, {2, 1, 0}, {0, 1, 2}}, 3});
}
// One filler serves both layouts, because both hold a PaytablePopup.
const Sample<PaytablePopup> paytable(POPUP_PAYTABLE, &ShowPaytable);
const Sample<PaytablePopup> upright_paytable("PaytablePopup_Portrait", &ShowPaytable);

}  // namespace
}  // namespace slots
