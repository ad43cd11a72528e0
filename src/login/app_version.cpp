/*
 * Reads versions of three numbers and decides from two thresholds whether the running program
 * must, should or needn't be updated.
 */
#include "login/app_version.h"

#include <algorithm>

#include "engine/data/numbers.h"

namespace app {

std::optional<AppVersion> ReadAppVersion(std::string_view text) {
    AppVersion version;
    for (int& part : version) {
        const size_t dot = std::min(text.find('.'), text.size());
        const auto number = engine::ReadNumber<int32_t>(text.substr(0, dot));
        if (!number) return {};
        part = *number;
        // After the last number nothing is left, so "1.12" fails on its third round.
        text.remove_prefix(std::min(dot + 1, text.size()));
    }
    return version;
}

UpdateNeed CheckAppVersion(std::string_view own, std::string_view recommended, std::string_view forced) {
    const auto has = std::count(own.begin(), own.end(), '.') == 2 ? ReadAppVersion(own) : std::nullopt;
    const auto must = ReadAppVersion(forced);
    const auto should = ReadAppVersion(recommended);
    if (!has) return UpdateNeed::None;
    // Equal counts as too old: with "1.12.0" forced, 1.12.0 must update and 1.12.1 needn't.
    if (must && *must >= *has) return UpdateNeed::Forced;
    return should && *should >= *has ? UpdateNeed::Recommended : UpdateNeed::None;
}

}  // namespace app
