/*
 * Picks one statistic of a player by the number chosen in the settings and writes its name and
 * percentage. AOF tables have a list and a setting of their own, so both settings are kept and
 * Refresh decides between them.
 */
#include "table/seats/labels/player_hud.h"

#include <span>

#include "table/model/table_common.h"
#include "table/model/table_info.h"

namespace table {

namespace {

struct Statistic {
    const char* name;
    int32 UserInfo::*value;
};

// In the order of the settings' values, from 1.
constexpr Statistic kStatistics[] = {{"VPIP", &UserInfo::_vpip},  {"PFR", &UserInfo::_pfr},
                                     {"C-BET", &UserInfo::_cbet}, {"3-BET", &UserInfo::_3bet},
                                     {"W$SD", &UserInfo::_wmsd},  {"WTSD", &UserInfo::_wtsd}};
constexpr Statistic kAofStatistics[] = {{"ALL-IN", &UserInfo::_allIn},
                                        {"ATS", &UserInfo::_ats},
                                        {"FOLD", &UserInfo::_fold},
                                        {"FTA", &UserInfo::_fta}};

}  // namespace

void PlayerHUD::Refresh(const UserPtr& user) {
    const TablePtr table = TableCommonFuction::GetTableInfo(_gcKey);
    const bool aof = table && TableCommonFuction::IsAOFGame(table->mSiNumber);
    const auto statistics = aof ? std::span<const Statistic>(kAofStatistics) : kStatistics;
    const size_t chosen = aof ? size_t(aofType_) : size_t(type_);
    // A setting of 0 or past the end of the list hides the label, as does a missing table.
    // Otherwise 2 outside AOF reads index 1, "PFR".
    GetObject().SetActive(table && chosen >= 1 && chosen <= statistics.size());
    if (!GetObject().Active()) return;
    const Statistic& statistic = statistics[chosen - 1];
    const int32 percent = user ? *user.*statistic.value : 0;
    _textKind->Set(statistic.name);
    // Without a user, or outside 0 to 100, the value reads 0.
    _textValue->SetNumber(percent >= 0 && percent <= 100 ? percent : 0);
}

}  // namespace table
