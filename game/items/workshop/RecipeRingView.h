#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/ArcPopupBaseView.h"

/// Base of the views in which the player drags a recipe from a ring into its middle, where the material workshop makes it.
class RecipeRingView : public ArcPopupBaseView {
public:
    /// Whether the view's opening animation is over.
    bool hasOpened() const { return m_phase == Phase::Open; }
    void goBack() override;

protected:
    RecipeRingView();
    /// The layout includes "RecipeRing", and has the timelines "FadeIn" and "FadeOut".
    bool setUp(std::string_view layout);
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;

    virtual void showWork();
    virtual bool isDropTarget(engine::Vec2 place) const = 0;
    virtual bool takesMore() const = 0;
    /// Shows where a recipe would wait that hovers over the target while another is being made.
    virtual void previewWaiting(int itemId) {}
    /// Hears of a touch that has ended and dragged nothing.
    virtual void tapAt(engine::Vec2 place) = 0;

    static engine::Sprite* showItem(engine::Node* holder, int itemId, float size);
    void offerFinish();

    const int m_workshopKey;  // 0 without one
    /// `m_makeNode` frames the item in the making; `m_make2Node` is the wider place around it, to drop a recipe on.
    CCSafeObject<engine::Node> m_touchNode, m_makeNode, m_make2Node;

private:
    enum class Phase { Opening, Open, Closing };
    static constexpr int noRecipe = -1;

    void onExit() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchMoved(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;
    void onTouchCancelled(engine::Touch*) override { putBack(); }

    void showTime();
    void onSecond();
    void pickUp(int recipe);
    void showPreview(bool isOver);
    void putBack();
    void make(int itemId);

    std::vector<int> m_recipes;
    int m_dragged = noRecipe;
    bool m_isOverTarget = false;
    Phase m_phase = Phase::Opening;

    Sheets m_sheets{Sheet::common(11)};
    std::array<CCSafeObject<engine::Node>, 12> m_toolNodes;
    CCSafeObject<engine::Node> m_curIconNode, m_spdIcon, m_tipNode, m_flyNode;
    CCSafeObject<engine::Label> m_lastTime, m_tipName, m_tipTime;  // the first tells what is left
};
