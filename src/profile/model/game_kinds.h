#pragma once

#include <array>

#include "app/enums.h"

namespace profile {

// The kinds of game that a profile tells apart, one row for each.
struct GameKind {
    enum class Form { Hands, AllInOrFold, Slots };

    int code;  // _siNum: a table's _e_si_no, or a tournament's _e_tour_type
    const char* term;
    bool tournament = false;
    app::MoneyType money = app::MoneyType::Gold;
    Form form = Form::Hands;
};

namespace kinds {
using enum GameKind::Form;
inline constexpr auto kChips = app::MoneyType::Poker_Chip, kGold = app::MoneyType::Gold;

inline constexpr GameKind kSlots{0, "common_slot_pokerchip", false, kChips, Slots};

// As the pages of a profile offer them.
inline constexpr std::array kTournaments{GameKind{2, "profile_kind_mtt_gold", true},
                                         GameKind{10, "profile_kind_mtt_chip", true, kChips},
                                         GameKind{202, "profile_kind_omaha_mtt_gold", true},
                                         GameKind{205, "profile_kind_omaha_mtt_chip", true, kChips}};
inline constexpr std::array kHoldem{GameKind{101, "profile_kind_gold"},
                                    GameKind{103, "profile_kind_chip", false, kChips}};
inline constexpr std::array kOmaha{GameKind{102, "profile_kind_gold"},
                                   GameKind{106, "profile_kind_chip", false, kChips}};
inline constexpr std::array kOthers{GameKind{104, "krv_aof_h_coin", false, kGold, AllInOrFold},
                                    GameKind{105, "krv_aof_h_pokerchip", false, kChips, AllInOrFold},
                                    GameKind{1, "common_sng", true}, GameKind{3, "common_png", true}, kSlots};
}  // namespace kinds

}  // namespace profile
