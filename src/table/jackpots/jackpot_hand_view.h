#pragma once

#include "engine/ui/surface.h"
#include "net/packets/lobby/shared/account.h"
#include "table/chips/chips.h"
#include "table/jackpots/jackpot_hand.h"
#include "table/jackpots/jackpot_player.h"

namespace app {
struct FormReply;
}

namespace table {

// Fetches the hand in which a jackpot was won, and draws it as a small table with the winner at the bottom.
class JackpotHandView : public engine::Component {
public:
    struct Wanted {
        JackpotHand::Kind kind;
        int32 stage;
        bool pokerChips;
        int32 seatCount = 4;
        int64 subject = 0;  // see JackpotHand::Read
        std::string title;  // in place of the hand's own
    };
    // The answer to an earlier call is dropped. Hiding drops nothing: the player's turn hides popups.
    void Load(Wanted wanted);
    void Show(const Wanted& wanted, JackpotHand hand);

    void OnCreated() override;

private:
    void OnUserImages(const studio::QNVariant& bag);
    void OnReply(const Wanted& wanted, const app::FormReply& reply);
    void ShowState(const char* term);
    void UpdateUserInfo();
    void RequestImages();
    engine::Ref<JackpotPlayer> SeatOf(const JackpotUserInfo& player) const;

    engine::Ref<engine::Text> _textTitle, _textHandNumber, _textAmount, _textState;
    engine::Ref<engine::Image> _imageCurrency;
    engine::Ref<engine::Surface> rail_, ring_;
    engine::Ref<JackpotPlayer> _winner;
    engine::Ref<engine::Object> _goHand;
    CardRow _board;
    engine::Ref<Chips> _chips;                        // an all-in-or-fold jackpot, on the felt
    std::vector<engine::Ref<engine::Object>> _rings;  // each with as many children as it has seats

    std::shared_ptr<engine::Tracked> request_;  // owns the reply that is under way
    JackpotHand hand_;
    std::vector<engine::Ref<JackpotPlayer>> seats_;

    EXPOSE(JackpotHandView, _textTitle, _textHandNumber, _textAmount, _textState, _imageCurrency, rail_,
           ring_, _winner, _goHand, _board, _chips, _rings)
};

}  // namespace table
