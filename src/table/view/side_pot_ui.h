#pragma once

#include "engine/ui/text.h"
#include "table/model/types.h"

namespace table {

// The list of a hand's side pots.
class SidePotUI : public engine::Component {
public:
    void Show(bool isShow) { GetObject().SetActive(isShow); }
    bool IsShow() const { return GetObject().Active(); }
    // The first of the list is the main pot, which isn't listed.
    void SetSidePot(const std::vector<int64>& potList, const TableInfo& table);

private:
    void OnClickCloseButton() { Show(false); }

    std::vector<engine::Ref<engine::Object>> _goSidePots;
    std::vector<engine::Ref<engine::Text>> _textSidePots;
    EXPOSE(SidePotUI, _goSidePots, _textSidePots, OnClickCloseButton)
};

}  // namespace table
