/*
 * Lays choices out over swipe pages, the most recently used first, and remembers when each was
 * used. A cell's Send stores the time in the preferences under the key plus its index, and then
 * sends the emoji request. ByLastUse reads those same entries whenever the pages are filled, so a
 * send by itself moves no cell.
 */
#include "table/seats/community/picker.h"

#include "engine/data/dates.h"
#include "engine/data/numbers.h"
#include "engine/store/preferences.h"
#include "net/session/send.h"

namespace table {

using namespace engine;

static std::string KeyOf(std::string_view key, int32 index) {
    return std::string(key) + std::to_string(index);
}

void PickerCell::Send(packets::_e_emoji kind, std::string_view key) const {
    const LocalTime now = ToLocal(FromTicksSinceYear1(World::Get().clock.UtcTicks()));
    StoredPreferences().SetText(KeyOf(key, mIndex),
                                std::to_string(TicksSinceYear1(UtcTime(now.time_since_epoch()))));
    packets::P_Emoji_REQ request;
    request.emojiTy = kind;
    request.emodiIdx = uint16(mIndex);
    session::SendTo(mGCKey, request);
}

std::vector<int32> Picker::ByLastUse(std::vector<int32> indexes, std::string_view key) {
    std::map<int32, int64_t> used;
    for (const int32 index : indexes)
        used[index] = NumberOr0<int64_t>(StoredPreferences().GetText(KeyOf(key, index)));
    // An index without a stored time counts as 0 and goes behind the used ones. The stable sort
    // keeps such ties in the order given: from 0, 1, 2 with only 2 used comes 2, 0, 1.
    std::ranges::stable_sort(indexes, std::greater(), [&](int32 index) { return used[index]; });
    return indexes;
}

void Picker::InitWithGCKey(int64 gcKey) {
    if (!std::exchange(mIsInit, true)) Refill(gcKey);
}

void Picker::Refill(int64 gcKey) {
    if (!mIsInit || _pages.empty()) return;
    const std::vector<int32> order = Order();
    const size_t perPage = _pages[0]->GetAllBelow<PickerCell>(true).size();
    // With 6 cells on the first page and 16 choices, pages are added until there are 3, since 2 *
    // 6 is still below 16. A first page without cells would make this loop endless, hence the
    // check on perPage.
    while (perPage > 0 && _pages.size() * perPage < order.size())
        _pages.push_back(_pages[0]->Clone(*_pages[0]->Parent()));
    size_t position = 0;
    for (const Ref<Object>& page : _pages)
        for (const Ref<PickerCell>& cell : page->GetAllBelow<PickerCell>(true)) {
            cell->GetObject().SetActive(position < order.size());
            if (position < order.size()) cell->Set(gcKey, order[position++]);
        }
    _screenSwipe->Rebuild();
    _screenSwipe->GoTo(0);
}

void Picker::OnHidden() { _screenSwipe->GoTo(0); }

}  // namespace table
