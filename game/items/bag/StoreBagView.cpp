/*
 * Keeps the bag's page: which items it shows, which one is selected, and the effect of a use.
 * `refreashData` builds the whole list anew from the tools and puts the details right below the
 * row of the selected item; `rowOf` allows for that extra row. One event plays the effect over the
 * used slot, another asks for a refill. While an effect plays such a refill is dropped, because
 * `finishEffect` fills the bag anyway.
 */
#include "game/items/bag/StoreBagView.h"

#include "engine/draw/Sprite.h"
#include "engine/scene/Actions.h"
#include "game/common/texts/Names.h"
#include "game/items/bag/StoreBagCell.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/NamedSteps.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

constexpr size_t columns = StoreBagCell::columns, fewestRows = 10;

/// An item swells and comes to rest again; the last of its kind vanishes.
TimedAction* useMovement(bool wasLast) {
    using namespace actions;
    // Both movements take one second: 0.5 + 0.5 here, and 0.35 + 0.15 + 0.5 for the last of its
    // kind, which shrinks and fades at the same time.
    if (!wasLast) return sequence({scaleTo(0.5f, 1.5f), scaleTo(0.5f, 1)});
    auto* vanish = parallel({sequence({scaleTo(0.15f, 1.5f), scaleTo(0.35f, 0)}), fadeOut(0.5f)});
    return sequence({scaleTo(0.35f, 1.5f), scaleTo(0.15f, 1.2f), vanish});
}

}  // namespace

bool StoreBagView::init(Size room) {
    if (!setLayout("StoreBagView", room)) return false;
    m_list = ListView::create(m_infoList);
    observeEvent("msg_refreash_tool_data", &StoreBagView::playUseEffect);
    // The list waits for a frame: when the count fell through a use, the effect of that needs the slot that is still there.
    observeEvent("msg.tool.change", [this] { scheduleOnce(&StoreBagView::refreshUnlessPlaying, 0); });
    GuideController::share()->guideFirstbox();
    return true;
}

void StoreBagView::toggle(int itemId) {
    playSoundEffect("currency");
    // The last pushed id has to change as well: `generateData` falls back on it, and would select
    // an item again right after the player has deselected it.
    m_selectedId = tools().m_lastPushToolId = itemId == m_selectedId ? 0 : itemId;
    // This must come before the reveal, since the refill in it sets `m_detailsRow`.
    finishEffect();
    if (m_selectedId == 0) return;
    m_list->reveal(m_detailsRow);
    tellGuide("GD_first");
}

Node* StoreBagView::getGuideNode(std::string_view key) {
    // At its own steps the tutorial wants the first box, and else the item that renames the lord.
    auto wantedAt = [](std::string_view step) {
        return GuideController::share()->getCurGuideID() == step ? ItemId::FirstBox : ItemId::Rename;
    };
    if (key == "GD_first") {
        int wanted = wantedAt(Step::FirstBox);
        // The row is brought into sight first, because `slotOf` gives null for one that is out of
        // sight.
        m_list->reveal(rowOf(wanted));
        auto* slot = slotOf(wanted);
        return slot ? slot->frame.get() : nullptr;
    }
    auto* details = m_list->rowAt<StoreBagDetails>(m_detailsRow);
    return key == "GD_use" && details && m_selectedId == wantedAt(Step::OpenFirstBox) ? details->getUseButton() : nullptr;
}

void StoreBagView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_infoList)); }

void StoreBagView::onExit() { tools().m_newGoods.clear(); }

void StoreBagView::generateData() {
    std::vector<std::pair<int, int>> held;  // the order, then the id
    for (int id : tools().m_allPageTools)   // an `isShow` of 1 hides an item
        if (auto& item = toolOf(id); item.getCNT() > 0 && item.isShow != 1) held.emplace_back(item.orderNum, id);
    // Pairs compare by the order and then by the id, so items of equal order keep a fixed
    // sequence: (3, 20) stands before (3, 35).
    std::ranges::sort(held);
    m_shownIds.clear();
    for (auto [order, id] : held) m_shownIds.push_back(id);

    // The item that has come last is selected, unless the player looks at another.
    auto isShown = [this](int id) { return std::ranges::count(m_shownIds, id) > 0; };
    int latest = tools().m_lastPushToolId;
    // An item whose count fell to 0 is no longer shown and so loses the selection here.
    if (!isShown(m_selectedId)) m_selectedId = isShown(latest) ? latest : 0;
}

void StoreBagView::refreashData() {
    generateData();
    ListRows rows;
    m_detailsRow = -1;
    // Empty slots fill the page up to ten rows: 5 items still give 10 rows of slots, while 41
    // items give 11.
    for (size_t first = 0; first < std::max(m_shownIds.size(), fewestRows * columns); first += columns) {
        StoreBagCell::Ids ids{};
        for (size_t i = first; i < std::min(first + columns, m_shownIds.size()); ++i) ids[i - first] = m_shownIds[i];
        rows.add<StoreBagCell>(ids, m_selectedId, this);
        auto selected = std::ranges::find(ids, m_selectedId);
        // With nothing selected the id is 0, which would match the empty slots in `ids`; hence the
        // check before the details are added.
        if (m_selectedId == 0 || selected == ids.end()) continue;
        m_detailsRow = int(rows.size());
        rows.add<StoreBagDetails>(m_selectedId, int(selected - ids.begin()));
    }
    m_list->show(std::move(rows));
}

void StoreBagView::refreshUnlessPlaying(float) {
    if (!m_effect) refreashData();
}

int StoreBagView::rowOf(int itemId) const {
    auto found = std::ranges::find(m_shownIds, itemId);
    if (found == m_shownIds.end()) return -1;
    int row = int(size_t(found - m_shownIds.begin()) / columns);
    // The details push the rows below them down by one. If they are row 2, the item at index 5
    // stays in row 1, but the one at index 9 moves from row 2 to row 3.
    return m_detailsRow >= 0 && row >= m_detailsRow ? row + 1 : row;
}

BagSlot* StoreBagView::slotOf(int itemId) const {
    auto* row = m_list->rowAt<StoreBagCell>(rowOf(itemId));
    return row ? row->slotOf(itemId) : nullptr;
}

void StoreBagView::playUseEffect(Value* itemId) {
    auto* slot = itemId ? slotOf(itemId->integer()) : nullptr;
    if (!slot) return finishEffect();
    if (m_effect) m_effect->removeFromParent();
    m_effect = Node::create();
    // The effect hangs in the list's node and not in the slot, so the picture's place is converted
    // by way of world coordinates.
    m_effect->setPosition(m_infoList->toNode(slot->picture->toWorld({})));
    m_infoList->addChild(m_effect);
    // The moving icon takes the picture's place; the refill in `finishEffect` shows the picture
    // again.
    slot->picture->setVisible(false);

    auto* icon = Node::create();
    auto* picture = showIcon(icon, CCCommonUtils::getIcon(itemId->text()), 120);
    auto* sparks = Node::create();
    sparks->setScale(1.5f);
    showSparks(sparks, {"MallBagUse_1", "MallBagUse_2", "MallBagUse_3"});
    m_effect->addChild(sparks);
    m_effect->addChild(icon);
    icon->setScale(picture->getScaleX());  // so that the picture's own scale counts from 1
    picture->setScale(1);
    bool wasLast = toolOf(slot->itemId).getCNT() < 1;
    picture->runAction(actions::sequence({useMovement(wasLast), actions::call([this] { finishEffect(); })}));
}

void StoreBagView::finishEffect() {
    // `m_effect` is emptied at once, so that later refills are no longer held back. With no effect
    // playing, this is just a refill.
    if (auto effect = std::exchange(m_effect, nullptr)) effect->removeFromParent();
    refreashData();
}
