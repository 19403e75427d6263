#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"
#include "game/ui/sheets/Sheets.h"

/// Names the kingdom that the world map has come to, for two seconds.
class ChangeServerCover : public CCAniNode {
public:
    /// Null for a kingdom that is not in the list.
    static ChangeServerCover* create(int kingdom) { return engine::makeInitialised<ChangeServerCover>(kingdom); }
    bool init(int kingdom);

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    Sheets m_sheets{Sheet::common(10), Sheet::newUI(2), Sheet::newUI(3)};
    CCSafeObject<engine::Node> m_picture;
    CCSafeObject<engine::Label> m_name;
};
