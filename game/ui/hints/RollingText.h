#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/effects/CCClipNode.h"

#include <string>
#include <vector>

/// Texts that pass through a window without end. Those that fit it stand still.
class RollingText : public engine::Node {
public:
    static RollingText* create(std::vector<std::string> texts, int width, engine::Color3 color);
    RollingText(std::vector<std::string> texts, int width, engine::Color3 color);

    // Nothing in the game calls these.
    /// Counts for texts that come into the window from now on.
    void setFontColor(engine::Color3 color) { m_color = color; }

private:
    float add(const std::string& text, float x);
    void update(float seconds) override;

    std::vector<std::string> m_texts;
    size_t m_next = 0;
    engine::Color3 m_color;
    CCSafeObject<CCClipNode> m_window;
};
