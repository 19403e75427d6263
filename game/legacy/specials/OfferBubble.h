#pragma once

#include "engine/input/Touch.h"
#include "game/base/CCSafeObject.h"
#include "game/legacy/buildings/BuildingGround.h"
#include "game/ui/layout/CCAniNode.h"

/// The bubble in which a special building offers something. It is hidden whenever it has been filled.
class OfferBubble : public CCAniNode {
public:
    OfferBubble();

    void showIcon(std::string_view picture, float scale = 1);
    /// Shows a moving figure in the bubble's stead; where its files are missing, the bubble stays.
    void showFigure(std::string_view name);
    bool isHitBy(const engine::Touch* touch) const;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void fill(engine::Node* content, engine::Vec2 place, bool withBoard);

    Sheets m_sheets{buildingSheet};
    CCSafeObject<engine::Node> m_board, m_content, m_touchNode;
};
