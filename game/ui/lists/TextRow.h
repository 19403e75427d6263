#pragma once

#include "game/ui/lists/ListRows.h"

/// A heading or a paragraph in a list on dark ground, as high as its text.
class TextRow : public ListRow {
public:
    static constexpr bool variesInHeight = true;
    enum Style { Plain, Heading, Striped };

    TextRow() { setLayout("TextRow"); }
    void setData(const std::string& text, Style style);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_stripe;
    CCSafeObject<engine::Label> m_text;
};
