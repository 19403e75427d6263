/*
 * Builds the two kinds of row in the bag's list: four slots side by side, and the description of
 * the selected item with its use button. A tap on a slot goes to the bag's `toggle`, which decides
 * the selection; the row only learns of it through `setData`. A tap on the use button starts a
 * `BagItemUse` for the item described.
 */
#include "game/items/bag/StoreBagCell.h"

#include "game/base/LocalController.h"
#include "game/chat/ChatController.h"
#include "game/events/exchange/ActivityExcNewView.h"
#include "game/items/bag/BagItemUse.h"
#include "game/items/bag/StoreBagView.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/texts/items/Bag.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/pictures/ItemIcons.h"

using namespace engine;

namespace {

/// The mark on what has come since the player last left the bag.
class StoreBagEffect : public CCAniNode {
public:
    StoreBagEffect() { setLayout("StoreBagEffect"); }
};

void fill(BagSlot& slot, int itemId) {
    slot.itemId = itemId;
    slot.whole->setVisible(itemId != 0);
    // The bag's use effect hides the picture of a slot, so each filling shows it again. The old
    // children go too, or icons and marks would pile up.
    slot.picture->setVisible(true);
    slot.picture->removeAllChildren();
    slot.newMark->removeAllChildren();
    if (itemId == 0) return;
    CCCommonUtils::createGoodsIcon(itemId, slot.picture, {127, 127}, slot.count);
    if (std::ranges::count(tools().m_newGoods, itemId) > 0) slot.newMark->addChild(make<StoreBagEffect>());
}

/// The text key of the button that uses an item; null for one without a button.
const char* useTitleOf(const ToolInfo& item) {
    if (item.itemId == ItemId::Horn && !chat().getIsNoticeOpen()) return nullptr;
    auto activity = item.getActId();
    // A token with an activity is decided here alone: its use flags no longer count, and it has a
    // button only while the activity trades.
    if (!activity.empty() && item.type == ToolType::Token) return isTrading(activity) ? Text::exchangeItem : nullptr;
    // What gets this far needs an activity, or a 1 in `use` or `useall`.
    if (activity.empty() && item.use != 1 && item.useall != 1) return nullptr;
    return item.type == ToolType::Piece ? Text::combineItems : Text::useItem;
}

}  // namespace

StoreBagCell::StoreBagCell() {
    setLayout("StoreBagCell");
    // The handler reads the slot's id at the time of the tap, so it stays right when the row is
    // filled with other items.
    for (auto& slot : m_slots) onTap(slot.frame, [this, &slot] { m_bag->toggle(slot.itemId); });
}

void StoreBagCell::setData(const Ids& ids, int selectedId, StoreBagView* bag) {
    m_bag = bag;
    for (size_t i = 0; i < columns; ++i) fill(m_slots[i], ids[i]);
    // An id of 0 must not reach `slotOf`: it would match the first empty slot, and the mark would
    // stand there.
    auto* selected = selectedId == 0 ? nullptr : slotOf(selectedId);
    m_selectSpr->setVisible(selected);
    if (selected) m_selectSpr->setPosition(selected->whole->getPosition());
}

BagSlot* StoreBagCell::slotOf(int itemId) {
    auto found = std::ranges::find(m_slots, itemId, &BagSlot::itemId);
    return found == m_slots.end() ? nullptr : &*found;
}

void StoreBagCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_selectSpr));
    // The layout counts its nodes from 1, so the slot at index 0 gets `m_itemNode1`.
    for (int number = 1; auto& slot : m_slots) {
        auto suffix = std::to_string(number++);
        layout.member("m_itemNode" + suffix, slot.whole);
        layout.member("m_picBG" + suffix, slot.frame);
        layout.member("m_picNode" + suffix, slot.picture);
        layout.member("m_newNode" + suffix, slot.newMark);
        layout.member("m_numLabel" + suffix, slot.count);
    }
}

void StoreBagDetails::setData(int itemId, int column) {
    constexpr float textHeight = 120, textBesideButton = 380, textAlone = 560;
    m_itemId = itemId;
    auto& item = toolOf(itemId);
    auto* title = useTitleOf(item);
    // Points the arrow at the middle of the item's column: on a width of 640, column 2 gives 640 *
    // 2.5 / 4 = 400.
    m_arrowSpr->setPositionX(getContentSize().width * (float(column) + 0.5f) / StoreBagCell::columns);
    m_nameLabel->setString(item.getName());
    m_desLabel->setString(item.getDescription());
    m_desLabel->setDimensions({title ? textBesideButton : textAlone, textHeight});
    m_useBtn->setVisible(title);
    if (title) m_useBtn->setTitle(textFor(title));
}

void StoreBagDetails::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_arrowSpr, m_nameLabel, m_desLabel, m_useBtn));
    layout.handler("onClickUseBtnClick", this, &StoreBagDetails::onClickUseBtnClick);
}

void StoreBagDetails::onClickUseBtnClick() { make<BagItemUse>(m_itemId, m_useBtn.get())->begin(); }
