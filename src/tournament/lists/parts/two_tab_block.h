#pragma once

#include "engine/ui/toggle.h"

namespace tournament {

// Two tabs of one ToggleGroup over two pages: the games on offer, and the player's own. A page loads when it
// is shown and ends its list when it is hidden, so both start hidden in the layout.
class TwoTabBlock : public engine::Component {
public:
    bool IsMyList() const { return _item_tag_My->On(); }
    void OnClose() { GetObject().SetActive(false); }
    engine::Event<> TabChosen;  // by the player

    void OnCreated() override;

protected:
    void ShowOffers();  // the block, on its first tab
    virtual engine::Object& PageOf(bool mine) const = 0;
    virtual void ForgetSort() {}  // a sort holds until the tab changes, or the block is opened again

private:
    void ShowPage(bool mine);

    engine::Ref<engine::Toggle> _item_tag_Normal, _item_tag_My;
    EXPOSE(TwoTabBlock, _item_tag_Normal, _item_tag_My)
};

}  // namespace tournament
