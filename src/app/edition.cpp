/*
 * Holds the one edition record of the program, which SetSite changes and GetEdition shows
 * read-only.
 */
#include "app/edition.h"

namespace app {
namespace {

Edition& Current() {
    static Edition edition;
    return edition;
}

}  // namespace

const Edition& GetEdition() { return Current(); }

void SetSite(SiteType site, BuildType build) {
    Edition& edition = Current();
    edition.site = site;
    // The whole record is replaced here; a site without a branch keeps the names already set.
    if (site == SiteType::KRV_Global) edition = {site, "KRV", "Mirandel", "KRVGlobal"};
    if (site == SiteType::KRV)
        edition = {site, build == BuildType::ONE_STORE ? "KRV(원스토어)" : "KRV", "Mirandel", "KRVPoker"};
}

}  // namespace app
