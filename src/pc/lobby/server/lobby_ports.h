#pragma once

#include "commands/pc_windows.h"
#include "net/session/session_host.h"
#include "table/model/pc_tables.h"

namespace pc {

class PCLobbyNetworkManager;
struct ProcessInfo;

// The link server as the layers below see it: the commands, the tables' rows and the session. It stands in
// their ports while it lives.
class LobbyPorts final : commands::PcWindows, table::PcTables, session::WindowHost {
public:
    using int32 = packets::int32;
    using int64 = packets::int64;

    explicit LobbyPorts(PCLobbyNetworkManager& lobby);
    ~LobbyPorts() override;
    LobbyPorts(const LobbyPorts&) = delete;

    // Each frame. A table of a rejoin may have closed, or be out of reach: the others don't wait for ever.
    void UpdateLockList();
    void ForgetLockList();

private:
    // --- commands::PcWindows
    void Send(const packets::Packet& packet, int64 gcKey) override;
    bool IsSendableToTable(int64 gcKey) const override;
    void PushCommand(const commands::Command& command) override;
    bool Route(const commands::Command& command) override;
    void SendAccount() override;
    void SendTournaments() override;
    void CloseAllSlotTable() override;
    int32 OpenTables() const override { return GetOpenedTableCount(); }

    // --- table::PcTables
    int32 GetOpenedTableCount() const override;
    int32 GetEmptyTableIndex() const override;
    std::optional<int64> TableOfPlayer() const override;
    std::optional<int64> FindTournamentTable(int32 tournament) const override;
    bool IsOpenedTable(int32 tableNumber) const override;
    bool IsSeatOpen(int32 tournament, int32 tableNumber) const override;
    bool HasSeat(int64 gcKey) const override;
    void Send_P_Table_Focus_REQ_PC(int64 gcKey) override;
    void FocusLobby() override;
    void RefreshTag(int64 user, int32 tag, bool refreshNote, bool isHaveNote) override;
    void AddCommandContainer(int64 gcKey) override;
    void ExcuteTableProcess(int64 gcKey) override;
    void ProcessLockList() override;
    void AddTableInfo(int64 gcKey, int32 tournament, packets::uint32 tableNumber) override;
    void AddTableInfo(int64 gcKey, int32 spinAndGoOptionNo) override;
    int32 GetTournamentID(int64 gcKey) const override;
    void AddSiNumber(int64 gcKey, packets::_e_si_no siNumber) override;
    void KeepWishes(int64 gcKey) override;
    void SetTableState(int64 gcKey, packets::_e_seat_state_t state, bool isAdd) override;

    // --- session::WindowHost
    packets::List<int32> WindowTableNumbers() override;
    void OnLinkLost() override;
    void OnLogout() override;
    bool AskWindowToEnd(int64 gcKey, bool with_link) override;
    void CloseWindow(int64 gcKey) override;
    bool HasWindow(int64 gcKey) override;
    void OnReEntry(int64 gcKey) override;
    void ShowLeaving(int64 gcKey, bool leaves) override;

    PCLobbyNetworkManager& lobby_;
    std::optional<double> rejoining_since_;
};

// The window has agreed that its relay session ends, or has had its time to.
void CompleteRelayDrop(ProcessInfo& window);

}  // namespace pc
