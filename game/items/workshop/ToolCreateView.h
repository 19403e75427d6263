#pragma once

#include "game/items/workshop/MaterialWorkshop.h"
#include "game/items/workshop/RecipeRingView.h"

/// The material workshop: the player drags a recipe from the ring into its middle, where it is made, or to the places below,
/// where it waits.
class ToolCreateView : public RecipeRingView {
public:
    /// Null when the player has no workshop.
    static ToolCreateView* create() { return engine::makeInitialised<ToolCreateView>(); }
    bool init();

    void goBack() override { close(m_returnToOrigin); }

private:
    struct Place {
        CCSafeObject<engine::Node> frame, icon, cancelButton;
    };

    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void showWork() override;
    bool isDropTarget(engine::Vec2 place) const override;
    bool takesMore() const override;
    void previewWaiting(int itemId) override;
    void tapAt(engine::Vec2 place) override;

    void offerMaterial(int itemId, std::function<void()> returnToOrigin);
    void setViewByMate(int itemId);
    void setViewByEquip(engine::Dictionary& need);
    void offerPlace();
    void onBoxBtnClick();

    template <int Number>
    void onCancelBtnClick();

    std::function<void()> m_returnToOrigin;  // opens the screen that lacked a material; empty for none

    std::array<Place, MaterialWorkshop::waitingPlaces> m_places;
    CCSafeObject<engine::Node> m_queueNode, m_boxBtn, m_buyTouchNode;
};
