#pragma once

#include "game/ui/controls/Tabs.h"
#include "game/ui/layout/CCAniNode.h"

/// The king chooses a resource of which more is to be found, and waits until he may choose again.
class ResourceFocusPanel : public CCAniNode {
public:
    ResourceFocusPanel();
    /// Shows which resource is favoured, -1 for none, and until when another can't be chosen; `freeAt` is on the map's clock.
    void setData(int resource, double freeAt);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void checkResTime();
    void onModifyResClick();
    void modifyOutputResSuccess();

    Tabs m_choice;  // by `Resource`
    double m_freeAt = 0;
    CCSafeObject<engine::ControlButton> m_woodBtn, m_stoneBtn, m_ironBtn, m_foodBtn, m_modifyBtn;
};
