/*
 * Turns the operator's records of buttons into LobbyButton values, and supplies a fixed set of
 * defaults. The conversion depends on its order: the type comes first, the subtype is derived from
 * it, and the tag and target need both. Numbers that aren't known fall back to an ordinary value,
 * so a strange record still gives a button.
 */
#include "lobby/home/widgets/lobby_button_factory.h"

#include "app/config/game_config.h"
#include "lobby/home/widgets/links/game_lists.h"
#include "net/packets/lobby/shared/account.h"

namespace lobby {
namespace {

using packets::_s_lobby_button;
using packets::int32;

// The range is tested before the cast, so a type such as 9 becomes GameButton and not a value
// without a name.
LobbyButtonType TypeOf(const _s_lobby_button& source) {
    const bool known = source.button_type >= 1 && source.button_type <= 5;
    return known ? LobbyButtonType(source.button_type) : LobbyButtonType::GameButton;
}

// Only the widths 2 and 4 are told apart; others, 3 among them, become Small.
LobbyButtonSize SizeOf(const _s_lobby_button& source) {
    if (source.size_width == 2) return LobbyButtonSize::Medium;
    if (source.size_width == 4) return LobbyButtonSize::Large;
    return LobbyButtonSize::Small;
}

LinkType GameOf(int32 number) {
    constexpr LinkType kGames[] = {LinkType::MTT, LinkType::AOF, LinkType::PLO,
                                   LinkType::PNG, LinkType::SNG, LinkType::SLOT};
    // The table starts at number 2, so 5 reads entry 3, PNG. Numbers outside 2 to 7 mean NLH.
    return number >= 2 && number <= 7 ? kGames[number - 2] : LinkType::NLH;
}

LinkType GameListOf(int32 code) {
    // Omaha's tournaments stand in the same list as the others. Notices don't know them.
    if (code == 202) return LinkType::MTT;
    // LinkTypeConverter has no row for 202 and 205 and would make both NLH, as they are above 100.
    if (code == 205) return LinkType::MTT_P;
    return LinkTypeConverter(code);
}

LinkType SubTypeOf(const _s_lobby_button& source, LobbyButtonType type) {
    // An unknown type has become GameButton by now, but its `sub` doesn't number a game. Passing 0
    // then gives NLH.
    if (type == LobbyButtonType::GameButton) return GameOf(source.button_type == 1 ? source.sub : 0);
    if (type == LobbyButtonType::GameList) return GameListOf(source.sub);
    if (type != LobbyButtonType::Tournament) return LinkType::NONE;
    return source.sub == 1 ? LinkType::MTT_No : source.sub == 2 ? LinkType::MTT_TAG : LinkType::MTT;
}

// The word by which the list is filtered.
std::string TagOf(const LobbyButton& button, int32 tag) {
    if (button.type != LobbyButtonType::GameList) return {};
    if (button.subType == LinkType::SLOT) {
        constexpr const char* kKinds[] = {"new", "featured", "hot", "normal"};
        // Here 2 gives "new" and 5 gives "normal"; outside that range the list isn't filtered.
        return tag >= 2 && tag <= 5 ? kKinds[tag - 2] : "";
    }
    if (tag == 1) return "isDefault";
    // These four are passed on as digits, so 4 becomes "4", while 3 becomes "isFocused".
    const bool is_filter = tag == 2 || tag == 4 || tag == 6 || tag == 9;
    return is_filter ? std::to_string(tag) : "isFocused";
}

// The subtype decides which of the record's numbers counts, except for a single machine, whose
// subtype is NONE and which is known by its type.
int32 TargetOf(const _s_lobby_button& source, const LobbyButton& button) {
    if (button.type == LobbyButtonType::SlotNo) return source.slot_no;
    if (button.subType == LinkType::MTT_TAG) return source.tag_no;
    if (button.subType == LinkType::MTT_No) return source.tour_no;
    return 0;
}

}  // namespace

std::vector<LobbyButton> LobbyButtonFactory::CreateDefaultLobbyButtonList() {
    constexpr std::pair<const char*, LinkType> kGames[] = {
        {"홀덤", LinkType::NLH},   {"토너먼트", LinkType::MTT}, {"올인폴드", LinkType::AOF},
        {"오마하", LinkType::PLO}, {"싯앤고", LinkType::SNG},   {"픽앤고", LinkType::PNG},
        {"슬롯", LinkType::SLOT},
    };
    std::vector<LobbyButton> buttons;
    // Only the title and the game are set; the other fields keep the defaults of LobbyButton.
    for (const auto& [title, game] : kGames) buttons.push_back({.title = title, .subType = game});
    return buttons;
}

LobbyButton LobbyButtonFactory::ConvertToLobbyButton(const _s_lobby_button& source) {
    LobbyButton button;
    // Without a name the image stays empty; the prefix alone would look like a picture's address.
    if (!source.img_name.empty())
        button.image = app::GameConfig::Current().Images(app::ImageStore::mainlobby) + source.img_name;
    button.title = source.button_title;
    button.size = SizeOf(source);
    // Keep this order: the functions below read the fields of `button` that were filled before
    // them.
    button.type = TypeOf(source);
    button.subType = SubTypeOf(source, button.type);
    button.tag = TagOf(button, source.tag);
    button.target_no = TargetOf(source, button);
    return button;
}

}  // namespace lobby
