/*
 * Keeps one found monster as a march target next to the widgets that describe it. A caller creates
 * the popup for the first find and passes later ones to refreshInfo.
 */
#pragma once

#include "engine/widgets/Label.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/world/marches/MarchTarget.h"

/// A monster that the player has found by shaking his device.
class QoShakeLayer : public PopupBaseView {
public:
    static QoShakeLayer* create(int tileIndex, int monsterId) {
        return engine::makeInitialised<QoShakeLayer>(tileIndex, monsterId);
    }
    bool init(int tileIndex, int monsterId);

    /// Lets the next monster slide in.
    void refreshInfo(int tileIndex, int monsterId);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void initLayerInfo(int tileIndex, int monsterId);
    void shakePhone();

    void onGotoPoint();
    void showOnMap();

    // Replaced by initLayerInfo on each refresh, so a tap acts on the monster shown last.
    MarchTarget m_find;
    Sheets m_sheets{Sheet::common(200), Sheet::common(206)};
    CCSafeObject<engine::Label> m_subTitleLb, m_infoLb, m_disLb, m_pointLb;
    CCSafeObject<engine::Node> m_shakeSp, m_toushSp, m_picNode, m_touchNode;
};
