#pragma once

#include "engine/widgets/ScrollView.h"
#include "game/base/CCSafeObject.h"

/// A list of rows of equal height that comes to rest with one row on its centre line.
///
/// Row i stands at height i · row height in the container: row 0 is the lowest. A short swipe goes one row on, a quick one
/// glides first.
class ScrollTableView : public engine::ScrollView {
public:
    static ScrollTableView* create(engine::Size viewSize, int rowHeight, int rowCount);

    /// Moves the next row from below onto the centre line when the content goes towards the top, else that from above.
    void moveOneCell(bool towardsTop);
    /// Puts a row onto the centre line at once.
    void showRow(int row);
    /// Whether neither a finger nor a movement is under way.
    bool isIdle() const { return m_isIdle; }

    /// Where touches may start. Without it the list takes none.
    CCSafeObject<engine::Node> touchArea;
    /// A tap outside of it brings the row that was tapped onto the centre line.
    CCSafeObject<engine::Node> centreArea;
    /// Lies on the centre line, on the screen.
    engine::Vec2 arcCentre;

    /// Puts the content there, and then its nearest row on the centre line.
    void setContentOffset(engine::Vec2 offset, bool animated = false) override;
    engine::Vec2 minContainerOffset() const override { return offsetOfRow(m_rowCount - 1); }
    engine::Vec2 maxContainerOffset() const override { return offsetOfRow(0); }

    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;

    // Nothing in the game calls these.
    int getSelectedRow() const { return m_selectedRow; }

protected:
    void onReleased(engine::Vec2 speed) override;

private:
    engine::Vec2 offsetOfRow(int row) const;
    int rowAt(float aboveCentre) const;
    int nearestRow() const { return rowAt(0); }
    int touchedRow() const;
    void restOn(int row);
    void snap(float seconds);
    void swiped();
    void glide(float seconds);
    void settle();
    void stopMotion();

    int m_rowHeight = 0, m_rowCount = 0;
    int m_selectedRow = 0;
    bool m_isIdle = true;

    enum class Touched { Nothing, Tapped, Dragged };
    CCSafeObject<engine::Touch> m_finger;  // the last one taken
    int64_t m_fingerTime = INT64_MIN / 2;  // when it landed
    Touched m_touched = Touched::Nothing;
    bool m_startsOutside = false;  // of the centre area

    int m_swing = 0;  // what is left of a quick swipe, in points
    float m_snapFrom = 0, m_snapTime = 0;
};
