/*
 * Keeps at most one notice for each group, running it twice and bad-beat care, and shows each on
 * its own line. New notices come in through Fill or Update and reach AddInfo, which settles what
 * happens if one player is asked both questions. Changes go into mDataDic first, and a short delay
 * later UpdateUI brings the lines in step with it. A line whose time is over calls DelInfo, and
 * when none is left the popup closes.
 */
#include "table/offers/wait_for_progress_popup.h"

#include "app/text/term.h"
#include "table/model/table_common.h"
#include "table/model/table_info.h"
#include "ui/popup/popup_class.h"

namespace table {
namespace {

using EType = WaitForProgressPopup::EType;
using EProgressType = WaitForProgressPopup::EProgressType;

const ui::PopupClass<WaitForProgressPopup> wait_for_progress_popup_row(ui::PopupType::WaitForProgress);

constexpr double DEFAULT_SHOW_TIME = 20;
constexpr double kRefreshDelay = 0.2;  // changes that come together are shown together

struct Line {
    EType group;
    const char* term;
};
const std::map<EProgressType, Line> kLines{
    {EProgressType::RitPropose, {EType::Rit, "rit_otherplayer_info"}},
    {EProgressType::RitDecision, {EType::Rit, "rit_decision_info"}},
    {EProgressType::RitConfirm, {EType::Rit, "rit_receive_info"}},
    {EProgressType::RitAgree, {EType::Rit, "rit_request_info"}},
    {EProgressType::RitDeny, {EType::Rit, "rit_reject_info"}},
    {EProgressType::BbcPropose, {EType::BadBeatCare, "bbcare_ohterplayer_info"}},
    {EProgressType::BbcConfirm, {EType::BadBeatCare, "bbcare_decision_info"}},
};

// The page has one line for each group, in their order.
WaitForProgressItem& LineOf(engine::Object& page, EType group) {
    // Rit is child 0 and BadBeatCare child 1. None is -1 and would become a huge index, so it must
    // not come here.
    return *page.Child(size_t(group)).Get<WaitForProgressItem>();
}

}  // namespace

bool WaitForProgressPopup::Fill() {
    GetObject().SetSiblingIndex(0);  // beneath the table's other popups
    // Used here as a reset, so that no line or waiting question of an earlier showing remains.
    OnClosed();
    _goPage->SetActive(false);
    AddFromParameters();
    // Nothing was entered if the table is gone or the progress type has no line in kLines. Then
    // there is nothing to open for.
    return !mDataDic.empty();
}

void WaitForProgressPopup::Update(const studio::QNVariant& bag) {
    SetParam(bag);
    AddFromParameters();
}

void WaitForProgressPopup::AddFromParameters() {
    AddInfo(int32(Number("seatIndex", -1)), EProgressType(Number("progressType")),
            double(Number("remainTime")), double(Number("totalTime")), packets::_e_rit(Number("ritType")));
}

void WaitForProgressPopup::OnClosed() {
    for (const EType group : {EType::Rit, EType::BadBeatCare}) RemoveItemInfo(group);
    TempClearInfo();
}

bool WaitForProgressPopup::Holds(EType type, EProgressType progressType, int32 realIndex) const {
    const auto entry = mDataDic.find(type);
    return entry != mDataDic.end() && entry->second.ProgressType == progressType &&
           entry->second.RealIndex == realIndex;
}

void WaitForProgressPopup::AddInfo(int32 realIndex, EProgressType progressType, double remainTime,
                                   double totalTime, packets::_e_rit ritType) {
    if (!Table() || !kLines.contains(progressType)) return;
    const ProgressInfo info{progressType, realIndex, remainTime, totalTime, ritType};
    // Bad-beat care is already being asked of the same player, so this question only waits and the
    // lines stay as they are.
    if (progressType == EProgressType::RitConfirm &&
        Holds(EType::BadBeatCare, EProgressType::BbcPropose, realIndex)) {
        mTempProgressInfo = info;
        return;
    }
    // The other order of arrival: the question about running it twice is already on show, so it is
    // taken off its line and put aside.
    if (progressType == EProgressType::BbcPropose &&
        Holds(EType::Rit, EProgressType::RitConfirm, realIndex)) {
        mTempProgressInfo = mDataDic.at(EType::Rit);
        RemoveItemInfo(EType::Rit);
    }
    // The decision on bad-beat care also drops the waiting question, so DelInfo does not bring it
    // back later.
    if (progressType == EProgressType::BbcConfirm) TempClearInfo();
    mDataDic.insert_or_assign(kLines.at(progressType).group, info);
    UpdateUISoon();
}

void WaitForProgressPopup::DelInfo(EType type) {
    const auto entry = mDataDic.find(type);
    if (entry == mDataDic.end()) return;
    const bool was_asked_first = entry->second.ProgressType == EProgressType::BbcPropose;
    RemoveItemInfo(type);
    // Only the end of the bad-beat question calls up the one that waited. It starts with its full
    // time: one put aside with 12 of 15 seconds left comes back with 15 of 15.
    if (const auto waiting = was_asked_first ? std::exchange(mTempProgressInfo, {}) : std::nullopt)
        AddInfo(waiting->RealIndex, EProgressType::RitConfirm, waiting->TotalTime, waiting->TotalTime,
                waiting->RitType);
    UpdateUISoon();
}

void WaitForProgressPopup::RemoveItemInfo(EType type) {
    mDataDic.erase(type);
    LineOf(*_goPage, type).Clear();
}

void WaitForProgressPopup::UpdateUISoon() {
    // Each call starts the delay again. It runs on the popup's own countdown, while the lines have
    // theirs.
    countdown_.Start(kRefreshDelay, kRefreshDelay, {}, [this] { UpdateUI(); });
}

void WaitForProgressPopup::UpdateUI() {
    // Checked only after the delay, so a notice that follows closely on the last one keeps the
    // popup open.
    if (mDataDic.empty()) return ClosePopup();
    _goPage->SetActive(true);
    for (const auto& [group, info] : mDataDic)
        LineOf(*_goPage, group)
            .Set(info.ProgressType, GetMsg(info), info.RemainTime, info.TotalTime,
                 [this, group = group] { DelInfo(group); });
}

std::string WaitForProgressPopup::GetMsg(const ProgressInfo& info) const {
    const SeatPtr seat = TableCommonFuction::GetSeatInfo(mGCKey, info.RealIndex);
    return app::FillTerm(kLines.at(info.ProgressType).term,
                         seat && seat->mUserInfo ? seat->mUserInfo->_nickName : "",
                         TableCommonFuction::GetRITString(info.RitType, false));
}

void WaitForProgressItem::Set(EProgressType type, const std::string& msg, double remainTime, double totalTime,
                              std::function<void()> callback) {
    if (std::exchange(mProgressType, type) == type) return;
    GetObject().SetActive(true);
    _txtMsg->Set(msg);
    _timeLeft->GetObject().SetActive(remainTime > 0);
    // A line without times still ends, after 20 seconds, though its bar is hidden. The callback
    // then removes its entry from the popup.
    countdown_.Start(
        remainTime > 0 ? remainTime : DEFAULT_SHOW_TIME, totalTime > 0 ? totalTime : DEFAULT_SHOW_TIME,
        [this] { _timeLeft->Show(countdown_); }, std::move(callback));
}

void WaitForProgressItem::Clear() {
    // Without this, Set would take the same type for one already on show and leave the line
    // hidden.
    mProgressType = EProgressType::None;
    countdown_.Stop();
    GetObject().SetActive(false);
}

}  // namespace table
