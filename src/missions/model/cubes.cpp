/*
 * Works out what the cube pages show from two things in DataManager: the table of grades and the
 * player's own cube. Grades are compared by number to tell past, own and locked cubes, and
 * progress, reward and time left follow from there. AskForOwnCube refreshes the player's part,
 * while the table is only read here.
 */
#include "missions/model/cubes.h"

#include "app/data_manager.h"
#include "app/text/server_time.h"
#include "app/text/term.h"
#include "net/packets/lobby/system/lobby.h"
#include "net/packets/lobby/system/orders_and_rewards.h"
#include "net/session/send.h"

namespace missions {

using app::DataManager;

static const packets::_s_rakereward_info& MyCube() { return DataManager::Instance()->MyRake_Info; }

std::vector<CubeGrade> CubeGrades() {
    const auto& table = DataManager::Instance()->RakeBack_Info_List;
    // A copy, so sorting leaves the shared table in its order.
    std::vector<CubeGrade> grades(table.begin(), table.end());
    std::ranges::sort(grades, {}, &CubeGrade::no);
    return grades;
}

size_t OwnCube(const std::vector<CubeGrade>& grades) {
    const auto own = std::ranges::find(grades, MyCube().no, &CubeGrade::no);
    // An empty list gives 0 as well, so check for that before using the result as an index.
    return own == grades.end() ? 0 : size_t(own - grades.begin());
}

E_RAKEBACK_CUBE_TYPE CubeTypeOf(const CubeGrade& grade) {
    using enum E_RAKEBACK_CUBE_TYPE;
    return grade.no < MyCube().no ? RECEIVED : grade.no == MyCube().no ? MYCUBE : LOCK;
}

float CubeProgress(const CubeGrade& grade) {
    switch (CubeTypeOf(grade)) {
        case E_RAKEBACK_CUBE_TYPE::RECEIVED:
            return 1;
        case E_RAKEBACK_CUBE_TYPE::LOCK:
            return 0;
        default:
            // A threshold of 0 would divide by zero. Otherwise 2'150 of 5'000 points give 0.43,
            // and anything beyond the threshold stays at 1.
            if (grade.rake_point <= 0) return 0;
            return float(std::clamp(double(MyCube().rake_point) / double(grade.rake_point), 0., 1.));
    }
}

int64 CubeReward(const CubeGrade& grade) { return grade.rake_point * grade.reake_rate; }

// Only the largest unit that fits is told, rounded down: 93'784 seconds are 1 day, 7'199 are 1
// hour. Less than a minute still counts as 1 minute, and the text for the end comes at 0.
std::string CubeTimeLeft() {
    const auto seconds = int64(app::GetLeftSecondByUTCTimeString(MyCube().end_dt));
    const std::pair<int64, const char*> kUnits[] = {
        {86'400, "krv_card_deck_day"}, {3'600, "krv_card_deck_hour"}, {60, "krv_card_deck_min"}};
    for (const auto& [length, term] : kUnits)
        if (seconds >= length) return app::FillTerm(term, seconds / length);
    return seconds > 0 ? app::FillTerm("krv_card_deck_min", 1) : engine::Terms::Text("tresure_end_day");
}

// The pointer leads into the shared table, so don't keep it past a change of that table.
const CubeGrade* FindCube(int32 number) {
    const auto& table = DataManager::Instance()->RakeBack_Info_List;
    const auto grade = std::ranges::find(table, number, &CubeGrade::no);
    return grade == table.end() ? nullptr : &*grade;
}

std::string CubePicture(packets::_e_rekereward_box_no kind) {
    return kind == packets::_e_rekereward_box_no::none ? "" : "cube-" + std::string(packets::ToText(kind));
}

std::string CubePicture(const std::string& name) {
    // The name only has to contain the kind: "rakeback_grade_gold" gives "cube-gold".
    for (const char* kind : {"bronze", "silver", "gold", "platinum", "diamond"})
        if (name.find(kind) != name.npos) return std::string("cube-") + kind;
    return {};
}

void AskForOwnCube(engine::Component& owner, std::function<void(bool)> done) {
    using packets::P_Rake_Reward_TP_Info_RES;
    session::Send(packets::P_Rake_Reward_TP_Info_REQ{}, &owner,
                  [&owner, done = std::move(done)](const P_Rake_Reward_TP_Info_RES* reply) {
                      const bool came = reply && Succeeded(reply->errCd);
                      // Stored before `done` is called, so that it can already read the new cube.
                      if (came) DataManager::Instance()->MyRake_Info = reply->data;
                      done(came);
                      if (!came || !reply->data.popup_pick) return;
                      constexpr int32 kCubeResults = 5;
                      const auto ask = [] {
                          packets::P_PupUpList_Select_REQ request;
                          request.type = kCubeResults;
                          session::Send(request);
                      };
                      owner.After(1, ask, engine::CallClock::Real, "cube results");
                  });
}

// A type of 1 or more is passed on as it is. Otherwise the grades' order decides: from 1 to 3
// gives 11, from 3 to 2 gives 2. An unknown number ranks as -1, so two unknown ones count as the
// same.
int CubeResult(const app::RakeBack_Change_Info& change) {
    enum Result { kUp = 1, kDown = 2, kSeveral = 10, kSame = 100 };
    if (change.type >= 1) return change.type;
    const auto rank = [](int32 number) {
        const CubeGrade* grade = FindCube(number);
        return grade ? grade->order : -1;
    };
    const int32 steps = rank(change.to) - rank(change.from);
    if (steps == 0) return kSame;
    return (steps > 0 ? kUp : kDown) + (std::abs(steps) > 1 ? int(kSeveral) : 0);
}

}  // namespace missions
