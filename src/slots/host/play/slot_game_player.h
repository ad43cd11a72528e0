#pragma once

#include <functional>
#include <map>

#include "slots/framework/base/types.h"
#include "slots/host/play/replies.h"
#include "slots/host/play/slot_game_loader.h"

namespace slots {

// Why a play must end. When several wait, the first of these is told.
enum class PlayNotice { Ended, LossLimit, Maintenance };

// Stands between the machine and the server: asks for what the machine wants, hands it the answers, and keeps
// the player's balance in step.
class KRVSlotGamePlayer : public engine::Component {
public:
    // `leave` is what the player is led to after an error.
    void Play(const KRVSlotGameLoader::Data& data, std::function<void()> leave);

    SlotMachine* Machine() const { return slotMachine.Get(); }
    bool IsIdle() const;
    bool IsOpening() const;    // nothing has been played yet
    bool IsInFeature() const;  // free spins or respins
    bool IsAtRest() const { return IsIdle() && !IsInFeature(); }
    // Tells it now, or as soon as the machine is at rest. From then on it takes no spin.
    void TellAtRest(PlayNotice notice, std::function<void()> tell);
    void AddPopCallback(int64 coins);  // the balance after buying in
    void ShowAddChips();               // if the account has poker chips
    void ForgetPresses();              // that wait for a bet or coins: the player leaves
    // He has left. A feature goes on to its next spin meanwhile, which the server refuses.
    void IgnoreErrors() { hasLeft = true; }

private:
    void EndSpins();
    void OnStateChangeHandler(const std::string& state);
    void OnPayCoinsHandler(int64 coins);
    void OnEarnCoinsHandler(int64 coins);
    void OnMoreCoinsHander();
    void OnMoreCoinsForFeature();
    // Says why, and offers some. If there are coins on their way, `press` is done once they have come.
    void NeedCoins(const char* why, std::function<void()> press);
    void OnTotalBetChangeHandler(int64 totalBet);
    void OnChoiceHandler(int32 index);
    void OnSpecialRequestHandler(const std::string& act) { RequestSpecial(act, {}); }
    void OnKenoRequestHandler(const std::vector<int32>& picks);
    void RequestSpecial(const std::string& act, packets::List<packets::uint64> extras);
    engine::Routine SpinAfterBuyIn();
    engine::Routine OnceCoinsHaveCome(std::function<void()> press);
    void SpinRequest();

    void OnSpin(const packets::P_SLOT_SPIN_RES* reply);
    void OnBet(const packets::P_SLOT_BET_RES* reply);
    void OnChoice(const packets::P_SLOT_CHOICE_RES* reply);
    void OnSpecial(const packets::P_SLOT_SPECIAL_RES* reply);
    template <class Reply>
    bool IsGood(const Reply* reply);
    void TellPlayError(packets::_e_lcs_err_t error = {});
    // With what every request of a play says.
    template <class Request>
    Request NewRequest() const;
    // The machine stands still until the answer comes: silence counts as an error. Each kind of request has
    // its own time.
    template <class Request, class Reply>
    void Send(const Request& request, void (KRVSlotGamePlayer::*handler)(const Reply*));
    template <class Reply>
    void ExpectAnswer();

    engine::Ref<SlotMachine> slotMachine;
    std::function<void()> onConfirm;
    bool enableBetRequest = false, enableSpinRequset = false, hasLeft = false;
    int64 takenAlong = 0;  // of a feature's win so far, by a player who left in its middle
    engine::RoutineSlot waitingPress;
    ResultPieces pieces;
    std::map<PlayNotice, std::function<void()>> waiting;  // never cleared: the play can't go on
    EXPOSE(KRVSlotGamePlayer)
};

}  // namespace slots
