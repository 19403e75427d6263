#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

/// The chance of one colour: a diamond that fills with it from below.
class EquipColorCell : public CCAniNode {
public:
    static EquipColorCell* create(int quality) { return engine::makeInitialised<EquipColorCell>(quality); }
    bool init(int quality);
    void setOdds(float percent);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_filling;
    CCSafeObject<engine::Node> m_emptyNode, m_barNode;
    CCSafeObject<engine::Label> m_numLabel;
};
