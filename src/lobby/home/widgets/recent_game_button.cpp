/*
 * Offers one game to enter with a single press: the last one played, or else an HO_NORMAL table
 * recommended for the player's gold. UpdateRecentGameButton chooses game_ and writes the three
 * texts, DrawButton only picks the style, and EnterGame acts on game_ as it stands. Nothing can be
 * entered before the first update, as OnShown doesn't choose a game. While a seat is being looked
 * for, game_ is kept, so that the cover, the texts and the next press all mean the same game.
 */
#include "lobby/home/widgets/recent_game_button.h"

#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "app/data_manager.h"
#include "app/game_kind.h"
#include "app/sound/sound_manager.h"
#include "app/text/amounts.h"
#include "app/text/term.h"
#include "engine/ui/surface.h"
#include "engine/ui/ui.h"
#include "lobby/home/widgets/links/game_lists.h"
#include "lobby/model/table_entry.h"
#include "studio/debug.h"
#include "tournament/model/tournament_manager.h"
#include "ui/widgets/buttons/busy_cover.h"

namespace lobby {
namespace {

using packets::_e_si_no;
using packets::tour::_e_tour_type;
using session::Wish;

enum class Kind { Ring, SitAndGo, PickAndGo, Unknown };

// The tournament type decides first, and SiNo is asked only when there is none. A tournament of
// another type is Unknown, whatever its SiNo says.
Kind KindOf(const app::LastPlayedGameInfo& game) {
    if (game.MttType == _e_tour_type::png_game) return Kind::PickAndGo;
    if (game.MttType == _e_tour_type::sng_game) return Kind::SitAndGo;
    if (game.MttType != _e_tour_type::none) return Kind::Unknown;
    if (game.SiNo == _e_si_no::HO_TOURNEY_PNG) return Kind::PickAndGo;
    return game.SiNo == _e_si_no::HO_TOURNEY ? Kind::SitAndGo : Kind::Ring;
}

std::string NameOf(const app::LastPlayedGameInfo& game) {
    switch (KindOf(game)) {
        case Kind::PickAndGo:
            return engine::Terms::Text("common_png");
        case Kind::SitAndGo:
            return engine::Terms::Text("common_sng");
        case Kind::Unknown:
            return "-";
        case Kind::Ring:
            break;
    }
    if (app::IsAOFGame(game.SiNo)) return "AOF";
    return engine::Terms::Text(app::IsPLOGame(game.SiNo) ? "common_plo" : "common_nlh");
}

std::string BuyInOf(const app::LastPlayedGameInfo& game) {
    // Only ring tables can be paid in poker chips; a tournament's buy-in is shown in gold,
    // whatever its SiNo.
    const bool chips = KindOf(game) == Kind::Ring && app::IsTableCurrencyPokerChip(game.SiNo);
    return app::DisplayChipUnitText(game.BuyIn, chips ? app::MoneyType::Poker_Chip : app::MoneyType::Gold);
}

// " 100 / 200". Only the server's recommendations tell the blinds of a kind of table.
std::string StakesOf(const app::LastPlayedGameInfo& game) {
    // Tournaments get no blinds here. For a ring game whose option isn't among the recommendations
    // the result is empty as well, and the name stands alone.
    if (KindOf(game) != Kind::Ring) return {};
    const auto text = [&](packets::int64 blind) {
        return app::DisplayChipUnitText(blind, app::GetMoneyType(game.SiNo));
    };
    for (const auto& family : app::DataManager::Instance()->RecommendOptions)
        for (const auto& table : family.sectionDataList)
            if (family.si_no == game.SiNo && table.game_option_No == game.GameOptionNo && table.bb > 0)
                return fmt::format(" {} / {}", text(table.sb), text(table.bb));
    return {};
}

// With the name in full, where NameOf gives only its initials.
std::string CaptionOf(const app::LastPlayedGameInfo& game, const char* term) {
    const Kind kind = KindOf(game);
    const char* name = kind == Kind::Unknown       ? ""
                       : kind == Kind::PickAndGo   ? "spin_title"
                       : kind == Kind::SitAndGo    ? "tdetail_sit_and_go"
                       : app::IsAOFGame(game.SiNo) ? "main_lobby_name_aof"
                       : app::IsPLOGame(game.SiNo) ? "main_lobby_name_plo"
                                                   : "main_lobby_name_nlh";
    const std::string caption = engine::Terms::Text(term);
    // An Unknown game has no name, and so no dot after the caption.
    return *name ? caption + " · " + engine::Terms::Text(name) : caption;
}

bool IsSame(const std::optional<app::LastPlayedGameInfo>& a,
            const std::optional<app::LastPlayedGameInfo>& b) {
    const auto key = [](const app::LastPlayedGameInfo& game) {
        return std::tuple(game.SiNo, game.MttType, game.GameOptionNo, game.MaxPlayers, game.BuyIn);
    };
    // Two empty ones are the same. The keys are read only when both hold a game, since has_value
    // has been compared first.
    return a.has_value() == b.has_value() && (!a || key(*a) == key(*b));
}

std::optional<app::LastPlayedGameInfo> Recommended() {
    const auto gold = app::AccountManager::Instance()->GetCurrency(packets::_e_currency::gold);
    // The button is left without a game when no table is found for the gold at hand.
    const auto* table = app::DataManager::Instance()->GetRecommendOption(_e_si_no::HO_NORMAL, gold, false);
    if (!table) return {};
    return app::LastPlayedGameInfo{.SiNo = _e_si_no::HO_NORMAL,
                                   .BuyIn = table->min_buyin,
                                   .MaxPlayers = table->max_seat,
                                   .GameOptionNo = table->game_option_No};
}

}  // namespace

void RecentGameButton::OnCreated() {
    // The texts are put together from terms here, so they must be written anew when the terms
    // change.
    engine::Terms::Changed().Add(this, &RecentGameButton::UpdateRecentGameButton);
    tournament::TournamentManager::Instance()->SeatCallsChanged.Add(this, &RecentGameButton::DrawButton);
    ui::BusyCover::Attach(enterGameButton->GetObject(), [this] { return IsComing(); });
}

bool RecentGameButton::IsComing() const {
    if (!game_) return false;
    // A ring game is looked up by its kind and option, a sit-and-go by its players and buy-in, the
    // same values that EnterGame passes on. Other kinds never count as coming.
    if (KindOf(*game_) == Kind::Ring) return IsUnderWay(Wish::AnySeat(game_->SiNo, game_->GameOptionNo));
    return KindOf(*game_) == Kind::SitAndGo && IsUnderWay(Wish::SitAndGo(game_->MaxPlayers, game_->BuyIn));
}

// Whoever is back has his answer: the next press asks for another table.
void RecentGameButton::OnShown() {
    guard_.Clear();
    DrawButton();
}

// A call to a seat comes first, and has the brass.
void RecentGameButton::DrawButton() {
    const char* style =
        tournament::TournamentManager::Instance()->WaitingSeatCalls().empty() ? "button-main" : "button";
    engine::Object& button = enterGameButton->GetObject();
    if (const auto ground = button.Get<engine::Surface>()) ground->SetStyle(style);
    if (const auto text = button.GetBelow<engine::Text>(true)) text->SetStyle(style);
}

void RecentGameButton::UpdateRecentGameButton() {
    auto last = app::LastPlayedGameManager::Instance()->GetLastPlayedGame();
    // A last game of all-in or fold is dropped while that game is switched off, and a
    // recommendation takes its place.
    if (last && app::IsAOFGame(last->SiNo) && !app::GameConfig::Current().isShowAOF) last.reset();
    // A busy button keeps its game, or the next press would ask for another one.
    const auto before = game_;
    // IsComing still looks at the old game_ here, so it has to be asked before the new one is
    // stored.
    if (!IsComing()) game_ = last ? last : Recommended();
    // A press that comes now was meant for the game before.
    if (!IsSame(game_, before)) engine::Ui::Get().input.Renew(&GetObject());
    enterGameButton->SetInteractable(game_.has_value());
    if (!game_) {
        // As at every start, until the ring games have come.
        studio::QNDebug::Log("RecentGameButton", "No recommend game found.");
        captionText->SetTerm("main_lobby_continue");
        gameNameText->SetTerm("main_lobby_no_game");
        return buyInText->SetTerm("main_lobby_no_game_text");
    }
    // With no last game, game_ can't match it and is captioned as recommended.
    captionText->Set(
        CaptionOf(*game_, IsSame(game_, last) ? "main_lobby_continue" : "main_lobby_recommended"));
    gameNameText->Set(NameOf(*game_) + StakesOf(*game_));
    buyInText->Set(app::FillTerm("main_lobby_game_text", game_->MaxPlayers, BuyInOf(*game_)));
}

void RecentGameButton::EnterGame() {
    // The guard is asked second, so a press without a game doesn't use it up.
    if (!game_ || !guard_.Take()) return;
    app::SoundManager::Instance()->PlaySound(87);
    switch (KindOf(*game_)) {
        case Kind::Ring:
            return EnterRingGame(game_->SiNo, game_->GameOptionNo);
        case Kind::SitAndGo:
            return EnterSitAndGo(*this, game_->MaxPlayers, game_->BuyIn);
        case Kind::PickAndGo:
            return EnterPickAndGo(game_->GameOptionNo, game_->BuyIn);
        // There is no way into such a game from here, so the press ends with a warning.
        case Kind::Unknown:
            engine::LogWarning("Invalid tournament type.");
    }
}

}  // namespace lobby
