/*
 * Turns the various tournament records of the server into one MTT_ListInfo, so that lists and
 * popups needn't know which record an entry came from. The constructors for shared records set the
 * fields that only they know and leave the rest to three helpers, for the common part, the
 * schedule and the result. Fields that a record lacks keep the defaults from the struct. Entries
 * made from shared records point into them, whereas the constructor from _s_list_info fills a
 * public part of its own.
 */
#include "tournament/model/mtt_list_info.h"

#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

template <class Record>
void TakeCommon(MTT_ListInfo& entry, const std::shared_ptr<Record>& record) {
    // Points at the record's data member but shares ownership of the whole record, so the record
    // lives as long as any entry uses its public part. This replaces the blank part that the
    // default initializer made.
    entry.data = {record, &record->data};
    entry.is_tour_wait = record->is_tour_wait;
    entry.is_timeChip = record->is_time_chip;
}

// A template because the records for the normal list and for the player's own list are separate
// types with the same field names.
template <class Record>
void TakeSchedule(MTT_ListInfo& entry, const Record& record) {
    entry.start_time = record.start_time;
    entry.time_start_reg = record.time_start_reg;
    entry.lr_type = record.lr_type;
    entry.lr_bi_type = record.lr_bi_type;
    entry.lr_time = record.lr_time;
    entry.is_multi_day_buyin = record.is_multi_day_buyin;
    entry.is_holdem_pub = record.is_holdem_pub;
    entry.max_player = record.max_player;
    entry.remain_players = record.remain_players;
}

// Used for records that can tell of an ended tournament: the player's own and the results.
template <class Record>
void TakeResult(MTT_ListInfo& entry, const Record& record) {
    entry.win_nick = record.win_nick;
    entry.win_img = record.win_img;
    entry.end_time = record.end_time;
    entry.is_abnormal = record.is_abnormally;
}

}  // namespace

// Writes into the public part that the default initializer has just made, so nothing is shared
// with info. Some names differ between the two sides: lr_bi_value becomes lr_bi_type and
// prize_pool becomes total_prize. The background's file name is looked up once, here; a later
// change in the manager doesn't reach this entry.
MTT_ListInfo::MTT_ListInfo(const packets::_s_list_info& info, bool update, bool is2ndCurrency)
    : start_time(info.time_start),
      time_start_reg(info.time_start_reg),
      lr_type(info.lr_type),
      lr_bi_type(info.lr_bi_value),
      lr_time(info.lr_time),
      is_multi_day_buyin(info.is_multi_day_buyin),
      is_abnormal(info.is_abnormally),
      max_player(info.max_players),
      end_time(info.time_end),
      is2ndCurrencyTour(is2ndCurrency),
      isUpdate(update) {
    *data = {.name = info.name,
             .gs_no = info.gs_no,
             .icon_type = info.icon_type,
             .icon_name = info.icon_name,
             .state = info.state,
             .reg_players = info.reg_players,
             .tournament_id = info.tournament_id,
             .buyin_type = info.buyin_type,
             .buyin = info.buyin,
             .fee = info.fee,
             .icon = info.icon,
             .is_bubble_protection = info.is_bubble_protection,
             .is_multi_day_tour = info.is_multi_day_tour,
             .total_prize = info.prize_pool,
             .bg_filename = TournamentManager::Instance()->Get_MTT_BG_FileName(info.tournament_id)};
}

// The only one of the constructors that sets buyin_ticket_name. The entry keeps the type Normal
// and has no winner or end time.
MTT_ListInfo::MTT_ListInfo(std::shared_ptr<packets::_s_mtt_list_info> info, bool is2ndCurrency, bool update,
                           Section listSection)
    : buyin_ticket_name(info->buyin_ticket_name),
      is2ndCurrencyTour(is2ndCurrency),
      isUpdate(update),
      target_listSection(std::move(listSection)) {
    TakeCommon(*this, info);
    TakeSchedule(*this, *info);
}

// The player's own list holds tournaments to come as well as ended ones, so both schedule and
// result are taken.
MTT_ListInfo::MTT_ListInfo(std::shared_ptr<packets::_s_mtt_my_list_info> info, bool is2ndCurrency,
                           bool update, Section listSection)
    : curListType(ListType::My),
      is2ndCurrencyTour(is2ndCurrency),
      isUpdate(update),
      target_listSection(std::move(listSection)) {
    TakeCommon(*this, info);
    TakeSchedule(*this, *info);
    TakeResult(*this, *info);
}

// A result has no schedule: start_time, max_player and remain_players stay 0, so don't sort or
// filter these entries by them.
MTT_ListInfo::MTT_ListInfo(std::shared_ptr<packets::_s_mtt_list_result_info> info, bool is2ndCurrency,
                           bool update, Section listSection)
    : curListType(ListType::Result),
      is2ndCurrencyTour(is2ndCurrency),
      isUpdate(update),
      target_listSection(std::move(listSection)) {
    TakeCommon(*this, info);
    TakeResult(*this, *info);
}

// Carries the two times and nothing else. The public part is present but blank, so the entry
// doesn't say which tournament it belongs to.
MTT_ListInfo::MTT_ListInfo(const packets::_s_mtt_krv_lobby_detail_base_data& detail)
    : start_time(detail.start_time), time_start_reg(detail.time_start_reg) {}

}  // namespace tournament
