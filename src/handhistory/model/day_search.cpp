#include "handhistory/model/day_search.h"

#include "app/text/server_time.h"

namespace handhistory {

std::string GetDateString(engine::LocalTime time) { return engine::DateText(time, "yyyy-MM-dd"); }

DaySearch::DaySearch(engine::LocalTime day, int zone, int search_type, int page_size)
    : day_(GetDateString(day)), filters_(zone != 0), search_type_(search_type), page_size_(page_size) {
    if (zone < 0) server_days_.push_back(GetDateString(day + std::chrono::days(1)));
    server_days_.push_back(day_);
    if (zone > 0) server_days_.push_back(GetDateString(day - std::chrono::days(1)));
}

packets::P_Game_History_Depth_1_REQ DaySearch::NextRequest() const {
    packets::P_Game_History_Depth_1_REQ request;
    request.search_type = search_type_;
    request.date = server_days_.at(0);
    request.line_cnt = page_size_;
    request.page_cnt = page_;
    return request;
}

bool DaySearch::Take(const packets::P_Game_History_Depth_1_RES& reply) {
    for (const auto& game : reply.datas)
        if (BelongsToDay(game)) games_.push_back(game);
    ++page_;
    // A full page may have another behind it, however few of its games were kept.
    if (std::ssize(reply.datas) < page_size_) {
        server_days_.erase(server_days_.begin());
        page_ = 1;
    }
    if (HasMore() && games_.size() < shown_ + size_t(page_size_)) return false;
    shown_ = games_.size();
    return true;
}

bool DaySearch::BelongsToDay(const packets::_s_game_history_data& game) const {
    if (!filters_) return true;
    const auto start = engine::ReadWallTime(game.start_date);
    return start && GetDateString(app::GetKoreaToLocalDate(*start)) == day_;
}

}  // namespace handhistory
