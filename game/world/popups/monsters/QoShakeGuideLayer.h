#pragma once

#include "engine/input/Touch.h"
#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

/// A banner that invites the player to shake his device to find monsters. It shows for some seconds once its picture has come.
class QoShakeGuideLayer : public CCAniNode {
public:
    static QoShakeGuideLayer* create() { return engine::makeInitialised<QoShakeGuideLayer>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void fetchPicture();
    void listenToTouches();
    bool takes(const engine::Touch* touch) const;

    /// Whether the picture has come.
    bool isPicBack() const { return m_head->getChildrenCount() > 0; }
    void monitorPic(float);
    void onGameTick(float);
    void removeOneself(float = 0) { removeFromParent(); }

    double m_startTime = 0;  // map's clock
    Sheets m_sheets{Sheet::common(206)};
    CCSafeObject<engine::Node> m_head, m_bgNode, m_touchNode, m_strip;
    CCSafeObject<engine::Label> m_hintText;
};
