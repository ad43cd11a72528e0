#pragma once

#include <map>

#include "lobby/lists/rings/ring_page.h"
#include "lobby/lists/rings/sort_header.h"
#include "pc/lobby/tables/table_list_host.h"

namespace pc {

class TableListPage_InfoSection;

// The PC's list of one game's groups. One of them is selected, and the information section shows its tables.
//
// The selection names a group, not a place in the list: sorting, tags and pushes move the rows, but never
// make it mean another group. While its group isn't listed, nothing is selected.
class RingGameListPage_PC : public lobby::RingPage {
public:
    using Group = lobby::Group;

    void SetInfoSection(engine::Ref<TableListPage_InfoSection> section);
    void OnPage(GameType selectedGameType, const ListFocus& focus = {});
    void UpdateList() { Renew(); }
    void EnterCurrentSelectedRoom();  // nothing without a selection

    const Group* Selected() const;
    engine::Event<bool> SelectionChanged;  // whether there is one

    // The order lasts until the screen is opened again. Equal groups stay as the sort before left them.
    void SortListByPlayerCount(bool idDescending);  // the size of the tables
    void SortListByBuyIn(bool idDescending);
    void SortListByChannel(bool idDescending);
    void SortListByBlind(bool idDescending);

    void OnCreated() override;
    void OnHidden() override;

private:
    enum class Column { Seats, BuyIn, Channel, Blind };

    engine::Ref<engine::Object> OnGetTableByGameType(engine::ListView& list, int index) override;
    void OnClickGroupItem(const Group& group) override;
    void onClick_bbjBannerUserListBtn() override;
    void onClick_aofJackpotUserListBtn() override;
    int OnRequest(int end) override;
    void OnListChanged() override;
    void OnCurrencyChanged() override;
    bool ComesIntoSight(const Group& group) const override;

    const Group* Find(int32_t option) const;
    void ChooseFirstSelection();
    void Select(const Group& group);
    void FollowSelection();
    engine::Routine OnFocuseInfoSection(Group group, bool onStay);
    void Sort(Column column, bool descending);
    void ApplySorts();

    engine::Ref<engine::Toggle> toggle_playerCount, toggle_channel, toggle_blind, toggle_buyin;
    lobby::SortHeader header_;
    std::vector<std::pair<Column, bool>> sorts_;  // and whether descending; the latest last
    engine::Ref<TableListPage_InfoSection> _infoSection;

    std::map<app::Game, int32_t> selected_;  // the option, for each currency's service
    int32_t _focusedOptionNo = 0;            // to select when the list comes
    std::optional<Group> in_section_;        // as it was when the section last heard of it
    bool isUpdate = false;                   // the tables were asked for since the last request of the groups
    int update_flag = 0;
    engine::RoutineSlot tables_request_;
    EXPOSE(RingGameListPage_PC, toggle_playerCount, toggle_channel, toggle_blind, toggle_buyin)
};

}  // namespace pc
