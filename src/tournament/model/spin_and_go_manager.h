#pragma once

#include <deque>
#include <map>

#include "engine/core/routine.h"
#include "net/packets/lobby/shared/rankings.h"
#include "net/session/under_way.h"
#include "studio/singleton.h"

namespace packets {
struct P_PNG_Buyin_Ticket_Check_RES;
struct P_PNG_Lists_Start_RES;
}  // namespace packets
namespace ui {
class InstantiatePopup;
}

namespace tournament {

using packets::int32;
using packets::int64;

// One row of the top spinners: a game that is being played, or one that has ended.
struct TopSpinerTotalData : packets::_s_png_top_spiner_live_data {
    TopSpinerTotalData();
    explicit TopSpinerTotalData(const packets::_s_png_top_spiner_live_data& live);
    explicit TopSpinerTotalData(const packets::_s_png_top_spiner_end_data& ended);

    std::string end_time;
    int32 is_rank2_rank3_same = 0;
    packets::List<packets::_s_png_top_spiner_rank_data> datas;
    bool isLive = false;
};

// Spin-and-go, also called pick-and-go: the options, buying in, the player's games, time attack and top
// spinners.
class SpinAndGoManager : public studio::QNMonoSingleton<SpinAndGoManager> {
public:
    using Options = packets::List<packets::_s_png_data>;

    // --- Options
    const Options& GetSpinAndGoList() const { return _spinAndGoList; }
    // Asks the server first if none is held or _needNewSchedule is set. The callback may be empty. It comes
    // once, and not after an error or when its owner is gone.
    void GetSpinAndGoList(engine::Ref<engine::Component> owner, std::function<void(const Options&)> callBack);
    void SetSpinAndGoList(Options list) { _spinAndGoList = std::move(list); }
    int64 GetBuyin(int32 pngNo) const;  // 0 for an unknown option
    int32 _recommendChannelNo = 0;      // the option that the lists mark
    void UpdateRecommendation();        // by the player's gold; it stays where none suits
    bool _needNewSchedule = false;

    // --- Buying in. The table comes later, with the server's call to a seat. Until then it is under way, and
    // the same option isn't bought again.
    void SendBuyin(int32 png_option_no, int32 cnt, bool is_insurance, bool is_ticket);
    // A call has come. Answers what the player has bought for it, which the table fulfils once it is there.
    session::Wish TakeBought();
    // "Play again". Pressed at two tables, it buys the second game once the first has its table, also after a
    // lost link. Only when that takes long, he is asked first.
    void ReserveRetryInfo(int32 pngOptionNo, bool isUseInsurance, bool isUseTicket);
    bool IsRetrying() const { return mCorDoRetry.Running(); }  // until it is bought
    int GamesToCome() const { return int(retries_.size() + bought_.size()); }
    int64 RetryPrice(int32 option, bool insurance, bool ticket) const;  // in gold
    // How many tickets the player has for an option. The answer comes once, and not before a reply without an
    // error.
    void CheckTicket(int32 option, engine::Ref<engine::Component> owner, std::function<void(int32)> answer);

    // --- The player's running games
    const packets::List<int32>& GetRegistList() const { return _registList; }
    void AddRegistList(int32 tourID);
    void RemoveRegistList(int32 tourID) { std::erase(_registList, tourID); }
    bool IsRegist(int32 tourID) const;
    void SetRefund(int64 gcKey, int64 refund) { _refundList[gcKey] = refund; }
    int64 GetRefund(int64 gcKey) const;

    // --- Time attack. The signal SngTimeAttack tells of changes. Points are in hundredths. The server keeps
    // its state, and is asked for it after each game, when its time runs out, and on a new link.
    void NetworkProcessTimeAttackInfo() { AskForTimeAttack(false); }
    void AskForTimeAttack(bool quiet);  // quiet: the player hasn't asked
    void OnGameEnded(int32 points, int32 target);
    void SendStartTimeAttack(int32 timeAttackUniqueNumber);
    void SetTimeAttack(const packets::_s_png_time_attack_info& info);
    void BroadcastSpinAndGoInfo();
    int64 GetTimeAttackReward(int32 number) const { return Offered(number).reward; }
    int32 GetTimeAttackSorNumber(int32 number) const { return Offered(number).sort_no; }
    int32 GetTimeAttackTargetPoint(int32 number) const { return Offered(number).rank_point; }
    static std::string DisplayRankingPoint(int64 point);  // 12340 is "123.4"

    int32 _timeAttackUniqueNumber = 0;  // of the player's own; 0: none
    int32 _currentPoint = 0;
    int32 _rankPoint = 0;                                      // the target
    enum TimeAttackState { None, Running, Completed, Ready };  // Completed: a reward waits
    int32 _state = None;
    std::string _endTime;       // UTC
    float _checkStartTime = 0;  // when this process learnt of them, in seconds since its start
    packets::List<packets::_s_png_time_attack_data> _timeAttackList;
    packets::List<packets::_s_png_time_attack_rankpoint_info> _timeAttackRankPointList;

    // --- Top spinners. Weeks and months stand with the newest first.
    packets::List<packets::_s_png_top_spiner_top_data> _topSpinerTopDataList;
    packets::List<packets::_s_png_top_spiner_scheduler_data> _topSpinerWeeklyList, _topSpinerMonthlyList;
    packets::List<packets::_s_png_top_spiner_end_data> _topSpinerEndList;
    packets::List<packets::_s_png_top_spiner_live_data> _topSpinerLiveList;
    const std::vector<TopSpinerTotalData>& GetTopSpinerTotalList() const { return _topSpinerTotalList; }
    void ClearTopSpinerTotalList() { _topSpinerTotalList.clear(); }
    void AddTopSpinerTotalData(TopSpinerTotalData data) { _topSpinerTotalList.push_back(std::move(data)); }

    // The link is lost: the replies that are waited for won't come, and the next login names the running
    // games.
    void OnLinkLost();
    void OnSignedIn();

    void OnCreated() override;
    void OnHidden() override { StopRetrying(); }

private:
    struct ListQuestion {
        engine::Ref<engine::Component> owner;
        std::function<void(const Options&)> answer;
    };
    struct TicketQuestion {
        int32 option;
        engine::Ref<engine::Component> owner;
        std::function<void(int32)> answer;
    };
    struct Again {
        int32 option;
        bool insurance, ticket;
        bool asks = false;  // before it buys
        bool operator==(const Again&) const = default;
    };
    void OnOptions(const packets::P_PNG_Lists_Start_RES& reply);
    void OnTicketCheck(const packets::P_PNG_Buyin_Ticket_Check_RES& reply);
    bool AwaitCall(int32 option);
    void OnNoCall(int32 option);
    static bool TakePaidSeat(int32 option);
    void CloseQuestions();
    void OnBuyinRefused(int32 option);
    static bool IsComing(const Again& game);
    engine::Routine DoRetries();
    engine::Routine DoRetry(Again wanted);
    void Retry(const Again& wanted, std::optional<int32> tickets);
    void RetryOnNewLink();
    void StopRetrying();
    engine::Routine AskAtItsEnd();
    packets::_s_png_time_attack_data Offered(int32 number) const;

    Options _spinAndGoList;
    packets::List<int32> _registList;
    std::vector<TopSpinerTotalData> _topSpinerTotalList;
    std::map<int64, int64> _refundList;
    std::vector<ListQuestion> list_questions_;
    std::vector<TicketQuestion> ticket_questions_;
    engine::Ref<ui::InstantiatePopup> unanswered_;  // has bought in, and would again
    engine::Ref<ui::InstantiatePopup> late_;        // asks whether to sign in anew for such a game
    std::deque<int32> bought_;                      // options of the games that haven't called yet, in turn
    std::deque<Again> retries_;                     // those that aren't bought yet
    double link_lost_at_ = 0;                       // in real time; 0: it holds
    bool start_unanswered_ = false;                 // of a time attack
    engine::RoutineSlot mCorDoRetry, time_attack_start_, time_attack_question_, time_attack_clock_;
};

}  // namespace tournament
