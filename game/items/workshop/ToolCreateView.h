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

    void offerMaterial(int itemId);
    void offerPlace();
    void onBoxBtnClick();

    template <int Number>
    void onCancelBtnClick();

    std::array<Place, MaterialWorkshop::waitingPlaces> m_places;
    CCSafeObject<engine::Node> m_queueNode, m_boxBtn, m_buyTouchNode;
};
