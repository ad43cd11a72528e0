#pragma once

#include "app/settings/setting_rows.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "engine/ui/surface.h"
#include "engine/ui/text.h"
#include "table/model/types.h"

namespace table {

// The room, the rail, the cloth and its logo. The player chooses the cloth's colour; the kind of game decides
// the rest, so that kinds are told apart at a glance.
class TableFelt : public engine::Component {
public:
    // Chosen for this table alone. It holds until the player's settings change.
    app::TableType mTempTableType = app::TableType::None;

    void Show(const TableInfo& table);
    void Glow(double seconds);  // the rim
    void ShowLogo(bool isShow);
    void FadeLogo(bool isShow);
    engine::Object& Table() const { return *table_; }  // what slides when the player is moved
    engine::Vec2 LogoPosition() const { return logo_->GetObject().WorldPosition(); }
    const std::string& ShownCloth() const { return cloth_->Style(); }

private:
    app::TableType Colour(const TableInfo& table) const;

    engine::Ref<engine::Surface> room_, rail_, cloth_, ring_;
    engine::Ref<engine::Object> table_, glow_;
    engine::Ref<engine::AlphaGroup> logo_;
    engine::Ref<engine::Image> logo_sign_;
    engine::Ref<engine::Text> logo_name_;
    bool has_logo_ = false;
    EXPOSE(TableFelt, room_, rail_, cloth_, ring_, table_, glow_, logo_, logo_sign_, logo_name_)
};

}  // namespace table
