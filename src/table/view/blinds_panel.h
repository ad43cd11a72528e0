#pragma once

#include "engine/ui/text.h"
#include "table/model/types.h"

namespace table {

// The table's name and blinds, and in tournaments the next level with the time until it comes.
class BlindsPanel : public engine::Component {
public:
    void UpdateUIRingGameInfo(const TableInfo& table);
    void UpdateUITourGameInfo(const TablePtr& table);
    void Clear();
    const std::string& ShownBlinds() const { return _txPotInfo->Get(); }

private:
    void SetName(const std::string& label, const std::string& caption);
    void SetBlindUp(const std::string& text, bool is_due = false);
    engine::Routine CountDown(TablePtr table);

    engine::Ref<engine::Text> _textTableName, _txPotInfo, _txNextBlinds, _txBlindUpTime;
    engine::RoutineSlot countdown_;
    EXPOSE(BlindsPanel, _textTableName, _txPotInfo, _txNextBlinds, _txBlindUpTime)
};

}  // namespace table
