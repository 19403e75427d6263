#pragma once

#include "engine/draw/Label.h"
#include "game/ui/lists/ListRows.h"

/// A row of plain text, as high as that is.
class TextCell : public ListRow {
public:
    static constexpr bool variesInHeight = true;

    static TextCell* create(const std::string& text, bool animate);
    TextCell() { setLayout("TextCell"); }

    /// An animated text is followed by dots that keep coming.
    void setData(const std::string& text, bool animate = false);
    /// Shows the value of a text "name:value" in a colour.
    void setStrColor(engine::Color3 color);

    void update(float seconds) override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void refreshView();

    std::string m_text;
    bool m_animate = false;
    int m_frame = 0;
    CCSafeObject<engine::Label> m_label, m_valueLabel;
};
