#pragma once

#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

/// A reward's picture with its amount. An item explains itself while a finger is on it.
class BattleCellInfo : public CCAniNode {
public:
    /// Without a layout it has that of a stage's rewards.
    static BattleCellInfo* create(const engine::Dictionary* reward, std::string_view layout = {}) {
        return engine::makeInitialised<BattleCellInfo>(reward, layout);
    }
    bool init(const engine::Dictionary* reward, std::string_view layout);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    engine::Node* showTip();

    int m_itemId = -1;
    CCSafeObject<engine::Node> m_iconPlace;
    CCSafeObject<engine::Label> m_amount;
};
