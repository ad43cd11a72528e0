// The screens of the table-list page, one for each kind of game. A feature brings its own like this:
//
//     const studio::Receiver screen(pc::MakeTournamentScreen, [](engine::Object& root) {
//         return engine::Layouts::Build<TableListPage_Tournament>(root, false);
//     });
//
// A screen is made when it is first opened, hidden, and fills the room below the bar of games.
#pragma once

#include <cstdint>
#include <string>

#include "engine/core/component.h"
#include "studio/hook.h"
#include "ui/openers/enums.h"

namespace packets {
struct _s_tour_tagicon;
}

namespace pc {

using CurrencyType = ui::enums::CurrencyTypeSelector::TYPE;

// What a list is asked to select when it opens.
struct ListFocus {
    int32_t number = 0;  // the option of a ring game or pick and go, the tournament of a sit and go; 0: none
    CurrencyType currency = CurrencyType::NONE;  // NONE: the one that was chosen last
};

class TableListHost : public engine::Component {
public:
    // Shows the screen and asks for its list.
    virtual void OnPage(const ListFocus& focus) = 0;
    // Asks again, while it is shown.
    virtual void UpdatePage() = 0;
    // Another screen or page takes its place. What has to end there belongs into OnHidden.
    virtual void OnClose() { GetObject().SetActive(false); }

    EXPOSE(TableListHost)
};

// These come in place of OnPage. Each shows the screen.
class TournamentListHost : public TableListHost {
public:
    virtual void OnPageFocuse(CurrencyType type, bool onBuyinAble) = 0;
    virtual void OnPageWithTagIconInfo(const packets::_s_tour_tagicon& info_tagIcon, CurrencyType type,
                                       bool onBuyinAble) = 0;
    virtual void OnPageWithTag(const std::string& tag, CurrencyType type, bool onBuyinAble) = 0;
    virtual void OnPageWithTournamentID(int32_t tournamentID, CurrencyType type, bool onBuyinAble) = 0;

    EXPOSE(TournamentListHost)
};

class PickAndGoListHost : public TableListHost {
public:
    // Each shows its panel of the time attack, and fills it.
    virtual void ShowTimeAttackListPanel() = 0;
    virtual void ShowTimeAttackInfoPanel() = 0;
    // Those two, and both lists of lucky players.
    virtual void HidePanels() = 0;

    EXPOSE(PickAndGoListHost)
};

template <class Host>
using ScreenMaker = studio::Hook<engine::Ref<Host>(engine::Object& root)>;

inline ScreenMaker<TournamentListHost> MakeTournamentScreen{"PCPage_TableList.Tournament"};
inline ScreenMaker<PickAndGoListHost> MakePickAndGoScreen{"PCPage_TableList.PickAndGo"};
inline ScreenMaker<TableListHost> MakeSitAndGoScreen{"PCPage_TableList.SitAndGo"};
inline ScreenMaker<TableListHost> MakeSlotScreen{"PCPage_TableList.Slot"};

}  // namespace pc
