#pragma once

#include "engine/draw/ClippingNode.h"

/// Shows its children only within its own rectangle: progress bars, tickers, sweeps of light.
class CCClipNode : public engine::ClippingNode {
public:
    static CCClipNode* create(engine::Size size) {
        auto* node = engine::make<CCClipNode>();
        node->setAnchorPoint({0, 0});
        node->setContentSize(size);
        return node;
    }
    static CCClipNode* create(int width, int height) { return create({float(width), float(height)}); }
};
