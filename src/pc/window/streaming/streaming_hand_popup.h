#pragma once

#include "table/screen/multi_table_button.h"
#include "ui/popup/base_popup.h"

namespace pc {

// A strip with a button for each table, in a popup window that is just as large. The pointer on a button
// highlights its table.
class StreamingHandPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void Reset();
    void SetTableList(std::vector<int64_t> tableGCKeyList);
    void RefreshListSize();
    void RefreshMultiButton();

    int GetTableIndexByGCKey(int64_t gcKey) const;  // from 1, or -1
    engine::Ref<table::MultiTableButton> GetMultiTableButton(int tableIndex) const;

    // These do nothing for a table without a button.
    void SetTableName(int64_t gcKey, const std::string& tableName);
    void SetTime(int64_t gcKey, int time, float lapseTime);
    void SetCard(int64_t gcKey, const std::vector<int32_t>& cardList);
    void ShowTimer(int64_t gcKey, bool isShow);
    void HighlightButton(int64_t gcKey, bool isHighlight);

private:
    engine::Ref<table::MultiTableButton> ButtonOf(int64_t gcKey) const;

    engine::Ref<engine::Object> _caption;
    std::vector<engine::Ref<table::MultiTableButton>> _multiTableButton;
    std::vector<int64_t> _tableGCKeyList;  // ascending
    // Layout units, which are this window's pixels. A cell is a button with the room around it.
    int32_t _captionHeight = 0;
    int32_t _cellWidth = 0;
    int32_t _cellHeight = 0;
    EXPOSE(StreamingHandPopup, _caption, _multiTableButton, _cellWidth, _cellHeight)
};

}  // namespace pc
