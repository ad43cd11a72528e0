/*
 * Builds the list of settings-document members, each with functions that write it, read it and
 * fill it in when it is absent. The constructor of SettingMembers expands SETTING_ROWS through
 * Member and puts the bet controls in between through AddBets, so the list follows the document's
 * order. It is built once, at first use, and shared read-only from then on. The functions hold no
 * settings of their own: they work on the GameSettings that the caller passes.
 */
#include "app/settings/setting_members.h"

#include "app/process_role.h"
#include "engine/data/random.h"

namespace app {
namespace {

using engine::Json;
using Kind = SettingMember::Kind;

// Special cases are negative so that 0 and above can stand for themselves as missing values.
// DescribeMissing finds its words by these numbers, so a new case needs a word at the same place:
// kAnyMusic is -4, and -1 - -4 gives index 3, "random".
enum Missing { kKept = -1, kLikeCards = -2, kOnPhones = -3, kAnyMusic = -4, kAnyVoice = -5 };
enum Rule { kPlain, kSeen, kCards, kOwn };

// Works out the value when a document lacks the member, not when the list is built, so lots are
// drawn anew on each call and the process role is the one in force by then.
int MissingValue(int missing, const GameSettings& settings) {
    switch (missing) {
        case kLikeCards:
            // This reads the settings being filled, so "card_setting" must be settled before the
            // members that follow it. Its row stands ahead of theirs.
            return int(settings.GetCardSetting());
        case kOnPhones:
            return !ProcessRole::isMultiClient;
        case kAnyMusic:
            return int(engine::RandomInteger(int(BgmType::Bgm1), int(BgmType::None)));
        case kAnyVoice:
            // The hundreds choose the group and the rest the voice within it: 2 and 3 give 203,
            // W_Voice4.
            return int(engine::RandomInteger(1, 3) * 100 + engine::RandomInteger(0, 6));
        default:
            return missing;
    }
}

Json DescribeMissing(int missing, Rule rule) {
    if (rule == kOwn) return "not read";
    if (missing >= 0) return missing;
    static constexpr const char* kWords[] = {"as it was", "card_setting", "1, on PC 0", "random", "random"};
    return kWords[-1 - missing];
}

// Variation_2, the highest face. The enumeration's Max is 5 and doesn't serve as this limit.
constexpr int kLastFace = 3;

template <class Type>
Type FromNumber(int number, int missing, Rule rule) {
    // For a flag 1 alone means true; a 2 is read as false.
    if constexpr (std::is_same_v<Type, bool>) return number == 1;
    // A 5 for "card_t_b" becomes its missing value, 2. For "card_p" the missing value is the
    // marker kLikeCards, -2, so max turns it into the first face, 1.
    if (rule == kCards && number > kLastFace) number = std::max(missing, 1);
    return Type(number);
}

// Makes the member for one row. The functions capture key data by value, because they outlive this
// call, and reach the setting through the pointer to its field.
template <class Type>
SettingMember Member(const char* key, Type GameSettings::*field, int missing, Rule rule) {
    SettingMember member;
    member.key = key;
    member.kind = std::is_same_v<Type, bool> ? Kind::Flag : Kind::Number;
    member.seen = rule == kSeen;
    member.missing = DescribeMissing(missing, rule);
    if (rule == kCards) member.max = kLastFace;
    member.write = [=](const GameSettings& settings) { return int(settings.*field); };
    member.read = [=](GameSettings& settings, const Json& value) {
        int number = 0;
        if (!engine::TakeJson(value, number)) return false;
        // A kOwn member still has to hold a number to count as understood, but the setting isn't
        // changed by it.
        if (rule != kOwn) settings.*field = FromNumber<Type>(number, missing, rule);
        return true;
    };
    member.set_missing = [=](GameSettings& settings) {
        if (missing != kKept) settings.*field = Type(MissingValue(missing, settings));
    };
    return member;
}

}  // namespace

// Friend of the settings, to get at their fields.
struct SettingMembers {
    std::vector<SettingMember> list;
    // Filled by AddPresets with the keys it has just listed, so that PresetKey and the list can't
    // differ.
    std::string preset_keys[2][2][2][4];  // tournament, Omaha, after the flop, button

    SettingMembers() {
#define SETTING_MEMBER(key, Type, Get, first, missing, rule)  \
    if (std::string_view(key) == "auto_chip_down") AddBets(); \
    list.push_back(Member(key, &GameSettings::Get##_, missing, rule));
        // Each row first checks whether it is "auto_chip_down", and if so the bet controls go in
        // ahead of it. If that key were renamed here alone, no bet control would be listed and the
        // preset keys would stay empty.
        SETTING_ROWS(SETTING_MEMBER)
#undef SETTING_MEMBER
    }

private:
    // The order of these calls is the order of the members in the document.
    void AddBets() {
        AddUnit("bet_slide_unit", &GameSettings::bet_unit_);
        AddPresets("bet_pre_flop_", "bet_post_flop_", false, false);
        AddPresets("o_preflop", "o_postflop", false, true);
        AddUnit("bet_tr_slide_unit", &GameSettings::tournament_bet_unit_);
        AddPresets("bet_tr_pre_flop_", "bet_tr_post_flop_", true, false);
        AddPresets("to_preflop", "to_postflop", true, true);
        AddUnit("bb_aof", &GameSettings::all_in_bet_unit_);
    }

    // Takes the ordinary number member and replaces its reader: 0 is the big blind, and any other
    // number the small blind, so a 7 is written back as 1.
    void AddUnit(const char* key, BetSlideUnit GameSettings::*field) {
        SettingMember member = Member(key, field, 0, kPlain);
        member.bet = true;
        member.read = [=](GameSettings& settings, const Json& value) {
            int number = 0;
            if (!engine::TakeJson(value, number)) return false;
            settings.*field = number ? BetSlideUnit::SmallBlind : BetSlideUnit::BigBlind;
            return true;
        };
        list.push_back(std::move(member));
    }

    void AddPresets(const std::string& pre_flop, const std::string& post_flop, bool tournament, bool omaha) {
        using Pre = PreFlopBetType;
        using Post = PostFlopBetType;
        constexpr std::array kPre{Pre::Max, Pre::Pot, Pre::BigBlind, Pre::Min};
        constexpr std::array kPost{Post::Max, Post::Pot, Post::PotTwoThird, Post::PotOneSecond};
        const std::array<std::string, 4> ends = omaha
                                                    ? std::array<std::string, 4>{"1", "2", "3", "4"}
                                                    : std::array<std::string, 4>{"1st", "2nd", "3rd", "4th"};
        // The button's number picks both its key and its missing type: button 0 of a tournament
        // without Omaha is "bet_tr_pre_flop_1st" and falls back to Max, button 0 of Omaha is
        // "o_preflop1".
        for (size_t i = 0; i < ends.size(); ++i) {
            // Generic, so that it gives a const preset to the writer and a changeable one to the
            // reader.
            const auto preset = [=](auto& settings) -> auto& {
                return settings.bet_presets_[tournament][omaha].pre_flop[i];
            };
            AddPreset(pre_flop + ends[i], kPre[i], GetPreFlopBetData, LoadPreFlopBet, preset);
            preset_keys[tournament][omaha][false][i] = list.back().key;
        }
        const float most = omaha ? 100 : 999;  // percent of the pot
        // Binds the limit, which gives this loader the same two parameters as LoadPreFlopBet.
        const auto load = [=](std::string_view text, PostFlopBet& bet) {
            return LoadPostFlopBet(text, bet, most);
        };
        for (size_t i = 0; i < ends.size(); ++i) {
            const auto preset = [=](auto& settings) -> auto& {
                return settings.bet_presets_[tournament][omaha].post_flop[i];
            };
            AddPreset(post_flop + ends[i], kPost[i], GetPostFlopBetData, load, preset);
            list.back().max = int(most);
            preset_keys[tournament][omaha][true][i] = list.back().key;
        }
    }

    // `preset` finds it in the settings.
    template <class Type, class Write, class Load, class Preset>
    void AddPreset(std::string key, Type missing, Write write, Load load, Preset preset) {
        SettingMember member;
        member.key = std::move(key);
        member.kind = Kind::Text;
        member.bet = true;
        member.missing = packets::ToText(missing);
        member.write = [=](const GameSettings& settings) { return write(preset(settings)); };
        member.read = [=](GameSettings& settings, const Json& value) {
            // The type is tested first, because get_ref must not be asked for a string that isn't
            // there.
            return value.is_string() && load(value.get_ref<const std::string&>(), preset(settings));
        };
        member.set_missing = [=](GameSettings& settings) {
            preset(settings).type = missing;
            // Compared by name since Type may be either enumeration, and the one for after the
            // flop has no BigBlind. The third button before the flop thus falls back to 3 big
            // blinds.
            if (packets::ToText(missing) == "BigBlind") preset(settings).amount = 3;
        };
        list.push_back(std::move(member));
    }
};

// A local static is built at the first call, and the language guarantees that this happens once
// even when threads race for it. The references handed out below stay valid while the program
// runs.
static const SettingMembers& Members() {
    static const SettingMembers members;
    return members;
}

const std::vector<SettingMember>& SettingMember::All() { return Members().list; }

// The button must be 0 to 3; the index isn't checked.
const std::string& SettingMember::PresetKey(bool tournament, bool omaha, bool post_flop, int button) {
    return Members().preset_keys[tournament][omaha][post_flop][button];
}

}  // namespace app
