#pragma once

#include <string>

#include "devtools/records/bar_graph.h"
#include "engine/core/event.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"

namespace devtools {

// A section of the record page, which opens and closes.
class RecordContentsItem : public engine::Component {
public:
    virtual void UpdateItem(const slots::SpinRecord& record) = 0;  // only while it is open

    bool IsExpanded() const { return isExpanded; }
    void SetExpanded(bool isOn);
    void OnExpandButtonClick() { SetExpanded(!isExpanded); }

    engine::Event<bool> onExpand;

protected:
    engine::Ref<engine::Text> text;

private:
    engine::Ref<engine::Object> content, openMark, closedMark;
    bool isExpanded = true;
    EXPOSE(RecordContentsItem, text, content, openMark, closedMark, OnExpandButtonClick)
};

class RecordContentsTotalItem : public RecordContentsItem {
public:
    void UpdateItem(const slots::SpinRecord& record) override;
    EXPOSE(RecordContentsTotalItem)
};

// By the kind of spin, one at a time.
class RecordContentsDetailsItem : public RecordContentsItem {
public:
    void UpdateItem(const slots::SpinRecord& record) override;

private:
    void OnToggleValueChanged();

    engine::Ref<engine::Toggle> baseToggle, freeToggle, linkToggle, respinToggle;
    engine::Ref<const slots::SpinRecord> record;
    EXPOSE(RecordContentsDetailsItem, baseToggle, freeToggle, linkToggle, respinToggle, OnToggleValueChanged)
};

// The running result of the last spins, the newest at the right. The middle line is where the record began.
class RecordContentsGraphItem : public RecordContentsItem {
public:
    void UpdateItem(const slots::SpinRecord& record) override;

private:
    int graphItemCount = 200;
    engine::Ref<BarGraph> graph;
    EXPOSE(RecordContentsGraphItem, graphItemCount, graph)
};

}  // namespace devtools
