/*
 * Keeps moments as text in the device's preferences. IsFirstToday reads through StoredMoment and
 * writes through StoreMoment, so the stored format must stay one that ReadDate understands.
 */
#include "ui/openers/stored_moments.h"

#include "app/text/server_time.h"
#include "engine/store/preferences.h"

namespace ui {

using engine::StoredPreferences;
using engine::UtcTime;

void StoreMoment(const std::string& key, UtcTime moment) {
    StoredPreferences().SetText(key, engine::DateText(moment, "MM/dd/yyyy HH:mm:ss"));
}

std::optional<UtcTime> StoredMoment(const std::string& key) {
    return engine::ReadDate(StoredPreferences().GetText(key));
}

bool IsFirstToday(const std::string& key) {
    const UtcTime now = app::GetCurrentUTCTime();
    if (StoredPreferences().Has(key)) {
        const std::optional<UtcTime> last = StoredMoment(key);
        // Calendar days are compared, not hours: 23:59 and then 00:01 count as two days.
        if (!last || engine::DateText(*last, "yyyyMMdd") == engine::DateText(now, "yyyyMMdd")) return false;
    }
    StoreMoment(key, now);
    return true;
}

}  // namespace ui
