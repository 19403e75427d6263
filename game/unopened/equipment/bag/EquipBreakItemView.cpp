/*
 * Turns a text of items and counts into a popup with one row for each item and a line that tells
 * the sum of all counts. The text is read once, in init, which collects the rows first and hands
 * them over when the list has been made and given its board. Nothing is refreshed afterwards.
 */
#include "game/unopened/equipment/bag/EquipBreakItemView.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Rows.h"
#include "game/common/texts/Names.h"
#include "game/equipment/EquipmentLook.h"
#include "game/texts/items/Equipment.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"

using namespace engine;

namespace {

class EquipMateCell : public ListRow {
public:
    EquipMateCell() { setLayout("EquipMateCell"); }
    void setData(int itemId, int64_t count) {
        showInFrame(m_picNode, itemId, 70);
        m_nameLabel->setString(CCCommonUtils::getNameById(std::to_string(itemId)));
        m_levelLabel->setString(changeText(count));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_picNode, m_nameLabel, m_levelLabel)); }

    CCSafeObject<Node> m_picNode;
    CCSafeObject<Label> m_nameLabel, m_levelLabel;
};

}  // namespace

bool EquipBreakItemView::init(std::string_view items) {
    if (!setLayout("EquipBreakItemView")) return false;
    ListRows rows;
    int64_t sum = 0;
    // Semicolons part the items, and a bar parts an item from its count: "201010|2;201040|1" makes
    // two rows, and the sum ends at 3.
    for (auto& [itemId, count] : rowsIn<int, int64_t>(items, ";|")) {
        rows.add<EquipMateCell>(itemId, count);
        sum += count;
    }
    // The message counts single materials, not rows, hence the 64-bit sum.
    m_msg2Label->setString(textFor(Text::materialsReceived, CC_CMDITOA(sum)));
    auto* list = ListView::create(m_infoList);
    list->setBoard(m_touchNode);
    list->show(std::move(rows));
    closeOnTapOutside(m_touchNode);
    return true;
}

void EquipBreakItemView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_msg2Label, m_infoList));
    layout.handler("onClickOKBtn", this, &EquipBreakItemView::onClickOKBtn);
}
