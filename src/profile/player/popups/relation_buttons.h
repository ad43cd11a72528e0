#pragma once

#include "engine/ui/button.h"
#include "lobby/home/gold_transfer.h"
#include "profile/model/profile_service.h"

namespace profile {

// What the player can do about somebody: follow, block, write, send gold, report.
class RelationButtons : public engine::Component {
public:
    void Wait();  // until somebody's card has come, there is nobody to do anything about
    // Whom the profile shows, and from where it was opened.
    void SetUser(int64 user, const ProfileCard& card, bool in_lobby);
    void SetFrame(int32 frame_id, int32 frame_lv) { frame_ = {frame_id, frame_lv}; }

    engine::Event<bool> GoldMayShow;   // friends may see how much gold the player has
    engine::Event<int64> GoldChanged;  // after a gift, in hundredths

    void OnClickReport();

    void OnCreated() override;

private:
    void ShowButton(int relation);  // a social::Relation
    void OnTransferEnded(const packets::P_Gold_Transfer_RES& reply);
    void OnTransferAnswered(const lobby::TransferQuestion& question,
                            const lobby::TransferConditions& conditions);
    void OnClickFollow();
    void OnClickUnFollow();
    void OnClickBlock();
    void OnClickRelease();
    void OnClickMessage();
    void OnClickCoinTransfer();
    void OnClickTransfer();

    engine::Ref<engine::Widget> _buttonFollow, _buttonUnFollow, _buttonBlock, _buttonRelease, _buttonMessage,
        _buttonTransfer;
    int64 _userNo = 0;
    ProfileCard card_;
    std::pair<int32, int32> frame_;
    bool in_lobby_ = false;
    EXPOSE(RelationButtons, _buttonFollow, _buttonUnFollow, _buttonBlock, _buttonRelease, _buttonMessage,
           _buttonTransfer, OnClickFollow, OnClickUnFollow, OnClickBlock, OnClickRelease, OnClickMessage,
           OnClickCoinTransfer, OnClickTransfer)
};

}  // namespace profile
