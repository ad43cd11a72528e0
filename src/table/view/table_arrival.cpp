#include "table/view/table_arrival.h"

#include "app/text/amounts.h"
#include "engine/core/world.h"
#include "table/cards/multi_btn_card.h"
#include "table/input/betting_controls.h"
#include "table/input/nhplo_input_controller.h"
#include "table/model/seat_info.h"
#include "table/model/table_info.h"
#include "table/model/tournament_joints.h"
#include "table/screen/holdem_game_table.h"

namespace table {

// Open amounts, as the PC's always are, must be seen. Nothing is pressed where the table's name stands.
void TableArrival::Play(const TableInfo& table) {
    const bool are_open = Amounts().IsActive();
    plate_->SetParent(are_open ? *over_name_ : *above_buttons_, engine::Keep::LocalPlace);
    const auto amount = [&](int64 value) { return app::DisplayChipText(value, table.mMoneyType); };
    name_->Set(fmt::format("{} · {} / {}", NameOf(table), amount(table.mSBValue), amount(table.mBBValue)));
    const SeatPtr mine = table.GetMySeatInfo();
    for (size_t i = 0; i < cards_.size(); ++i) {
        const bool shown = !are_open && mine && i < mine->mHoleCardList.size() && !table.HidesOwnCards();
        cards_[i]->GetObject().SetActive(shown);
        if (shown) cards_[i]->DisplayCard(CardDefine::GetCardValue(mine->mHoleCardList[i]), true);
    }
    showing_.Restart(*this, Show(are_open));
}

const BettingControls& TableArrival::Amounts() const {
    return *GetObject().GetAbove<HoldemGameTable>()->_inputController->_bettingControls;
}

// A quick answer makes it untrue, and who opens the amounts wants to see them.
engine::Routine TableArrival::Show(bool were_open) {
    const engine::Clock& clock = engine::World::Get().clock;
    const auto table = GetObject().GetAbove<HoldemGameTable>();
    const double end = clock.GameTime() + kTime;
    plate_->SetActive(true);
    while (table->IsAction() && Amounts().IsActive() == were_open && clock.GameTime() < end) {
        // The player may begin to stream meanwhile.
        if (table->GetTableInfo()->HidesOwnCards())
            for (const auto& card : cards_) card->GetObject().SetActive(false);
        co_await engine::NextFrame();
    }
    plate_->SetActive(false);
}

}  // namespace table
