/*
 * Plays a tournament seat without a network, making random choices and checking the table's
 * packets as they come. Packets the table sends are only queued; Play() takes them one by one,
 * counts them, updates the noted stacks and state, and then answers through Ask(), which calls the
 * table directly. An answer can make the table send more, and the same Play() handles that too.
 * Connect() has to come first, since answers need a table. Packets for the lobby go to a separate
 * receiver with its own counts.
 */
#pragma once

#include <gtest/gtest.h>

#include <deque>

#include "net/packets/game/pick_and_go.h"
#include "net/packets/game/rebuy_and_addon.h"
#include "net/packets/game/seating.h"
#include "net/packets/game/tournament.h"
#include "net/packets/lobby/tournament/registration.h"
#include "tests/sandbox/table/table_client.h"

namespace sandbox {

// A client without a network that plays a tournament at random, and keeps the stacks as it is told them.
class Entrant : public Watcher {
public:
    // Seeded from the world and the user number, so a run can be repeated while each entrant makes
    // its own choices.
    Entrant(World& world, int64_t user_number)
        : Watcher(world.GetUser(user_number)), random_(world.seed + uint64_t(user_number)) {
        // The user now points into this object, which therefore has to stay alive and in place
        // while lobby packets may be sent.
        user.lobby = &lobby;
    }

    bool IsAtTable() const { return table_ != nullptr; }
    void Connect(int32_t tournament, int32_t table = 0) {
        packets::P_Connect_REQ request;
        request.tableNo = table;
        // Table 0 is a valid thing to ask for; the number actually given is noted later from
        // P_Table_Enter_Start_INFO.
        table_ = user.world.tables.Behind(tournament, table);
        ASSERT_TRUE(table_);
        table_->OnEnter(*this, request);
    }
    // The pointer is cleared before the table hears of it, so IsAtTable() is already false during
    // the call. Unlike Close(), this keeps the queued packets. Both need a table.
    void Leave() { std::exchange(table_, nullptr)->OnLeave(*this); }
    // What was on its way is lost.
    void Close() override {
        std::exchange(table_, nullptr)->OnLost(*this);
        arrived_.clear();
    }
    void Ask(const packets::Packet& request) {
        transport::PacketObject data;
        request.relay_write(relay_.remote_key, data._data, nullptr);
        // Anything but answered fails the test, so an entrant may only send what the table accepts
        // at that moment.
        EXPECT_EQ(table_->OnPacket(*this, {request.high, request.low, &relay_, data}), Outcome::answered);
    }
    // Stores the packet as bytes and handles nothing yet. The table may be in the middle of its
    // own work here, and an answer now would call back into it.
    void Send(const packets::Packet& packet) override { arrived_.push_back(Written(packet)); }

    void Play() {
        // Packets that Answer() causes are appended behind the current one, so the loop ends only
        // when the table has nothing more to say.
        for (; !arrived_.empty(); arrived_.pop_front()) {
            const Arrived packet = arrived_.front();
            ++seen[packet.pid];
            Note(packet);
            if (!(ignores && ignores(packet.pid))) Answer(packet);
        }
    }
    template <class Packet>
    int Saw() {
        return seen[Packet::kPid];
    }

    struct Lobby : Receiver {
        void Send(const packets::Packet& packet) override { ++seen[packets::Pid(packet.high, packet.low)]; }
        void Close() override {}
        std::map<uint32_t, int> seen;
    } lobby;

    // Packets for which this returns true are still counted and noted, but get no answer. Left
    // empty, it ignores nothing.
    std::function<bool(uint32_t pid)> ignores;
    bool careful = false;  // never puts in a chip that it needn't
    int32_t table_number = 0;
    std::map<int, int64_t> stacks;  // by seat; true between hands
    std::map<uint32_t, int> seen;
    std::map<packets::tour::e_notice_type, int> notices;
    std::vector<packets::P_TGM_Reward_NOTI> results;

private:
    static Arrived Written(const packets::Packet& packet) {
        Arrived written{packets::Pid(packet.high, packet.low), {}};
        EXPECT_TRUE(packets::WriteFields(packet, written.content));
        return written;
    }
    // Decodes only when the id matches and does nothing otherwise, so handlers can be listed one
    // after another, even several for the same packet.
    template <class Packet, class Function>
    static void On(const Arrived& packet, Function function) {
        if (packet.pid == Packet::kPid) function(packet.As<Packet>());
    }

    void Note(const Arrived& packet) {
        using namespace packets;
        On<P_Table_Enter_Start_INFO>(packet, [&](auto info) { table_number = int32(info.table_no); });
        On<P_Table_Data_INFO>(packet, [&](auto info) {
            stacks.clear();
            for (const auto& seat : info.seatDataList) stacks[seat.byte_seatIdx] = seat.userData.userChip;
        });
        On<P_Seat_INFO>(packet, [&](auto info) {
            if (info._uint_actSeatState != _e_seat_state_t::SD_SITDOWN) return;
            // erase gives the number of seats removed, 0 or 1. Someone sitting down must find the
            // seat unknown (0 against 1), and someone getting up must have been known (1 against
            // 0); equal numbers mean the table contradicted itself.
            EXPECT_NE(stacks.erase(info._byte_seatIdx), size_t(info._byte_isAddAction));
            if (info._byte_isAddAction) stacks[info._byte_seatIdx] = info._userData.userChip;
        });
        // Here and below, at() throws for a seat that was never announced, where operator[] would
        // quietly add it.
        On<P_Result_INFO>(packet, [&](auto info) {
            for (const auto& player : info.resultList) stacks.at(player.seatIdx) = player.userChip;
        });
        On<P_TGM_Rebuy_INFO>(packet, [&](auto info) { stacks.at(info.seatIdx) = info.user_chip; });
        On<P_TGM_Addon_INFO>(packet, [&](auto info) { stacks.at(info.seatIdx) = info.user_chip; });
        On<P_Buyin_INFO>(packet, [&](auto info) { stacks.at(info.seat) = info.userChip; });
        On<P_Table_State_INFO>(packet, [&](auto info) { state_ = info._uint_tableState; });
        On<P_Table_Data_INFO>(packet, [&](auto info) { state_ = info.tableState; });
        On<P_TGM_Notice_NOTI>(packet, [&](auto info) { ++notices[info._code]; });
        On<P_TGM_Reward_NOTI>(packet, [&](auto info) { reward_ = info; });
        // The reward comes first and is held until the rank change completes it. Taking it out
        // empties reward_, so a rank change without a new reward throws instead of repeating the
        // last one.
        On<P_GENERAL_Rank_Change_NOTI>(packet,
                                       [&](auto) { results.push_back(std::exchange(reward_, {}).value()); });
    }

    void Answer(const Arrived& packet) {
        using namespace packets;
        On<P_Blind_CMD>(packet, [&](auto command) {
            P_Blind_REQ request;
            request._rBlind = command._rBlind;
            Ask(request);
        });
        On<P_Stage_Number_INFO>(packet, [&](auto info) {
            if (info._byte_stageNoTy != P_Stage_Number_INFO::StageNo_t::StageNo_HandEnd) return;
            P_Stage_End_Complete_REQ request;
            request._stageNo = info._long_stageNo;
            Ask(request);
        });
        On<P_Select_CMD>(packet, [&](auto command) {
            Choose(command._rSelect._int_btnFlags, command._rSelect._long_betChip);
        });
        On<P_TGM_Rebuy_CMD>(packet, [&](auto offer) {
            P_TGM_Rebuy_REQ request;
            // Two times in three the offer is taken, otherwise it is declined with none. With no
            // time left on the offer, three in four get no answer at all.
            request.rebuy_ty = random_() % 3 ? offer.rebuy_ty : _e_mtt_rebuy_type::none;
            if (offer.isOn && (offer.end_rebuy_remain_times > 0 || random_() % 4 == 0)) Ask(request);
        });
        On<P_TGM_Addon_CMD>(packet, [&](auto offer) {
            P_TGM_Addon_REQ request;
            request._type = offer._type;
            if (offer._use) Ask(request);
        });
        On<P_TGM_BreakTime_NOTI>(packet, [&](auto) { Ask(P_TGM_Break_Time_Info_REQ()); });
        On<P_TGM_PNG_Spin_INFO>(packet, [&](auto) { Ask(P_TGM_PNG_Spin_REQ()); });
        On<P_TGM_PNG_AorF_CMD>(packet, [&](auto) {
            P_TGM_PNG_AorF_REQ request;
            request.yes_or_no = true;
            Ask(request);
        });
    }

    void Choose(packets::_e_select_flag offered, int64_t call) {
        using enum packets::_e_select_flag;
        packets::P_Select_REQ request;
        request._uint_tableState = state_;
        request._long_betChip = call;
        // Starts from the choice that costs nothing. Each bolder one on offer then has an even
        // chance to replace it, and later ones win: with all three offered, raising all-in comes
        // up in 1/2 of cases, all-in in 1/4, a call in 1/8, and check or fold in the last 1/8.
        request._uint_btnFlags = Has(offered, CO_BTN_CHECK) ? CO_BTN_CHECK : CO_BTN_FOLD;
        for (const auto bold : {CO_BTN_CALL, CO_BTN_ALLIN, CO_BTN_ALLIN_RAISE})
            if (!careful && Has(offered, bold) && random_() % 2) request._uint_btnFlags = bold;
        Ask(request);
    }

    // Every decision draws from this one sequence, so an added or dropped draw changes all later
    // choices of the entrant.
    std::mt19937_64 random_;
    Table* table_ = nullptr;
    Relay relay_{.client_key = 1, .remote_key = 2};
    std::deque<Arrived> arrived_;
    packets::_e_table_state_t state_{};
    std::optional<packets::P_TGM_Reward_NOTI> reward_;
};

}  // namespace sandbox
