#pragma once

#include "engine/scene/Node.h"
#include "game/base/CCSafeObject.h"

#include <string_view>

/// A line of text that passes from right to left through a dark strip; its place is the strip's middle. Passages may be coloured:
/// <a color="255,0,0">red</a>.
class FlyRollingText : public engine::Node {
public:
    /// The strip goes after `passCount` passes of the text, or stays for 0. The icon stands in front of it.
    static FlyRollingText* create(std::string_view text, float clipWidth, float fontSize, engine::Color3 color, float speed,
                                  int passCount, std::string_view icon = {});
    bool init(std::string_view text, float clipWidth, float fontSize, engine::Color3 color, float speed, int passCount,
              std::string_view icon);

    /// Begins a pass.
    void rollText();
    /// The seconds of all passes; 0 when they never end.
    float getRollingTime() const { return float(m_passCount) * passSeconds(); }

private:
    float passSeconds() const;
    /// Ends a pass: the next one begins, or the strip goes.
    void stopAction();

    CCSafeObject<engine::Node> m_text;
    float m_clipWidth = 0;
    float m_speed = 0;
    int m_passCount = 0, m_passesDone = 0;
};
