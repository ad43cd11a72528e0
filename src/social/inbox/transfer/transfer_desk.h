#pragma once

#include "net/packets/shared/enums.h"
#include "net/packets/shared/errors.h"
#include "studio/singleton.h"

namespace packets {
struct P_Gold_Transfer_RES;
}

namespace social {

// Sends gold and poker chips, one transfer at a time: whatever is pressed meanwhile, the next one waits for
// the server's answer. lobby::TransferEnded tells how it ended.
class TransferDesk : public studio::QNMonoSingleton<TransferDesk> {
public:
    // The amount as it travels. False when nothing was sent.
    bool Send(packets::int64 receiver, packets::int64 amount, packets::_e_currency currency);
    bool IsBusy() const { return busy_; }
    void OnAnswer(const packets::P_Gold_Transfer_RES& reply);

    void OnCreated() override;

private:
    void GiveUp();

    bool busy_ = false;
    packets::int64 receiver_ = 0;
    engine::CallId patience_ = 0;
};

// Whether the same transfer may go through next time. What can't is told with its reason.
bool MayTryAgain(packets::_e_lcs_err_t refusal);

// A player to whom something may be sent.
struct TransferUserInfo {
    packets::int64 user_no_ = 0;
    std::string nickname, uuid, img_name, country_code;
    packets::_e_client_label user_label{};
};

}  // namespace social
