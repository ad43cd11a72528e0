/*
 * Runs the popup that has a page for each kind of game, between which the player swipes. ShowPopup
 * reads the parameters into link_ and sends the pager to that page; the start of the move opens
 * the page and uses the link up, and its end closes the others. Two numberings meet here: the
 * pager counts places in pages_, while obj_Roots is indexed by ListPage. They differ once a page
 * has been taken out, so a place has to be turned into a page through pages_, and back through
 * PlaceOf.
 */
#include "lobby/lists/hosts/multi_table_popup.h"

#include "app/account/account_manager.h"
#include "app/config/game_config.h"
#include "app/signal_manager.h"
#include "app/text/amounts.h"
#include "engine/anim/tween.h"
#include "engine/ui/container.h"
#include "table/screen/game_table_controller.h"
#include "tournament/model/go_to_table.h"
#include "tournament/model/tournament_manager.h"
#include "ui/openers/games.h"
#include "ui/popup/popup_class.h"
#include "ui/popup/popup_host.h"

namespace lobby {
namespace {

using app::GameType;
using Currency = ListOpening::Currency;
using engine::Object;
using engine::Tween;

const ui::PopupClass<MultiTablePopup> multi_table_row(ui::PopupType::MultiTablePopup);
// The slot that the open popup was opened for, or 0 if there is no popup or no slot.
const studio::Receiver place_of_list(tournament::PlaceOfOpenList, [] {
    const auto popup = ui::PopupManager::Instance()->Find<MultiTablePopup>();
    return popup ? popup->GetTableIndex() : 0;
});

// What a link means by its game type.
struct LinkedGame {
    GameType game;
    ListPage page;
    Currency currency = Currency::NONE;
    std::map<std::string, int> tags = {};  // from a number of seats to its place in the page's row of tags
};

// Null for a game type that isn't in the table. PLO with the tag "9", for instance, leads to the
// Omaha page, coins and place 1 in its row of tags.
const LinkedGame* FindLinkedGame(GameType game) {
    // Some links call the six seats of hold'em "4".
    static const std::map<std::string, int> holdem{{"2", 0}, {"4", 1}, {"6", 1}, {"9", 2}};
    static const std::map<std::string, int> omaha{{"6", 0}, {"9", 1}}, all_in{{"2", 0}, {"4", 1}};
    // Static, because the callers go on using the pointer into it that they get.
    static const LinkedGame games[] = {
        {GameType::NLH, ListPage::Holdem, Currency::COIN, holdem},
        {GameType::NLH_SE, ListPage::Holdem, Currency::POKERCHIP, holdem},
        {GameType::PLO, ListPage::Omaha, Currency::COIN, omaha},
        {GameType::PLO_SE, ListPage::Omaha, Currency::POKERCHIP, omaha},
        {GameType::AOF, ListPage::AllInOrFold, Currency::COIN, all_in},
        {GameType::AOF_SE, ListPage::AllInOrFold, Currency::POKERCHIP, all_in},
        {GameType::SNG, ListPage::SitAndGo},
        {GameType::PNG, ListPage::SpinAndGo},
    };
    const auto found = std::ranges::find(games, game, &LinkedGame::game);
    return found == std::end(games) ? nullptr : found;
}

ListOpening ReadLink(const studio::QNVariant& bag) {
    // The page comes from the index alone, and one out of range goes to the nearest end: 9 becomes
    // 5, the last page. The game type adds only the currency and the tag.
    ListOpening link{.page = ListPage(std::clamp(bag.GetInt("index"), 0, kListPages - 1)),
                     .focused = bag.GetInt("isFocused") > 0};
    if (const LinkedGame* game = FindLinkedGame(GameType(bag.GetInt("gameType")))) {
        link.currency = game->currency;
        // A tag that the game doesn't know leaves link.tag at -1, which stands for no choice.
        if (const auto tag = game->tags.find(bag.GetString("tag")); tag != game->tags.end())
            link.tag = tag->second;
    }
    return link;
}

}  // namespace

// The list of one game is a page of the popup of all games, so this kind only leads there.
class RingGameListPopup : public ui::InstantiatePopup {
public:
    // Returns false because the popup of all games opens in its place. A missing game type counts
    // as NLH, and one that isn't in the table leads to the first page.
    bool ShowPopup() override {
        const GameType* type = GetParam().GetObject<GameType>("gameType");
        const LinkedGame* game = FindLinkedGame(type ? *type : GameType::NLH);
        ui::ShowMultiTablePopup(game ? int(game->page) : 0, game ? int(game->game) : 0, 0, true, "");
        return false;
    }

private:
    EXPOSE(RingGameListPopup)
};
static const ui::PopupClass<RingGameListPopup> ring_row(ui::PopupType::RingGameListPopup);

void MultiTablePopup::OnCreated() {
    InstantiatePopup::OnCreated();
    for (int page = 0; page < kListPages; ++page) pages_.push_back(ListPage(page));
    // Without all-in-or-fold, its tab and its page in the pager go along with its entry in pages_.
    // SpinAndGo then has place 3 in the pager, but its root is still number 4.
    if (!app::GameConfig::Current().isShowAOF) {
        std::erase(pages_, ListPage::AllInOrFold);
        toggle_AOFTap->GetObject().Destroy();
        _screenSwipe_Main->TakeOut(obj_Roots[size_t(ListPage::AllInOrFold)]->GetObject());
    }
    _screenSwipe_Main->MoveStarted.Add(this, &MultiTablePopup::OnPageStarted);
    _screenSwipe_Main->MoveEnded.Add(this, &MultiTablePopup::OnPageEnded);
    app::SignalManager::Instance()->AddListener(app::ESignal::UpdateGold, this, &MultiTablePopup::OnBalances);
}

bool MultiTablePopup::ShowPopup() {
    _tableIndex = std::max(GetParam().GetInt("tableIndex"), 0);
    _prevTableIndex = std::max(GetParam().GetInt("prevTableIndex"), 0);
    link_ = ReadLink(GetParam());
    // PlaceOf answers 0 for a page that was taken out, so looking the place up again shows the
    // difference. Such a link is dropped for the default opening, hold'em.
    if (pages_[size_t(PlaceOf(link_->page))] != link_->page) link_ = ListOpening();
    ShowBalances();
    InstantiatePopup::ShowPopup();

    // Opened again while it is open, the pager may be on its way to that very page, and then reports nothing.
    const int place = PlaceOf(link_->page);
    _screenSwipe_Main->GoTo(place);
    // A link_ that is still set shows that GoTo has not reported a start, so the page is opened by
    // hand. Should the report come after all, it finds the link used up and the page current, and
    // does nothing.
    if (link_ && curIndex) OnPageStarted(place);
    return true;
}

// Also by the back key, after which the table must not be left showing an empty slot.
void MultiTablePopup::ClosePopup() {
    const auto tables = table::GameTableController::Current();
    // Setting the slot to 0 here means that a second close doesn't hand the same slot back again.
    if (const int slot = std::exchange(_tableIndex, 0); slot != 0 && tables)
        if (ui::Host().Scene() == ui::SceneType::GameRoom)
            tables->OnClickCloseEmptyTable(slot, _prevTableIndex);
    InstantiatePopup::ClosePopup();
}

// --- Pages

int MultiTablePopup::PlaceOf(ListPage page) const {
    const auto found = std::ranges::find(pages_, page);
    return found == pages_.end() ? 0 : int(found - pages_.begin());
}

ListPage MultiTablePopup::CurrentPage() const { return pages_[size_t(_screenSwipe_Main->Page())]; }

void MultiTablePopup::OnPageStarted(int place) {
    const ListPage page = pages_[size_t(place)];
    // The link counts only for the page it names. It is copied, because link_ is reset before the
    // page is opened.
    const ListOpening opening = link_ && link_->page == page ? *link_ : ListOpening{page};
    // The current page is opened again only when a link is waiting. A link for another page is
    // dropped below as well, so it can't take effect at some later swipe.
    if (page == curIndex && !link_) return;
    link_.reset();
    // Only told that it is being left; OnPageEnded closes it when the move is over.
    if (curIndex && curIndex != page) obj_Roots[size_t(*curIndex)]->Leave();
    curIndex = page;
    obj_Roots[size_t(page)]->Open(opening);
}

void MultiTablePopup::OnPageEnded(int place) {
    // Goes through all the others, not just the last one, since several pages may have been
    // started before a move ends. A slot that isn't open ignores the call.
    for (const ListPage page : pages_)
        if (page != pages_[size_t(place)]) obj_Roots[size_t(page)]->Close();
}

// All calls share the one slot refresh_, and each starts the wait over, so a quick series of them
// leads to one refresh.
void MultiTablePopup::UpdateCurrentPage() { refresh_.Restart(*this, Refresh()); }

engine::Routine MultiTablePopup::Refresh() {
    co_await engine::Seconds(0.5);
    tournament::TournamentManager::REQ_TicketList();
    // Read after the wait, so it is the page that is current by then, not the one at the time of
    // the call.
    if (curIndex) obj_Roots[size_t(*curIndex)]->Refresh();
}

// --- The top area, which holds the player's balances

void MultiTablePopup::ShowBalances() {
    const auto account = app::AccountManager::Instance();
    _textGold->Set(app::DisplayChipPirzeText(account->GetCurrency(packets::_e_currency::gold),
                                             app::MoneyType::Gold, true, false));
    _textPokerChip->SetNumber(account->GetCurrency(packets::_e_currency::poker_chip));
}

void MultiTablePopup::OnClickAdditionalSetting() {
    const bool open = isAdditionalSetting_Open = !isAdditionalSetting_Open;
    const engine::TweenOptions options{.seconds = 0.5, .ease = engine::Ease::OutSine};
    Object& top = *_layoutElement_Top;
    const auto resize = [&top](double height) { engine::Cell::Of(top).SetSize({-1, float(height)}); };
    // Stops a resize that is still running, or two would set the height at once. The new one
    // starts from the present height, so a second click halfway turns the movement round without a
    // jump.
    Tween::StopAll(top);
    engine::Animate(top, Tween::Number(top.Size().y, open ? openTopHeight : 0, resize), options);
    engine::Animate(*img_btn_Arrow, Tween::Rotation(open ? 180 : 0), options);
}

}  // namespace lobby
