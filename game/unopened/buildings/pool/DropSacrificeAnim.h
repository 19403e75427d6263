#pragma once

#include "engine/draw/Sprite.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

#include <vector>

/// What a prayer at the fountain has brought drops out of it and flies to the player's store. It leaves when it is over.
class DropSacrificeAnim : public CCAniNode {
public:
    enum Type : int { Wood = 0, Stone = 1, Iron = 2, Food = 3, Silver = 4 };

    /// The multiplier is 1, 2, 5 or 10: the more, the more pieces.
    static DropSacrificeAnim* create(int type, int multiplier) {
        return engine::makeInitialised<DropSacrificeAnim>(type, multiplier);
    }
    bool init(int type, int multiplier);

    // Nothing in the game calls these.
    const std::vector<CCSafeObject<engine::Sprite>>& getItems() const { return m_items; }

protected:
    void onEnter() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void addItem(engine::Node* place);
    void onDropEnd();
    void flyToStore(engine::Node* store);
    void leave(float) { removeFromParent(); }

    int m_type = Wood;
    int m_multiplier = 1;
    std::vector<CCSafeObject<engine::Sprite>> m_items;
};
