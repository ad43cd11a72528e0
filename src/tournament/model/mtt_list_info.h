#pragma once

#include <memory>

#include "engine/core/ref.h"
#include "engine/data/numbers.h"
#include "net/packets/lobby/shared/tournament_detail.h"
#include "net/packets/lobby/shared/tournament_lists.h"

namespace pc {
class MTT_ListSection;
}

namespace tournament {

using packets::int32;
using packets::int64;

// One tournament, whichever list it came from. What its record lacks is 0. Times are Unix seconds.
//
// Made from a shared record, it shares that record's public part: a change shows in both. Made from a plain
// one, it has a copy.
struct MTT_ListInfo {
    enum class ListType { Normal, My, Result };
    using Section = engine::Ref<pc::MTT_ListSection>;

    MTT_ListInfo() = default;
    MTT_ListInfo(const packets::_s_list_info& info, bool isUpdate, bool is2ndCurrency);
    MTT_ListInfo(std::shared_ptr<packets::_s_mtt_list_info> info, bool is2ndCurrency, bool isUpdate = false,
                 Section listSection = {});
    MTT_ListInfo(std::shared_ptr<packets::_s_mtt_my_list_info> info, bool is2ndCurrency,
                 bool isUpdate = false, Section listSection = {});
    MTT_ListInfo(std::shared_ptr<packets::_s_mtt_list_result_info> info, bool is2ndCurrency,
                 bool isUpdate = false, Section listSection = {});
    template <class Record>
    requires std::is_same_v<decltype(Record::data), packets::_s_mtt_list_public_info> MTT_ListInfo(
        const Record& info, bool is2ndCurrency, bool isUpdate = false, Section listSection = {})
        : MTT_ListInfo(std::make_shared<Record>(info), is2ndCurrency, isUpdate, std::move(listSection)) {}
    explicit MTT_ListInfo(const packets::_s_mtt_krv_lobby_detail_base_data& detail);

    int64 Cost() const { return engine::CappedSum(data->buyin, data->fee); }

    ListType curListType = ListType::Normal;
    std::shared_ptr<packets::_s_mtt_list_public_info> data =
        std::make_shared<packets::_s_mtt_list_public_info>();  // never null
    int32 start_time = 0;
    int32 time_start_reg = 0;
    packets::tour::_e_lr_state lr_type{};
    packets::uint8 lr_bi_type = 0;  // the blind level that ends late registration
    int32 lr_time = 0;              // seconds after the start
    bool is_multi_day_buyin = false;
    int32 min_ticke_cnt = 0;
    bool is_holdem_pub = false;  // only the ticket of this name pays:
    std::string buyin_ticket_name;
    bool is_abnormal = false;
    int32 max_player = 0;
    int32 remain_players = 0;
    std::string win_nick, win_img;
    int32 end_time = 0;
    bool is2ndCurrencyTour = false;  // for poker chips
    bool isUpdate = false;
    bool is_tour_wait = false;
    bool is_timeChip = false;
    Section target_listSection;  // the PC list that it stands in
};

}  // namespace tournament
