#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

/// A small sign of the best offer, with its countdown. It hides the node that holds it while there is none.
class ActivityBox : public CCAniNode {
public:
    /// Null while the offer's own picture is still being fetched.
    static ActivityBox* create() { return engine::makeInitialised<ActivityBox>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onTimer();

    std::string m_packId;
    CCSafeObject<engine::Node> m_contentNode;
    CCSafeObject<engine::Label> m_timeLabel;
};
