#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

/// A bar with a text on it, such as the time that is left of a bonus. Sparks fly at its end, and it glows while it is full.
class SparkBar : public CCAniNode {
public:
    /// Fills a node of a layout.
    static SparkBar* create(engine::Node* place);

    /// Gives the bar another colour.
    void setPicture(std::string_view name);
    void show(std::string_view text, double part, double whole);

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    CCSafeObject<engine::ProgressBar> m_bar;
    CCSafeObject<engine::Node> m_barRight, m_sparkNode;
    CCSafeObject<engine::Label> m_timeLabel;
};
