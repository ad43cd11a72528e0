#pragma once

#include "app/settings/setting_rows.h"
#include "engine/ui/text.h"
#include "table/model/types.h"

namespace table {

// The one statistic of each player that the settings ask for: "VPIP 24".
class PlayerHUD : public engine::Component {
public:
    void SetGCKey(int64 gcKey) { _gcKey = gcKey; }
    void SetHudType(app::HudType type) { type_ = type; }
    void SetHudTypeAOF(app::HudType_Aof type) { aofType_ = type; }
    void Refresh(const UserPtr& user);

private:
    engine::Ref<engine::Text> _textKind, _textValue;
    int64 _gcKey = -1;
    app::HudType type_{};
    app::HudType_Aof aofType_{};
    EXPOSE(PlayerHUD, _textKind, _textValue)
};

}  // namespace table
