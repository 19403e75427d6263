#pragma once

#include "engine/widgets/TableView.h"
#include "game/base/CCSafeObject.h"

/// Fills a grid list.
class CCMultiColTableViewDataSource {
public:
    virtual ~CCMultiColTableViewDataSource() = default;
    /// What stands at an index, counted over all rows. Null leaves the place empty.
    virtual engine::TableViewCell* gridAtIndex(engine::TableView* table, ssize_t index) = 0;
    /// The number of rows.
    virtual ssize_t numberOfCellsInTableView(engine::TableView* table) = 0;
    virtual ssize_t numberOfGridsInCell(engine::TableView* table) = 0;
    virtual engine::Size gridSizeForTable(engine::TableView* table) = 0;
};

/// Hears of taps on single grids, and of scrolling.
class CCMultiColTableViewDelegate : public engine::TableViewDelegate {
public:
    virtual void gridTouched(engine::TableView* table, engine::TableViewCell* grid) = 0;
};

/// For tables that nobody needs to hear of.
class DefaultTableViewDelegate : public engine::TableViewDelegate {};

/// Whether the first grids stand in the first row or in the last.
enum class CCTableViewHorizontalFillOrder { Forwards = 0, Backwards = 1 };

/// A list whose rows hold several things side by side, the grids; in one that scrolls sideways they stand above each other.
///
///     m_table = CCMultiColTableView::create(this, m_infoList->getContentSize());
///     m_table->setMultiColTableViewDelegate(this);
///     m_infoList->addChild(m_table);
class CCMultiColTableView : public engine::TableView, public engine::TableViewDataSource, public engine::TableViewDelegate {
public:
    static CCMultiColTableView* create(CCMultiColTableViewDataSource* source, engine::Size viewSize,
                                       engine::Node* container = nullptr);
    CCMultiColTableView();

    /// Does not keep the source alive.
    void setMultiTableViewDataSource(CCMultiColTableViewDataSource* source);
    void onTouchEnded(engine::Touch* touch) override;

    // Nothing in the game calls these.
    CCMultiColTableViewDataSource* getMultiTableViewDataSource() const { return m_multiDataSource; }
    /// Does not keep the delegate alive.
    void setMultiColTableViewDelegate(CCMultiColTableViewDelegate* delegate) { m_multiDelegate = delegate; }
    CCMultiColTableViewDelegate* getMultiColTableViewDelegate() const { return m_multiDelegate; }
    /// Shows with the next `reloadData`.
    void setHorizontalFillOrder(CCTableViewHorizontalFillOrder order) { m_horizontalFillOrder = order; }
    CCTableViewHorizontalFillOrder getHorizontalFillOrder() const { return m_horizontalFillOrder; }
    /// Returns null: grids are made anew, only their rows are used again.
    engine::TableViewCell* dequeueGrid() { return nullptr; }

private:
    ssize_t numberOfCellsInTableView(engine::TableView* table) override;
    engine::Size cellSizeForTable(engine::TableView* table) override;
    engine::TableViewCell* tableCellAtIndex(engine::TableView* table, ssize_t index) override;
    void tableCellTouched(engine::TableView* table, engine::TableViewCell* row) override;
    void tableCellWillRecycle(engine::TableView* table, engine::TableViewCell* row) override;
    void scrollViewDidScroll(engine::ScrollView* view) override;

    engine::Vec2 placeInRow(ssize_t column, int offset);

    engine::Weak<CCMultiColTableViewDataSource> m_multiDataSource;
    engine::Weak<CCMultiColTableViewDelegate> m_multiDelegate;
    CCTableViewHorizontalFillOrder m_horizontalFillOrder = CCTableViewHorizontalFillOrder::Forwards;
    CCSafeObject<engine::Touch> m_lastTouch;
};
