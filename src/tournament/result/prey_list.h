#pragma once

#include "app/enums.h"
#include "engine/lists/list_view.h"
#include "net/packets/game/tournament.h"
#include "tournament/result/result_parts.h"

namespace tournament {

// A player who was knocked out, or the number of those whom the list leaves out.
class gridItem_TourneyPreyPlayer : public engine::Component {
public:
    void Set(std::string_view nickname_, const std::string& image_, std::string_view nationalCode_,
             packets::int64 bounty_chip_, app::MoneyType type_, bool isBounty_,
             packets::_e_client_label client_label);
    void Set(int num, packets::int64 bounty_chip_, app::MoneyType type_, bool isBounty_);

private:
    void SetChips(packets::int64 chips, app::MoneyType type, bool shown);

    engine::Ref<ResultPlayer> _player;
    engine::Ref<engine::Text> _textChip, _textNum;
    EXPOSE(gridItem_TourneyPreyPlayer, _player, _textChip, _textNum)
};

// Those whom the player has knocked out: thirty at most, and then a row for all others.
class PreyList : public engine::Component {
public:
    using Prey = packets::P_TGM_Reward_NOTI::user_info;
    static constexpr int kListed = 30;

    // Without a kind of money, no bounties are shown.
    void Set(const packets::P_TGM_Reward_NOTI& notice, app::MoneyType bounties = app::MoneyType::None);
    static std::string NameOf(const Prey& prey);  // with the entry's number after a re-entry

private:
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _preyPlayerListView;
    engine::Ref<engine::Text> _textPreyPlayerCount;
    engine::Ref<engine::Object> _goNoPreys;
    packets::List<Prey> _preysList;
    app::MoneyType _bounty_prizeType = app::MoneyType::None;
    int others_ = 0;
    packets::int64 others_bounty_ = 0;
    EXPOSE(PreyList, _preyPlayerListView, _textPreyPlayerCount, _goNoPreys)
};

}  // namespace tournament
