/*
 * Turns a preset's row text into flags and answers which reels, rows and cells are watched. An
 * index outside a list answers false, so lists left empty answer true only after FillIn has
 * written them out.
 */
#include "slots/framework/effects/anticipation/reel_effect_preset.h"

namespace slots {
namespace {

bool IsOn(const IndexList& list, int32 index) { return size_t(index) < list.size() && list[size_t(index)]; }

}  // namespace

void ReelEffectPreset::OnFilled() {
    if (prefab) prefab->SetActive(false);
    enabledRowsInMatrix.clear();
    for (const IdList& row : rowsInMatrix) {
        IndexList& columns = enabledRowsInMatrix.emplace_back();
        // Text other than exactly "0" counts as on: "1,1,0; 0,1,1" gives {1, 1, 0} and {0, 1, 1}.
        for (const std::string& cell : row) columns.push_back(cell != "0");
    }
}

void ReelEffectPreset::FillIn(int32 columns, int32 rows) {
    if (enabledColumns.empty()) enabledColumns.assign(size_t(columns), 1);
    // GetEnabledRow prefers enabledRows, so the matrix is filled only when neither is given.
    if (enabledRows.empty() && enabledRowsInMatrix.empty())
        enabledRowsInMatrix.assign(size_t(rows), IndexList(size_t(columns), 1));
}

int32 ReelEffectPreset::GetEnabledRowsCount() const {
    return int32(enabledRows.empty() ? enabledRowsInMatrix.size() : enabledRows.size());
}

bool ReelEffectPreset::GetEnabledRow(int32 row, int32 column) const {
    if (!enabledRows.empty()) return IsOn(enabledRows, row);
    return size_t(row) < enabledRowsInMatrix.size() && IsOn(enabledRowsInMatrix[size_t(row)], column);
}

bool ReelEffectPreset::IsColumnEnabled(int32 column) const { return IsOn(enabledColumns, column); }

}  // namespace slots
