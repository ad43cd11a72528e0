// The answers to what a table offers: the server takes them without a word, or refuses them.
#include "net/packets/game/features.h"
#include "net/packets/game/insurance.h"
#include "table/commands/table_rows.h"

namespace table {
namespace {

using namespace packets;
namespace Kind = ui::PopupType;

// The hand goes on waiting for the player, unless the offer is over.
template <class Reply>
void AskAgain(const ui::PopupKind& kind, const Reply& reply, int64 gcKey) {
    const auto popups = TableCommonFuction::GetTablePopupController(gcKey);
    if (!popups || commands::CodeOf(reply) == _e_gcs_err_t::not_your_turn) return;
    if constexpr (requires { reply.potIdx; })
        popups->AskAgain(kind, reply.potIdx);
    else
        popups->AskAgain(kind);
}

template <class Reply>
auto AnswerTo(const ui::PopupKind& kind) {
    return For<Reply>().OnError([&kind](const Reply& reply, int64 gcKey) { AskAgain(kind, reply, gcKey); });
}

const Rows offer_rows{
    AnswerTo<P_Straddle_RES>(Kind::Straddle),          AnswerTo<P_RIT_PROPOSE_RES>(Kind::RunItMultiTime),
    AnswerTo<P_RIT_CONFIRM_RES>(Kind::RunItMultiTime), AnswerTo<P_Bad_Beat_Care_RES>(Kind::BadBeatCare),
    AnswerTo<P_AII_Propose_RES>(Kind::AllinInsurance),
};

}  // namespace
}  // namespace table
