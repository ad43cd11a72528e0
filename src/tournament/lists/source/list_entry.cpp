/*
 * Wraps each of the server's three kinds of tournament record in one common row, and puts rows in
 * the order their list needs. A constructor copies the record to shared storage, copies the sort
 * keys out of it and points data into that storage. Copies of a row share the record, so the
 * pointer stays good in them, and Info passes the same storage on.
 */
#include "tournament/lists/source/list_entry.h"

#include "lobby/model/sorting.h"

namespace tournament {

mtt_list_totalInfo::mtt_list_totalInfo(const packets::_s_mtt_list_info& record)
    : listInfo_normal(std::make_shared<packets::_s_mtt_list_info>(record)),
      top_option(record.top_option),
      start_time(record.start_time),
      buyin(record.data.buyin),
      total_prize(record.data.total_prize) {
    data = &listInfo_normal->data;
}

mtt_list_totalInfo::mtt_list_totalInfo(const packets::_s_mtt_my_list_info& record)
    : listInfo_my(std::make_shared<packets::_s_mtt_my_list_info>(record)),
      start_time(record.start_time),
      buyin(record.data.buyin),
      total_prize(record.data.total_prize),
      end_time(record.end_time) {
    data = &listInfo_my->data;
}

mtt_list_totalInfo::mtt_list_totalInfo(const packets::_s_mtt_list_result_info& record)
    : listInfo_result(std::make_shared<packets::_s_mtt_list_result_info>(record)),
      buyin(record.data.buyin),
      total_prize(record.data.total_prize),
      end_time(record.end_time) {
    data = &listInfo_result->data;
}

MTT_ListInfo mtt_list_totalInfo::Info(bool is2ndCurrency, bool isUpdate,
                                      MTT_ListInfo::Section section) const {
    if (listInfo_normal) return {listInfo_normal, is2ndCurrency, isUpdate, section};
    if (listInfo_my) return {listInfo_my, is2ndCurrency, isUpdate, section};
    // Each constructor fills one of the three pointers, so with the other two empty this one is
    // set.
    return {listInfo_result, is2ndCurrency, isUpdate, section};
}

void SortForList(ListEntries& entries, ListType list) {
    using Entry = mtt_list_totalInfo;
    if (list == ListType::Result) return lobby::SortBy(entries, &Entry::end_time, true);
    if (list == ListType::My) return lobby::SortBy(entries, &Entry::start_time, true);
    // False sorts before true, hence the negation: a pinned entry starting at 500 has the key
    // (false, 500) and goes ahead of an unpinned one at 100 with (true, 100).
    lobby::SortBy(entries, [](const Entry& entry) { return std::pair(!entry.top_option, entry.start_time); });
}

}  // namespace tournament
