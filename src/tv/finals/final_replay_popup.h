/*
 * Declares the popup of a final table and the row for one of its players. The popup has two faces,
 * the table and the replay, and shows one at a time. The place in the hand list and the speed are
 * kept here, not in the replay player, so they outlast a single replay.
 */
#pragma once

#include "handhistory/replay/replay_player.h"
#include "tv/videos/krvtv_final_list.h"
#include "ui/popup/base_popup.h"
#include "ui/widgets/portraits/player_portrait.h"

namespace tv {

using Entrants = handhistory::final_entrant;

// A player of a final table, before its first hand.
class ItemUserReplayInfo : public engine::Component {
public:
    // `bigBlind` turns the stack into big blinds; 0 leaves that text untouched.
    void Set(const Entrants::user_info& info, packets::uint64 bigBlind);

private:
    engine::Ref<ui::PlayerPortrait> _playerPortrait;
    engine::Ref<engine::Text> _nickName, _chip, _bb;
    EXPOSE(ItemUserReplayInfo, _playerPortrait, _nickName, _chip, _bb)
};

// A final table, whose hands are replayed one by one.
class FinalReplayPopup : public ui::InstantiatePopup {
public:
    bool ShowPopup() override;
    void OnCreated() override;

private:
    void ShowTable(const Entrants& table);
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);
    void OnReplay(int index);
    engine::Routine LoadHand(int index);
    void ShowHand(int index, std::vector<handhistory::ReplayRecord> records);
    void ShowPlaying(bool playing);
    void UpdateButtons();

    // Plays the hand that was loaded last, or the first one after opening.
    void OnPlay() { OnReplay(currentHandIndex); }
    // Like OnPrevious, this may step past the end of the list; OnReplay ignores such an index.
    void OnNext() { OnReplay(currentHandIndex + 1); }
    void OnPrevious() { OnReplay(currentHandIndex - 1); }
    void OnStop();
    void OnSpeed();
    void OnReplies();

    engine::Ref<engine::ListView> _loopListView;
    engine::Ref<engine::Text> _title, _prize, _blinds, _speedText, _handText;
    engine::Ref<engine::Widget> _goInfo, _goReplay;
    engine::Ref<engine::Button> _btnPrevious, _btnNext, _btnPlay;
    engine::Ref<Community> _community;
    engine::Ref<handhistory::ReplayPlayer> _replayPlayer;
    // The highest speed. It must be above 0, since OnSpeed takes the remainder by it.
    int speeds_ = 3;

    FinalInfo info_;
    std::vector<packets::int32> handList;
    std::vector<Entrants::user_info> user_InfoList;  // the largest stack first
    packets::uint64 bigBlind = 0;
    // Counts from 0 within handList and moves only when a hand has loaded, so a failed load
    // doesn't skip one.
    int currentHandIndex = 0;
    int playSpeed = 1;
    // One load at a time: a new one takes the place of the old, and OnStop ends it.
    engine::RoutineSlot loading_;
    EXPOSE(FinalReplayPopup, _loopListView, _title, _prize, _blinds, _speedText, _handText, _goInfo,
           _goReplay, _btnPrevious, _btnNext, _btnPlay, _community, _replayPlayer, speeds_, OnPlay, OnNext,
           OnPrevious, OnStop, OnSpeed, OnReplies)
};

}  // namespace tv
