#pragma once

#include "engine/scene/Node.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/sheets/Sheets.h"

#include <string>

/// The picture of an item with its count. While a finger rests on it, a bubble explains the item.
class GoodItemCell : public engine::Node {
public:
    /// Null when the layout is missing.
    static GoodItemCell* create(const std::string& itemId, int count);

    /// Sets whether the item's name stands below; it does not at first.
    void setTextName(bool show);
    /// Sets where the bubble stands: with anything but 0 at the parent's origin, instead of beside the cell.
    void setTouchTypePos(int value) { m_touchTypePos = value; }
    /// Where the bubble stands in the cell's parent.
    engine::Vec2 GetPosByTouchType() const;

private:
    bool init(const std::string& itemId, int count);
    void addIcon(engine::Node* holder, float size);
    engine::Node* showTip() const;

    std::string m_itemId;
    int m_touchTypePos = 0;
    Sheets m_sheets{Sheet::newUI(5), Sheet::newUI(7), Sheet::common(2)};
    CCSafeObject<engine::Node> m_root;
};
