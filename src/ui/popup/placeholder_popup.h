#pragma once

#include "engine/ui/text.h"
#include "ui/popup/base_popup.h"

namespace ui {

// Stands for a popup that has no class yet, and says what that would have been given.
class PlaceholderPopup : public InstantiatePopup {
public:
    bool ShowPopup() override;
    void OnCreated() override;

private:
    void OnClickClose();

    engine::Ref<engine::Text> mTextName, mTextGiven;
    EXPOSE(PlaceholderPopup, mTextName, mTextGiven, OnClickClose)
};

class TablePlaceholderPopup : public TablePopup {
public:
    bool ShowPopup() override;

private:
    engine::Ref<engine::Text> mTextName, mTextGiven;
    EXPOSE(TablePlaceholderPopup, mTextName, mTextGiven)
};

}  // namespace ui
