// The panels in which the player sets the stored filters. Closing one without saving drops the changes.
#pragma once

#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "lobby/model/list_filters.h"

namespace lobby {

class FilterPanel : public engine::Component {
public:
    void SaveFilter();

protected:
    // One flag for each of the layout's check marks. Those that were never stored are stored now.
    void Load(filters::Game game, std::initializer_list<const char*> flags);

private:
    void OnClickSave();
    void OnClickFilterClose() { GetObject().SetActive(false); }

    std::vector<engine::Ref<engine::Toggle>> _checks;
    std::vector<std::string> keys_;
    EXPOSE(FilterPanel, _checks, OnClickSave, OnClickFilterClose)
};

// Of single tables of hold'em and Omaha.
class NLHPLOFilter : public FilterPanel {
public:
    void UpdateInfo(filters::Game gametype);
    void OnShown() override;

private:
    engine::Ref<engine::Text> _text9Player, _text6Player;
    EXPOSE(NLHPLOFilter, _text9Player, _text6Player)
};

class SNGFilter : public FilterPanel {
public:
    void UpdateInfo();
    void OnShown() override { UpdateInfo(); }

private:
    EXPOSE(SNGFilter)
};

}  // namespace lobby
