#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

#include <vector>

class ListView;
struct BagSlot;

/// The player's items, four to a row: a page of `StoreView`. The selected one is described below its row.
class StoreBagView : public CCAniNode {
public:
    static StoreBagView* create(engine::Size room) { return engine::makeInitialised<StoreBagView>(room); }
    bool init(engine::Size room);

    /// Selects an item, or nothing when it is the selected one.
    void toggle(int itemId);
    /// Finds a node for the tutorial: "GD_first" is the slot of the item that it wants used, and "GD_use" its button.
    engine::Node* getGuideNode(std::string_view key);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override { finishEffect(); }
    void onExit() override;

    /// Finds what the bag shows, in its order, and which item is selected.
    void generateData();
    /// Fills the bag anew.
    void refreashData();
    void refreshUnlessPlaying(float);
    /// Where an item stands in the list; -1 for one that is not in the bag.
    int rowOf(int itemId) const;
    /// The place of an item; null while that is out of sight.
    BagSlot* slotOf(int itemId) const;

    void playUseEffect(engine::Value* itemId);
    /// Ends the effect, and fills the bag.
    void finishEffect();

    std::vector<int> m_shownIds;
    int m_selectedId = 0;
    int m_detailsRow = -1;
    CCSafeObject<engine::Node> m_infoList, m_effect;
    engine::Weak<ListView> m_list;
};
