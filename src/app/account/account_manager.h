#pragma once

#include <array>
#include <memory>
#include <string>

#include "engine/core/event.h"
#include "net/packets/lobby/shared/account.h"
#include "net/packets/lobby/shared/rewards.h"
#include "net/packets/lobby/system/login.h"
#include "net/packets/shared/enums.h"
#include "studio/singleton.h"

namespace orvane {
struct AuthResult;
}

namespace app {

// How the player signed in.
ENUM(AccountType, int, None, Guest, UserID, Facebook, Google, Email, WeChat, LumbraPC, PlaceID, APPLE, Line)

// The code that the login's analysis record has for it, and the account kind on the wire.
const char* GetAccounTypeString(AccountType type);
packets::_e_account GetAccounType(AccountType type);

// The player at the lobby server. It ends with PlayerGone.
struct PlayerAccount {
    int64_t userNumber = 0;  // 0 from the log-out on
    std::string sessionKey;
    std::string userID;  // of a table window
    std::string UID;
    std::string userName;
    int32_t level = 0;
    std::string nationalFlag;
    std::string avatarImageName;
    int32_t frame_idx = 0;
    int32_t frame_lv = 0;
    std::string url;
    std::string email;
    bool isCheckedLinkEmail = false;
    packets::_e_client_label userlabel{};
    packets::_s_vip_user_info vip_user_info;

    int64_t placeID = 0;
    std::string placeName;
    std::string placeIconName;

    int64_t lobbyRankId = 0;
    uint32_t lobbyRank = 0;
    std::string userRank = "-";
    std::string userPoint = "-";
};

// The signed-in player, in memory only. The sign-in fills the platform's part, the login reply the rest.
class AccountManager : public studio::QNMonoSingleton<AccountManager>, public PlayerAccount {
public:
    void OnCreated() override;

    AccountType accountType = AccountType::None;

    // The platform's player and device, and its ticket for the lobby server.
    std::string playfabID;
    std::string playfabCID;
    std::string sessionTicket;
    bool isNewCreatedUserID = false;
    std::shared_ptr<const orvane::AuthResult> AuthResult;  // that the PC lobby handed to this window

    std::string GetUserRank() const;  // "12th", as the profile shows it
    std::string GetUserPoint() const;

    // Where the device is, for login and registration. Set by whoever learns it.
    std::string countryCode;
    const std::string& GetCountryCode() const;

    // --- Balances: gold, tickets, jewels, the partner's cash, poker chips, time chips. Any other kind is 0.
    //
    // The server numbers the changes of each. A balance that comes late, behind a newer one, changes nothing.
    int64_t GetCurrency(packets::_e_currency kind) const;
    bool SetCurrency(packets::_e_currency kind, int64_t value, int32_t sequence);
    // For replies without a number. Answers whether the value changed.
    bool SetCurrency(packets::_e_currency kind, int64_t value);
    void AddChangeCurrency(packets::_e_currency kind, int64_t delta);
    // Those that the server numbers, with their numbers.
    packets::_s_balance GetBalances() const;
    inline static engine::Event<> BalancesChanged;
    // Before a login: whatever comes first is taken.
    void ResetSequence();

private:
    struct Balance {
        packets::_e_currency kind;
        int64_t value = 0;
        int32_t sequence = -1;
    };
    const Balance* Find(packets::_e_currency kind) const;
    Balance* Find(packets::_e_currency kind) { return const_cast<Balance*>(std::as_const(*this).Find(kind)); }

    std::array<Balance, 6> balances_{{{packets::_e_currency::gold},
                                      {packets::_e_currency::ticket},
                                      {packets::_e_currency::jewel},
                                      {packets::_e_currency::lum_bra_cash},
                                      {packets::_e_currency::poker_chip},
                                      {packets::_e_currency::time_chip}}};
};

// What a launcher hands to the program that it starts. Never stored, never logged.
struct LauncherAccount {
    inline static std::string LauncherLoginType, LumBraAccessToken, LauncherPlayfabID, LauncherSessionTicket,
        LauncherID, LauncherPW;
};

}  // namespace app
