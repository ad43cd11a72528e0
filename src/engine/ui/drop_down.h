#pragma once
#include "engine/ui/button.h"

namespace engine {

class Text;

// Shows the chosen one of several texts, and all of them in a list when it is pressed.
class DropDown : public Control {
public:
    DropDown() { style_ = "input"; }

    // Replaces the entries and selects the first. Reports nothing.
    void SetItems(std::vector<std::string> items);
    // Other texts for the same entries, after a change of the language.
    void ExchangeTexts(std::vector<std::string> items);
    const std::vector<std::string>& Items() const { return items_; }
    // Reports nothing. An index outside the entries empties the caption and keeps the selection.
    void Select(int index);
    int Selected() const { return selected_; }

    // The player's pick, also of the entry that was chosen already.
    Event<int> Picked;

    void Open();
    void Close();
    bool IsOpen() const { return bool(list_); }

    void OnHidden() override;
    void OnCopied(const Component& from) override;
    void OnDraw(Canvas& canvas) override;
    std::optional<Wish> WantsHeight(float width) override;

protected:
    bool BindEvent(std::string_view event, const Handler& handler) override;
    void OnClick(const Gesture&) override;
    // Adds a row to the list that is being opened. A click on the row must call Pick.
    virtual void AddEntry(Object& list, int index);
    void Pick(int index);

private:
    friend class DropDownEntry;

    std::vector<std::string> items_;
    int selected_ = 0;
    std::string caption_;
    std::string text_style_ = "text";
    Ref<Object> list_;
    EXPOSE(DropDown, text_style_)
};

}  // namespace engine
