#pragma once

#include "app/lives.h"
#include "studio/singleton.h"

namespace table {

// What the player chose for the table of this window alone. It isn't saved. -1: nothing was chosen.
class TableLocalSettingManager : public studio::QNMonoSingleton<TableLocalSettingManager> {
public:
    void OnCreated() override {
        app::PlayerGone.Add(this, [this] { InitLocalSetting(); });
    }

    void InitLocalSetting() { _isDisplayBB = _tableType = _hudType = -1; }

    int _isDisplayBB = -1;  // 0 chips, 1 big blinds
    int _tableType = -1;    // a TableType
    int _hudType = -1;      // a HudType, or a HudType_Aof
};

}  // namespace table
