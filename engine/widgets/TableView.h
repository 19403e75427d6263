#pragma once

#include "engine/widgets/ScrollView.h"

namespace engine {

class TableView;

/// One row. Rows that scroll out are used again for others.
class TableViewCell : public Node {
public:
    static TableViewCell* create() { return make<TableViewCell>(); }
    static constexpr int noIndex = -1;

    int getIdx() const { return m_index; }
    /// Called before a row is used again.
    virtual void reset() {}

private:
    friend class TableView;
    int m_index = noIndex;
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

enum class TableFillOrder { TopDown, BottomUp };

/// A long list of rows of which only the visible ones exist. Rows may differ in size; a size of 0 is valid.
class TableView : public ScrollView {
public:
    static TableView* create(TableViewDataSource* source, Size viewSize);

    void setDataSource(TableViewDataSource* source);  // not kept alive
    void setTableDelegate(TableViewDelegate* delegate);
    void setFillOrder(TableFillOrder order);

    /// Asks for everything anew and starts at the beginning. Safe within a row's own touch.
    void reloadData();
    /// Asks for everything anew and stays where it is, as far as the new content allows.
    void reloadDataInPlace();
    /// A row to use again, or null.
    TableViewCell* dequeueCell();
    /// The row shown for an index, or null.
    TableViewCell* cellAtIndex(ssize_t index) const;
    void updateCellAtIndex(ssize_t index);
    void insertCellAtIndex(ssize_t index);
    void removeCellAtIndex(ssize_t index);
    /// The index whose row covers a place in the container, or -1.
    ssize_t indexFromOffset(Vec2 place) const;
};

}  // namespace engine
