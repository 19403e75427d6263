#pragma once

#include "game/ui/figures/QoSkeletonNode.h"

/// The lock that springs open when a daily task becomes free.
class QoDailyActiveNode : public QoStateNode {
public:
    static QoDailyActiveNode* create() { return engine::make<QoDailyActiveNode>(); }
    QoDailyActiveNode() : QoStateNode({.secondsPerPlay = 1.5f, .callsOnce = false}) {}

    /// Plays the only animation that there is. Null when its files are missing.
    QoSkeletonAnimation* setSpineState(const std::string& name, int state, bool loops, engine::Callback* onEnd, int repeatCount) {
        m_skeletonName = name;
        m_state = state;
        return play("animation", loops, onEnd, repeatCount);
    }

private:
    std::string jsonFile() const override { return "Spine/Imperial/DailyactiveViewCell.json"; }
    std::string atlasFile() const override { return "Imperial/Imperial_30.atlas"; }
};
