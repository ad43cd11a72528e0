#pragma once

#include "settings/options/option_choice.h"
#include "settings/panels/table_picture.h"

namespace pc {

// A table in the cloth that is chosen for its kind, beside the choices. It follows the pending settings.
//
//     <PC_TableSelectControls key="tableimage" kind="0"/>
class PC_TableSelectControls : public settings::Option {
public:
    void ShowPending() override;

private:
    engine::Ref<settings::TablePicture> _picture;
    int kind_ = 0;  // a TablePicture::Kind
    EXPOSE(PC_TableSelectControls, _picture, kind_)
};

}  // namespace pc
