/*
 * Keeps the tag of the recommended tournaments between an update, which sets it along with the
 * title, and a press, which opens their list.
 */
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "net/packets/core/types.h"

namespace packets {
struct P_Lobby_Recommend_Tour_INFO;
}

namespace lobby {

// Leads to the tournaments that are recommended today.
class RecommendMTTButton : public engine::Component {
public:
    void UpdateRecommendMTTButton(const packets::P_Lobby_Recommend_Tour_INFO& info);

    void OnShown() override;

private:
    void ShowMTTList();

    engine::Ref<engine::Text> tournamentTitleText;
    // Holds only until the first update replaces it.
    packets::int32 recommendTag = 0;
    engine::ClickGuard guard_;
    EXPOSE(RecommendMTTButton, tournamentTitleText, ShowMTTList)
};

}  // namespace lobby
