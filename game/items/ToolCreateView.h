#pragma once

#include "engine/draw/Label.h"
#include "game/items/workshop/MaterialWorkshop.h"
#include "game/ui/popups/ArcPopupBaseView.h"

#include <array>

/// The material workshop: the player drags a recipe from the ring into its middle, where it is made, or to the places below,
/// where it waits.
class ToolCreateView : public ArcPopupBaseView {
public:
    /// Null when the player has no workshop.
    static ToolCreateView* create() { return engine::makeInitialised<ToolCreateView>(); }
    bool init();

    /// Whether its opening animation is over.
    bool hasOpened() const { return m_phase == Phase::Open; }
    void goBack() override { close(m_returnToOrigin); }

private:
    enum class Phase { Opening, Open, Closing };
    struct Place {
        CCSafeObject<engine::Node> frame, icon, cancelButton;
    };
    static constexpr int noRecipe = -1;

    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchMoved(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;

    void showWork();
    void showTime();
    void onSecond();
    void offerMaterial(int itemId, std::function<void()> returnToOrigin);
    void setViewByMate(int itemId);
    void setViewByEquip(engine::Dictionary& need);

    void pickUp(int recipe);
    void showPreview(bool isOver);
    void putBack();
    bool isDropTarget(engine::Vec2 place) const;
    void make(int itemId);
    void tapAt(engine::Vec2 place);
    void offerFinish();
    void offerPlace();
    void onBoxBtnClick();
    void close(std::function<void()> afterwards);

    template <int Number>
    void onCancelBtnClick();

    int m_workshopKey = 0;
    std::vector<int> m_recipes;
    int m_dragged = noRecipe;
    bool m_isOverTarget = false;
    Phase m_phase = Phase::Opening;
    std::function<void()> m_returnToOrigin;  // opens the screen that lacked a material; empty for none

    Sheets m_sheets{Sheet::common(11)};
    std::array<CCSafeObject<engine::Node>, 12> m_toolNodes;
    std::array<Place, MaterialWorkshop::waitingPlaces> m_places;
    CCSafeObject<engine::Node> m_touchNode, m_makeNode, m_make2Node, m_queueNode, m_curIconNode, m_spdIcon;
    CCSafeObject<engine::Node> m_tipNode, m_flyNode, m_boxBtn, m_buyTouchNode;
    CCSafeObject<engine::Label> m_lastTime, m_tipName, m_tipTime;
};
