/*
 * Writes a chance as a percentage held within 0 and 100, coloured as ahead for any type but
 * Equity::Loss.
 */
#include "table/seats/labels/win_prob.h"

#include "engine/data/numbers.h"
#include "engine/draw/styles.h"

namespace table {

void WinProb::Write(engine::Text& text, int32 winProb, Equity equityType) {
    text.Set(engine::ShortestText(std::clamp(winProb, 0, 10000) / 100.0) + "%");
    text.SetColor(engine::Styles::Color(equityType == Equity::Loss ? "odds-behind" : "odds-ahead"));
}

}  // namespace table
