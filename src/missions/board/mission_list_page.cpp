/*
 * Draws one kind of mission from the MissionBoard: the rows, the total progress, the countdown and
 * the chest with the prize for completing them all. RefreshPage reads the board anew and redraws
 * everything, and clicks only send requests to the board. The chest is the exception: its opening
 * runs on a timer here, and opening_ keeps refreshes and further clicks away from it until the
 * prize is requested.
 */
#include "missions/board/mission_list_page.h"

#include "app/sound/sound_manager.h"
#include "engine/anim/tween.h"
#include "missions/board/item_mission.h"
#include "ui/widgets/parts/row_pool.h"
#include "ui/widgets/rewards/reward_view.h"

namespace missions {

using BoxType = MissionBox::BoxType;

void MissionBox::Set(BoxType type) {
    _curType = type;
    for (size_t i = 0; i < _box.size(); ++i) _box[i]->SetActive(i == size_t(type));
}

void MissionCheckToolTip::Set(_e_mission_type type, const MissionTrack& track) {
    constexpr const char* kTitles[] = {"", "missionlist_dialyreward", "missionlist_weekreward",
                                       "missionlist_specialreward"};
    // The type is the index into the titles, so it has to stay within these four entries.
    _MainText->SetTerm(kTitles[size_t(type)]);
    _done->SetActive(track.IsPrizeCollected());
    ui::RowPool rewards(*_item);
    for (const auto& prize : track.prize) {
        const bool ticket = prize.currency_type == packets::_e_currency::ticket;
        // Tickets carry their number in a field of their own. A prize that amounts to 0 gets no
        // row.
        const int64 count = ticket ? prize.ticket_amount : prize.currency_amount;
        if (count > 0)
            rewards.Next<ui::RewardView>("MissionReward")
                .Set({prize.currency_type, count, prize.ticket_name});
    }
}

void MissionListPage::OnCreated() { _loopListView->Init(0, this, &MissionListPage::OnGetItemByIndex); }

void MissionListPage::OnHidden() {
    // Leaving within the second of the opening drops the request for the prize. The id must go
    // back to 0 too, or DrawPrize would leave the chest half opened and clicks on it would be
    // ignored.
    CancelCall(std::exchange(opening_, 0));
    if (_panel_ToolTip) _panel_ToolTip->SetActive(false);
    clock_.Stop();
}

// A view that gets another size asks for its rows before it hears that there are fewer.
engine::Ref<engine::Object> MissionListPage::OnGetItemByIndex(engine::ListView& list, int index) {
    const auto& missions = MissionBoard::Instance()->Get(Type()).missions;
    // An empty answer means there is no such row. The cast also turns a negative index into one
    // that is too large.
    if (size_t(index) >= missions.size()) return {};
    const auto row = list.NewRow("ItemMission", missions[size_t(index)].number);
    row->SetName(fmt::format("mission{}", index));
    row->Get<ItemMission>()->Set(Type(), missions[size_t(index)]);
    return row;
}

void MissionListPage::RefreshPage() {
    const auto board = MissionBoard::Instance();
    const MissionTrack& track = board->Get(Type());
    const int all = int(track.missions.size());
    // Only collected missions count as done: with 5 missions, 2 collected and 1 waiting, the bar
    // stands at 0.4 and the text says "2/5".
    const int done = track.Count(_e_mission_clear_type::complete);
    _fill->SetShown(all > 0 ? float(done) / float(all) : 0);
    _allbtnObj->SetActive(track.Count(_e_mission_clear_type::enable_reward) > 0);
    DrawPrize(track);
    clock_.RunTo(track.End());  // what follows on the end is the page's

    // At most one of the three notices shows, and none while there are missions, so a reload
    // leaves the old list in view. The text is blank while nothing is known, but "0/0" for a list
    // that came back empty.
    const bool waits = board->IsLoading() && all == 0;
    const bool known = all > 0 || (!waits && !board->HasFailed());
    _All_text->Set(known ? fmt::format("{}/{}", done, all) : "");
    _loading->SetActive(waits);
    _failed->SetActive(!waits && all == 0 && board->HasFailed());
    _empty->SetActive(!waits && all == 0 && !board->HasFailed());

    _loopListView->SetCount(all, all != _loopListView->Count(), true);
}

void MissionListPage::DrawPrize(const MissionTrack& track) {
    _btn->SetActive(!track.prize.empty());
    // A refresh during the opening must not put the chest back to ready.
    if (!opening_)
        _box->Set(!track.IsComplete()        ? BoxType::close
                  : track.IsPrizeCollected() ? BoxType::open
                                             : BoxType::ready);
    _checkMission_ToolTip->Set(Type(), track);
}

void MissionListPage::OnClickCollectAll() {
    if (MissionBoard::Instance()->CollectAll(Type())) app::SoundManager::Instance()->PlaySound(37);
}

// The chest opens first, and then its prize is collected. Until all missions are done, it says what is in it.
void MissionListPage::OnClickCheckMisson() {
    // A second click would start a second timer and request the prize twice.
    if (opening_) return;
    if (_box->Get() == BoxType::ready) {
        _box->Set(BoxType::opening);
        app::SoundManager::Instance()->PlaySound(0);
        opening_ = After(
            1,
            [this] {
                // Cleared before the request, so that the refresh that follows can draw the chest
                // again.
                opening_ = 0;
                MissionBoard::Instance()->CollectPrize(Type());
            },
            engine::CallClock::Real);
        return;
    }
    // A chest that is already open gets here as well, and its tooltip then carries the done mark.
    if (!_panel_ToolTip) return;
    _panel_ToolTip->SetActive(true);
    _checkMission_ToolTip->GetObject().SetScale({0, 0});
    Animate(*_checkMission_ToolTip, engine::Tween::Scale(1),
            {.seconds = 0.3f, .ease = engine::Ease::OutBack});
}

void MissionListPage::OnClickCloseToolTip() { _panel_ToolTip->SetActive(false); }

}  // namespace missions
