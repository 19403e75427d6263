#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListRows.h"

// Rows of words alone, for lists on parchment that are at least 540 wide.

/// The title of a section.
class TitleRow : public ListRow {
public:
    TitleRow();
    void setData(const std::string& title);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Label> m_title;
};

/// Running text of any length.
class ParagraphRow : public ListRow {
public:
    static constexpr bool variesInHeight = true;

    ParagraphRow();
    void setData(const std::string& text);

protected:
    CCSafeObject<engine::Label> m_label;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
};
