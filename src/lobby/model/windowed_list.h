#pragma once

#include <functional>
#include <map>
#include <optional>

#include "engine/core/component.h"

// A long list that a server holds, and of which it pushes one window of rows. The window follows the player.
//
//     WindowedList<Entrant> rows_{*this, {.size = 60, .step = 15, .rest = 0.5}, [this](int start, int end) {
//         Send(P_Ranking_REQ{tournament_, start, end});
//     }};
//
//     rows_.Open();                                               when the page is shown
//     rows_.Take(push.s_idx, push.e_idx, push.total_cnt, push.datas);
//     list->SetCount(rows_.Count(), false, true);                 after each push
//     rows_.Follow(index);                                        for each row that the list view builds
//     rows_.Close();                                              when it is hidden, beside the End request
namespace lobby {

struct WindowRules {
    int size = 40;
    int step = 0;     // it moves by so many rows, when the player is as near to an end. 0: never
    double rest = 0;  // seconds after a push in which it doesn't move again
    // For lists whose window has another size once it has moved. 0: as before.
    int size_back = 0;
    int size_forth = 0;
};

// The half that doesn't depend on what the rows are.
class ListWindow {
public:
    using Ask = std::function<void(int start, int end)>;

    ListWindow(engine::Component& owner, WindowRules rules, Ask ask);
    ListWindow(const ListWindow&) = delete;

    void AskAgain();  // for the present window
    // The row at this position is on the screen. Only one request is under way at a time; a move that has to
    // wait is made up for.
    void Follow(int position);
    void Close();  // no more requests. The rows stay
    void SetRules(WindowRules rules) { rules_ = rules; }

    // As the last push said.
    int Start() const { return start_; }
    int End() const { return end_; }
    int Total() const { return total_; }

protected:
    void Forget();
    void Arrived(int start, int end, int total);

private:
    void Request(int start, int size);
    void Rest(double seconds);

    engine::Component& owner_;
    WindowRules rules_;
    Ask ask_;
    int start_ = 0, end_ = 0, total_ = 0;
    bool open_ = false;
    engine::CallId resting_ = 0;
    std::optional<int> missed_;      // the last position that came meanwhile
    std::optional<bool> went_back_;  // the last move
    double arrived_at_ = 0;          // real time
};

// Rows that have left the window stay as they were last pushed.
template <class Row>
class WindowedList : public ListWindow {
public:
    using ListWindow::ListWindow;

    void Open() {
        Clear();
        AskAgain();
    }
    void Clear() {
        Forget();
        rows_.clear();
    }

    template <class Pushed>
    void Take(int start, int end, int total, const Pushed& rows) {
        if (start < 0) return;
        Arrived(start, end, total);
        rows_.erase(rows_.lower_bound(total), rows_.end());
        for (const auto& row : rows) {
            if (start >= total) break;
            rows_.insert_or_assign(start++, Row(row));
        }
    }
    // For lists that show nothing but the last push.
    template <class Pushed>
    void Replace(int start, int end, int total, const Pushed& rows) {
        rows_.clear();
        Take(start, end, total, rows);
    }

    int Count() const { return rows_.empty() ? 0 : rows_.rbegin()->first + 1; }
    // Null where no row has come.
    const Row* At(int position) const {
        const auto found = rows_.find(position);
        return found == rows_.end() ? nullptr : &found->second;
    }
    const std::map<int, Row>& Rows() const { return rows_; }  // by position

private:
    std::map<int, Row> rows_;
};

}  // namespace lobby
