#pragma once

#include "engine/widgets/ScrollView.h"
#include "game/ui/lists/ListRows.h"

#include <map>
#include <optional>

/// A list of which only the rows in sight exist. Rows take their size from their layout; those of which several fit side by side
/// make a grid, and a line stands in the middle of the list's width.
///
/// When rows come and go, the others stay before the player's eyes, and each goes on with its own finger and waiting wheel. New
/// ones at the list's beginning are seen by who is there, once he has lifted his finger.
///
///     m_list = ListView::create(m_infoList);
///     m_list->setEmptyNote(m_tipTxt);
///     m_list->show<HelpRow>(m_helps);
///
/// Handlers belong to the screen that holds the list, and may use its `this`.
class ListView : public engine::ScrollView {
public:
    /// Fills a node of a layout.
    static ListView* create(engine::Node* place, engine::ScrollDirection direction = engine::ScrollDirection::Vertical);

    /// Shows these rows in place of the present ones, and stays with those that the player has scrolled to. Safe within a row's
    /// handlers.
    void show(ListRows rows);
    /// Shows rows of one kind, as `ListRows::addAll` makes them.
    template <class Row, class Items, class... More>
    void show(Items&& items, const More&... more) {
        ListRows rows;
        rows.addAll<Row>(items, more...);
        show(std::move(rows));
    }
    /// Measures and fills the rows again with what they were given.
    void refresh() { show(m_next.value_or(m_rows)); }
    /// Sets the note that is seen once the list has been shown without rows.
    void setEmptyNote(engine::Node* note);

    /// Lets the board that the list lies on end below the last row: a high window leaves no empty field.
    void setBoard(engine::Node* board);

    /// Sets the marks that are seen while there is more to scroll to on their side.
    void setScrollMarks(engine::Node* toStart, engine::Node* toEnd);
    int count() const { return int(m_rows.size()); }
    /// Null when the row is out of sight, or of another kind.
    template <class Row = ListRow>
    Row* rowAt(int index) const {
        auto found = m_shown.find(index);
        return found == m_shown.end() ? nullptr : dynamic_cast<Row*>(found->second.row.get());
    }

    /// Brings a row to the list's beginning, as far as the list goes.
    void scrollTo(int index, bool animated = false);
    void scrollToStart() { scrollTo(0); }
    /// Scrolls no more than it takes to see all of a row.
    void reveal(int index, bool animated = false);

    /// Sets who hears of a tap on a row, after the row's own `onTapped`.
    void onRowTap(std::function<void(int index)> handler) { m_onRowTap = std::move(handler); }
    /// Sets who hears that the player wants more: he has pulled the list well beyond an end and let go.
    void onPullAtEnd(std::function<void()> handler) { m_onPullAtEnd = std::move(handler); }
    void onPullAtStart(std::function<void()> handler) { m_onPullAtStart = std::move(handler); }

    void cleanup() override;
    void setContentSize(engine::Size size) override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;

    // Nothing in the game calls these.
    void scrollToEnd() { scrollTo(count() - 1); }

private:
    using Kind = ListRow* (*)();

    /// Where a row lies. Its start and end count along the list from its beginning, its side across.
    struct Place {
        float start, end, side;
        engine::Size size;
    };
    struct Shown {
        Kind kind;
        CCSafeObject<ListRow> row;
        float start;
    };
    /// The rows of a kind that are out of sight.
    struct Stock {
        std::optional<engine::Size> size;  // as the layout has it
        std::vector<CCSafeObject<ListRow>> rows;
    };

    void onScrolled() override;
    void onReleased(engine::Vec2 speed) override;

    void showNext(float);
    void moveRows(const ListRows& former);
    void arrange();
    float shiftOfSight() const;
    void fitBoard();
    engine::Size measure(int index);
    void showRowsInSight(bool refills);
    void fill(int index, ListRow& row) const;
    void position(int index, ListRow& row) const;
    CCSafeObject<ListRow> takeRow(Kind kind);
    ListRow* rowUnder(const engine::Touch& touch) const;
    void tapOn(ListRow& row);

    bool isHorizontal() const { return getDirection() == engine::ScrollDirection::Horizontal; }
    float along(engine::Size size) const { return isHorizontal() ? size.width : size.height; }
    float across(engine::Size size) const { return isHorizontal() ? size.height : size.width; }
    float length() const { return m_places.empty() ? 0 : m_places.back().end; }
    /// How far the list has been scrolled from its beginning, and how far it can be.
    float scrolled() const;
    float farthest() const { return std::max(0.f, length() - along(getViewSize())); }
    engine::Vec2 offsetAt(float scrolled) const;

    ListRows m_rows;
    std::vector<Place> m_places;
    std::map<int, Shown> m_shown;  // by index; what is gone, but not yet put away, has one below 0
    std::map<Kind, Stock> m_stocks;
    CCSafeObject<ListRow> m_pressed;  // the finger has landed on it
    bool m_hasNewAbove = false;       // new rows at the beginning are shown when the finger lifts
    bool m_isFilling = false;
    std::optional<ListRows> m_next;  // what a row asked to show while rows were being filled
    CCSafeObject<engine::Node> m_emptyNote, m_markToStart, m_markToEnd, m_board;
    float m_boardCut = 0;  // how much the board is lower than its layout says
    std::function<void(int)> m_onRowTap;
    std::function<void()> m_onPullAtEnd, m_onPullAtStart;
};
