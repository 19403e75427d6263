/*
 * Declares a screen of villages that remembers which cards are folded and offers to collect from
 * all at once.
 */
#pragma once

#include "game/castle/popups/RoomBase.h"
#include "game/ui/lists/ListView.h"

#include <set>

/// All of the player's villages, each on a card that he can fold.
class VillagePopView : public RoomBase {
public:
    static VillagePopView* create() { return engine::makeInitialised<VillagePopView>(); }
    bool init();

    // Whatever name is asked for, the answer is the button for collecting from all.
    engine::Node* getGuideNode(std::string_view) const { return m_collectAll; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showCount();
    void showVillages();
    void toggleFolding(int row);
    void onHelpClick();
    void onCollectAllClick();

    // Holds places in the list, not tiles; empty at first, so the cards begin unfolded.
    std::set<int> m_foldedRows;
    Sheets m_sheets{Sheet::newUI(5)};
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Label> m_count, m_bonus;
    CCSafeObject<engine::Node> m_listPlace;
    CCSafeObject<engine::ControlButton> m_collectAll;
};
