/*
 * Keeps track of which of the three pages is current, runs the list updates of that page alone,
 * and fills the header and the alarm badges. Goto, the tutorial component and the pager's
 * MoveStarted event all lead to OnPageStarted, which passes only a real change on to SetPageView.
 * Lists first start in OnFirstRun, and later each OnShown starts the current one again. Header
 * values are read from AccountManager at the moment of drawing, so the slots ignore their argument
 * and can be called with an empty one.
 */
#include "lobby/older/shell/lobby_controller.h"

#include "app/account/account_manager.h"
#include "app/data_manager.h"
#include "app/game_ui_manager.h"
#include "app/text/players.h"
#include "commands/command_row.h"
#include "engine/content/terms.h"
#include "engine/ui/ui.h"
#include "lobby/tournament_rows/row_parts.h"
#include "lobby/welcome/tutorial_popup.h"
#include "net/packets/lobby/system/inbox.h"
#include "ui/lobby_entry/lobby_entry_popups.h"
#include "ui/openers/people.h"
#include "ui/openers/shop.h"
#include "ui/popup/popup_manager.h"

namespace lobby {

using app::AccountManager;
using PageType = LobbyController::E_PAGE_TYPE;

// How the tutorial turns the pages of the lobby on the same object.
class LobbyControllerTour : public TouredLobby {
public:
    Page ShownPage() const override {
        // The position in kPages is the tutorial's page number. The current page must be one of
        // the three listed, since Unknown would give 3, which is no index of kPages.
        return Page(std::ranges::find(kPages, Shell().GetPageView()) - std::begin(kPages));
    }
    void GoTo(Page page) override { Shell().Goto(kPages[int(page)]); }

private:
    // The order differs from E_PAGE_TYPE, so the two numberings must not be cast into each other:
    // Home is 0 here but 1 in the enum, and the table list is 0 there but 1 here.
    static constexpr PageType kPages[] = {PageType::Page_Home, PageType::Page_TableList, PageType::Page_Club};
    LobbyController& Shell() const { return *GetObject().Get<LobbyController>(); }
    EXPOSE(LobbyControllerTour)
};

// The older form of the counts, without tickets and card decks.
static const commands::Rows inbox_count_rows{
    commands::For<packets::P_InBox_Cnt_RES>().Does([](const packets::P_InBox_Cnt_RES& reply) {
        // The reply may arrive while no such lobby is up, and is then dropped. Gifts and messages
        // share one badge, so 2 gifts and 3 messages show as 5.
        if (const auto lobby = app::GameUIManager::Instance()->GetLobby<LobbyController>())
            lobby->SetInboxAlram(reply.gift_cnt + reply.message_cnt);
    })};

// --- Life

void LobbyController::initData() {
    // The tour component is looked up on the lobby's own object, so both must sit on the same one.
    app::GameUIManager::Instance()->SetLobbyControllerUI(GetObject().Get<LobbyControllerTour>().Get());
    _scrLobbyMain->MoveStarted.Add(this, &LobbyController::OnPageStarted);
    // Amounts and the shortcuts are written in the language, which the menu lets the player change.
    engine::Terms::Changed().Add(this, [this] { slot_OnUpdateGold({}); });
}

void LobbyController::OnShown() {
    Lobby::OnShown();
    ui::PopupManager::Instance()->HideLoadingUI(true);
    slot_OnUpdateNickname({});
    slot_OnUpdateGold({});
    UpdateFlag();
    RefreshMessageCount();
    // On the very first show started_ is still false, and OnFirstRun starts the list instead.
    if (started_) SetPageView(_pageType);  // the lists ended when it was hidden
}

// The pages are created after the lobby, so only now can they be told anything.
void LobbyController::OnFirstRun() {
    started_ = true;
    // This goes before SetPageView, which may start the table list straight away.
    _tableController->Initialize();
    SetPageView(_pageType);
    ui::ShowTutorialPopup(ui::TutorialType::Tutorial, 12);
}

void LobbyController::OnFixedFrame() {
    const auto back = [] { return ui::PopupManager::Instance()->OnAOSBack(); };
    engine::Ui::Get().input.Offer(engine::Key::Escape, back);
}

// --- Pages

void LobbyController::SetPageView(E_PAGE_TYPE type) {
    // Set before anything starts, so that GetPageView already gives the new page to whatever runs
    // below.
    _pageType = type;
    ShowPart(_goTopUI, type != PageType::Page_TableList);
    ShowOnly(_goButtonEffect, int(type));
    // Ends come first: two pages subscribe to the same lists.
    if (type != PageType::Page_TableList) _tableController->StopUpdateList();
    if (type != PageType::Page_Home) _mainController->StopUpdateList();
    if (type != PageType::Page_Club) _tournamentController->StopUpdateList();

    if (type == PageType::Page_Home) _mainController->StartUpdateList();
    if (type == PageType::Page_Club) _tournamentController->StartUpdateList();
    if (type != PageType::Page_TableList) return;
    _tableController->IsRequestList = true;
    _tableController->StartUpdateList();
}

void LobbyController::Goto(E_PAGE_TYPE type) {
    // The page is switched before the pager moves. When the pager then reports the same page
    // through MoveStarted, OnPageStarted finds it current and doesn't start its list twice.
    OnPageStarted(int(type));
    _scrLobbyMain->GoTo(int(type));
}

void LobbyController::OnPageStarted(int page) {
    if (PageType(page) != _pageType) SetPageView(PageType(page));
}

// No further than the first and the last page.
void LobbyController::MovePage(engine::Vec2 movePos) {
    engine::Object& pages = _scrLobbyMain->GetObject();
    const float width = pages.Size().x, page = float(_pageType);
    // The drag counts from the current page's resting place. With a width of 1000, Home (page 1)
    // can move from -1000 to 1000, while the table list (page 0) can move from -2000 to 0, so
    // nothing opens up before the first page.
    const float moved = std::clamp(movePos.x, (page - 2) * width, page * width);
    // movePos is the whole drag so far and not a step, so only the difference from the last call
    // is added. That is also why GoBackPosition can undo a drag by passing zero.
    pages.SetAnchoredPosition(pages.AnchoredPosition() + engine::Vec2{moved - moved_, 0});
    moved_ = moved;
}

// Exactly half doesn't count: with a view 1000 wide, 500 stays and 501 changes the page, in either
// direction.
bool LobbyController::IsChangePagePos() const { return std::abs(moved_) > _scrLobbyMain->ViewSize().x / 2; }

// --- The header

void LobbyController::slot_OnUpdateGold(const studio::QNVariant&) {
    // One reading of the gold serves both the header and the table page, so the two can't differ.
    // The shortcuts are rewritten here as well, which is what the language change in initData
    // relies on.
    const int64_t gold = AccountManager::Instance()->GetCurrency(packets::_e_currency::gold);
    UpdateGold(gold);
    UpdateJewel(AccountManager::Instance()->GetCurrency(packets::_e_currency::jewel));
    _tableController->UpdateGold(gold);
    _mainController->UpdateShortCutData();
}

void LobbyController::slot_OnUpdateNickname(const studio::QNVariant&) {
    _textNickName->Set(AccountManager::Instance()->userName);
}

void LobbyController::UpdateGold(int64_t gold) { _textUserGold->Set(GoldText(gold)); }

void LobbyController::UpdateFlag() {
    _imageNationalFlag->Set(app::GetNationalSprite(AccountManager::Instance()->nationalFlag));
}

void LobbyController::UpdateUserImage() {
    const auto account = AccountManager::Instance();
    _playerPortrait->SetAvatar(account->avatarImageName);
    // Each mark is set on every call, so a label that is neither of the two hides both.
    ShowPart(_goAmbassador, account->userlabel == packets::_e_client_label::_e_client_labelAmbassador);
    ShowPart(_goTeamPro, account->userlabel == packets::_e_client_label::_e_client_labelTeamPro);
}

void LobbyController::RefreshMessageCount() {
    CountNewMessages([this](int count) {
        messengerAlramCount = count;
        ShowAlarms();
    });
}

void LobbyController::SetInboxAlram(int count) {
    inboxAlramCount = count;
    ShowAlarms();
}

void LobbyController::ShowAlarms() {
    // The menu button carries the sum while the menu splits it: 60 in the inbox and 45 messages
    // give "99+" outside, and 60 and 45 inside.
    ShowAlarm(_goLobbyMenuAlarm, _textLobbyMenuAlarm, inboxAlramCount + messengerAlramCount);
    _lobbyMenu->SetInboxAlarm(inboxAlramCount);
    _lobbyMenu->SetMessageAlarm(messengerAlramCount);
}

void LobbyController::OnClickUserProfile() { ui::ShowLobbyProfilePopup(); }
void LobbyController::OnClickShop() { ui::ShowLobbyShopPopup(ui::enums::ShopPopup::E_TAB_TYPE::DIAMOND); }
void LobbyController::OnClickGoldShop() {
    ui::ShowLobbyShopPopup(ui::enums::ShopPopup::E_TAB_TYPE::CARDDECK);
}

// --- Greetings

void LobbyController::SetLobbyPopupList(packets::List<packets::_s_popuplist_info> list) {
    // The list is wrapped in a reply packet because that is the form LobbyEntryPopups takes.
    packets::P_PupUpList_RES news;
    news.data_list = std::move(list);
    ui::LobbyEntryPopups::Add(news);
}

void LobbyController::OnConfirmEmailVerification(int returnCode) {
    if (returnCode == ui::MessageBoxPopup::Yes) ui::ShowEmailVerificationPopup();
}

// Clearing the grid first keeps it at six items however often this runs. The loop ends only if
// Destroy lowers the child count at once, and the item that is cloned must live outside the grid,
// or it would be destroyed before the copying.
void LobbyShopController::Initialize() {
    while (_goShopGrid->ChildCount() > 0) _goShopGrid->Child(0).Destroy();
    for (int i = 0; i < 6; ++i) _goShopGridItem->Clone(*_goShopGrid).SetActive(true);
}

}  // namespace lobby
