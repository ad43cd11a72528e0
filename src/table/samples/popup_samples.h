#pragma once

#include <functional>
#include <string>

#include "table/model/types.h"

namespace table {

class TablePopupController;

// A table's popup with sample data, over a table at which the player sits: "./run --screen BuyInPopup".
//
//     const TablePopupSample sample("TimeChipPopup", [](TablePopupController& popups, TableInfo& table) {
//         popups.ShowTimeChipPopup(table.mGCKey);
//     });
struct TablePopupSample {
    TablePopupSample(const std::string& screen, std::function<void(TablePopupController&, TableInfo&)> show);
};

// Opens the record of a six-seat gold table with blinds of 100 / 200. The player holds two kings, with a
// third on the flop.
TablePtr OpenSampleTable();

}  // namespace table
