#pragma once

#include "engine/data/dates.h"
#include "net/packets/lobby/system/profile.h"

namespace handhistory {

std::string GetDateString(engine::LocalTime time);  // "2024-03-07"

// The games of one local day, page by page, the latest first. The server files games under the days of Korea.
// Elsewhere the day has a part of two of those: the later one is asked to its end, and then the earlier one.
class DaySearch {
public:
    DaySearch() = default;
    // `zone` is app::IsLocalFasterThanKor.
    DaySearch(engine::LocalTime day, int zone, int search_type, int page_size);

    bool HasMore() const { return !server_days_.empty(); }
    // The same one again until its reply is taken, so a failed request can be repeated. Needs HasMore.
    packets::P_Game_History_Depth_1_REQ NextRequest() const;
    // Answers whether there is a page of new games, or nothing more to ask. If not, ask again.
    bool Take(const packets::P_Game_History_Depth_1_RES& reply);
    const std::vector<packets::_s_game_history_data>& Games() const { return games_; }

private:
    bool BelongsToDay(const packets::_s_game_history_data& game) const;

    std::string day_;
    bool filters_ = false;
    int search_type_ = 0, page_size_ = 0, page_ = 1;
    std::vector<std::string> server_days_;  // that may have more, the later one first
    size_t shown_ = 0;
    std::vector<packets::_s_game_history_data> games_;
};

}  // namespace handhistory
