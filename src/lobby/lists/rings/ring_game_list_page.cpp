/*
 * Turns a request to open the phone's list into a game, a tag and a currency for RingPage, which
 * loads the groups and calls back here for the rows. A tap on a row's enter button shows the
 * group's tables, joins one at random or asks how many to open, depending on the service and the
 * kind of process. The popup with a group's tables belongs to the list it was opened from, so it
 * is hidden when the page opens, closes or changes its currency.
 */
#include "lobby/lists/rings/ring_game_list_page.h"

#include "app/process_role.h"
#include "lobby/lists/rings/open_multi_table_popup.h"
#include "lobby/model/table_entry.h"

namespace lobby {
namespace {

const MultiTablePageClass<RingGameListPage> holdem(ListPage::Holdem), omaha(ListPage::Omaha),
    all_in_or_fold(ListPage::AllInOrFold);

std::string NameOf(RingGameType game) {
    return game == RingGameType::NLH ? "NLH" : game == RingGameType::PLO ? "PLO" : "AOF";
}

}  // namespace

void RingGameListPage::OnPage(GameType selectedGameType, int focucedTagIndex_, CurrencyType currencyType,
                              bool isFocueced) {
    OnCurrencyChanged();
    // The key comes first, so that a currency set next goes with this game. Open() then reads the
    // currency back from the selector, so both steps must precede it.
    _selector->SetKey("_" + NameOf(selectedGameType));
    if (isFocueced) _selector->ManualChangeType(currencyType);
    Open(selectedGameType, focucedTagIndex_);
}

void RingGameListPage::OpenPage(const ListOpening& opening) {
    // A page that is neither hold'em nor Omaha opens as all-in-or-fold.
    const GameType game = opening.page == ListPage::Holdem  ? GameType::NLH
                          : opening.page == ListPage::Omaha ? GameType::PLO
                                                            : GameType::AOF;
    OnPage(game, opening.tag, opening.currency, opening.focused);
}

void RingGameListPage::ClosePage() {
    OnCurrencyChanged();
    if (sub_AOFListView) sub_AOFListView->ClosePopup();
    if (sub_BBJListView) sub_BBJListView->ClosePopup();
    OnClose();
}

engine::Ref<engine::Object> RingGameListPage::OnGetTableByGameType(engine::ListView& list, int index) {
    const Group* group = GroupAt(index);
    const engine::Ref<engine::Object> row =
        group ? list.NewRow("Item_RingGameList", group->game_option_No) : nullptr;
    if (!row) return {};
    // For hold'em, index 3 gives Item_RingGameList_NLHTable3.
    row->SetName("Item_RingGameList_" + NameOf(*GetService().game) + "Table" + std::to_string(index));
    row->Get<Item_RingGameList>()->UpdateInfo(*group, OptionsOf(*group));
    return row;
}

void RingGameListPage::OnCurrencyChanged() {
    if (sub_TableListView) sub_TableListView->GetObject().SetActive(false);
}

void RingGameListPage::OnClickGroupItem(const Group& group) {
    sub_TableListView->ShowPopup(group, JackpotOf(group));
}

void RingGameListPage::onClick_bbjBannerUserListBtn() {
    if (sub_BBJListView) sub_BBJListView->ShowPopup(GetSi_No());
}

void RingGameListPage::onClick_aofJackpotUserListBtn() {
    if (sub_AOFListView) sub_AOFListView->ShowPopup(GetSi_No());
}

// For poker chips the player picks the table; for coins only how many.
void Item_RingGameList::Enter() {
    const Group& group = GetGroup();
    // Stands ahead of the branches, so that without a free place neither popup opens and no
    // request to join goes out.
    if (!HasFreePlace()) return;
    if (ServiceOf(group.si_no).ForPokerChips()) return ShowTables();
    // A multi-client process isn't asked for a number: it goes straight in with random_join.
    if (app::ProcessRole::isMultiClient)
        return EnterRingGame(group.si_no, group.game_option_No, FreeChannel::random_join);
    ShowOpenMultiTablePopup(group);
}

}  // namespace lobby
