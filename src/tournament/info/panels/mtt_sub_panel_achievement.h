#pragma once

#include "engine/lists/list_view.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "net/packets/lobby/shared/tournament_results.h"

namespace tournament {

// Items that begin at the same rank form a group, which has one range of ranks and one line below it.
struct ItemInfo_subPanel_Achievement {
    packets::_s_mtt_itme_data _item_data;
    bool isOverapTarget = false;  // it is one of a group
    bool isOverapHead = false;
    bool isOverapEnd = false;
};
std::vector<ItemInfo_subPanel_Achievement> GroupByRank(packets::List<packets::_s_mtt_itme_data> items);

class item_subPanel_Achievement : public engine::Component {
public:
    void UpdateInfo(const ItemInfo_subPanel_Achievement& info, bool isLast);

private:
    engine::Ref<engine::Text> _text_rank, _text_name;
    std::vector<engine::Ref<engine::Image>> _icons;  // by category, from 1
    engine::Ref<engine::Widget> _line;
    EXPOSE(item_subPanel_Achievement, _text_rank, _text_name, _icons, _line)
};

// The things other than money that a tournament's ranks win. It covers its parent.
class MTT_subPanel_Achievement : public engine::Component {
public:
    // It keeps its first items until Reset.
    void OpenPanel(const packets::List<packets::_s_mtt_itme_data>& item_datas);
    void ClosePanel() { GetObject().SetActive(false); }
    void Reset() { isLoaded = false; }

    void OnCreated() override;

private:
    engine::Ref<engine::Object> OnGetItemByIndex(engine::ListView& list, int index);

    engine::Ref<engine::ListView> _looplist_Items;
    std::vector<ItemInfo_subPanel_Achievement> _itemInfoList;
    bool isLoaded = false;
    EXPOSE(MTT_subPanel_Achievement, _looplist_Items, ClosePanel)
};

}  // namespace tournament
