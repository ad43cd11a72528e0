// Pictures of hands for the player's gallery.
//
//     ScreenShotManager::TakePrefabSnapshot({{title, 40}, {nullptr, 7}, {hand, height}},
//                                           ScreenShotManager::SetFileNameLobby(shown), &ShowResult);
#pragma once
#include <cstdint>
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "net/packets/shared/enums.h"

namespace engine {
class Object;
}

namespace orvane {

class ScreenShotManager {
public:
    struct Part {
        const engine::Object* object;  // none: an empty space
        float height;                  // may be more than the screen shows of it
    };
    // The parts from top to bottom, on black, in an album of the gallery or in the player's own folder.
    // `done`, if given, comes once.
    static void TakePrefabSnapshot(const std::vector<Part>& parts, const std::string& file_name,
                                   std::function<void(bool saved)> done, float scale = 1);

    struct Hand {
        packets::_e_si_no game{};
        packets::tour::_e_tour_type tournament{};
        packets::_e_currency money{};
        std::int64_t small_blind = 0, big_blind = 0;
        std::int64_t number = 0;
        std::string date;  // as the server wrote it
        bool in_big_blinds = false;
        // Of sit-and-go and pick-and-go, as players read it. At a sit-and-go table: of all six seats.
        std::string buy_in;
        int multiple = 1;  // of pick-and-go
    };
    // Names without ending. The hand history dates hands in UTC, a table in Korea's time.
    static std::string SetFileNameLobby(const Hand& hand);
    static std::string SetFileNameInGame(const Hand& hand);
    // With "_" for all that a file name can't hold on some system.
    static std::string SanitizeFilename(const std::string& text);

    // Lets the player choose the folder for them, which "HandHistoryPath" then names. 0: it takes no files;
    // -2: none was chosen.
    static void SetDownloadPath(std::function<void(int result)> done);
    // Whether the folder exists and takes files.
    static bool CheckDirectoryAccess(const std::filesystem::path& folder);
};

}  // namespace orvane
