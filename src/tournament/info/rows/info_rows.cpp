/*
 * Turns figures into the texts, medals and colours that the rows of a tournament's information
 * have in common. The functions keep no state, and the row classes call them while they fill
 * themselves in. Values that are missing or out of range get a fixed substitute, such as a dash or
 * a hidden image.
 */
#include "tournament/info/rows/info_rows.h"

#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/data/numbers.h"
#include "engine/draw/styles.h"
#include "engine/ui/surface.h"
#include "net/packets/shared/enums.h"

namespace tournament {

std::string StackText(int64 chips, int64 big_blind) {
    const std::string number = engine::NumberText(chips, "#,0");
    return big_blind == 0 ? number : fmt::format("{} ({})", number, app::DisplayBBChipText(chips, big_blind));
}

std::string CountOrDash(int32 count) { return count < 1 ? "-" : engine::NumberText(count, "n0"); }

std::string GameName(int32 game) {
    using enum packets::_e_si_no;
    if (game == int32(HO_TOURNEY) || game == int32(HO_TOURNEY_SECOND)) return app::FillTerm("common_nlh");
    if (game == int32(OM_TOURNEY) || game == int32(OM_TOURNEY_SECOND)) return app::FillTerm("common_plo");
    return "-";
}

std::string LateEntryText(int64 seconds_left) {
    if (seconds_left <= 0) return fmt::format("({})", app::FillTerm("mtt_info_time5"));
    // For 90,180 seconds, 90180 / 3600 gives 25, 1503 % 60 gives 3 and 90180 % 60 gives 0, so the
    // text has 25:03:00. Hours are not cut at 24.
    return fmt::format("({} {:02}:{:02}:{:02})", app::FillTerm("mtt_info_time6"), seconds_left / 3600,
                       seconds_left / 60 % 60, seconds_left % 60);
}

bool ShowMedal(const engine::Ref<engine::Image>& image, int32 rank) {
    constexpr const char* kMedals[] = {"1F947", "1F948", "1F949"};
    // Ranks 1 to 3 read the array at 0 to 2. Rank 0 hides the image, which callers use for a range
    // of ranks.
    const bool medal = rank >= 1 && rank <= std::ssize(kMedals);
    image->Show(medal);
    if (medal) image->Set("emoji", kMedals[rank - 1]);
    return medal;
}

void Paint(std::initializer_list<engine::Ref<engine::Text>> texts, const char* color) {
    for (const auto& text : texts) text->SetColor(engine::Styles::Color(color));
}

void MarkRow(engine::Object& row, bool marked) {
    row.Get<engine::Surface>()->SetStyle(marked ? "tinfo-row-marked" : "tinfo-row");
}

}  // namespace tournament
