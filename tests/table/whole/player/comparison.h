#pragma once

#include <string>
#include <vector>

#include "sandbox/table/truth.h"
#include "table/sequencer/stage.h"

namespace table {

// The tables that have a screen, by slot.
std::vector<Stage> OpenTables();

// What a table's screen is doing.
struct TableLook {
    int32 number = 0;
    FXController::FXState state{};
    bool resting = false;
};
std::vector<TableLook> LookAtTables();

// One line for each text, card or mark that the screen has wrong; empty where it tells the truth.
std::string Differences(const Stage& screen, const sandbox::TableTruth& truth);
std::string DifferencesAt(int32 table_number, const sandbox::TableTruth& truth);

}  // namespace table
