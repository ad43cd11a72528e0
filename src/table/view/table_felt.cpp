/*
 * Dresses a table: the kind of game picks the styles of room, rail and ring and the logo, and the
 * player's settings pick the cloth. Show is the entry point; it asks LookOf for the styles, then
 * passes the answer of Colour through ClothOf for the cloth. It leaves has_logo_ behind for
 * ShowLogo, so Show has to run before a logo can appear that way.
 */
#include "table/view/table_felt.h"

#include "app/game_setting_manager.h"
#include "app/settings/cloths.h"
#include "engine/anim/tween.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "table/model/table_local_setting_manager.h"
#include "table/model/tournament_joints.h"

namespace table {
namespace {

using namespace TableCommonFuction;
using app::TableType;

struct Look {
    std::string styles;  // the ending of "room-" and "rail-"
    const char* logo;    // a term. Without one, the game's own display has that place.
    const char* sign;    // an icon
};

// The first test that matches wins, so the order is the precedence. A bounty final table gets the
// "final" styles but keeps "logo_bounty" and the fire sign.
Look LookOf(const TableInfo& table) {
    const bool omaha = IsPLOGame(table.mSiNumber);
    if (IsAOFGame(table.mSiNumber)) return {"aof", nullptr, nullptr};
    if (table.mTourType == packets::tour::_e_tour_type::png_game) return {"png", nullptr, nullptr};
    if (!table.IsTounament())
        return omaha ? Look{"plo", "logo_plo", "cards"} : Look{"nlh", "logo_nlh", "cards"};
    if (table.mTourIsBountyTounament)
        return {table.mTourIsFinalTable ? "final" : "bounty", "logo_bounty", "fire"};
    if (table.mTourIsFinalTable) return {"final", "logo_final", "crown"};
    return {omaha ? "mtt-plo" : "mtt", IsMultiTable(table.mTourType) ? "logo_mtt" : "logo_sng", "trophy"};
}

// Empty for a colour that such tables don't have.
std::string ClothOf(const TableInfo& table, TableType colour) {
    // The enum's value serves as an index. On a bounty table 0, 1 and 2 give cloth-bounty-1 to
    // cloth-bounty-3, and 3 or more gives the empty string.
    const auto index = size_t(colour);
    if (table.mTourIsBountyTounament) {
        if (table.mTourIsFinalTable) return "cloth-bounty-final";
        return index < 3 ? "cloth-bounty-" + std::to_string(index + 1) : "";
    }
    if (table.mTourIsFinalTable) return table.mTourFinalTableIndex == 1 ? "cloth-final-1" : "cloth-final-0";
    return colour < TableType::None ? app::ClothStyle(colour) : "";
}

}  // namespace

TableType TableFelt::Colour(const TableInfo& table) const {
    // Goes from the narrowest choice to the widest: the local setting, the temporary type, then
    // the saved setting for this kind of table. A negative local value means that no local choice
    // was made.
    if (const int local = TableLocalSettingManager::Instance()->_tableType; local >= 0)
        return TableType(local);
    if (mTempTableType != TableType::None) return mTempTableType;
    const auto settings = app::GameSettingManager::Instance();
    if (table.mTourIsBountyTounament) return TableType(settings->GetTrBTableImageIndex());
    if (table.IsTounament()) return settings->GetTrTableImageIndex();
    return IsAOFGame(table.mSiNumber) ? settings->GetAofTableImageIndex() : settings->GetTableImageIndex();
}

void TableFelt::Show(const TableInfo& table) {
    const Look look = LookOf(table);
    room_->SetStyle("room-" + look.styles);
    rail_->SetStyle("rail-" + look.styles);
    ring_->SetStyle(IsPLOGame(table.mSiNumber) ? "felt-ring-plo" : "felt-ring");
    // An empty name leaves the cloth as it was.
    if (const std::string cloth = ClothOf(table, Colour(table)); !cloth.empty()) cloth_->SetStyle(cloth);
    // Set before ShowLogo, which reads it. With a logo, only its term and icon are filled in here,
    // and its visibility stays as it is.
    has_logo_ = look.logo != nullptr;
    if (!has_logo_) return ShowLogo(false);
    logo_name_->SetTerm(look.logo);
    logo_sign_->Set("icons", look.sign);
}

void TableFelt::Glow(double seconds) {
    glow_->SetActive(true);
    // Drops the switch-off of an earlier call. Without this, a 5-second glow started again after 4
    // seconds would go out 1 second later.
    CancelCalls("glow");
    After(
        seconds, [this] { glow_->SetActive(false); }, engine::CallClock::Game, "glow");
}

void TableFelt::ShowLogo(bool isShow) { logo_->Show(isShow && has_logo_); }

void TableFelt::FadeLogo(bool isShow) {
    // Above 0.9 the logo counts as shown and no new fade starts.
    if (isShow && logo_->Opacity() > 0.9f) return;
    Animate(*logo_, engine::Tween::Fade(isShow ? 1 : 0),
            {.seconds = 0.5, .delay = 0.1, .ease = engine::Ease::OutSine});
}

}  // namespace table
