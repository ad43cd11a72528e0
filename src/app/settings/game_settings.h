#pragma once

#include "app/settings/bet_presets.h"
#include "app/settings/setting_rows.h"
#include "engine/data/json.h"

namespace app {

// The player's options, as one value: see SETTING_ROWS for all of them.
class GameSettings {
public:
#define SETTING_ACCESSOR(key, Type, Get, first, missing, rule) \
    Type Get() const { return Get##_; }
    SETTING_ROWS(SETTING_ACCESSOR)
#undef SETTING_ACCESSOR

    void SetLanguage(Language value) { GetLanguage_ = value; }
    void SetCardSetting(Variation value) { GetCardSetting_ = value; }
    void SetCard_T_BSetting(Variation value) { GetCard_T_BSetting_ = value; }
    void SetHudType(HudType value) { GetHudType_ = value; }
    void SetTrHudType(HudType value) { GetTrHudType_ = value; }
    void SetAofHudType(HudType_Aof value) { GetAofHudType_ = value; }
    void SetShowBBChip(bool value) { IsShowBBChip_ = value; }
    void SetShowTrBBChip(bool value) { IsShowTrBBChip_ = value; }
    void SetShowAofBBChip(bool value) { IsShowAofBBChip_ = value; }
    void SetShowFlag(bool value) { IsShowFlag_ = value; }
    void Set_AutoLogin(bool value) { IsAutoLogin_ = value; }

    // "en", "zh-TW" and so on; "ko" for a language that we don't know.
    std::string_view GetLanguageCode() const {
        return GetLanguageCodeByLanguage(packets::ToText(GetLanguage()));
    }
    static std::string_view GetLanguageCodeByLanguage(std::string_view name);  // "EN", "TC"

    // The quick-bet buttons. Tournaments and Omaha have their own. One preset's type and amount stand for
    // GetPreFlopBetType, GetPreFlopBetAmount and their PostFlop, Omaha, TR and OmahaTR forms:
    // GetOmahaTRPostFlopBetAmount(i) is GetBetPresets(true, true).post_flop[i].amount.
    const BetPresets& GetBetPresets(bool tournament, bool omaha) const {
        return bet_presets_[size_t(tournament)][size_t(omaha)];
    }
    // The step of the bet slider.
    BetSlideUnit GetBetSliderUnit() const { return bet_unit_; }
    BetSlideUnit GetTRBetSliderUnit() const { return tournament_bet_unit_; }
    BetSlideUnit GetAOFBetSliderUnit() const { return all_in_bet_unit_; }

private:
    friend struct SettingMembers;

#define SETTING_FIELD(key, Type, Get, first, missing, rule) Type Get##_ = Type(first);
    SETTING_ROWS(SETTING_FIELD)
#undef SETTING_FIELD

    BetPresets bet_presets_[2][2];
    BetSlideUnit bet_unit_{};
    BetSlideUnit tournament_bet_unit_{};
    BetSlideUnit all_in_bet_unit_{};
};

}  // namespace app
