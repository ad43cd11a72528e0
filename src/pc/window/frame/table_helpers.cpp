/*
 * Finds the one table of this process and what belongs to it, and carries out the actions that the
 * window's code shares. The lookups form a chain from the info to the view, its popup controller
 * and a single popup, and an empty link makes all later ones empty. Callers therefore need to
 * check only the last thing they asked for. The sit-out functions have to tell a state that has
 * begun from a wish for the next hand.
 */
#include "pc/window/frame/table_helpers.h"

#include "app/hot_keys.h"
#include "app/text/amounts.h"
#include "app/text/game_labels.h"
#include "app/text/term.h"
#include "pc/window/client/pc_table_network_manager.h"
#include "pc/window/frame/pc_table_window.h"
#include "table/input/nhplo_input_controller.h"
#include "table/input/seat_requests.h"
#include "table/model/table_info.h"
#include "table/model/table_info_manager.h"
#include "table/screen/holdem_game_table.h"
#include "table/screen/table_lookups.h"
#include "table/screen/table_popup_controller.h"

namespace pc::GlobalFunctionPC {
namespace {

using engine::Terms;
using packets::_e_game_limit;
using packets::tour::_e_tour_type;
namespace common = table::TableCommonFuction;

// Pot limit is named before anything else, and other limits take their general label. Only no
// limit looks at mSiNumber to tell the two remaining titles apart.
std::string RingGameName(const table::TableInfo& table) {
    if (table.mGameType == _e_game_limit::pot_limit) return Terms::Text("krv_window_title_plo");
    if (table.mGameType != _e_game_limit::no_limit) return app::GetGameTypeString(table.mGameType);
    return Terms::Text(app::IsAOFGame(table.mSiNumber) ? "krv_window_title_aof" : "krv_window_title_holdem");
}

}  // namespace

table::TablePtr GetTableInfo() { return table::TableInfoManager::Instance()->GetTableInfo(); }

engine::Ref<table::HoldemGameTable> GetTableView() {
    const table::TablePtr table = GetTableInfo();
    return table ? common::GetHoldemGameTable(table->mGCKey) : nullptr;
}

engine::Ref<table::TablePopupController> GetTablePopupController() {
    const auto view = GetTableView();
    return view ? view->_tablePopupController : nullptr;
}

engine::Ref<ui::TablePopup> GetTablePopup(const ui::PopupKind& type) {
    const auto popups = GetTablePopupController();
    return popups ? popups->GetPopup(type) : nullptr;
}

std::string GetTableTitleName(const table::TablePtr& tableInfo, bool isShortForm) {
    if (!tableInfo) return {};
    const table::TableInfo& table = *tableInfo;
    // This one choice decides how all amounts in the title are written.
    const bool chips = app::IsTableCurrencyPokerChip(table.mSiNumber);
    const app::MoneyType money = chips ? app::MoneyType::Poker_Chip : app::MoneyType::Gold;
    const auto amount = [&](int64 value) { return app::DisplayChipText(value, money); };
    switch (table.mTourType) {
        case _e_tour_type::none:
            // The short form exists for this type only. The other types ignore isShortForm.
            if (isShortForm) return fmt::format("[{}]{}", RingGameName(table), table.mName);
            return fmt::format("[{}] {}, {}/{} - {}", RingGameName(table), amount(table.mMinBuyinValue),
                               amount(table.mSBValue), amount(table.mBBValue), table.mName);
        case _e_tour_type::sng_game:
            return fmt::format("[{}] {}, {} + {} {}", Terms::Text("krv_window_title_sng"),
                               app::FillTerm("multitable_title_sng_max", table.mMaxPlayer),
                               amount(table.mTourBuyinValue), amount(table.mTourFeeValue),
                               Terms::Text(chips ? "tootip_chip_title" : "common_gold"));
        case _e_tour_type::mtt_game:
        case _e_tour_type::mtt_game_poker_chip:
            return fmt::format("[{}] {}", Terms::Text("krv_window_title_mtt"), table.mTourName);
        case _e_tour_type::png_game:
            return fmt::format("[{}] {} {}", Terms::Text("krv_window_title_png"),
                               app::DisplayChipUnitText(table.mTourBuyinValue, money),
                               Terms::Text("common_buy-in"));
    }
    // Reached by a type that the switch doesn't list, which gets an empty title.
    return {};
}

// The exit popup is for a table that is known and no tournament. A tournament, or a window whose
// table hasn't come, goes to CloseWindowProcess, which does nothing while the window is still
// connecting and may yet ask the player or cancel a registration.
void CloseTable() {
    const table::TablePtr table = GetTableInfo();
    if (table && !table->IsTounament()) {
        if (const auto popups = GetTablePopupController())
            popups->ShowTableExitPopup(PCTableNetworkManager::GCKey);
    } else if (const auto window = PCTableWindow::Instance()) {
        window->CloseWindowProcess(true);
    }
}

// In a hand SendSitout presses a switch, which would take a standing wish back.
void WishSitout(int64_t gcKey) {
    const auto input = common::GetInputController(gcKey);
    // Without an input controller no wish can be seen, so the request is sent.
    if (!input || !input->IsCheckedSitout()) common::SendSitout(gcKey);
}

void ProcessComeback(int64_t gcKey) {
    const table::SeatPtr seat = common::GetMyPlayerSeatInfo(gcKey);
    if (!seat) return;
    // A seat that already sits out needs a request to return. The switch below is for a player who
    // is still in play.
    if (seat->IsSitout()) return table::RequestComeback(gcKey, *seat);
    // Within a hand it was only a wish for the next one.
    const auto input = common::GetInputController(gcKey);
    // The click turns the switch over, so it is made only while the switch is on. Otherwise it
    // would ask to sit out.
    if (input && input->IsCheckedSitout()) input->OnClickSitoutButton();
}

std::string ConvertKeyCodeString_PC(engine::Key keyCode) { return app::KeyName(keyCode); }

}  // namespace pc::GlobalFunctionPC
