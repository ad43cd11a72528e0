/*
 * Turns requests by tournament number, tag icon, tag text or ticket into calls on the list
 * section. Those by number or tag go through Open, which sets the currency and the filter before
 * it asks; a ticket goes straight to the list. While the page is shown, a repeating call refreshes
 * the rows.
 */
#include "pc/lobby/tournaments/table_list_page_tournament.h"

#include "engine/ui/layout.h"

namespace pc {
namespace {

constexpr double kTournamentsRefresh = 60;  // seconds

const studio::Receiver tournament_screen(MakeTournamentScreen, [](engine::Object& root) {
    return engine::Layouts::Build<TableListPage_Tournament>(root, false);
});

}  // namespace

void TableListPage_Tournament::OnShown() {
    // The id is kept because OnHidden needs it to end the repetition.
    refresh_ = Every(kTournamentsRefresh, [this] { UpdatePage(); });
}

void TableListPage_Tournament::OnPageWithTournamentID(int32_t tournamentID, CurrencyType type_,
                                                      bool onBuyinAble) {
    Open(type_, onBuyinAble, {}, tournamentID);
}

void TableListPage_Tournament::OnPageWithTagIconInfo(const packets::_s_tour_tagicon& _info_tagIcon,
                                                     CurrencyType type_, bool onBuyinAble) {
    Open(type_, onBuyinAble, tournament::ReadTagIds(_info_tagIcon.tag_id));
}

void TableListPage_Tournament::OnPageWithTag(const std::string& tag_, CurrencyType type_, bool onBuyinAble) {
    Open(type_, onBuyinAble, tournament::FindTags(tag_).ids);
}

void TableListPage_Tournament::OnPageWithTicketInfo(const packets::P_Ticket_List_V2& info_) {
    GetObject().SetActive(true);
    _mtt_listSection->UpdateInfo(info_);
}

// The list is closed while its filter is set, so it asks once.
void TableListPage_Tournament::Open(CurrencyType type, bool onBuyinAble, const tournament::TagIds& tags,
                                    int32_t tournamentID) {
    MTT_ListSection& list = *_mtt_listSection;
    list.Close();
    GetObject().SetActive(true);
    // NONE keeps the currency that the selector already has.
    if (type != CurrencyType::NONE) list.GetSelector().ManualChangeType(type);
    list.GetFilter().SetBuyinAbleToggle(onBuyinAble);
    // Comes after the change of currency, because the tags are set for the type that is selected
    // now.
    list.GetFilter().Update_TagIcon(tags, list.GetSelector().GetSelectedType());
    list.OnPage(tournamentID);
}

}  // namespace pc
