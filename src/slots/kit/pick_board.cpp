/*
 * Lets a player open hidden items one by one and shows how the round ends. Clicks are queued by
 * index in `pressed`, and Play takes them one at a time and hands each to the caller's `turn`,
 * which is expected to open the item. An item's face is the only sign that it is open: picking,
 * counting and revealing all go by it. Reset closes the items for another round.
 */
#include "slots/kit/pick_board.h"

#include "engine/data/random.h"
#include "engine/ui/button.h"
#include "slots/framework/base/sound/sound_system.h"

namespace slots {

// --- PickItem

void PickItem::Close() {
    face.clear();
    for (const auto& one : faces) one->GetObject().SetActive(false);
    SetTakesInput(true);
    Play("Closed");
}

// `openFace` must not be empty, or the item still counts as closed and can be picked again.
void PickItem::Open(const std::string& openFace, const char* state, bool immediately) {
    face = openFace;
    for (const auto& one : faces) one->GetObject().SetActive(one->Face() == face);
    SetTakesInput(false);
    Play(state, immediately);
}

void PickItem::SetTakesInput(bool takes) {
    if (const auto button = GetObject().Get<engine::Button>()) button->SetTakesInput(takes);
}

void PickItem::Play(const char* state, bool immediately) {
    if (const auto animator = GetObject().Get<engine::Animator>())
        animator->Play(state, immediately ? 1.f : 0.f);
}

// --- PickBoard

void PickBoard::OnCreated() {
    Component::OnCreated();
    // Clicks are noted at any time, also outside a round, which is why Play begins by emptying the
    // queue.
    for (int32 i = 0; i < Count(); ++i) Item(i).Clicked.Add(this, [this, i] { pressed.push_back(i); });
}

void PickBoard::Reset() {
    for (const auto& item : items) item->Close();
}

engine::Routine PickBoard::Play(std::function<engine::Routine(int32)> turn, std::function<bool()> isComplete,
                                float patience) {
    pressed.clear();
    // The round also ends when nothing is left to open, even if `isComplete` never agrees.
    while (!isComplete() && AnyClosed() >= 0) {
        co_await WaitForPick(patience);
        // Only the first pick can be made for the player. From then on the board waits for a
        // press.
        patience = kNever;
        // Presses during the turn are the next picks.
        const int32 item = HasPicked() ? pressed.front() : AnyClosed();
        // The queue is empty here if patience ran out and the item was chosen by chance.
        if (!pressed.empty()) pressed.pop_front();
        co_await turn(item);
    }
}

bool PickBoard::HasPicked() {
    // Drops presses on items that have opened since: after 2, 2, 5 the first turn opens 2, the
    // second 2 goes, and 5 is next.
    std::erase_if(pressed, [this](int32 item) { return Item(item).IsOpen(); });
    return !pressed.empty();
}

engine::Routine PickBoard::WaitForPick(float patience) {
    // Waits in stretches of `hintAfter`. With a patience of 12 and hints after 5, it hints at 5
    // and 10 seconds and gives up at 12.
    for (;; patience -= hintAfter) {
        co_await UntilOrAfter([this] { return HasPicked(); }, std::min(hintAfter, patience));
        if (HasPicked() || patience <= hintAfter) co_return;
        // Play waits only while an item is closed, so there is one to hint at.
        Item(AnyClosed()).Play("Hint");
    }
}

void PickBoard::Open(int32 item, const std::string& face, bool immediately) {
    Item(item).Open(face, "Open", immediately);
    if (!immediately) SoundSystem::PlayEffect(openSound);
}

void PickBoard::Hit(const std::string& face) {
    SoundSystem::PlayEffect(hitSound);
    // Goes by face alone, so it belongs before Reveal, whose items could have the winning face
    // too.
    for (const auto& item : items)
        item->Play(item->Face() == face ? "Hit" : item->IsOpen() ? "Dim" : "Closed");
}

void PickBoard::Reveal(const IdList& rest) {
    size_t next = 0;
    // Items beyond the end of `rest` stay closed, and faces left over are ignored.
    for (const auto& item : items)
        if (!item->IsOpen() && next < rest.size()) item->Open(rest[next++], "Missed");
}

void PickBoard::PlayAll(const char* state, const std::string& face) {
    SoundSystem::PlayEffect(expectSound);
    for (const auto& item : items)
        if (item->Face() == face) item->Play(state);
}

int32 PickBoard::CountOf(const std::string& face) const {
    return int32(
        std::count_if(items.begin(), items.end(), [&](const auto& item) { return item->Face() == face; }));
}

int32 PickBoard::AnyClosed() const {
    std::vector<int32> closed;
    for (int32 i = 0; i < Count(); ++i)
        if (!Item(i).IsOpen()) closed.push_back(i);
    return closed.empty() ? -1 : closed[size_t(engine::RandomInteger(0, int64(closed.size())))];
}

IdList PickBoard::OrderFor(const std::string& winner, int32 needed, const IdList& all) {
    IdList order = all;
    engine::Shuffle(order);
    // Whoever else would be complete first gives its place to the winner's last one that is needed.
    std::map<std::string, int32> seen;
    for (size_t i = 0; i < order.size(); ++i) {
        // With winner a, 2 needed and the order b b a a, the second b would complete b. It changes
        // places with the next a, giving b a b a; the next b does the same, giving b a a b, and a
        // is complete first.
        if (++seen[order[i]] < needed) continue;
        if (order[i] == winner) break;
        const auto next = std::find(order.begin() + ptrdiff_t(i) + 1, order.end(), winner);
        if (next == order.end()) break;
        // The face moves further back, so it will be counted when the loop gets there.
        --seen[order[i]];
        std::swap(order[i], *next);
        if (++seen[winner] >= needed) break;
    }
    return order;
}

}  // namespace slots
