// The places of the last tiling, which a new table's window takes over from one that has closed. They stand
// in the stored preference "savesortlist". All processes change it, so each change reads and writes in one
// step, and nobody keeps a copy.
#pragma once
#include <optional>
#include <span>

#include "pc/desktop/table_arrangement.h"

namespace pc::SortedPlaces {

std::vector<_SortTable_info> Read();
void Store(std::span<const _SortTable_info> places);
void Forget();

// The first free place becomes this window's, unless it was made for the other orientation. The one at the
// given corner, where the same table stood before, goes first.
std::optional<RECT> Claim(WindowHandle window, bool isHorizontal, std::optional<Point> corner = {});
void Release(WindowHandle window);

}  // namespace pc::SortedPlaces
