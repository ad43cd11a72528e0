#pragma once

#include <map>
#include <optional>

#include "table/offers/time_left_bar.h"
#include "table/screen/table_popup_base.h"
#include "table/screen/table_popup_controller.h"

namespace table {

class WaitForProgressItem;

// Tells the others at the table what a player is deciding or has decided: a line for running it twice, and
// one for bad-beat care. Play goes on around it.
class WaitForProgressPopup : public TablePopupBase, public UpdatablePopup {
public:
    enum class EProgressType {
        None,
        RitPropose,
        RitDecision,
        RitConfirm,
        RitAgree,
        RitDeny,
        BbcPropose,
        BbcConfirm
    };
    enum class EType { None = -1, Rit, BadBeatCare };

    void Update(const studio::QNVariant& bag) override;
    void AddInfo(int32 realIndex, EProgressType progressType, double remainTime, double totalTime,
                 packets::_e_rit ritType);
    void DelInfo(EType type);
    void TempClearInfo() { mTempProgressInfo.reset(); }

private:
    struct ProgressInfo {
        EProgressType ProgressType;
        int32 RealIndex;
        double RemainTime, TotalTime;
        packets::_e_rit RitType;
    };

    bool Fill() override;
    void OnClosed() override;
    void AddFromParameters();
    bool Holds(EType type, EProgressType progressType, int32 realIndex) const;
    void RemoveItemInfo(EType type);
    void UpdateUISoon();
    void UpdateUI();
    std::string GetMsg(const ProgressInfo& info) const;

    engine::Ref<engine::Object> _goPage;
    std::map<EType, ProgressInfo> mDataDic;
    // A player who is asked both things answers bad-beat care first. The other question waits here.
    std::optional<ProgressInfo> mTempProgressInfo;

    EXPOSE(WaitForProgressPopup, _goPage)
};

// One line, which ends by itself when its time is over.
class WaitForProgressItem : public engine::Component {
public:
    using EProgressType = WaitForProgressPopup::EProgressType;

    // A line that shows this type already goes on as it is. Without times it has no bar.
    void Set(EProgressType type, const std::string& msg, double remainTime, double totalTime,
             std::function<void()> callback);
    void Clear();

private:
    engine::Ref<engine::Text> _txtMsg;
    engine::Ref<TimeLeftBar> _timeLeft;
    EProgressType mProgressType = EProgressType::None;
    ui::Countdown countdown_{*this};
    EXPOSE(WaitForProgressItem, _txtMsg, _timeLeft)
};

}  // namespace table
