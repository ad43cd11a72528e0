#pragma once

#include "devtools/frame/developer_tools_contents.h"
#include "devtools/records/record_contents_item.h"

namespace devtools {

// How the machine has paid so far. Which sections are open is remembered.
class RecordContents : public SlotMachineContents {
public:
    void Initialize() override;
    void SetActive(bool isOn) override;
    void Reset();

private:
    struct Section {
        const char* name;
        RecordContentsItem& item;
    };
    std::array<Section, 3> Sections() const;
    slots::SpinRecord* Record() const;  // null: there is no machine
    void UpdateAll();
    void OnExpandItem(RecordContentsItem& item, bool isOn);
    void LoadExpandState();
    void SaveExpandState() const;

    engine::Ref<RecordContentsTotalItem> totalItem;
    engine::Ref<RecordContentsDetailsItem> detailsItem;
    engine::Ref<RecordContentsGraphItem> graphItem;
    EXPOSE(RecordContents, totalItem, detailsItem, graphItem, Reset)
};

}  // namespace devtools
