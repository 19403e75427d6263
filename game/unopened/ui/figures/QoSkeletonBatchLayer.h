#pragma once

#include "engine/scene/Scene.h"

/// Scales the figures of its nodes as the nodes themselves are, as long as they are on the screen.
class QoSkeletonBatchLayer : public engine::Layer {
public:
    static QoSkeletonBatchLayer* create() { return engine::make<QoSkeletonBatchLayer>(); }
    QoSkeletonBatchLayer() { scheduleUpdate(); }

    void update(float seconds) override;
};
