/*
 * Turns objects of the game's interface into one PNG and stores it under a name built from the
 * data of a hand. Each part is cloned and drawn by itself, then pasted onto a black picture.
 * Encoding runs in the background; the step after it writes to the folder kept in the preferences
 * or, when there is none, hands the PNG to the gallery. A folder gets into the preferences only
 * after a trial write has succeeded there. Names are built apart from the drawing, and the caller
 * passes one in.
 */
#include "platform_sdk/services/screen_shot_manager.h"

#include <fmt/format.h>

#include "engine/base/files.h"
#include "engine/base/main_queue.h"
#include "engine/content/background.h"
#include "engine/core/world.h"
#include "engine/data/dates.h"
#include "engine/platform/gallery.h"
#include "engine/store/preferences.h"
#include "engine/ui/ui.h"
#include "studio/debug.h"

namespace orvane {
namespace {

using engine::Picture;
using Game = packets::_e_si_no;
using Tournament = packets::tour::_e_tour_type;

constexpr const char *kAlbum = "KRV", *kFolder = "HandHistoryPath";

// Draws a copy: the part on the screen keeps its size.
Picture Draw(const engine::Object& part, float height, float scale) {
    // The clone is anchored at its top centre, so a height beyond what the screen shows adds room
    // downwards. It has to be destroyed after the drawing, or one clone per part would stay
    // behind.
    engine::Object& copy = part.Clone(engine::World::Get().Detached());
    copy.SetPlace({.anchor_min = {0.5f, 1},
                   .anchor_max = {0.5f, 1},
                   .pivot = {0.5f, 1},
                   .size = {part.Size().x, height}});
    Picture picture = engine::Ui::DrawAlone(copy, scale);
    copy.Destroy();
    return picture;
}

Picture Black(int width, int height) {
    Picture picture(width, height);
    for (int y = 0; y < height; ++y) std::fill_n(picture.Row(y), width, 0xFF000000);
    return picture;
}

// The game decides first, and the tournament only when the game is none of those listed: HO_AOF
// gives "AOF" whatever the tournament says. With no match the answer is empty, and FileName then
// uses its form with blinds.
std::string Kind(const ScreenShotManager::Hand& hand) {
    switch (hand.game) {
        case Game::HO_NORMAL:
        case Game::HO_SECOND:
            return "NLH";
        case Game::OM_NORMAL:
        case Game::OM_SECOND:
            return "PLO";
        case Game::HO_AOF:
        case Game::HO_AOF_SECOND:
            return "AOF";
        default:
            break;
    }
    switch (hand.tournament) {
        case Tournament::mtt_game:
        case Tournament::mtt_game_poker_chip:
            return "MTT";
        case Tournament::sng_game:
            return "SNG";
        case Tournament::png_game:
            return "PNG";
        default:
            return "";
    }
}

std::string FileName(const ScreenShotManager::Hand& hand, engine::Zone zone, bool tournament_has_money) {
    const std::string kind = Kind(hand);
    // The zone tells how to read the server's text; the name then shows local time. A date that
    // can't be read goes in as it was written, cleaned for a file name.
    const auto date = engine::ReadDate(hand.date, zone);
    const std::string end = fmt::format("#{}_{}{}", hand.number,
                                        date ? engine::DateText(engine::ToLocal(*date), "yyyy-MM-dd_HHmmss")
                                             : ScreenShotManager::SanitizeFilename(hand.date),
                                        hand.in_big_blinds ? "_bb" : "");
    if (kind == "SNG") return fmt::format("{}_{}_{}", kind, hand.buy_in, end);
    // A buy-in of 10 with a multiple of 3 gives "PNG_10x3_", then the number and the date.
    if (kind == "PNG") return fmt::format("{}_{}x{}_{}", kind, hand.buy_in, hand.multiple, end);

    std::string money;
    if (hand.money == packets::_e_currency::gold) money = "C";
    if (hand.money == packets::_e_currency::poker_chip) money = "P";
    if (kind == "MTT" && !tournament_has_money) money.clear();
    // The currency's letter is used twice, once before each blind: NLH in gold with blinds of 100
    // and 200 gives "NLH_C100_C200_".
    return fmt::format("{0}_{1}{2}_{1}{3}_{4}", kind, money, hand.small_blind, hand.big_blind, end);
}

}  // namespace

void ScreenShotManager::TakePrefabSnapshot(const std::vector<Part>& parts, const std::string& file_name,
                                           std::function<void(bool)> done, float scale) {
    if (!done) done = [](bool) {};
    std::vector<Picture> pictures;
    int width = 0;
    float height = 0;
    for (const Part& part : parts) {
        // A part without an object still adds an empty picture, so that pictures and parts share
        // their indexes in the pasting loop below.
        pictures.push_back(part.object ? Draw(*part.object, part.height, scale) : Picture());
        width = std::max(width, pictures.back().Width());
        height += part.height * scale;
    }
    // No width means that nothing was drawn, for instance because all parts are spaces.
    if (width == 0 || height < 1) {
        studio::QNDebug::Log("ScreenShotManager", "gameobject is null.");
        return done(false);
    }

    // Heights add up as fractions, are rounded up once here and are cut down only for each paste.
    // At a scale of 1.5, heights of 40, 7 and 100 make 220.5, so 221 rows, and the parts start at
    // 0, 60 and 70.
    Picture whole = Black(width, static_cast<int>(std::ceil(height)));
    float top = 0;
    for (size_t i = 0; i < parts.size(); ++i) {
        whole.Paste(pictures[i], (width - pictures[i].Width()) / 2, static_cast<int>(top));
        top += parts[i].height * scale;
    }
    // Both lambdas share this string: the first fills it, the second reads it once the encoding is
    // over.
    const auto png = std::make_shared<std::string>();
    engine::InBackground([png, whole = std::move(whole)] { *png = whole.EncodePng(); },
                         [png, file = SanitizeFilename(file_name) + ".png", done = std::move(done)] {
                             const std::filesystem::path folder =
                                 engine::StoredPreferences().GetText(kFolder);
                             if (!folder.empty()) return done(engine::WriteFile(folder / file, *png));
                             engine::Platform<engine::Gallery>().Save(*png, kAlbum, file, done);
                         });
}

void ScreenShotManager::SetDownloadPath(std::function<void(int)> done) {
    engine::Platform<engine::Gallery>().PickFolder(
        [done = std::move(done)](const std::filesystem::path& folder) {
            if (folder.empty()) return done(-2);
            // Both early returns leave the folder chosen before in force, since storing comes
            // last.
            if (!CheckDirectoryAccess(folder)) return done(0);
            engine::StoredPreferences().SetText(kFolder, folder.string());
            done(1);
        });
}

std::string ScreenShotManager::SetFileNameLobby(const Hand& hand) {
    return FileName(hand, engine::Zone::Utc, false);
}
std::string ScreenShotManager::SetFileNameInGame(const Hand& hand) {
    return FileName(hand, engine::Zone::Korea, true);
}

std::string ScreenShotManager::SanitizeFilename(const std::string& text) {
    // For a text of dots alone the search gives npos, and adding 1 makes that 0, so every
    // character counts as bad.
    const size_t dots = text.find_last_not_of('.') + 1;  // those at the end don't count as a part of the name
    std::string name;
    bool replaced = false;
    for (size_t i = 0; i < text.size(); ++i) {
        const bool bad = i >= dots || static_cast<unsigned char>(text[i]) < ' ' ||
                         std::string_view("\\/:*?\"<>|").find(text[i]) != std::string_view::npos;
        if (!bad)
            name += text[i];
        else if (!replaced)
            name += '_';
        // A run of bad characters gives a single underscore: "a:*b" becomes "a_b", and "hand..."
        // becomes "hand_".
        replaced = bad;
    }
    return name;
}

bool ScreenShotManager::CheckDirectoryAccess(const std::filesystem::path& folder) {
    const std::filesystem::path file = folder / "tempFile.tmp";
    std::error_code error;
    // The order matters: a file of this name that is already there must be noticed before the
    // trial write, which would otherwise replace and then remove it. Failing to remove the trial
    // file also answers false.
    return std::filesystem::is_directory(folder, error) && !std::filesystem::exists(file, error) &&
           engine::WriteFile(file, "\xFF") && std::filesystem::remove(file, error);
}

}  // namespace orvane
