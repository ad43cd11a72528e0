#pragma once

#include "lobby/home/area_object.h"
#include "studio/variant.h"

namespace lobby {

// A base for panels that follow the pushed lists of tournaments and sit-and-goes while they are shown.
class TableListPanel : public AreaObject {
public:
    virtual void slot_OnUpdateTableList(const studio::QNVariant& /*vParam*/) {}

    void OnShown() override;
    void OnHidden() override;

private:
    EXPOSE(TableListPanel)
};

}  // namespace lobby
