/*
 * Lists the prizes other than money by finishing rank. OpenPanel has GroupByRank sort the items
 * and flag those that share a starting rank, and keeps the result for later openings. The rows use
 * these flags to print a group's ranks once, at its head, and to draw one line, below its end.
 */
#include "tournament/info/panels/mtt_sub_panel_achievement.h"

#include <algorithm>

#include "app/text/term.h"
#include "tournament/info/rows/info_rows.h"

namespace tournament {

std::vector<ItemInfo_subPanel_Achievement> GroupByRank(packets::List<packets::_s_mtt_itme_data> items) {
    // Neighbours are compared below, so equal starting ranks must stand together. The stable sort
    // keeps their given order within a group.
    std::ranges::stable_sort(items, {}, &packets::_s_mtt_itme_data::rank_start);
    std::vector<ItemInfo_subPanel_Achievement> rows;
    for (size_t i = 0; i < items.size(); ++i) {
        // Starting ranks 1, 3, 3, 3, 5 give plain rows for 1 and 5. The first 3 only leads and is
        // the head, the second does both and is just a member, the third only follows and is the
        // end.
        const bool follows = i > 0 && items[i - 1].rank_start == items[i].rank_start;
        const bool leads = i + 1 < items.size() && items[i + 1].rank_start == items[i].rank_start;
        rows.push_back({items[i], follows || leads, leads && !follows, follows && !leads});
    }
    return rows;
}

void item_subPanel_Achievement::UpdateInfo(const ItemInfo_subPanel_Achievement& info, bool isLast) {
    const packets::_s_mtt_itme_data& item = info._item_data;
    const auto rank = [](int32 number) { return app::FillTerm("rankingboard_reward_rainking", number); };
    std::string ranks = rank(item.rank_start);
    // Equal ends print one rank, and an end of 0 means down to the last paid place: 4 to 6 prints
    // both ranks, 4 to 0 prints rank 4 and the in-the-money term.
    if (item.rank_end != item.rank_start)
        ranks += "-" + (item.rank_end == 0 ? app::FillTerm("krv_inthemoney") : rank(item.rank_end));
    // A group shows the range of its head item, even where its other items end at different ranks.
    _text_rank->Set(!info.isOverapTarget || info.isOverapHead ? ranks : "");
    _text_name->Set(item.item_name);
    // Category 1 shows _icons[0]. A category outside the list hides all icons.
    for (int i = 0; i < std::ssize(_icons); ++i) _icons[size_t(i)]->Show(i + 1 == item.item_category);
    _line->Show(!isLast && (!info.isOverapTarget || info.isOverapEnd));
}

void MTT_subPanel_Achievement::OnCreated() {
    _looplist_Items->Init(0, this, &MTT_subPanel_Achievement::OnGetItemByIndex);
}

void MTT_subPanel_Achievement::OpenPanel(const packets::List<packets::_s_mtt_itme_data>& item_datas) {
    GetObject().SetActive(true);
    // Later calls just show the panel again and ignore their argument, so Reset must come before
    // another tournament's items.
    if (std::exchange(isLoaded, true)) return;
    _itemInfoList = GroupByRank(item_datas);
    _looplist_Items->SetCount(int(_itemInfoList.size()), true, true);
}

engine::Ref<engine::Object> MTT_subPanel_Achievement::OnGetItemByIndex(engine::ListView& list, int index) {
    const auto row = NewInfoRow<item_subPanel_Achievement>(list, index);
    row->UpdateInfo(_itemInfoList[size_t(index)], index + 1 == std::ssize(_itemInfoList));
    return row->GetObject();
}

}  // namespace tournament
