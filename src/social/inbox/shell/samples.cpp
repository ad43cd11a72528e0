// What "./run --screen" shows of the inbox and of transfers, without a server.
#include "app/account/account_manager.h"
#include "app/text/server_time.h"
#include "commands/host/client_host.h"
#include "lobby/home/gold_transfer.h"
#include "net/packets/lobby/system/limits.h"
#include "social/inbox/gifts/inbox_page_gift.h"
#include "social/inbox/shell/inbox_pages.h"
#include "ui/openers/people.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace social {
namespace {

using enum packets::_e_currency;

// A UTC date in the form of a server's, so many hours from now: In(90) lies 3 days and 18 hours
// ahead.
std::string In(int hours) {
    return engine::DateText(app::GetCurrentUTCTime() + std::chrono::hours(hours), "yyyy-MM-dd HH:mm:ss");
}

void ShowSampleGifts() {
    commands::ClientHost::Instance();  // the pages ask a server, which isn't there
    ui::ShowInboxPopup();
    // Opening the popup has already shown an inbox, which put itself into the list that Current()
    // reads.
    const auto inbox = InboxPages::Current();
    // By then the inbox stands at its gifts page, which Get() finds only while it is shown. The
    // loading cover is taken away first, as no answer will do it.
    inbox->After(0.5, [inbox] {
        ui::PopupManager::Instance()->HideForceLoading();
        // The five gifts differ on purpose: one is read, three have a code with its arguments, two
        // bring their own text, and two have no end date.
        inbox->Get<InBoxPage_Gift>()->ShowSample(
            {{.num = 1,
              .currency = gold,
              .cnt = 2'500'000,
              .is_read = 1,
              .notification = 4048,
              .automail_1 = "Juniper",
              .automail_2 = "2",
              .end_date = In(90)},
             {.num = 2,
              .currency = gold,
              .cnt = 1'200'000,
              .notification = 4061,
              .automail_1 = "7",
              .end_date = In(5)},
             {.num = 3,
              .currency = ticket,
              .tick_name = "Sunday Special",
              .cnt = 2,
              .notification = 5003,
              .automail_1 = "Sunday Special",
              .automail_2 = "2"},
             {.num = 4,
              .currency = jewel,
              .cnt = 1'500,
              .notification_body =
                  "A long message of the house, which takes more than one line on every phone."},
             {.num = 5, .currency = coupon, .cnt = 20, .notification_body = "-20 %", .end_date = In(1)}});
    });
}

// Makes a new reply on each call, so no sample can change another's conditions. The amounts are in
// order: the smallest transfer is 100'000, the limit 10'000'000 and the balance 50'000'000.
auto SampleConditions() {
    auto reply = std::make_shared<packets::P_Gold_Transfer_Before_RES>();
    reply->view = reply->available = true;
    reply->transfer_limit = 10'000'000;
    reply->transfer_min = 100'000;
    reply->transfer_balance = 50'000'000;
    reply->transfer_fee_rate = 250;
    return reply;
}

void ShowSampleTransfer() {
    commands::ClientHost::Instance();
    // Set before the popup opens, so that it finds gold to send. At 100'000'000 it is above the
    // limit and the balance in the conditions.
    app::AccountManager::Instance()->SetCurrency(gold, 100'000'000);
    // This popup is handed its conditions on opening, so it needs no TransferAnswered event as
    // those below do.
    ui::ShowCoinTransferPopup(SampleConditions(), 2, "Juniper");
}

void ShowSampleNotice() {
    commands::ClientHost::Instance();
    ui::ShowTransferNoticePopup(std::make_shared<packets::_s_popuplist_info>(packets::_s_popuplist_info{
        .type = packets::popuplist::gold_transfer, .balance = 2'500'000, .nickname = "Juniper"}));
    // Comes after opening, so that a loading cover put up on the way is removed too.
    ui::PopupManager::Instance()->HideForceLoading();
}

// Both ask for the conditions when they open.
template <class Open>
auto WithConditions(Open open) {
    // Returns a function with its own copy of `open`, to be run later. The order inside matters:
    // the popup must be open and listening before TransferAnswered is raised, or the conditions
    // would reach nobody.
    return [open] {
        commands::ClientHost::Instance();
        app::AccountManager::Instance()->SetCurrency(gold, 100'000'000);
        open();
        ui::PopupManager::Instance()->HideForceLoading();
        lobby::TransferAnswered.Raise({}, SampleConditions());
    };
}

// WithConditions is called while this table is built, but it only wraps; the host, the gold and
// the popup wait until a sample is run.
const ui::PopupSample inbox_samples[] = {
    {"InBox", ShowSampleGifts},
    {"CoinTransferPopup", ShowSampleTransfer},
    {"TransferNoticePopup", ShowSampleNotice},
    {"TransferPopup", WithConditions([] { ui::ShowTransferPopup(2, "Juniper", "avata_002.png"); })},
    {"MenuTransferPopup", WithConditions([] { ui::ShowMenuTransferPopup(); })},
    {"TransferRecordPopup", [] { ui::ShowTransferRecordPopup(0); }},
    {"InBoxShowMessagePopup",
     [] {
         // The 3 stands where a row passes its notice's number. It is above 0, as the popup's
         // OnClickDelete demands.
         ui::ShowInboxShowMessagePopup("Tournament desk", "Sunday Special",
                                       "Late entry stays open for six levels.", true, 3);
     }},
};

}  // namespace
}  // namespace social
