/*
 * Gives the registration tests a fixture that stands in the lobby of a sandbox on a chosen device,
 * by default a phone. Popups are opened directly by the helpers rather than by walking through the
 * lists, with rows built from the sandbox's own tournaments. What the screen says can then be held
 * against the server's side: the tournament itself, the number of requests it was asked, and the
 * player's purse.
 */
#pragma once

#include <gmock/gmock.h>

#include "engine/ui/driver.h"
#include "net/packets/lobby/tournament/details.h"
#include "net/session/send.h"
#include "sandbox/server/asked.h"
#include "sandbox/server/user.h"
#include "sandbox/server/world.h"
#include "sandbox/tournament/answers/records.h"
#include "sandbox/tournament/schedule/schedule.h"
#include "tests/harness/play_test.h"
#include "tournament/model/mtt_list_info.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_manager.h"

namespace tournament {

// The sandbox's schedule.
enum : int32 {
    // Numbers without a value count on from the one before, so kDeepStack is 9004, kPubLeague 9011
    // and kChipMasters 9017. A new entry in the middle of a run shifts those after it.
    kNightly = 9001,
    kHourly,
    kChipFreeroll,
    kDeepStack,
    kChampions = 9010,
    kPubLeague,
    kChipTurbo = 9015,
    kChipOmaha,
    kChipMasters
};

class RegistrationTest : public harness::PlayTest {
protected:
    explicit RegistrationTest(harness::Device device = harness::Device::kPhone) : PlayTest(1, device) {
        EnterLobby();
        Wait(1);
    }

    static TournamentManager& Model() { return *TournamentManager::Instance(); }
    static bool IsOpen(const ui::PopupKind& kind) {
        return bool(ui::PopupManager::Instance()->GetInstantiatePopup(kind));
    }
    // The result of Find is dereferenced at once, so the number has to be in the schedule.
    sandbox::Tournament& Truth(int32 number) { return *sandbox::Schedule::Of(Sandbox()).Find(number); }
    template <class Request>
    int Asked() {
        return Sandbox().parts.Get<sandbox::Asked>().Times<Request>();
    }
    // A widget out of sight gives an empty text, just like one that is seen but blank.
    std::string Says(const char* name) { return Sees(name) ? Screen().TextOf(name) : ""; }
    void Tap(const std::string& name) {
        Press(name);
        Wait(1);
    }

    // Gold, poker chips and tickets, by the server's books.
    using Purse = std::array<int64, 3>;
    Purse Has() {
        using enum packets::_e_currency;
        return {Player().Has(gold).amount, Player().Has(poker_chip).amount, Player().Has(ticket).amount};
    }

    // As the information popup does it.
    void Confirm(int32 number, double wait = 1) {
        const auto entry = std::make_shared<MTT_ListInfo>(sandbox::OpenRow(Truth(number)),
                                                          Truth(number).terms.ForPokerChips());
        std::shared_ptr<const packets::_s_mtt_krv_lobby_detail_base_data> detail;
        packets::P_MTT_KRV_Detail_Info_REQ request;
        request.tour_no = number;
        session::Send(request, &Model(), [&](const packets::P_MTT_KRV_Detail_Info_RES& reply) {
            detail = std::make_shared<packets::_s_mtt_krv_lobby_detail_base_data>(reply.data);
        });
        // A failed assertion leaves only this helper, so no popup opens and the calling test goes
        // on.
        ASSERT_TRUE(Until([&] { return detail != nullptr; }));
        ui::Show_MTT_ConfirmPopup(0, detail, entry, Model().IsReEntryTournament(number), ui::OnRefresh());
        Wait(wait);
    }
    // As the older lists do.
    void ConfirmInOlder(int32 number) {
        ui::ShowTournamentConfirmPopup(
            0, std::make_shared<const packets::_s_list_info>(sandbox::GeneralRow(Truth(number), Player())),
            false);
        Wait(1);
    }
    void AskToCancel(int32 number) {
        ui::Show_MTT_ConfirmPopup(3, number, "It", false, 0, Truth(number).terms.ForPokerChips(),
                                  ui::OnRefresh());
        Wait(1);
    }
};

}  // namespace tournament
