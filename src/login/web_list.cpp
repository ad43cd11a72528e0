/*
 * Keeps the configuration service's lists in the device's preferences, each as a text with a
 * version number beside it. A caller asks IsCurrent about the version the service names and calls
 * Load if it fails; Store then writes version and text before the caller's callback runs.
 * ForgetOthers has to come before those questions, or lists of another platform or zone would
 * still count as current.
 */
#include "login/web_list.h"

#include "app/text/program.h"
#include "engine/data/json.h"
#include "engine/store/preferences.h"

namespace app {
namespace {

using engine::StoredPreferences;

// Answers whether the device remembered another one.
bool Remember(const char* key, int value) {
    // The new value is also the default, so a device that remembers nothing yet answers false.
    const bool changed = StoredPreferences().GetInteger(key, value) != value;
    StoredPreferences().SetInteger(key, value);
    return changed;
}

}  // namespace

std::string WebList::Content() const { return StoredPreferences().GetText(ContentKey()); }

bool WebList::IsCurrent(int version) const {
    const std::string key = VersionKey();
    const bool known = StoredPreferences().Has(key) && StoredPreferences().GetInteger(key) >= version;
    // The other lists may be empty and still current; a banner without content is loaded again
    // even if its version fits.
    return known && (operation_ != kBanner.operation_ || !Content().empty());
}

void WebList::Load(int version, engine::Ref<engine::Tracked> owner,
                   std::function<void(FormReply::Outcome)> done) const {
    FormFields fields;
    if (wants_ & Platform) fields.emplace_back("platform", std::to_string(int(GetPlatform())));
    if (wants_ & Site) fields.emplace_back("site", std::to_string(GetSite()));
    PostForm(WebService::config, operation_, std::move(fields), std::move(owner),
             [list = *this, version, done = std::move(done)](const FormReply& reply) {
                 if (reply) list.Store(version, reply);
                 if (done) done(reply.outcome);
             });
}

void WebList::Store(int version, const FormReply& reply) const {
    StoredPreferences().SetInteger(VersionKey(), version);
    // Without a list in the reply, Dailybonus keeps its old text and the others are emptied. The
    // version moves on either way.
    const bool has_list = reply.json->contains("list");
    if (operation_ == kLocalize.operation_)
        StoredPreferences().SetText(ContentKey(), reply.Text("filenm"));
    else if (has_list || operation_ != kDailybonus.operation_)
        StoredPreferences().SetText(ContentKey(), has_list ? engine::JsonText((*reply.json)["list"]) : "");
}

void WebList::ForgetOthers() {
    // Two separate statements, because || would skip storing the zone once the platform had
    // changed.
    const bool other_platform = Remember("platform", int(GetPlatform()));
    const bool other_zone = Remember("serverzone", int(GameConfig::Current().GetServerZone()));
    if (!other_platform && !other_zone) return;
    // -1 is lower than any version from 0 up, so IsCurrent fails until Store runs again. The old
    // text stays readable meanwhile.
    for (const WebList& list : {kDiaShop, kGoldShop, kRPShop, kDailybonus, kBanner, kBubble, kLocalize})
        StoredPreferences().SetInteger(list.VersionKey(), -1);
}

}  // namespace app
