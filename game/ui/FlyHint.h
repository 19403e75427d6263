#pragma once

#include "engine/scene/Node.h"

#include <string>
#include <string_view>

/// A banner that tells the player something in passing. The popup controller shows one at a time.
class FlyHint : public engine::Node {
public:
    /// Null when the hint shows elsewhere, or the same one waits already. A missing icon may be a placeholder.
    static FlyHint* create(std::string_view icon, std::string_view title, std::string_view text, float seconds, float offset,
                           bool placeholder);
    /// A tap opens this mail.
    void setMailId(std::string_view id);
    void setFontSize(int size);

    /// Goes on the screen, and lets the popup controller show the next one at its end.
    virtual void show();

    std::string text;
};
