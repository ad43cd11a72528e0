#pragma once

#include "app/settings/setting_rows.h"
#include "engine/ui/toggle.h"
#include "settings/panels/slide_up_panel.h"
#include "settings/panels/table_picture.h"

namespace settings {

// Chooses the cloth of a kind of table, and shows a table with it.
class TableSelectControls : public SlideUpPanel {
public:
    enum class TableSelectType { NTable, TRTable, Bounty };

    static engine::Ref<TableSelectControls> Of(const engine::Component& component);

    void Show(TableSelectType type, app::TableType nowtype, std::function<void(int)> done);
    void Show_Bounty(app::BTableType nowtype, std::function<void(int)> done);

private:
    int Chosen() const override { return chosen_; }
    void Show(TableSelectType type, int now, std::function<void(int)> done);
    void ShowChoices();
    void ShowPicture();

    engine::Ref<engine::Object> _colors;  // gets a toggle for each cloth
    engine::Ref<TablePicture> _picture;
    TableSelectType _tableType{};
    int chosen_ = 0;
    EXPOSE(TableSelectControls, _colors, _picture)
};

}  // namespace settings
