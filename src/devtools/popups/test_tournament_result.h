#pragma once

#include <string>

#include "devtools/offline/test_operations.h"
#include "engine/core/component.h"
#include "net/packets/shared/enums.h"

namespace devtools {

// Opens the result of a tournament, or of a pick-and-go, with whatever the layout says about it.
class TestTournamentResult : public engine::Component {
public:
    enum class TestType { Tournament, PickAndGo };

    // --- Of the player and the prize
    TestType type = TestType::Tournament;
    std::string nationalFlag = "us", tournamentName = "Test Tournament", userName = "Riverstone";
    int rank = 1;
    packets::_e_currency firstRewardType = packets::_e_currency::ticket, secondRewardType{},
                         addedRewardType = packets::_e_currency::gold, BountyType{};
    int64_t firstRewardAmount = 1, secondRewardAmount = 0, addedRewardAmount = 10'000;
    std::string firstRewardName = "티켓", secondRewardName = "골드";
    int64_t Win_bounty_prize = 0, Bounty_prize = 0;
    bool isBounty = false, isAbnormal = false;
    bool isMultiDay = false;
    std::string multiDayMsg = "멀티데이 토너먼트 통과!";

    // --- What else the popup tells
    bool showRank = true, showPlayers = true;
    uint32_t yearlyPrevRank = 1, yearlyNewRank = 1, monthlyPrevRank = 1, monthlyNewRank = 1,
             weeklyPrevRank = 1, weeklyNewRank = 1;
    uint32_t view_preys_count = 1, total_preys_count = 1;  // players listed, at most 30, and counted

    void OnFirstRun() override;
    void TournamentResult(int popupType);  // 0: as on phones, 1 and 2: as on the PC, upright and wide
    void TestMobile() { TournamentResult(0); }
    void TestPCVertical() { TournamentResult(1); }
    void TestPCHorizontal() { TournamentResult(2); }
    void Language(app::Language language_) { ChangeLanguage(language, language_); }
    void TestTournament(bool bounty);
    void TestPickAndGo(int rank_);

private:
    app::Language language = app::Language::EN;
    engine::Ref<engine::Object> mainCanvas;
    EXPOSE(TestTournamentResult, type, nationalFlag, tournamentName, userName, rank, firstRewardType,
           firstRewardAmount, firstRewardName, secondRewardType, secondRewardAmount, secondRewardName,
           addedRewardType, addedRewardAmount, BountyType, Win_bounty_prize, Bounty_prize, isBounty,
           isAbnormal, isMultiDay, multiDayMsg, showRank, showPlayers, yearlyPrevRank, yearlyNewRank,
           monthlyPrevRank, monthlyNewRank, weeklyPrevRank, weeklyNewRank, view_preys_count,
           total_preys_count, mainCanvas, TestMobile, TestPCVertical, TestPCHorizontal, Language,
           TestTournament, TestPickAndGo)
};

}  // namespace devtools
