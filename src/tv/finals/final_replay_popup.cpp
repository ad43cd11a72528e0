/*
 * Shows a final table with its players and replays its hands one at a time. ShowPopup takes the
 * video, the hand numbers and the table from the popup's parameters. Play, next and previous all
 * go through OnReplay to LoadHand, which fetches a hand, unpacks it and gives the records to the
 * player. ShowPlaying switches between the table and the replay.
 */
#include "tv/finals/final_replay_popup.h"

#include <algorithm>

#include "app/sound/sound_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/content/terms.h"
#include "handhistory/model/replay_parser.h"
#include "net/session/web_requests.h"
#include "tv/model/reply_service.h"
#include "ui/openers/rewards.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_manager.h"
#include "ui/widgets/buttons/icon_button.h"

namespace tv {
namespace {

using packets::int64;
using packets::uint64;

const ui::PopupClass<FinalReplayPopup> final_replay_popup_row(ui::PopupType::FinalReplayPopup);

std::string Chips(uint64 chips) { return app::DisplayChipText(int64(chips), app::MoneyType::Tournament); }

}  // namespace

void ItemUserReplayInfo::Set(const Entrants::user_info& info, uint64 bigBlind) {
    _playerPortrait->SetAvatar(info.img_name);
    _nickName->Set(info.nick_name);
    _chip->Set(Chips(info.chip));
    // Whole big blinds, rounded down: 227'000 chips at a big blind of 10'000 give 22BB. A big
    // blind of 0 can't be divided by, so the text is left as it was.
    if (bigBlind != 0) _bb->Set(fmt::format("{}BB", info.chip / bigBlind));
}

// --- The table

void FinalReplayPopup::OnCreated() {
    InstantiatePopup::OnCreated();
    _loopListView->Init(0, this, &FinalReplayPopup::OnGetItemByIndex);
}

bool FinalReplayPopup::ShowPopup() {
    InstantiatePopup::ShowPopup();
    // The opener has to pass all three parameters under these names and with exactly these types,
    // as they are used without a check.
    info_ = *GetParam().GetObject<FinalInfo>("tvInfo");
    handList = *GetParam().GetObject<std::vector<packets::int32>>("handList");
    currentHandIndex = 0;
    ShowTable(**GetParam().GetObject<std::shared_ptr<const Entrants>>("info"));
    // Needs handList and currentHandIndex in place, because it also updates the buttons and the
    // hand's number.
    ShowPlaying(false);
    _community->Show(Counts(info_),
                     [vno = info_->vno] { VideoReports::Instance()->LikeVideo(VideoKind::Final, vno); });
    return true;
}

void FinalReplayPopup::ShowTable(const Entrants& table) {
    user_InfoList = table.users;
    // Stable, so players with equal stacks keep the order in which they came.
    std::ranges::stable_sort(user_InfoList, std::greater(), &Entrants::user_info::chip);
    // The rows read this as well as user_InfoList, so both are set before SetCount.
    bigBlind = table.big_blind;
    _title->Set(table.tourney_names.empty() ? info_->title : handhistory::NameOf(table.tourney_names));
    _prize->Set(app::DisplayChipText(int64(table.prize_pool), app::MoneyType::Gold));
    _blinds->Set(
        fmt::format("{} / {} ({})", Chips(table.small_blind), Chips(table.big_blind), Chips(table.ante)));
    _loopListView->SetCount(int(user_InfoList.size()), true, true);
}

engine::Ref<engine::Object> FinalReplayPopup::OnGetItemByIndex(engine::ListView& list, int index) {
    if (index < 0 || index >= std::ssize(user_InfoList)) return {};
    const auto row = list.NewRow("ItemUserReplayInfo");
    row->Get<ItemUserReplayInfo>()->Set(user_InfoList[size_t(index)], bigBlind);
    return row;
}

// --- Its hands

void FinalReplayPopup::OnReplay(int index) {
    // Next on the last hand or previous on the first falls outside the list and does nothing.
    // Restart replaces a load that is still under way, so the latest click counts.
    if (index >= 0 && index < std::ssize(handList)) loading_.Restart(*this, LoadHand(index));
}

engine::Routine FinalReplayPopup::LoadHand(int index) {
    const ui::WaitGuard wait;
    // The index is a place in the list, not the hand's number: with hands 5 and 9, index 1 asks
    // for hand 9.
    const packets::int32 hand = handList[size_t(index)];
    std::vector<handhistory::ReplayRecord> records;
    co_await session::SendPacketWebReq(
        packets::KRVTV_FINAL_HAND_REQ{.tiNo = info_->tour_no, .hNo = hand},
        [&](const packets::KRVTV_FINAL_HAND_RES& reply) {
            std::string error;
            // A failed unpacking may leave some records behind; clearing them makes it count as a
            // missing hand.
            if (!handhistory::replay_parser::unpacking(reply.replay_log, uint32_t(info_->tour_no),
                                                       uint64_t(hand), records, error))
                records.clear();
        });
    // Empty when no reply was taken, when unpacking failed or when the hand has no records. The
    // popup then stays on the hand it was at.
    if (records.empty())
        ui::PopupManager::Instance()->ShowToastPopup(engine::Terms::Text("tv_replay_missing"));
    else
        ShowHand(index, std::move(records));
}

void FinalReplayPopup::ShowHand(int index, std::vector<handhistory::ReplayRecord> records) {
    currentHandIndex = index;
    ShowPlaying(true);
    // The chosen speed goes along, so it carries over from one hand to the next.
    _replayPlayer->SetReplayData(std::move(records), playSpeed);
}

void FinalReplayPopup::ShowPlaying(bool playing) {
    _goInfo->Show(!playing);
    _goReplay->Show(playing);
    UpdateButtons();
}

void FinalReplayPopup::UpdateButtons() {
    _btnPlay->SetInteractable(!handList.empty());
    ui::SetIconInteractable(_btnPrevious, currentHandIndex > 0);
    // With two hands, index 0 allows next, while index 1 gives 2 < 2 and turns it off.
    ui::SetIconInteractable(_btnNext, currentHandIndex + 1 < std::ssize(handList));
    _handText->Set(
        app::FillTerm("tv_hand_of", std::to_string(currentHandIndex + 1), std::to_string(handList.size())));
    _speedText->Set(fmt::format("X{}", playSpeed));
}

void FinalReplayPopup::OnStop() {
    app::SoundManager::Instance()->PlaySound(0);
    // Without this, a hand that arrives after the stop would open the replay again.
    loading_.Stop();
    _replayPlayer->Stop();
    ShowPlaying(false);
}

void FinalReplayPopup::OnSpeed() {
    // Goes round from 1 to speeds_: with 3 of them 1 becomes 2, 2 becomes 3, and 3 % 3 + 1 is 1
    // again.
    playSpeed = playSpeed % speeds_ + 1;
    UpdateButtons();
    _replayPlayer->SetSpeed(playSpeed);
}

void FinalReplayPopup::OnReplies() { ui::ShowFinalTVReplyPopup(info_); }

}  // namespace tv
