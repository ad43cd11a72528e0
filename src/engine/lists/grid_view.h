#pragma once
#include "engine/lists/list_view.h"

namespace engine {

// A list whose rows stand side by side, so many to a line. The last line may be short.
class GridView : public ListView {
public:
    GridView() { columns_ = 3; }
    EXPOSE(GridView, columns_)
};

}  // namespace engine
