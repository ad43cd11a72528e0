#pragma once

#include <functional>
#include <string>

#include "app/config/form_post.h"

namespace app {

// A list of the configuration service that changes rarely. It stays on the device, and is loaded again when
// the service names a newer version.
//
//     if (!kRPShop.IsCurrent(version)) kRPShop.Load(version, this, [this](auto) { Refresh(); });
class WebList {
public:
    enum Wants { Site = 1, Platform = 2 };  // what its request names

    constexpr WebList(const char* name, int operation, int wants)
        : name_(name), operation_(operation), wants_(wants) {}

    std::string Content() const;  // JSON; empty: there is none
    bool IsCurrent(int version) const;
    // `done` hears how it went. Without a list in the reply, the content is empty from then on.
    void Load(int version, engine::Ref<engine::Tracked> owner,
              std::function<void(FormReply::Outcome)> done = {}) const;

    // The device has lists of another platform or zone: all are to be loaded again.
    static void ForgetOthers();

private:
    std::string VersionKey() const { return std::string(name_) + "_version_kr"; }
    std::string ContentKey() const { return std::string(name_) + "_info_kr"; }
    void Store(int version, const FormReply& reply) const;

    const char* name_;
    int operation_;
    int wants_;
};

inline constexpr WebList kDiaShop{"DiaShop", 3, WebList::Site | WebList::Platform};
inline constexpr WebList kGoldShop{"GoldShop", 4, WebList::Platform};
inline constexpr WebList kRPShop{"RPShop", 5, WebList::Platform};
inline constexpr WebList kDailybonus{"Dailybonus", 6, WebList::Site};
inline constexpr WebList kBanner{"Banner", 8, WebList::Site};
inline constexpr WebList kBubble{"Bubble", 11, WebList::Site};
inline constexpr WebList kLocalize{"Localize", 12, WebList::Site};  // its content is the name of a file

}  // namespace app
