#pragma once

#include <deque>
#include <map>
#include <memory>

#include "app/settings/setting_rows.h"
#include "net/packets/game/jackpots.h"
#include "net/packets/game/run_it_twice.h"
#include "net/packets/game/tournament.h"
#include "table/screen/popup_kinds.h"
#include "ui/popup/boxes/table_boxes.h"

namespace packets {
struct P_AII_Propose_CMD;
struct P_GENERAL_Rank_Change_NOTI;
struct P_TGM_AddonCheck_RES;
struct P_TGM_Rebuy_CMD;
}  // namespace packets

namespace table {

// A popup that stands already is told the new values through this, instead of being opened again.
class UpdatablePopup {
public:
    virtual void Update(const studio::QNVariant& bag) = 0;

protected:
    ~UpdatablePopup() = default;
};

// Opens, pauses and closes the popups of one table, at most one of each kind, and keeps closed ones for
// reuse. A popup that is closing counts as gone.
class TablePopupController : public ui::TablePopupOwner {
public:
    using Popup = engine::Ref<ui::TablePopup>;
    template <class Packet>
    using Kept = std::shared_ptr<const Packet>;
    using Reward = Kept<packets::P_TGM_Reward_NOTI>;
    using Rank = Kept<packets::P_GENERAL_Rank_Change_NOTI>;
    using Text = const std::string&;

    // False when one stands already: it is shown again, with its old parameters.
    bool OpenPopup(const ui::PopupKind& kind, studio::QNVariant bag) override;
    bool ClosePopup(const ui::PopupKind& kind);  // with its animation; false when none is open
    bool ClosePopup(Popup popup) override;       // the last step of each closing popup
    // Questions stay: each ends with its answer, its time or its table.
    void CloseAllPopup(const ui::PopupKind& ignoreType = ui::PopupType::Unknown);
    void EndQuestions();  // the player is out, has moved, or has entered again
    void Clear();         // destroys all, shown or kept

    // What is asked for a limited time may be answered, and the answer refused. Then the same question, or
    // that part of it, comes again with the time that is left, once the player has read why.
    void KeepAnswered(const ui::PopupKind& kind, int part, studio::QNVariant bag, double seconds);
    void AskAgain(const ui::PopupKind& kind, int part = kWhole);
    static constexpr int kWhole = -1;

    Popup GetPopup(const ui::PopupKind& kind) const;
    template <class T>
    engine::Ref<T> GetPopup(const ui::PopupKind& kind) const {
        return dynamic_cast<T*>(GetPopup(kind).Get());
    }
    Popup GetLastPopup() const;
    bool IsTableCovered() const;  // by a popup with a ground. Play goes on around notices and the like
    bool IsShowPopup() const { return bool(GetLastPopup()); }
    bool IsShowPopup(const ui::PopupKind& kind) const { return bool(GetPopup(kind)); }
    std::vector<Popup> Open() const;  // in the order of opening

    // Popups make room for the player's turn, and come back so long after it. RoomForPlay decides which.
    void PausePopup();
    void ResumePopup(float delay);
    bool OnAOSBack(int64 gcKey, engine::Ref<engine::Object> anchor);

    // --- Show operations: table_popup_rows.cpp, which also says with what type each key is put into the bag
    void ShowTableMenuPopup(int64 gcKey, engine::Ref<engine::Object> trParent);
    void ShowTableNoticePopup(int64 gcKey, Text msg, float durationTime, E_NOTICE_TYPE type,
                              std::function<void()> lpCloseCallback = {});
    void ShowNoticeMessage(Text msg, float durationTime, ui::NoticeMessage::Type type);
    // One that is asked for while another stands waits for its turn.
    void ShowMessageBox(ui::TableMessageBoxPopup::E_MESSAGEBOX_TYPE type,
                        ui::TableMessageBoxPopup::OnCloseMessageBox lpCloseCallback, Text msg, int64 gcKey);
    void ShowSystemMessagePopup(int type, Text msg);
    void ShowBuyinPopup(int64 gcKey, BuyInType type, int64 userChips, int remainTime, int ratholingtime);
    void ShowChipDownPopup(int64 gcKey, int64 userChips, int64 maxBuyinValue, int64 sbValue, int64 bbValue,
                           int64 minChipDownValue, int64 maxChipDownValue);
    void ShowHandMadePopup(int64 gcKey, int communityOpenCount);
    void ShowHandHistoryPopup(int64 gcKey);
    void ShowCommunityPopup(int64 gcKey);
    void ShowTimeChipPopup(int64 gcKey);
    void ShowBettingConfirmPopup(int64 gcKey, Text amount, std::function<void()> lpOK,
                                 std::function<void()> lpCancel);
    void ShowNumericInputPopup(int64 gcKey, app::MoneyType moneyType, int64 minValue, int64 maxValue,
                               int64 curValue, int64 bigBlind, int64 userChips,
                               std::function<void(int64)> lpChangedBettingValue);

    // Offers during a hand
    void ShowRunItMultiPopup(int64 gcKey, int proposeRealIndex, int proposePercent10K, int confirmRealIndex,
                             int confirmPercent10K, int remainTime, int totalTime, packets::_e_rit ritType,
                             int type, int progressType);
    void ShowRunItMultiPopupOFF(int64 gcKey);
    void ShowBadBeatCarePopup(int64 gcKey, int64 betValue, int winRate, int remainTime, int totalTime);
    void ShowStraddlePopup(int64 gcKey, int remainTime, int totalTime, int64 straddleValue, int64 nolookValue,
                           bool isEnableStraddle);
    void ShowWaitForProgressPopup(int64 gcKey, int realSeatIndex, int progressType, int remainTime,
                                  int totalTime, packets::_e_rit ritType);
    void ShowAllinInsurancePopup(int64 gcKey, Kept<packets::P_AII_Propose_CMD> info);

    // Jackpots
    void ShowAOFBingoPopup(int64 gcKey, int64 bingoPrizeValue, int64 goldType);
    void ShowAOFJackPotPopup(int64 gcKey, int64 userNumber, Text userName, Text userImageName,
                             int64 jackpotPrizeValue, int goldType, packets::_e_client_label label,
                             Text country);
    void ShowBadBeatJackpotPopup();
    void ShowBadBeatJackpotResultPopup(int64 gcKey,
                                       std::vector<packets::BAD_BEAT_JACKPOT_RESULT_DATA> resultList);

    // Table windows of the PC program
    void ShowTableLayoutPopup(int64 gcKey);
    void ShowTableExitPopup(int64 gcKey);
    void ShowSitoutPopup(int64 gcKey);
    void ShowInGameTableSettingPopup(int64 gcKey, app::TableType type);

    // Tournaments
    void ShowSpinAndGoAutoFlipAllInPopup(int64 gcKey, int tourNo, int tableNo, int multiple);
    void ShowSpinAndGoMatchingPopup(int64 gcKey, int jackpotMultiple, int jackpotWheelIndex);
    void ShowSitAndGoInfoInGamePopup(int64 gcKey, int tourIndex, int tableNo,
                                     packets::tour::_e_tour_type type);
    void ShowTournamentInfoInGamePopup(int64 gcKey, int tourIndex, packets::_e_si_no siNumber);
    void ShowTournamentConfirmInGamePopup(int64 gcKey, int64 buyinValue, int64 feeValue, int64 startChipValue,
                                          bool doubleBuyinValue, bool isReEntry, int curReEntryCount,
                                          int maxReEntryCount, bool isBubble,
                                          packets::tour::_e_buyin_type buyinType, Reward info);
    void ShowTournamentBreakTimePopup(int64 gcKey, Kept<packets::P_TGM_Break_Time_Info_RES> info);
    void ShowTournamentAddOnPopup(int64 gcKey, Kept<packets::P_TGM_AddonCheck_RES> info);
    void ShowTournamentRebuyPopup(int64 gcKey, Kept<packets::P_TGM_Rebuy_CMD> info);
    void ShowTournamentFinishPopup(int64 gcKey, Reward info);
    void ShowTournamentPrizePopup(int64 gcKey, int64 userNumber, Reward info);
    // The last argument is for developers: 1 and 2 ask for the PC program's upright and wide layout.
    void ShowTournamentResultPopup(int64 gcKey, int64 userNumber, Text userName, Text userImageName,
                                   Text nationalFlag, Reward rewardInfo, Rank rankInfo, bool isBountyTour,
                                   int layout = 0);
    void ShowSpinAndGoResultPopup(int64 gcKey, int64 userNumber, Text userName, Text userImageName,
                                  Text nationalFlag, Reward rewardInfo, Rank rankInfo, int spinAndGoMultiple,
                                  int layout = 0);

    // What the player is asked about this play, in a box of the program's. It is seen only with its table.
    void SetQuestion(engine::Ref<ui::InstantiatePopup> box) { question_ = box; }
    engine::Ref<ui::InstantiatePopup> Question() const { return question_; }
    void CloseQuestion();

    void OnDestroyed() override { Clear(); }

private:
    struct Answered {
        studio::QNVariant bag;
        double ends;  // real time
    };

    void AskOnceRead(const ui::PopupKind& kind, std::weak_ptr<const Answered> question);
    Popup CreatePopup(const ui::PopupKind& kind, studio::QNVariant bag);
    engine::Object& ParentFor(const ui::PopupKind& kind) const;
    void OpenOrUpdate(const ui::PopupKind& kind, studio::QNVariant bag);
    void CloseForResult();
    void OpenWaitingBox();

    engine::Ref<engine::Object> _goParent, _goTopParent;
    std::vector<Popup> shown_;  // in the order of opening, with those that are closing
    std::map<int, std::deque<Popup>> mCachingPopUpDic;
    std::deque<studio::QNVariant> waiting_boxes_;
    std::map<std::pair<int, int>, std::shared_ptr<const Answered>> answered_;  // by kind and part, until over
    engine::Ref<ui::InstantiatePopup> question_;
    int64 mPopupIndex = -1;
    EXPOSE(TablePopupController, _goParent, _goTopParent)
};

}  // namespace table
