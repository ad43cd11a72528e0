/*
 * Keeps the player's choice of buy-ins, speeds, tags and the one switch, and reports it to the
 * lists through onFilter. The options are driven by two static tables: a press goes through
 * OnOption, which settles the group, redraws the toggles silently, and has Commit store the result
 * and raise the event. Tags take another way: Update_TagIcon refills the tag row for a currency
 * and reports at most once. Saved options are loaded before any listener is added, so loading
 * raises nothing.
 */
#include "tournament/lists/parts/mtt_filter.h"

#include <algorithm>

#include "app/account/account_manager.h"
#include "app/text/amounts.h"
#include "app/text/program.h"
#include "engine/anim/tween.h"
#include "engine/content/terms.h"
#include "engine/store/preferences.h"
#include "engine/ui/container.h"
#include "tournament/model/currencies.h"
#include "tournament/model/tournament_manager.h"

namespace tournament {
namespace {

constexpr std::string_view kFilterPreference = "MTT_FILTER";

// What is no JSON object counts as nothing stored.
engine::Json StoredFilter() {
    engine::Json stored = engine::ReadJson(engine::StoredPreferences().GetText(kFilterPreference));
    return stored.is_object() ? stored : engine::Json::object();
}

}  // namespace

// Each row ties a stored key to its flag and toggle, so loading, drawing and storing go over the
// same options. The keys stand in players' preferences: under a new name, an option that was
// stored as off would come back on.
const MTT_Filter::Option MTT_Filter::kBuyIns[] = {
    {"isTicketOnly", &Tournamnet_Filter::isTicketOnly, &MTT_Filter::_toggle_TicketOnly},
    {"isFreeroll", &Tournamnet_Filter::isFreeroll, &MTT_Filter::_toggle_Freeroll},
    {"isBuyinLow", &Tournamnet_Filter::isBuyinLow, &MTT_Filter::_toggle_Buyin_Low},
    {"isBuyinNormal", &Tournamnet_Filter::isBuyinNormal, &MTT_Filter::_toggle_Buyin_Normal},
    {"isBuyinHigh", &Tournamnet_Filter::isBuyinHigh, &MTT_Filter::_toggle_Buyin_High}};
const MTT_Filter::Option MTT_Filter::kSpeeds[] = {
    {"isSpeedNormal", &Tournamnet_Filter::isSpeedNormal, &MTT_Filter::_toggle_Speed_Normal},
    {"isSpeedTourbo", &Tournamnet_Filter::isSpeedTourbo, &MTT_Filter::_toggle_Speed_Tourbo},
    {"isSpeedHyper", &Tournamnet_Filter::isSpeedHyper, &MTT_Filter::_toggle_Speed_Hyper}};

void MTT_Filter::OnCreated() {
    LoadFilterData();
    // The handlers hold a reference to the option and a span of its group. Both point into the
    // static tables, so they stay valid.
    for (const Group group : {Group(kBuyIns), Group(kSpeeds)})
        for (const Option& option : group)
            if (const auto& toggle = this->*option.toggle)
                toggle->Changed.Add(this, [this, group, &option](bool on) { OnOption(group, option, on); });
    curFilter.isBuyinAble = _toggle_BuyinAble->On();
    _toggle_BuyinAble->Changed.Add(this, [this](bool on) {
        curFilter.isBuyinAble = on;
        Commit();
    });
    _tags->onFilter.Add(this, [this](const TagIds& tags) {
        if (!isPresetTag) onFilter.Raise(curFilter, tags);
    });
    // Balances and tickets matter to the list only while the switch is on, so other changes aren't
    // passed on.
    const auto tell = [this] {
        if (curFilter.isBuyinAble) MeansChanged.Raise();
    };
    app::AccountManager::BalancesChanged.Add(this, tell);
    TournamentManager::Instance()->OnUpdateTicketCountDelegate.Add(this, [tell](const auto&) { tell(); });
}

// --- Options

// The switch is stored too, but always starts off.
void MTT_Filter::LoadFilterData() {
    // A key that is missing counts as on, so a player with nothing stored starts with every option
    // set. Of stored values only 1 is on.
    const engine::Json stored = StoredFilter();
    for (const Group group : {Group(kBuyIns), Group(kSpeeds)})
        for (const Option& option : group)
            curFilter.*option.flag = !stored.contains(option.key) || stored[option.key] == 1;
    ShowOptions();
}

// With all on, a press means "only this one". A group is never empty: without its last one, all are on again.
void MTT_Filter::OnOption(Group group, const Option& changed, bool on) {
    const auto is_set = [this](const Option& option) { return curFilter.*option.flag; };
    // Must be worked out before the flag changes. With all three speeds on, pressing Normal
    // switches it off, `alone` is true, and the loop leaves Normal as the only one on. Pressing it
    // again leaves none, so all three come back. Adding a second speed to a single one just sets
    // its flag.
    const bool alone = !on && std::ranges::all_of(group, is_set);
    curFilter.*changed.flag = on;
    const bool none = std::ranges::none_of(group, is_set);
    if (alone || none)
        for (const Option& option : group) curFilter.*option.flag = none || &option == &changed;
    ShowOptions();
    Commit();
}

// The toggles are set silently, as their Changed would lead back into OnOption. One option that is
// off in either group is enough for the mark.
void MTT_Filter::ShowOptions() {
    bool narrowed = false;
    for (const Group group : {Group(kBuyIns), Group(kSpeeds)})
        for (const Option& option : group) {
            (this->*option.toggle)->SetSilent(curFilter.*option.flag);
            narrowed |= !(curFilter.*option.flag);
        }
    if (_goNarrowed) _goNarrowed->SetActive(narrowed);
}

void MTT_Filter::Commit() {
    // Starting from what is stored keeps keys that the tables don't name.
    engine::Json stored = StoredFilter();
    if (!stored.empty()) stored.emplace(stored.contains("isAll") ? "isMyMTT" : "isAll", 0);
    stored["isBuyinAble"] = int(curFilter.isBuyinAble);
    for (const Group group : {Group(kBuyIns), Group(kSpeeds)})
        for (const Option& option : group) stored[option.key] = int(curFilter.*option.flag);
    engine::StoredPreferences().SetText(kFilterPreference, engine::JsonText(stored));
    onFilter.Raise(curFilter, CurTag_Filter());
}

// --- Currency and tags

void MTT_Filter::SetCurrencyType(CurrencyType type) {
    // With the same currency the chosen tags stay, whereas Update_TagList would put them back to
    // "all".
    if (type != curType) Update_TagList(type);
}

void MTT_Filter::Update_TagIcon(const TagIds& tagIDs, CurrencyType type) {
    curType = type;
    SetFilterRange(type);
    std::vector<lobby::Tag_Filter::Tag> tags;
    // Tags fall into two sets: poker chip tags for POKERCHIP, and all others for any other type.
    for (const auto& tag : TournamentManager::Instance()->TagIndexList())
        if ((tag.currency == packets::_e_currency::poker_chip) == (type == CurrencyType::POKERCHIP))
            tags.push_back(tag);

    // This has to be a copy, since CurTag_Filter returns a reference to what the row is about to
    // change. Refilling and choosing may each raise the row's event, so isPresetTag mutes them,
    // and one event follows if the tags differ in the end.
    const TagIds before = CurTag_Filter();
    isPresetTag = true;
    _tags->Update_TagList(std::move(tags));
    _tags->Choose(tagIDs);
    isPresetTag = false;
    if (CurTag_Filter() != before) onFilter.Raise(curFilter, CurTag_Filter());
}

void MTT_Filter::SetFilterRange(CurrencyType type) {
    const auto manager = TournamentManager::Instance();
    const bool chips = type == CurrencyType::POKERCHIP;
    const bool bracketed = !chips && !app::IsMobileDevice();
    const auto amount = [&](int64 bound) {
        const std::string text = app::DisplayChipUnitText(bound, CurrencyOf(chips).money);
        return bracketed ? "(" + text + ")" : text;
    };
    // Gold has three upper bounds: low, middle and high. Poker chips use only two, so their middle
    // band ends at high and the last is open: 10 and 50 give "~10", "~50" and "50~", before the
    // amounts are formatted.
    const TournamentManager::Filter& band = chips ? manager->filter_pokerchip : manager->filter;
    _text_low->Set("~" + amount(band.low));
    _text_mid->Set("~" + amount(chips ? band.high : band.middle));
    _text_high->Set(chips ? amount(band.high) + "~" : "~" + amount(band.high));
    // The labels below belong to the PC's layout only.
    if (app::IsMobileDevice()) return;
    _text_free->Set("(" + engine::Terms::Text("buyin_free") + ")");
    _text_blindup2->Set("(" + engine::Terms::Text("blindup_2time") + ")");
    _text_blindup4->Set("(" + engine::Terms::Text("blindup_4time") + ")");
}

void MTT_Filter::Fold(bool open) {
    using engine::Tween;
    isAdditionalSetting_Open = open;
    const engine::TweenOptions options{.seconds = foldTime, .ease = engine::Ease::OutSine};
    engine::Object& panel = GetObject();
    const auto resize = [&panel](double height) { engine::Cell::Of(panel).SetSize({-1, float(height)}); };
    // A press during the fold must stop the running one, or two would set the height at once. The
    // new one starts from the present height, so the panel turns round midway without a jump.
    Tween::StopAll(panel);
    engine::Animate(panel, Tween::Number(panel.Size().y, open ? openHeight : closedHeight, resize), options);
    if (img_btn_Arrow) engine::Animate(*img_btn_Arrow, Tween::Rotation(open ? 180 : 0), options);
}

}  // namespace tournament
