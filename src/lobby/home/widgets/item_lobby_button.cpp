/*
 * Fills a tile of the lobby with a game's picture, text and ground, and turns a click on it into a
 * link. SetData stores the button and takes its look from kLooks. UpdateRakeRaceIcon and GetLink
 * read the stored button later, so SetData has to come before them. The tile listens for rake
 * races only while it is shown.
 */
#include "lobby/home/widgets/item_lobby_button.h"

#include "engine/content/terms.h"
#include "lobby/home/home_channels.h"
#include "lobby/home/widgets/links/lobby_link_navigator.h"
#include "net/packets/lobby/ranking/general.h"
#include "ui/widgets/pictures/image_loader_utility.h"

namespace lobby {
namespace {

// How a game looks: its picture, which also names its term, and the ground of a large tile.
struct Look {
    LinkType game;
    const char* picture;
    const char* ground;
};
constexpr Look kLooks[] = {
    {LinkType::NLH, "holdem", "tile-green"},  {LinkType::NLH_P, "holdem", "tile-green"},
    {LinkType::PLO, "omaha", "tile-blue"},    {LinkType::PLO_P, "omaha", "tile-blue"},
    {LinkType::AOF, "aof", "tile-red"},       {LinkType::AOF_P, "aof", "tile-red"},
    {LinkType::PNG, "png", "tile-violet"},    {LinkType::SNG, "sng", "tile-violet"},
    {LinkType::SLOT, "slot", "key"},          {LinkType::MTT, "mtt", "tile-violet"},
    {LinkType::MTT_P, "mtt", "tile-violet"},  {LinkType::MTT_TAG, "mtt", "tile-violet"},
    {LinkType::MTT_No, "mtt", "tile-violet"},
};
constexpr Look kLive{LinkType::NONE, "live", "key"};

const Look& LookOf(const LobbyButton& button) {
    // A SlotNo button gets the look of the slots whatever its subType says.
    const LinkType game = button.type == LobbyButtonType::SlotNo ? LinkType::SLOT : button.subType;
    for (const Look& look : kLooks)
        if (look.game == game) return look;
    // Reached by each subType that has no row above, NONE among them.
    return kLive;
}

}  // namespace

void Item_LobbyButton::OnShown() { RakeRaceCame.Add(this, &Item_LobbyButton::UpdateRakeRaceIcon); }

// Has to name the same object and method as OnShown, or the tile would go on being called while
// hidden.
void Item_LobbyButton::OnHidden() { RakeRaceCame.Remove(this, &Item_LobbyButton::UpdateRakeRaceIcon); }

void Item_LobbyButton::SetData(const LobbyButton& data) {
    buttonData = data;
    const Look& look = LookOf(data);
    // For NLH the object is called "tile_holdem" and its text's term is "main_lobby_about_holdem",
    // both from the picture's name.
    GetObject().SetName(fmt::format("tile_{}", look.picture));
    buttonTitle->SetTerm(data.title);
    gameText->SetTerm(fmt::format("main_lobby_about_{}", look.picture));
    gameImage->Set(sprites, look.picture);
    // The ground is a style of the button, so a coloured tile needs an engine::Button on the same
    // object.
    if (coloured) GetObject().Get<engine::Button>()->SetStyle(look.ground);
    // A GameButton keeps the picture of its game even if the data names an image.
    if (data.type == LobbyButtonType::GameButton || data.image.empty()) return;
    // The game's picture and text stay in sight until the image has loaded, so the tile isn't bare
    // meanwhile.
    ui::ImageLoaderUtility::LoadImage(data.image, buttonImage, [this] {
        gameImage->Hide();
        gameText->Hide();
    });
}

void Item_LobbyButton::UpdateRakeRaceIcon(const packets::P_GENERAL_Event_Ranking_Exists_RES& races) {
    const LinkType game = buttonData.subType;
    // NLH and PLO depend on the reply's flags, while NLH_P and PLO_P count as races regardless.
    // With both flags false, a GameButton for PLO_P still shows the icon and one for PLO doesn't.
    const bool race = (game == LinkType::NLH && races.is_nlh_rake_race) ||
                      (game == LinkType::PLO && races.is_plo_rake_race) || game == LinkType::NLH_P ||
                      game == LinkType::PLO_P;
    if (raceIcon) raceIcon->SetActive(race && buttonData.type == LobbyButtonType::GameButton);
}

LinkData Item_LobbyButton::GetLink() {
    // Used by tournaments and single slots, which are opened by number: 42 is passed on as "42".
    const std::string target = std::to_string(buttonData.target_no);
    switch (buttonData.type) {
        case LobbyButtonType::Tournament:
            return {Link::Tournament, buttonData.subType, target, {}};
        case LobbyButtonType::Live:
            return {.LinkCategory = Link::Live};
        case LobbyButtonType::SlotNo:
            return {Link::Slot, LinkType::NONE, target, this};
        default:
            break;
    }
    // What is left opens a list, narrowed by the button's tag instead of a number. Slots have a
    // page of their own, so they don't go to the list of games.
    const Link list = buttonData.subType == LinkType::SLOT ? Link::Slot : Link::GameList;
    return {list, buttonData.subType, buttonData.tag, {}};
}

void Item_LobbyButton::OnClickButton() { LobbyLinkNavigator::Instance()->Navigate(GetLink()); }

}  // namespace lobby
