#pragma once

#include "engine/widgets/ScrollView.h"

#include <map>
#include <vector>

namespace engine {

class TableView;

/// One row. Rows that scroll out are used again for others.
class TableViewCell : public Node {
public:
    static TableViewCell* create() { return make<TableViewCell>(); }
    static constexpr int noIndex = -1;

    int getIdx() const { return m_index; }
    /// Numbers a cell that its owner places within a row. The table numbers its rows itself.
    void setIdx(int index) { m_index = index; }
    /// Sets how far above its usual place such a cell stands.
    void setPlacementOffset(int offset) { m_placementOffset = offset; }
    int getPlacementOffset() const { return m_placementOffset; }
    /// Clears a row before it is used again.
    virtual void reset() {}

private:
    friend class TableView;
    int m_index = noIndex;
    int m_placementOffset = 0;
};

class TableViewDataSource {
public:
    virtual ~TableViewDataSource() = default;
    virtual ssize_t numberOfCellsInTableView(TableView* table) = 0;
    /// May be null: the place stays empty.
    virtual TableViewCell* tableCellAtIndex(TableView* table, ssize_t index) = 0;
    virtual Size tableCellSizeForIndex(TableView* table, ssize_t index) { return cellSizeForTable(table); }
    virtual Size cellSizeForTable(TableView* table) { return {}; }
};

class TableViewDelegate : public ScrollViewDelegate {
public:
    virtual void tableCellTouched(TableView* table, TableViewCell* cell) {}
    virtual void tableCellHighlight(TableView* table, TableViewCell* cell) {}
    virtual void tableCellUnhighlight(TableView* table, TableViewCell* cell) {}
    virtual void tableCellWillRecycle(TableView* table, TableViewCell* cell) {}
};

/// Where the first row of a vertical table lies.
enum class TableFillOrder { TopDown, BottomUp };

/// A long list of rows of which only the visible ones exist. Rows may differ in size; one of size 0 is never asked for.
/// Rows run downwards unless the direction is horizontal.
class TableView : public ScrollView {
public:
    static TableView* create(TableViewDataSource* source, Size viewSize);
    TableView();
    ~TableView() override;

    void setDataSource(TableViewDataSource* source);  // not kept alive
    void setTableDelegate(TableViewDelegate* delegate);
    void setFillOrder(TableFillOrder order);
    TableFillOrder getFillOrder() const { return m_fillOrder; }
    void setDirection(ScrollDirection direction) override;
    void setContentSize(Size size) override;

    /// Asks for everything anew and starts at the beginning: the top of a vertical table, wherever its first row lies.
    /// Safe within a row's own touch. A table that was never loaded loads itself when it is first drawn.
    void reloadData();
    /// Asks for everything anew and stays where it is, as far as the new content allows.
    void reloadDataInPlace();
    /// A row to use again, or null.
    TableViewCell* dequeueCell();
    /// The row shown for an index, or null.
    TableViewCell* cellAtIndex(ssize_t index) const;
    // To be called when the data source has already changed. Other rows keep what they show, and move up or down.
    void insertCellAtIndex(ssize_t index);
    void removeCellAtIndex(ssize_t index);
    /// The index whose row covers a place in the container, or -1.
    ssize_t indexFromOffset(Vec2 place) const;

    bool onTouchBegan(Touch* touch) override;
    void onTouchMoved(Touch* touch) override;
    void onTouchEnded(Touch* touch) override;
    void onTouchCancelled(Touch* touch) override;
    void cleanup() override;
    void visit(Canvas& canvas, const Transform& parent) override;

protected:
    void onScrolled() override { showVisibleRows(); }

private:
    using Rows = std::map<ssize_t, Ref<TableViewCell>>;

    bool isHorizontal() const { return getDirection() == ScrollDirection::Horizontal; }
    float length() const { return m_starts.back(); }
    ssize_t count() const { return ssize_t(m_starts.size()) - 1; }
    /// The way from the first row's beginning to a place in the container.
    float distanceOf(Vec2 place) const;

    bool postponeWhileAsking();
    void measure();
    void relayout();
    void placeRow(ssize_t index, TableViewCell* cell);
    void showVisibleRows();
    void showRow(ssize_t index);
    void recycle(TableViewCell* cell);
    void recycleAll();
    void putAwayUnused();
    void unhighlight();

    Weak<TableViewDataSource> m_source;
    Weak<TableViewDelegate> m_tableDelegate;
    TableFillOrder m_fillOrder = TableFillOrder::TopDown;
    std::vector<float> m_starts{0};  // where each row begins, and where the last one ends
    Rows m_shown;                    // null where the source gave no row
    std::vector<Ref<TableViewCell>> m_free;
    std::vector<Ref<TableViewCell>> m_lent;  // given out for the row that is asked for
    Ref<TableViewCell> m_highlightedRow;
    bool m_loaded = false;
    bool m_asking = false;  // the source is being asked for rows
};

}  // namespace engine
