#pragma once

#include <string>
#include <vector>

#include "sandbox/table/truth.h"
#include "table/sequencer/stage.h"

namespace table {

// The tables that have a screen, by slot.
std::vector<Stage> OpenTables();

// One line for each text, card or mark that the screen has wrong; empty where it tells the truth.
std::string Differences(const Stage& screen, const sandbox::TableTruth& truth);

}  // namespace table
