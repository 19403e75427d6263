#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/legacy/buildings/BuildingGround.h"
#include "game/ui/layout/CCAniNode.h"

/// The bubble over a `BuildingNode`: the time that its work still takes, a button that ends it for free, or one that collects.
/// By itself it knows only the work on the building and a full store.
class BuildingBubble : public CCAniNode {
public:
    BuildingBubble(const BuildingGround& ground, int buildKey) : m_ground(ground), m_buildKey(buildKey) {}

    /// Whether it shows a button.
    bool isCanClick() const;
    /// Presses that button.
    void ClickState();
    void autoClickRecBtn() { onRecBtnClick(); }
    /// Finds a button for the tutorial: "cd", "troop" or "collect"; null while that is not shown.
    engine::Node* getGuideNode(std::string_view name) const;
    /// Whether a finger that began on it is still down.
    bool isTouched() const { return m_isTouched; }
    void hideHelp();

    virtual void onShowRecState() {}
    virtual void onCheckAllianceHelp() {}

protected:
    /// Loads the layout; the buttons of a low building stand lower.
    bool setUp(bool isLow);
    void showBuildingWork();
    /// Shows the time from now on.
    void start();
    /// Shakes a button, and no other.
    void onPlayCanRec(engine::Node* button);
    void offerOutput();
    void onGetBtnClick();

    virtual void onEnterFrame();
    virtual void onTimeOver() {}
    virtual void onRecBtnClick() {}
    virtual void onHelpBtnClick() {}

    int type() const { return FunBuildController::typeOfKey(m_buildKey); }
    bool isBuildingWork() const { return m_queueType == m_ground.workQueueType(); }
    /// The queue whose time it shows; null for none.
    QueueInfo* queue() const { return QueueController::findQueue(m_qid); }

    const BuildingGround& m_ground;
    const int m_buildKey;
    int m_queueType = -1;
    std::optional<int> m_qid;
    bool m_isTouched = false;
    CCSafeObject<engine::Node> m_upNode, m_msgNode, m_iconNode, m_freeNode, m_helpNode, m_helpIconNode, m_recNode, m_recIcon,
        m_getNode;
    CCSafeObject<engine::Label> m_msgLabel;
    CCSafeObject<engine::ControlButton> m_getBtn;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void tick() { onEnterFrame(); }
    void onCheckTime(int key);
    void showTime(QueueInfo& queue);
    void offerFreeEnd();
    void onFreeBtnClick();

    Sheets m_sheets{buildingSheet, Sheet::common(7), Sheet::common(208)};
    bool m_checkFull = true;
    CCSafeObject<engine::ProgressBar> m_bar, m_bar2;
    CCSafeObject<engine::Node> m_freeTouchNode, m_getIconNode, m_freeBtn, m_recBtn;
    CCSafeObject<engine::Label> m_timeLabel;
};
