// What the lobby server says about gifts, counts and transfers.
#include "app/account/account_manager.h"
#include "app/game_ui_manager.h"
#include "app/inbox_counters.h"
#include "app/signal_manager.h"
#include "commands/boxes.h"
#include "commands/command_row.h"
#include "lobby/home/lobby.h"
#include "lobby/home/reddots.h"
#include "net/packets/lobby/system/balance_and_profile.h"
#include "net/packets/lobby/system/inbox.h"
#include "net/packets/lobby/system/limits.h"
#include "social/inbox/gifts/inbox_page_gift.h"
#include "social/inbox/shell/inbox_pages.h"
#include "social/inbox/transfer/menu_transfer_popup.h"
#include "social/inbox/transfer/transfer_history_page.h"
#include "social/model/messenger.h"
#include "ui/popup/popup_host.h"

namespace social {
namespace {

using namespace packets;
using app::Inbox;
using commands::For;

// Calls the open inbox's page of that class, if the player sees it.
template <class Page, class Call>
void Tell(Call call) {
    // Get() without its flag finds shown pages only. A reply for a page that is hidden, or for no
    // inbox at all, is dropped here.
    const auto inbox = InboxPages::Current();
    if (const auto page = inbox ? inbox->Get<Page>() : engine::Ref<Page>()) call(*page);
}

// --- Counts

void TakeCounts(const P_InBox_Cnt_RES_V2& reply) {
    // All four counts are stored before anything is drawn, because the lobby's badge, the red dots
    // and SetAlert below work from the counters.
    const auto counters = app::InboxCounters::Instance();
    counters->SetPresentCount(Inbox::Gift, reply.gift_count);
    counters->SetPresentCount(Inbox::Message, reply.message_count);
    counters->SetPresentCount(Inbox::Ticket, reply.ticket_count);
    counters->SetPresentCount(Inbox::CardDeck, reply.card_count);
    if (const auto lobby = app::GameUIManager::Instance()->GetLobby<lobby::Lobby>()) {
        counters->isExistNewCount();  // sets the lobby's badge
        if (const auto dots = lobby->GetObject().GetBelow<lobby::LobbyReddotController>(true))
            dots->SetTopMenuReddot();
    }
    // The open inbox may be shown outside the lobby, so its badges don't depend on the check
    // above.
    if (const auto inbox = InboxPages::Current()) inbox->SetAlert();
}

// --- Gifts

// Codes 1 and 2: some were left out, and the others are credited.
void OnCollected(const P_InBox_Gift_Collect_RES& reply) {
    using Outcome = InBoxPage_Gift::Outcome;
    const auto tell = [](const char* term) {
        commands::Tell(app::Say(term), {}, app::Say("inbox_notice_title"));
    };
    // A code other than no_error can still count as a success, and that makes the outcome Partly.
    // With code 2 the player reads "inbox_gift_limitexcess_all", the page gets Partly, and the
    // balances below are still taken over. A code that Succeeded() turns down is Refused.
    Outcome outcome = Outcome::Received;
    if (reply.errCd != _e_lcs_err_t::no_error)
        outcome = Succeeded(reply.errCd) ? Outcome::Partly : Outcome::Refused;
    if (outcome == Outcome::Partly)
        tell(int(reply.errCd) == 2 ? "inbox_gift_limitexcess_all" : "inbox_gift_termover_all");
    if (outcome == Outcome::Refused) tell("inbox_gift_error");
    // The page hears of every outcome, a refusal too, so this stands before the return.
    Tell<InBoxPage_Gift>([&](InBoxPage_Gift& page) { page.ReceiveGift(outcome); });
    if (outcome == Outcome::Refused) return;
    // These are whole balances, not amounts to add. All are set before the signal goes out, so its
    // listeners find each currency up to date.
    for (const auto& [currency, balance, sequence] : reply.list_data)
        app::AccountManager::Instance()->SetCurrency(currency, balance, sequence);
    app::SignalManager::Instance()->EmitUpdateGold();
    // Collecting changes the number of gifts; the answer to this comes back to TakeCounts.
    session::SendQuietly(P_InBox_Cnt_REQ_V2());
}

// --- Transfers

// The menu for sending gold, if it is open.
template <class Call>
void TellTransferMenu(Call call) {
    // The player may have closed the menu before the reply came; nothing is called then.
    if (const auto popup = ui::PopupManager::Instance()->Find<MenuTransferPopup>()) call(*popup);
}

// The returned function keeps the bare pointer and lives as long as the table of rows, so `term`
// must be a string literal or something that lasts as long.
std::function<void()> RefuseNickname(const char* term) {
    return [term] {
        TellTransferMenu([&](auto& popup) { popup.SetNicknameErrorMsg(engine::Terms::Text(term)); });
    };
}

void OnNickname(const P_Gold_Transfer_NickName_Check_RES& reply) {
    TellTransferMenu([&](auto& popup) {
        popup.ShowSendGold(
            {reply.user_no_, {}, reply.uuid, reply.img_name, reply.country_code, reply.user_label});
    });
}

void OnGoldReceived(const P_Gold_Transfer_INFO& info) {
    // The balance is set before the signal, whose listeners would otherwise read the old one. An
    // open history page then asks for its list again.
    app::AccountManager::Instance()->SetCurrency(_e_currency::gold, info.gold, info.gold_seq);
    app::SignalManager::Instance()->EmitUpdateGold();
    TellOfNews(info.send_user_no);
    Tell<InBoxPage_TransferHistory>([](InBoxPage_TransferHistory& page) { page.Ask(); });
    // The list of popups is asked for in the lobby only; in other scenes nothing is sent.
    if (ui::Host().Scene() == ui::SceneType::Lobby) session::SendQuietly(P_PupUpList_REQ());
}

// Collected gifts ignore errors here because OnCollected sorts the codes itself and must see
// refusals too. The two nickname codes become a message inside the transfer menu.
const commands::Rows inbox_rows{
    For<P_InBox_Cnt_RES_V2>().SilentErrors().Does(TakeCounts),
    For<P_InBox_List_RES>(),
    For<P_InBox_Received_history_RES>(),
    For<P_InBox_Gift_Collect_RES>().IgnoresErrors().Does(OnCollected),
    For<P_InBox_Gift_Read_RES>(),
    For<P_Gold_Transfer_NickName_Check_RES>()
        .On(_e_lcs_err_t::gold_transfer_myself, RefuseNickname("transfer_failed_yourself"))
        .On(_e_lcs_err_t::gold_transfer_no_nickname, RefuseNickname("transfer_nickname_sub"))
        .Does(OnNickname),
    For<P_Gold_Transfer_RES>().IgnoresErrors().Does(
        [](const P_Gold_Transfer_RES& reply) { TransferDesk::Instance()->OnAnswer(reply); }),
    For<P_Gold_Transfer_INFO>().Does(OnGoldReceived),
    For<P_Gold_Transfer_History_RES>(),
};

}  // namespace
}  // namespace social
