#pragma once

#include "engine/ui/text.h"
#include "ui/popup/base_popup.h"

namespace social {

// A notice in a box of its own.
class InBoxShowMessagePopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void ClosePopup() override;

private:
    void OnClickDelete();

    engine::Ref<engine::Text> _textFrom, _textTitle, _textMain;
    engine::Ref<engine::Object> _goDelete;
    EXPOSE(InBoxShowMessagePopup, _textFrom, _textTitle, _textMain, _goDelete, OnClickDelete)
};

}  // namespace social
