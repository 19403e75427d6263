#pragma once

#include "game/base/CCSafeObject.h"
#include "game/equipment/EquipmentScreen.h"

class ListView;

/// What can be forged for a place of the body.
class EquipmentListView : public EquipmentScreen {
public:
    static EquipmentListView* create(int site) { return engine::makeInitialised<EquipmentListView>(site); }
    bool init(int site);
    /// Finds a node for the tutorial: "FR2_1" is the button of the recipe that it has the player forge.
    engine::Node* getGuideNode(std::string_view name) const;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override { showShortcut(ToBag); }
    void showRecipes();

    int m_site = 0;
    std::vector<int> m_recipes;
    engine::Weak<ListView> m_list;
    CCSafeObject<engine::Node> m_infoList;
};
