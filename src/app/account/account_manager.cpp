/*
 * Keeps the signed-in player's data and balances in memory and turns some of them into text for
 * the profile. Balance changes go through the two SetCurrency overloads, which raise events once
 * the new value is in place. PlayerGone puts the player's part and the balances back to their
 * initial state.
 */
#include "app/account/account_manager.h"

#include "app/delegate_manager.h"
#include "app/lives.h"
#include "app/player_keys.h"
#include "app/text/term.h"
#include "app/text/texts.h"
#include "engine/base/log.h"
#include "engine/data/numbers.h"

namespace app {

using packets::_e_account;
using packets::_e_currency;

namespace {

struct TypeCodes {
    AccountType type;
    const char* letter;
    _e_account wire;
};

// Neither column is unique: several types share the guest kind on the wire, and two share the
// letter "W". A type can't be found again from its code.
constexpr TypeCodes kTypeCodes[] = {
    {AccountType::Guest, "D", _e_account::guest},       {AccountType::UserID, "U", _e_account::guest},
    {AccountType::Facebook, "F", _e_account::facebook}, {AccountType::Google, "G", _e_account::google},
    {AccountType::Email, "E", _e_account::guest},       {AccountType::WeChat, "W", _e_account::guest},
    {AccountType::LumbraPC, "W", _e_account::lumbra},   {AccountType::APPLE, "A", _e_account::apple},
    {AccountType::Line, "L", _e_account::line},
};

TypeCodes CodesOf(AccountType type) {
    for (const TypeCodes& codes : kTypeCodes)
        if (codes.type == type) return codes;
    // Types without a row, such as None and PlaceID, end here.
    return {type, "None", _e_account::none};
}

void TellChange(_e_currency kind) {
    if (kind == _e_currency::time_chip)
        DelegateManager::Instance()->Emit(eDelegateEnum::UpdateTimeChipCurrency);
    AccountManager::BalancesChanged.Raise();
}

}  // namespace

const char* GetAccounTypeString(AccountType type) { return CodesOf(type).letter; }
_e_account GetAccounType(AccountType type) { return CodesOf(type).wire; }

void AccountManager::OnCreated() {
    PlayerGone.Add(this, [this] {
        // Assigns the PlayerAccount base only. The manager's own members, such as accountType and
        // sessionTicket, keep their values.
        static_cast<PlayerAccount&>(*this) = {};
        // Keeps the kind, while the value goes back to 0 and the sequence to -1.
        for (Balance& balance : balances_) balance = {balance.kind};
        PlayerKeys::userID.clear();
        PlayerKeys::UID.clear();
    });
}

std::string AccountManager::GetUserRank() const {
    if (userRank.empty() || userRank == "0") return engine::Terms::Text("krv_profile_unrank");
    // Text that isn't a number, such as the initial "-", is shown as it stands.
    const std::optional<int32_t> rank = engine::ReadNumber<int32_t>(userRank);
    return rank ? GetOrdinalSuffix(*rank, false, true) : userRank;
}

std::string AccountManager::GetUserPoint() const {
    return FillTerm("krv_profile_pts", userPoint.empty() || userPoint == "0" ? "-" : userPoint);
}

const std::string& AccountManager::GetCountryCode() const {
    if (countryCode.empty()) engine::LogInfo("AccountManager::Fail to get Country Code");
    return countryCode;
}

const AccountManager::Balance* AccountManager::Find(_e_currency kind) const {
    const auto found =
        std::find_if(balances_.begin(), balances_.end(), [&](const Balance& b) { return b.kind == kind; });
    return found == balances_.end() ? nullptr : &*found;
}

int64_t AccountManager::GetCurrency(_e_currency kind) const {
    const Balance* balance = Find(kind);
    return balance ? balance->value : 0;
}

bool AccountManager::SetCurrency(_e_currency kind, int64_t value, int32_t sequence) {
    Balance* balance = Find(kind);
    // With sequence 7 held, 6 and 7 are refused and 8 is taken. A newer number raises the events
    // even if the value is the same.
    if (!balance || sequence <= balance->sequence) return false;
    balance->value = value;
    balance->sequence = sequence;
    TellChange(kind);
    return true;
}

bool AccountManager::SetCurrency(_e_currency kind, int64_t value) {
    Balance* balance = Find(kind);
    // The held sequence stays as it is, so the next numbered change is still measured against the
    // last numbered one.
    if (!balance || balance->value == value) return false;
    balance->value = value;
    TellChange(kind);
    return true;
}

// Raises no event, unlike SetCurrency, so listeners don't hear of this change. An unknown kind is
// ignored.
void AccountManager::AddChangeCurrency(_e_currency kind, int64_t delta) {
    if (Balance* balance = Find(kind)) balance->value += delta;
}

packets::_s_balance AccountManager::GetBalances() const {
    packets::_s_balance all;
    const auto copy = [this](_e_currency kind, auto& value, packets::int32& sequence) {
        // Find can't give null here, because each kind copied below has its entry in balances_.
        const Balance& balance = *Find(kind);
        // The packet's fields have types of their own, so the value is cast to whatever the target
        // is.
        value = std::remove_reference_t<decltype(value)>(balance.value);
        sequence = balance.sequence;
    };
    copy(_e_currency::gold, all.gold, all.gold_seq);
    copy(_e_currency::ticket, all.ticket_cnt, all.ticket_cnt_seq);
    copy(_e_currency::jewel, all.jewel, all.jewel_seq);
    copy(_e_currency::poker_chip, all.poker_chip, all.poker_chip_seq);
    copy(_e_currency::time_chip, all.time_chip, all.time_chip_seq);
    return all;
}

void AccountManager::ResetSequence() {
    // Below any number from 0 on, so a server that counts afresh isn't taken for late.
    for (Balance& balance : balances_) balance.sequence = -1;
}

}  // namespace app
