#include "profile/rankings/venues/venue_detail.h"

#include "app/account/account_manager.h"
#include "app/text/errors.h"
#include "net/session/ask_in_turn.h"
#include "ui/openers/people.h"

namespace rankings {

engine::Routine ShowVenue(packets::int64 number) {
    // Negative numbers are turned away too, such as the -1 that an account without a venue holds.
    if (number <= 0) co_return;
    packets::P_PUB_Place_Detail_Info_REQ request;
    request.request_user_no = packets::uint64(app::AccountManager::Instance()->userNumber);
    request.pub_user_no = packets::uint64(number);
    const auto show = [number](const packets::P_PUB_Place_Detail_Info_RES* reply) {
        // An absent reply ends quietly. ShowError gets the error before the number is compared, so
        // a failure is told whatever venue the reply names.
        if (!reply || app::ShowError(reply->err, "ItemPubRankInfo")) return;
        // Others ask for venues too.
        if (Succeeded(reply->err) && packets::int64(reply->pub_user_no) == number)
            ui::ShowPubInfoPopup(std::make_shared<const packets::P_PUB_Place_Detail_Info_RES>(*reply));
    };
    co_await session::AskInTurn(request, show);
}

void SetVenuePicture(engine::Ref<ui::PubPortrait> portrait, packets::int64 number,
                     const std::string& picture) {
    constexpr const char* kSigns[] = {"1F3EE", "1F3A9", "2693",  "1F3BB", "1F309", "2615",
                                      "1F514", "1F319", "1F37A", "1F98A", "1F341", "1F4A1"};
    // The remainder picks one of 12 signs, so a venue keeps its sign: 25 % 12 is 1, which gives
    // "1F3A9". The cast to an unsigned type keeps a negative number from indexing before the
    // array. Portraits without a "sign" object skip this.
    if (const auto sign = portrait->GetObject().Find("sign"))
        sign->Get<engine::Image>()->Set("emoji", kSigns[size_t(number) % std::size(kSigns)]);
    portrait->SetAvatar(picture);
}

}  // namespace rankings
