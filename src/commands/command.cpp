/*
 * Binds a packet to its row once, on construction, and lets RunCommand walk through that row each
 * time it is called. Several stages there can end the run early: a forced send, a PC window, the
 * row's first step, a matching case or an error. The row's work comes last, for what has passed
 * them.
 */
#include "commands/command.h"

#include "commands/command_row.h"
#include "commands/pc_windows.h"
#include "engine/core/world.h"
#include "net/packets/core/log_text.h"
#include "net/session/receipt.h"
#include "studio/debug.h"

namespace commands {

using studio::QNDebug;

namespace {

double Now() { return engine::World::Get().clock.RealTime(); }

// A few packets arrive under another id than the one that they are declared with.
packets::uint32 DeclaredId(const packets::Packet& packet) {
    const session::Receipt* receipt = session::FindReceipt(packet.high, packet.low);
    return receipt ? receipt->packet : packets::Pid(packet.high, packet.low);
}

}  // namespace

// The row is looked up through packet_, as the parameter has been moved from by then; packet_ must
// stay declared before row_.
Command::Command(std::shared_ptr<const packets::Packet> packet, int64 gc_key)
    : packet_(std::move(packet)), row_(FindRow(DeclaredId(*packet_))), gc_key_(gc_key), due_(Now()) {}

bool Command::IsDue() const { return due_ <= Now() + engine::Clock::kGrace; }

std::string Command::Name() const {
    const session::Receipt* receipt = session::FindReceipt(packet_->high, packet_->low);
    return receipt ? receipt->CommandName() : "";
}

void Command::RunCommand(bool isForcedSend) const {
    PcWindows* const windows = PcWindows::OfLobby();
    if (windows && isForcedSend) return windows->Send(*packet_, gc_key_);
    if (!row_) return;
    if (QNDebug::showLog) QNDebug::Log(Name(), "{}", packets::LogText(*packet_));
    if (windows && row_->for_window) {
        if (row_->in_lobby) row_->in_lobby(*this);
        return windows->PassOn(*this);
    }
    if (row_->first && row_->first(*this)) return;

    const int32 code = row_->code ? row_->code(*packet_) : 0;
    // Cases come before success is judged, so one can replace the work for a good code as well as
    // the handling of an error.
    for (const auto& [own, step] : row_->cases)
        if (own == code) return step(*this);

    const bool success = packets::Succeeded(packets::_e_lcs_err_t(code));
    // With errors ignored, a failed packet goes on to the work like a good one.
    if (row_->errors != Row::Errors::ignored && !success) {
        if (row_->errors == Row::Errors::told) row_->tell(*packet_, Name());
        if (row_->on_error) row_->on_error(*this);
        return;
    }
    for (const Step& step : row_->work) step(*this);
}

}  // namespace commands
