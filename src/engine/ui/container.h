// Containers put the children of their object side by side. They work in the frame's layout step, and only
// where something changed; LayOut does it at once.
//
//   <Column padding="24" spacing="14">
//     <Text style="title" term="shop_title"/>
//     <Row spacing="12"> <Button weight="1" .../> <Button weight="1" .../> </Row>
//   </Column>
#pragma once
#include "engine/ui/widget.h"

namespace engine {

// Lays out a subtree now, so that its sizes can be read in the same call.
void LayOut(Object& object);
// What an object would like to measure: what its widgets want, or else its own size. With a width given, the
// height is the one for that width.
Vec2 WantedSize(Object& object, std::optional<float> width = {});

// How a container treats one of its children.
class Cell : public Widget {
public:
    static Cell& Of(Object& child);  // added where it is missing

    // Its share of the room that the others leave, along a row or column: equal weights make equal sizes.
    void SetWeight(float weight);
    float Weight() const { return weight_; }
    void SetLeast(Vec2 size);
    Vec2 Least() const { return least_; }
    // A size in place of what the child's widgets want; below 0 for what they want. Changing the object's own
    // size has the same effect.
    void SetSize(Vec2 size);
    // An ignored child lies where its own anchors put it.
    void SetIgnored(bool ignored);
    bool Ignored() const { return ignored_; }

private:
    friend class Container;
    friend Wish Measure(Object& object, bool upright, float width);
    void NoticeSize();

    float weight_ = 0;
    Vec2 least_;
    Vec2 place_{-1, -1};  // where it lies across the container, 0 to 1; below 0 as the container says
    bool ignored_ = false;
    Vec2 own_{-1, -1};
    Vec2 given_ = Placement().size;  // by the container; any other size was set by somebody else
    EXPOSE(Cell, weight_, least_, place_, ignored_, own_, given_)
};

class Container : public Widget {
public:
    void SetPadding(const Sides& padding) { Change(padding_, padding); }
    const Sides& Padding() const { return padding_; }
    void SetSpacing(Vec2 spacing) { Change(spacing_, spacing); }
    Vec2 Spacing() const { return spacing_; }
    // Where children lie in room that is left over: 0 to 1 from the lower left.
    void SetAlign(Vec2 align) { Change(align_, align); }
    Vec2 Align() const { return align_; }
    // The object takes the size of its content, unless it lies in a container itself.
    void SetFit(bool width, bool height);

    // Switched off and on again, it lays out anew.
    void OnShown() override { GetObject().TouchLayout(); }
    std::optional<Wish> WantsWidth() final;
    std::optional<Wish> WantsHeight(float width) final;

protected:
    struct Item {
        Object* object;
        Cell* cell;
        Wish wish;
        float length = 0;
    };
    using Items = std::vector<Item>;

    Container(Vec2 align, bool stretch) : align_(align), stretch_(stretch) {}

    // Without the padding.
    virtual Wish ContentWidth(Items& items) = 0;
    virtual Wish ContentHeight(Items& items, float width) = 0;
    virtual void Arrange(Items& items, Vec2 room) = 0;

    static Wish Widest(const Items& items);
    static Wish Sum(const Items& items, float spacing);
    static float Total(const Items& items, float spacing);  // of their lengths
    float WidthIn(const Item& item, float room) const;
    // The width or height of a child that has so much room across the container.
    float Across(const Item& item, bool upright, float best, float room) const;
    float PlaceAcross(const Item& item, bool upright, float length, float room) const;
    // Places a child at an area of the room, counted from its upper left corner.
    void Put(const Item& item, const Rect& area) const;
    // Gives each item its length: its share by weight, or else what it wishes, or less where room is short.
    static void Share(Items& items, float room, float spacing);

    template <class T>
    void Change(T& setting, const T& value) {
        if (setting == value) return;
        setting = value;
        GetObject().TouchLayout();
    }

private:
    friend void LayOutTouched(Object& object);
    Items Children();
    void FitObject();
    void ArrangeAll();
    bool Remembers(float width) const;

    Sides padding_;
    Vec2 spacing_;
    Vec2 align_;
    bool stretch_;  // children fill the room across
    bool fit_width_ = false;
    bool fit_height_ = false;

    // What was measured last, and in which pass.
    uint64_t measured_in_ = 0;
    std::optional<Wish> width_;
    std::optional<Wish> height_;
    float height_for_ = -1;

    EXPOSE(Container, padding_, spacing_, align_, stretch_, fit_width_, fit_height_)
};

class Row : public Container {
public:
    Row() : Container({0, 0.5f}, false) {}

protected:
    Wish ContentWidth(Items& items) override;
    Wish ContentHeight(Items& items, float width) override;
    void Arrange(Items& items, Vec2 room) override;
    EXPOSE(Row)
};

class Column : public Container {
public:
    Column() : Container({0, 1}, true) {}

protected:
    Wish ContentWidth(Items& items) override;
    Wish ContentHeight(Items& items, float width) override;
    void Arrange(Items& items, Vec2 room) override;
    EXPOSE(Column)
};

// Children on top of each other, each as large as the stack.
class Stack : public Container {
public:
    Stack() : Container({0.5f, 0.5f}, true) {}

protected:
    Wish ContentWidth(Items& items) override;
    Wish ContentHeight(Items& items, float width) override;
    void Arrange(Items& items, Vec2 room) override;
    EXPOSE(Stack)
};

// Lines of equally wide cells.
class Grid : public Container {
public:
    Grid() : Container({0, 1}, true) {}
    // 0 columns: as many as have room.
    void SetColumns(int columns) { Change(columns_, columns); }
    // 0: an equal share of the width, and the height of the line's highest child.
    void SetCell(Vec2 cell) { Change(cell_, cell); }

protected:
    Wish ContentWidth(Items& items) override;
    Wish ContentHeight(Items& items, float width) override;
    void Arrange(Items& items, Vec2 room) override;

private:
    struct Lines {
        size_t columns;
        float cell_width;
        std::vector<float> heights;

        float Height(float spacing) const;
    };
    Lines Measure(Items& items, float width) const;

    int columns_ = 0;
    Vec2 cell_;
    EXPOSE(Grid, columns_, cell_)
};

}  // namespace engine
