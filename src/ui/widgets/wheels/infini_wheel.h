#pragma once
#include "engine/lists/list_view.h"
#include "engine/ui/text.h"

namespace ui {

// One place of a wheel.
class WheelItem : public engine::Component {
public:
    void Init(std::string_view text, int index);
    int ItemIndex() const { return index_; }  // -1 for a blank one

private:
    engine::Ref<engine::Text> ItemText;
    int index_ = -1;
    EXPOSE(WheelItem, ItemText)
};

// A drum of choices, with the selected one in the middle. After the last choice comes the first.
class InfiniWheel : public engine::ListView {
public:
    InfiniWheel();

    // Keeps the selection as far as there are so many choices. Reports nothing.
    void SetData(std::vector<std::string> choices);
    // Any number: it wraps round. Always reports.
    void Select(int index);
    int SelectedItem() const { return _curSelection; }
    std::string CurrentValue() const;

    engine::Event<int> ValueChange;

    void OnFilled() override;
    void OnShown() override;
    void OnSized() override;
    void OnLateFrame() override;
    void OnDraw(engine::Canvas& canvas) override;
    std::optional<engine::Wish> WantsHeight(float width) override;

protected:
    bool BindEvent(std::string_view event, const Handler& handler) override;

    bool endless_ = true;

private:
    engine::Ref<engine::Object> MakeRow(engine::ListView& list, int row);
    // A wheel with ends has blank rows before and behind its choices, so that each comes to the middle.
    int Blanks() const { return endless_ ? 0 : itemCount / 2; }
    int ChoiceOf(int row) const;  // -1 for a blank one
    void Turn(int row);
    void Centre();

    int itemCount = 5;  // places that are seen; an odd number
    std::vector<std::string> itemData;
    int _curSelection = 0;
    EXPOSE(InfiniWheel, itemCount)
};

// A drum with two ends.
class FiniWheel : public InfiniWheel {
public:
    FiniWheel() { endless_ = false; }
    EXPOSE(FiniWheel)
};

}  // namespace ui
