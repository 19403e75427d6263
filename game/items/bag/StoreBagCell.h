#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/ui/lists/ListRows.h"

#include <array>

class StoreBagView;

/// The place of one item in the bag.
struct BagSlot {
    int itemId = 0;  // 0 while it is empty
    CCSafeObject<engine::Node> whole, frame, picture, newMark;
    CCSafeObject<engine::Label> count;
};

/// A row of the bag's slots.
class StoreBagCell : public ListRow {
public:
    static constexpr size_t columns = 4;
    using Ids = std::array<int, columns>;

    StoreBagCell();
    void setData(const Ids& ids, int selectedId, StoreBagView* bag);
    /// Null when the item is not in this row.
    BagSlot* slotOf(int itemId);

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    StoreBagView* m_bag = nullptr;
    std::array<BagSlot, columns> m_slots;
    CCSafeObject<engine::Node> m_selectSpr;
};

/// What the bag says of the selected item, with the button that uses it.
class StoreBagDetails : public ListRow {
public:
    StoreBagDetails() { setLayout("StoreBagDetails"); }
    void setData(int itemId, int column);
    engine::Node* getUseButton() const { return m_useBtn; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onClickUseBtnClick();

    int m_itemId = 0;
    CCSafeObject<engine::Node> m_arrowSpr;
    CCSafeObject<engine::Label> m_nameLabel, m_desLabel;
    CCSafeObject<engine::ControlButton> m_useBtn;
};
