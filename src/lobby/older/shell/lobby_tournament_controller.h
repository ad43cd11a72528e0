// The older lobby's third page.
#pragma once

#include "lobby/older/shell/tournament_scroll.h"

namespace lobby {

// Tournaments of all tabs. Each start begins with an empty list, unlike the base's own start,
// which keeps the entries.
class LobbyMTTPanel : public TournamentScroll {
public:
    void StartUpdateList() override { StartAnew(); }
    void OnCreated() override;

private:
    // Called by the base's windowed list with the range of rows that it wants.
    void Ask(int start, int end) override { StartTournaments(start, end, TournamentTab::MTTTAB_ALL); }
    // Reached through StopUpdateList, and only when the list was running.
    void End() override;
    void slot_OnUpdateList(const studio::QNVariant& bag);
    EXPOSE(LobbyMTTPanel)
};

// Sit and go games, with the same life as the panel above but a row of their own.
class LobbySNGPanel : public TournamentScroll {
public:
    void StartUpdateList() override { StartAnew(); }
    void OnCreated() override;

private:
    void Ask(int start, int end) override { StartSitAndGos(start, end); }
    void End() override;
    engine::Ref<engine::Object> MakeRow(engine::ListView& list, const packets::_s_list_info* entry) override;
    void slot_OnUpdateList(const studio::QNVariant& bag);
    EXPOSE(LobbySNGPanel)
};

// Shows one of the two panels. Its list runs while the page is the lobby's current one.
class LobbyTournamentController : public engine::Component {
public:
    // No list runs yet at creation, so this only sets which panel and tab effect are visible;
    // StartUpdateList must follow for rows to come.
    void Initialize() { ShowPanel(0); }
    void StartUpdateList();
    void StopUpdateList();

    void OnCreated() override { Initialize(); }

private:
    void ShowPanel(int type);
    // Any type but 0 gives the sit and go panel.
    TournamentScroll& Panel() const;
    void OnClickMTT();
    void OnClickSNG();
    void OnClickTicketBox();
    void OnClickFilter();
    void OnClickSchedule();
    void OnClickRecord();

    engine::Ref<LobbyMTTPanel> _mttPanel;
    engine::Ref<LobbySNGPanel> _sngPanel;
    // Indexed by _panelType, like the panels.
    std::vector<engine::Ref<engine::Object>> _goTabEffect;
    int _panelType = 0;  // 0 tournaments, 1 sit and go
    EXPOSE(LobbyTournamentController, _mttPanel, _sngPanel, _goTabEffect, OnClickMTT, OnClickSNG,
           OnClickTicketBox, OnClickFilter, OnClickSchedule, OnClickRecord)
};

}  // namespace lobby
