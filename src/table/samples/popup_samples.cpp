/*
 * Opens table popups and control panels over a made-up table, with no server behind them. A sample
 * registers a screen name; when that screen is asked for, it sets the account's balance, builds a
 * popup controller on the program's canvas, creates the table record and passes both to its own
 * function. The record is also the starting point for the samples that draw a whole table.
 */
#include "table/samples/popup_samples.h"

#include "app/account/account_manager.h"
#include "app/game_setting_manager.h"
#include "engine/content/terms.h"
#include "engine/ui/layout.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/screen/table_popup_controller.h"
#include "ui/popup/popup_controller.h"
#include "ui/popup/popup_manager.h"
#include "ui/popup/popup_sample.h"

namespace table {

TablePtr OpenSampleTable() {
    packets::P_Table_Enter_Start_INFO entry;
    entry.byte_max_seat = 6;
    // The table is entered the way a server's packet would do it, which gives the key that the
    // seat and the popups use below.
    const TablePtr table = TableCommonFuction::EnterTable(entry, 1);
    app::GameSettingManager::Instance()->Load("{}");  // the usual presets
    table->mSiNumber = packets::_e_si_no::HO_NORMAL;
    table->mGameType = packets::_e_game_limit::no_limit;
    table->mMoneyType = MoneyType::Gold;
    table->mRingType = SeatRingType::SixMax;
    table->mMaxPlayer = 6;
    // Amounts carry two digits for hundredths, so 100'00 stands for 100. The buy-in runs from 40
    // to 200 big blinds: 8,000 to 40,000 at 200.
    table->mSBValue = 100'00;
    table->mBBValue = 200'00;
    table->mMinBuyinValue = 8'000'00;
    table->mMaxBuyinValue = 40'000'00;
    table->mState = packets::_e_table_state_t::CO_STATE_BET_SECOND;
    // Counts up from Flop1, so the three flop positions must follow one another in the enum.
    int32 position = TableInfo::Flop1;
    for (const Card card : {Card("Kd"), Card("7c"), Card("2h")})
        table->AddCommunityCards(0, position++, card.mNumber, card.mSuit);

    const auto seat = std::make_shared<SeatInfo>();
    seat->mUserInfo = UserInfo::OfAccount();
    // Replaces the account's chips with 24,650, which lies between the two buy-in limits and
    // leaves room to add more.
    seat->mUserInfo->_chips = 24'650'00;
    seat->mGCKey = table->mGCKey;
    // The mark belongs on the seat before it is added: callers ask the table for the player's seat
    // and use the result without a test.
    seat->mIsMySeat = seat->mIsInPlay = true;
    seat->mState = packets::_e_seat_state_t::SD_SITPLAY;
    seat->mHoleCardList = {Card("Ks"), Card("Kh")};
    table->AddSeatInfo(seat);
    return table;
}

TablePopupSample::TablePopupSample(const std::string& screen,
                                   std::function<void(TablePopupController&, TableInfo&)> show) {
    // The temporary is gone after this statement, so the registration happens in its constructor.
    // The show function is moved into the lambda, and TablePopupSample itself holds nothing.
    ui::PopupSample(screen, [show = std::move(show)] {
        engine::Object& canvas = *ui::PopupManager::Instance()->GetPopupController()->GetObject().Parent();
        // Far more than one big blind, so the balance doesn't stand in the way of adding chips.
        app::AccountManager::Instance()->SetCurrency(packets::_e_currency::gold, 1'284'500'00);
        const auto popups = engine::Layouts::Build<TablePopupController>(canvas);
        popups->GetObject().SetSiblingIndex(1);  // above the ground, below the program's popups
        // The pointer returned here lives until show returns. A sample that needs the table later
        // should keep its key and not the reference.
        show(*popups, *OpenSampleTable());
    });
}

namespace {

using Popups = TablePopupController;
using enum packets::_e_select_flag;

// Each row gives a screen name and the call that opens its popup with sample values.
const TablePopupSample kPopups[] = {
    {"BuyInPopup",
     [](Popups& p, TableInfo& t) { p.ShowBuyinPopup(t.mGCKey, BuyInType::BuyIn, 0, 36, 1'500); }},
    {"NumericInputPopup",
     [](Popups& p, TableInfo& t) {
         p.ShowBuyinPopup(t.mGCKey, BuyInType::AddChips, 24'650'00, 0, 0);
         // The keypad has no opener of its own here; it is reached by running the popup's click
         // handler by name.
         p.GetLastPopup()->Perform("OnClickKeypad");
     }},
    {"BettingConfirmPopup",
     [](Popups& p, TableInfo& t) { p.ShowBettingConfirmPopup(t.mGCKey, "3,260", {}, {}); }},
    {"TableMenuPopup", [](Popups& p, TableInfo& t) { p.ShowTableMenuPopup(t.mGCKey, {}); }},
    {"InGameTableSettingPopup",
     [](Popups& p, TableInfo& t) { p.ShowInGameTableSettingPopup(t.mGCKey, app::TableType::None); }},
    {"TableNoticePopup",
     [](Popups& p, TableInfo& t) {
         p.ShowTableNoticePopup(t.mGCKey, engine::Terms::Text("clubgame_ingame_ip"), 60,
                                E_NOTICE_TYPE::Notice_Normal);
     }},
    {"TableAnnouncement",
     [](Popups& p, TableInfo& t) {
         // The text is empty because the announcement has its own message object and clip. The
         // sample record sets no run-it result, so closing it deals no boards.
         p.ShowTableNoticePopup(t.mGCKey, "", 3, E_NOTICE_TYPE::Notice_RIT_Twice);
     }},
    {"CommunityPopup", [](Popups& p, TableInfo& t) { p.ShowCommunityPopup(t.mGCKey); }},
    {"HandMadePopup", [](Popups& p, TableInfo& t) { p.ShowHandMadePopup(t.mGCKey, 3); }},
};

// Builds the controls below the popup controller and gives them a made-up turn: the flags choose
// the buttons, and the largest amount equals the player's stack of 24,650. Without flags no action
// is offered. The key is set before the turn is handed over.
NHPLOInputController& Panel(Popups& popups, const TableInfo& table, packets::_e_select_flag flags = {}) {
    const auto panel = engine::Layouts::Build<NHPLOInputController>(popups.GetObject());
    panel->SetGCKey(table.mGCKey);
    const auto turn = std::make_shared<packets::P_Select_CMD>();
    turn->_long_userChip = 24'650'00;
    turn->calc_bet_pot_chip = 4'350'00;
    turn->_rSelect = {flags, 600'00, 1'200'00, 24'650'00};
    panel->_actionControls->Set(table.mGCKey, turn);
    return *panel;
}

// The controls at four moments: in the player's turn, while he waits for it, before he joins, and
// after the hand.
const TablePopupSample kControls[] = {
    {"TableControls",
     [](Popups& p, TableInfo& t) {
         Panel(p, t, CO_BTN_FOLD | CO_BTN_CALL | CO_BTN_RAISE).SetControls(InputController::Betting);
     }},
    {"TableControlsWaiting",
     [](Popups& p, TableInfo& t) {
         using enum packets::RevBtn_t;
         NHPLOInputController& panel = Panel(p, t);
         panel.SetControls(InputController::Reserve);
         panel._reserveControls->Set(RevBtn_FoldToAnyBet | RevBtn_Call, true);
         // Runs the click handler itself, so the panel appears with a choice already made.
         panel._reserveControls->OnClickFoldToAnyBetButton();
     }},
    {"TableControlsJoining", [](Popups& p, TableInfo& t) { Panel(p, t).ShowWaitForBBButton(true, true); }},
    {"TableControlsAfterHand",
     [](Popups& p, TableInfo& t) { Panel(p, t, CO_BTN_SHOWCARDS).ShowRabbitHuntingButton(true); }},
};

}  // namespace
}  // namespace table
