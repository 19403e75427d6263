#pragma once

#include "game/ui/lists/ParchmentRows.h"

/// A paragraph that can show that something goes on, or a value in a colour.
class TextCell : public ParagraphRow {
public:
    static TextCell* create(const std::string& text, bool animate);

    /// Shows a text. An animated one is followed by dots that keep coming.
    void setData(const std::string& text, bool animate = false);
    void update(float seconds) override;

    // Nothing in the game calls these.
    /// Shows the value of a text "name:value" in a colour.
    void setStrColor(engine::Color3 color);

private:
    std::string m_text;
    bool m_animate = false;
    int m_frame = 0;
};
