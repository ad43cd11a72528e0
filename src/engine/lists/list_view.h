// A list of any length, for which only the rows in view exist.
//
//   <ListView name="_loopListView" spacing="8"/>
//
//   list->Init(0, this, &FriendPage::OnGetItemByIndex);
//   list->SetCount(friends.size());
//
//   Ref<Object> FriendPage::OnGetItemByIndex(ListView& list, int index) {
//       const Ref<Object> row = list.NewRow("FriendRow");
//       row->Get<FriendRow>()->Set(friends[index]);
//       return row;
//   }
//
// A row's template is a child of the list with that name, or else the layout of that name.
#pragma once
#include <climits>
#include <optional>
#include <vector>

#include "engine/lists/list_row.h"
#include "engine/lists/row_source.h"
#include "engine/lists/scroll_view.h"

namespace engine {

class ListView : public ScrollView {
public:
    // Makes the row of that index, or none. Asked once for each row that comes into view.
    using Provider = RowSource::Provider;

    // Once, before anything is shown; a second call starts afresh. A count that was set before stays when
    // this one is 0.
    void Init(int count, Provider provider);
    template <class Owner, class Base>
    void Init(int count, Owner* owner, Ref<Object> (Base::*provider)(ListView&, int));

    // When it returns, the rows in view exist and are all asked for anew. The same count again does nothing
    // at all, unless forced. Below 0 the list is endless, and has negative indexes too.
    void SetCount(int count, bool reset_position = true, bool force = false);
    int Count() const { return count_; }
    // More rows at the end; nothing moves.
    void Append(int rows);
    void RefreshShown();
    // Call it after a row grew or shrank.
    void RowSizeChanged(int index);

    // Puts a row at the top, or so far below it, as long as there is content to fill the view. An index
    // behind the last one goes to the end.
    void MoveTo(int index, float offset = 0);
    void ResetToTop() { SetPosition({0, 1}); }
    void SetPosition(Vec2 position) override;
    void Stop() override;

    // --- For providers: a row in the state in which it was last used, active already. Where the list may
    // sort itself anew, the row needs the number of the item that it shows, or a press goes to another one.
    Ref<Object> NewRow(std::string_view name, std::optional<int64_t> item = {}) {
        return source_.NewRow(name, item);
    }
    // How often the provider was asked.
    int ProviderCalls() const { return source_.Calls(); }

    // --- What is shown
    struct Shown {
        int index;
        Ref<Object> row;
    };
    std::vector<Shown> ShownRows() const;  // in order
    Ref<Object> RowAt(int index) const;    // nothing unless it is shown
    // From the view's upper left corner, y upwards. The row's lower left corner is (0, 0), the upper right
    // one (1, 1).
    Vec2 CornerInView(int index, Vec2 corner) const;

    // The user came to an end of the rows; or pulled at an end, where all rows fit into the view.
    Event<Edge> BoundaryReached;

    // --- Snapping: the list comes to rest with a row in the middle of the view.
    void SetSnaps(bool snaps) { snaps_ = snaps; }
    // Faster content runs on before it snaps. Units a second.
    void SetSnapSpeed(float speed) { snap_speed_ = speed; }
    void SnapTo(int index);
    void FinishSnap();  // at once
    void ClearSnap() { snap_.reset(); }
    // The row next to the middle.
    int Nearest() const { return NearestTo(ViewLength() / 2); }
    // From the middle of the view to that of the row, to the right or downwards.
    float DistanceFromCentre(int index) const;
    Event<int> NearestChanged;
    Event<int> SnapFinished;

    void OnShown() override;
    void OnFrame() override;
    void OnSized() override;
    void OnFilled() override;
    void OnGesture(const Gesture& gesture) override;
    bool RunsOn() const override { return snap_ || ScrollView::RunsOn(); }
    // Nobody knows how high all rows are.
    std::optional<Wish> WantsHeight(float) override { return {}; }

protected:
    Hidden HiddenPart(bool upright) const override;
    void MoveContent(Vec2 forward) override;

    int columns_ = 1;  // rows side by side, in a grid

private:
    // Rows that lie side by side. Lengths and distances count along the list, from the start of the view.
    struct Line {
        int number = 0;
        float start = 0;
        float length = 0;
        std::vector<Ref<Object>> rows;  // empty ones where the provider made none

        float End() const { return start + length; }
        bool Empty() const {
            return std::none_of(rows.begin(), rows.end(), [](const Ref<Object>& r) { return bool(r); });
        }
    };
    // A line, and where it shall lie.
    struct Place {
        int number = 0;
        float start = 0;
    };
    class Busy;

    float StartPadding() const { return Upright() ? padding_.top : padding_.left; }
    float EndPadding() const { return Upright() ? padding_.bottom : padding_.right; }
    bool IsPulled() const { return HiddenPart(Upright()).Pulled(); }
    bool Endless() const { return count_ < 0; }
    int Columns() const { return std::max(1, columns_); }
    int LineOf(int index) const;
    int LastLine() const { return Endless() ? INT_MAX : LineOf(count_ - 1); }
    bool HasLine(int number) const { return Endless() || (number >= 0 && number <= LastLine()); }
    const Line* FindLine(int index) const;
    float RoomBehind(const Line& line) const;

    Place Top() const;
    void Build(Place top, bool ask_again, bool keep_inside = true);
    void Extend();
    void KeepInside();
    void Trim();
    void Shift(float forward);
    void PutRows(const Line& line);
    Line MakeLine(int number);
    void Measure(Line& line);
    Vec2 Room() const;
    void Park(const Line& line);
    bool GaveUp(bool behind) const;
    void NoticeEdges();
    void SettleLayout();

    void ChooseSnap();
    void MoveToSnap();
    float WayTo(int index) const;
    int NearestTo(float place) const;
    void NoticeNearest();

    RowSource source_{*this};
    int count_ = 0;
    std::vector<Line> lines_;
    bool busy_ = false;  // lines are being made or leave
    bool ask_again_ = false;
    std::vector<Line> leaving_;  // those shown before
    // What was asked for while it was busy or hidden.
    struct Pending {
        Place top;
        bool ask_again;
    };
    std::optional<Pending> pending_;

    float pitch_ = 0;  // the usual distance from line to line, for what isn't shown
    int measured_ = 0;
    bool at_start_ = true;
    bool at_end_ = true;
    std::optional<int> snap_;
    std::optional<int> nearest_;

    Sides padding_;
    Vec2 spacing_;
    bool snaps_ = false;
    float snap_speed_ = 300;
    EXPOSE(ListView, padding_, spacing_, snaps_, snap_speed_)
};

template <class Owner, class Base>
void ListView::Init(int count, Owner* owner, Ref<Object> (Base::*provider)(ListView&, int)) {
    Init(count, [owner = Ref<Owner>(owner), provider](ListView& list, int index) {
        return owner ? ((*owner).*provider)(list, index) : Ref<Object>();
    });
}

}  // namespace engine
