/*
 * Fills the home tiles and answers their buttons. Every tile goes through SetGame, which sets the
 * title and the play action and, for Hold'em and Omaha, asks about rake races. The answer comes
 * back through one event shared by the tiles, and each tile that is waiting takes it once. The
 * bottom tile adds a jackpot, which is requested on filling and arrives by a signal, and tells its
 * owner when the rake race answer is in.
 */
#include "lobby/older/tiles/game_tiles.h"

#include "app/account/account_manager.h"
#include "app/signal_manager.h"
#include "app/text/term.h"
#include "lobby/home/home_channels.h"
#include "lobby/lists/hosts/multi_table_page.h"
#include "lobby/tournament_rows/row_parts.h"
#include "net/packets/lobby/ranking/general.h"
#include "net/packets/lobby/ring/jackpots.h"
#include "net/session/send.h"
#include "ui/openers/games.h"

namespace lobby {
namespace {

using app::GameType;

struct TiledGame {
    GameType game;
    const char* title;  // a term; without one the tile keeps its title
    ListPage page;
};
constexpr TiledGame kTiledGames[] = {
    {GameType::NLH, "common_nlh", ListPage::Holdem},    {GameType::PLO, "common_plo", ListPage::Omaha},
    {GameType::OFC, "common_ofc", ListPage::Holdem},    {GameType::SNG, "common_sng", ListPage::SitAndGo},
    {GameType::PNG, "common_png", ListPage::SpinAndGo}, {GameType::AOF, nullptr, ListPage::AllInOrFold},
    {GameType::AOF_SE, nullptr, ListPage::AllInOrFold}, {GameType::PLO_SE, nullptr, ListPage::Omaha}};

// A game that is not in the table keeps its tile's title and leads to the Hold'em page.
TiledGame TiledGameOf(GameType game) {
    const auto found = std::ranges::find(kTiledGames, game, &TiledGame::game);
    return found != std::end(kTiledGames) ? *found : TiledGame{game, nullptr, ListPage::Holdem};
}

// Only the handler of the last request hears a reply, but many tiles ask at once.
engine::Event<const packets::P_GENERAL_Event_Ranking_Exists_RES&> RakeRacesAnswered;

void AskForRakeRaces() {
    packets::P_GENERAL_Event_Ranking_Exists_REQ request;
    request.request_user_no = packets::uint64(app::AccountManager::Instance()->userNumber);
    // The request is tied to the signal manager and not to the tile that asked, since the reply is
    // for all tiles.
    session::Send(request, app::SignalManager::Instance().Get(),
                  [](const packets::P_GENERAL_Event_Ranking_Exists_RES& reply) {
                      // Raised for a failed reply too, so that waiting tiles stop waiting. The
                      // second event comes only with a good one.
                      RakeRacesAnswered.Raise(reply);
                      if (Succeeded(reply.err)) RakeRaceCame.Raise(reply);
                  });
}

void ShowUnlessEmpty(const engine::Ref<engine::Text>& text, const std::string& words) {
    text->Set(words);
    text->Show(!words.empty());
}

}  // namespace

void GameTile::OnCreated() {
    AreaObject::OnCreated();
    RakeRacesAnswered.Add(this, [this](const RakeRaces& reply) {
        // One reply serves all tiles that have asked. If two tiles ask and two replies come, the
        // first clears both flags and the second changes nothing.
        if (std::exchange(asked_, false)) OnRakeRaces(reply);
    });
}

void GameTile::SetGame(GameType gameType, Action play) {
    // The mark belongs to the former game. When the same game is set again it stays, until the new
    // answer confirms or removes it.
    if (std::exchange(_gameType, gameType) != gameType) ShowPart(img_lake, false);
    onClick_Play = std::move(play);
    if (const char* title = TiledGameOf(gameType).title) text_title->SetTerm(title);
    // AOF has no term in the table, so its title is set as plain text.
    if (gameType == GameType::AOF) text_title->Set("AOF");
    // Setting another game also clears the flag, so an answer meant for the former game is
    // ignored.
    asked_ = gameType == GameType::NLH || gameType == GameType::PLO;
    if (asked_) AskForRakeRaces();
}

void GameTile::SetFigures(const std::string& buyIn, int maxseat) {
    text_maxseat->Set(app::FillTerm("center_holdem_amount", maxseat));
    ShowUnlessEmpty(text_buyin, buyIn);
}

void GameTile::OnRakeRaces(const RakeRaces& reply) {
    // Only the two games that ask get here, so what is not NLH is PLO. A failed reply leaves the
    // mark as it was.
    if (Succeeded(reply.err))
        ShowPart(img_lake, _gameType == GameType::NLH ? reply.is_nlh_rake_race : reply.is_plo_rake_race);
}

void GameTile::OnClick_List() {
    ui::ShowMultiTablePopup(int(TiledGameOf(_gameType).page), int(_gameType), 0, false, "");
}

void GameTile::OnClick_Play() {
    // Runs a copy, because the action may fill the tile again and so replace the stored one while
    // it runs.
    if (const Action play = onClick_Play; guard_.Take() && play) play();
}

void MainItem_RingGame::SetInfos(GameType gameType, const std::string& stake, const std::string& buyIn,
                                 const std::string& groupname, int maxseat, Action callBack_onClick_Play) {
    SetGame(gameType, std::move(callBack_onClick_Play));
    SetFigures(buyIn, maxseat);
    text_groupname->Set(groupname);
    ShowUnlessEmpty(text_stake, stake);
}

// --- The bottom tile

void MainItem_Bottom::OnCreated() {
    GameTile::OnCreated();
    app::SignalManager::Instance()->AddListener(app::ESignal::AofJackpotPrizeInfo, this,
                                                &MainItem_Bottom::slot_OnUpdateQuillpotPrize);
}

void MainItem_Bottom::SetInfos(GameType gameType, const std::string& buyIn, int maxseat,
                               Action callBack_onClick_Play, int jackpot_rate, Action callback_onComplete) {
    // The rate and the callback must be in place before SetGame and the jackpot request, whose
    // answers use them.
    _jackpot_rate = jackpot_rate;
    on_complete_ = std::move(callback_onComplete);
    SetGame(gameType, std::move(callBack_onClick_Play));
    SetFigures(buyIn, maxseat);
    // Without the art in the layout, the text title stays visible for these games as well.
    const bool art = obj_aofTitle && (gameType == GameType::AOF || gameType == GameType::AOF_SE);
    ShowPart(obj_aofTitle, art);
    text_title->Show(!art);
    // AOF_SE gets the art but asks for no jackpot.
    if (gameType == GameType::AOF) session::Send(packets::P_RingGame_Jackpot_Prize_Info_REQ());
}

void MainItem_Bottom::OnRakeRaces(const RakeRaces& reply) {
    GameTile::OnRakeRaces(reply);
    // The new mark gives way to a rake race, so an Omaha tile shows one or the other.
    if (Succeeded(reply.err)) ShowPart(img_new, _gameType == GameType::PLO && !reply.is_plo_rake_race);
    // Also runs after a failed reply, but not for games that never ask. The copy guards against a
    // callback that fills this tile again.
    if (const Action done = on_complete_) done();
}

void MainItem_Bottom::slot_OnUpdateQuillpotPrize(const studio::QNVariant& vParam) {
    const auto* info = vParam.GetObject<packets::P_RingGame_Jackpot_Prize_Info_RES>("info");
    // The signal reaches every bottom tile, so one that is inactive, has no counter or shows
    // another game drops it.
    if (!info || !IsActive() || !textCounter_jackpotWinnerPrize || _gameType != GameType::AOF) return;
    // If the list has no AOF entry, the prize from an earlier answer is used.
    for (const auto& jackpot : info->accumulate_info_list)
        if (jackpot.si_no == packets::_e_si_no::HO_AOF) _accumulate_prize = jackpot.prize;
    textCounter_jackpotWinnerPrize->initValue(0);
    textCounter_jackpotWinnerPrize->SetValue(app::Calc_jackpot_prize(_jackpot_rate, _accumulate_prize) / 100);
}

void MainItem_Bottom::OnClick_SlotPlay() { ui::ShowSlotListPopup(""); }

void MainItem_SpinAndGo::SetInfos(const std::string& buyIn, const std::string& groupname, int64_t prize,
                                  Action callBack_onClick_Play) {
    SetGame(GameType::PNG, std::move(callBack_onClick_Play));
    text_groupname->Set(groupname);
    // Set directly, so unlike on the other tiles an empty buy-in does not hide the text.
    text_buyin->Set(buyIn);
    text_prize->Set(engine::Terms::Text("common_maxprize") + " " + GoldUnitText(prize));
}

}  // namespace lobby
