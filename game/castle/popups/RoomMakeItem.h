/*
 * Declares a grid cell, which keeps the recipe it shows and builds its new mark from that, and a
 * popup with an item's details, which the cell opens by item id.
 */
#pragma once

#include "engine/widgets/ImageView.h"
#include "engine/widgets/Label.h"
#include "game/castle/WorkshopRecipes.h"
#include "game/common/NewMark.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/popups/PopupBaseView.h"

/// One item in the grid of what a building can make.
class RoomMakeItem : public ListRow {
public:
    RoomMakeItem() { setLayout("roomMakeItem.csb"); }
    void setData(const _MAKE_LEVEL_INFO& recipe, int chosenIndex);
    void onTapped() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showMarks(bool isChosen);
    void onInfoClick();
    bool isQuestTarget() const;
    // Built from the item id at each call, so it is right only after setData has filled m_recipe.
    NewMark newMark() const { return {m_recipe.itemId, "tool"}; }

    // A copy, so the cell does not depend on the list it was filled from.
    _MAKE_LEVEL_INFO m_recipe;
    CCSafeObject<engine::ImageView> m_frame, m_icon;
    CCSafeObject<engine::Node> m_selection, m_newMark, m_levelPlace, m_handPlace;
    CCSafeObject<engine::Label> m_name, m_count;
};

/// An item's picture, name and description. A tap beside it closes it.
class toolInfoPopUp : public PopupBaseView {
public:
    static toolInfoPopUp* create(int itemId) { return engine::makeInitialised<toolInfoPopUp>(itemId); }
    bool init(int itemId);

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    CCSafeObject<engine::Node> m_panel, m_icon;
    CCSafeObject<engine::Label> m_name, m_description;
};
