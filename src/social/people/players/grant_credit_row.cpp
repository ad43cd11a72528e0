#include "app/text/amounts.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/clubs.h"

namespace social {

// What a club's agent has sent to a member, or claimed back: a row for a list of them.
class gridItem_GrantCredit : public engine::Component {
public:
    void Set(int index, const packets::_s_club_agent_grantcredit& info) {
        imageBackground->Show(index % 2 == 1);
        textNickname->Set(info.name);
        if (info.type == 10407) textType->SetTerm("common_send");
        if (info.type == 10409) textType->SetTerm("common_claim");
        textChips->Set(app::DisplayChipText(info.chip, app::MoneyType::Club_Chip));
        textDate->Set(info.date);
    }

private:
    engine::Ref<engine::Text> textNickname, textType, textChips, textDate;
    engine::Ref<engine::Widget> imageBackground;
    EXPOSE(gridItem_GrantCredit, textNickname, textType, textChips, textDate, imageBackground)
};

}  // namespace social
