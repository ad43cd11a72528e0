#pragma once

namespace harness {
class Playthrough;
}
namespace table {
class Referee;
}

namespace pc {

// The referee then watches the tables in all windows of the PC program.
void WatchWindows(table::Referee& referee, harness::Playthrough& play);

}  // namespace pc
