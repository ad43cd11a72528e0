/*
 * Fills the gallery's pages with sample content. Each component sets up its parts in OnCreated,
 * and from then on works through callbacks: the lists ask for rows by index, and toggles, slider
 * and drop-down report changes. GalleryLists keeps its open and closed groups in tree_, which
 * turns a row index into a game and a table. GalleryColor has no such setup and paints itself in
 * OnDraw.
 */
#include "client/gallery/engine_gallery.h"

#include "engine/base/files.h"
#include "engine/content/terms.h"
#include "engine/data/text_pattern.h"
#include "engine/draw/canvas.h"
#include "engine/lists/grid_view.h"
#include "engine/ui/toggle.h"

namespace client {
namespace {

using engine::Object;
using engine::Ref;
using engine::Terms;

// `chip` is a picture's name in the "chips" atlas, and `tables` is the number of rows below the
// game's own row.
struct Game {
    const char* name;
    const char* chip;
    int tables;
};
// The position in this array is the group number in tree_, so both must keep the same order.
constexpr Game kGames[] = {{"Hold'em", "red", 40}, {"Omaha", "blue", 12}, {"All-in or Fold", "green", 8}};

// Nothing in the gallery changes, so rows need no class of their own.
template <class T>
Ref<T> Part(const Ref<Object>& row, std::string_view name) {
    // Gives null if the row has no object of that name, so the row layouts must contain the parts
    // that MakeRow names.
    const Ref<Object> part = row->Find(name);
    return part ? part->Get<T>() : nullptr;
}

}  // namespace

void EngineGallery::OnCreated() {
    // The picked index goes straight into Terms::kLanguages, so these items must stand in the same
    // order as that table and not outnumber it.
    mDropLanguage->SetItems({"English", "繁體中文", "简体中文", "한국어", "日本語"});
    mDropLanguage->Picked.Add(this,
                              [](int language) { Terms::SetLanguage(Terms::kLanguages[language].name); });
    for (const Ref<engine::Toggle>& tab : mTabs->GetAllBelow<engine::Toggle>()) {
        const Ref<engine::Image> icon = tab->GetObject().GetBelow<engine::Image>();
        const auto mark = [icon, text = tab->GetObject().GetBelow<engine::Text>()](bool on) {
            const engine::Color color = engine::Styles::Color(on ? "brass" : "dim");
            icon->SetTint(color);
            if (icon) text->SetColor(color);
        };
        tab->Changed.Add(this, mark);
        // Called once by hand, so that a tab has the colour of its state before anything changes.
        mark(tab->On());
    }
}

void GalleryControls::OnCreated() {
    // The cast cuts off the fraction: a bet of 12.9 shows as 12.
    mSliderBet->Changed.Add(this, [this](double bet) { mTextBet->SetNumber(static_cast<int64_t>(bet)); });
}

void GalleryLists::OnCreated() {
    for (const Game& game : kGames) tree_.Add(game.tables);
    mListTables->Init(tree_.Rows(), this, &GalleryLists::MakeRow);
}

// Find gives a negative child for a game's own row, otherwise the table's position within the
// game.
Ref<Object> GalleryLists::MakeRow(engine::ListView& list, int index) {
    const auto [group, child] = tree_.Find(index);
    const Game& game = kGames[group];
    if (child < 0) {
        const Ref<Object> row = list.NewRow("GalleryGroupRow");
        Part<engine::Text>(row, "mTextGroup")->Set(game.name);
        Part<engine::Text>(row, "mTextCount")->Set(engine::FillText("{0} tables", game.tables));
        Part<engine::Image>(row, "mImageArrow")
            ->Set("icons", tree_.Expanded(group) ? "arrow-up" : "arrow-down");
        const Ref<engine::Button> button = row->Get<engine::Button>();
        // If the list hands back a used row, a handler still on it would toggle the group that the
        // row showed before.
        button->Clicked.RemoveAll();
        button->Clicked.Add(this, [this, group = group] { Toggle(group); });
        return row;
    }
    // Sample figures made from the position: child 1 gives blinds of 200 / 400, 5 seats and an
    // average pot of 4,200. The remainder of 7 keeps the seats within 0 to 6.
    const int blind = 100 * (child + 1), seats = child * 5 % 7;
    const Ref<Object> row = list.NewRow("GalleryTableRow");
    Part<engine::Image>(row, "mImageGame")->Set("chips", game.chip);
    Part<engine::Text>(row, "mTextBlinds")->Set(engine::FillText("{0:#,##0} / {1:#,##0}", blind, 2 * blind));
    Part<engine::Text>(row, "mTextSeats")
        ->Set(engine::FillText("{0} of 6 seats · average pot {1:#,##0}", seats, blind * 21));
    return row;
}

// The tree changes first, because the new row count is read from it.
void GalleryLists::Toggle(int group) {
    tree_.SetExpanded(group, !tree_.Expanded(group));
    mListTables->SetCount(tree_.Rows(), false, true);
}

void GalleryArt::OnCreated() {
    std::vector<std::string> icons;
    std::error_code error;
    // With the error code, a folder that can't be opened gives an empty grid instead of an
    // exception.
    for (const auto& file : std::filesystem::directory_iterator(engine::ContentFolder() / "art/icons", error))
        icons.push_back(file.path().stem().string());
    // A directory is listed in no particular order; sorting keeps the grid the same everywhere.
    std::sort(icons.begin(), icons.end());
    // The callback holds its own copy of the names, since it is still needed after this function
    // has returned.
    mGridIcons->Init(static_cast<int>(icons.size()), [icons](engine::ListView& list, int index) {
        const Ref<Object> row = list.NewRow("GalleryIcon");
        row->Get<engine::Image>()->Set("icons", icons[index]);
        return row;
    });
}

void GalleryColor::OnDraw(engine::Canvas& canvas) {
    engine::SurfaceStyle style = engine::Styles::SurfaceStyle("plate");
    // Equal ends turn the style's gradient into a single colour.
    style.from = style.to = engine::Styles::Color(color);
    canvas.DrawSurface(DrawArea(), style);
}

}  // namespace client
