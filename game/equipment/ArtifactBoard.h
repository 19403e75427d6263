#pragma once

#include "engine/layout/Layout.h"
#include "game/base/CCSafeObject.h"

/// The part of the artifacts' view in which three of one quality become one of the next.
class ArtifactBoard {
public:
    void bind(engine::LayoutBinder& layout, engine::Object* owner);
    /// Shows the counts, and the chosen kind on the board if there are enough of it.
    void refresh();
    void craft() const;
    /// Shows and tells what the server has made.
    void showResult();

private:
    void choose(int itemId);

    struct Kind {
        int itemId = 0;
        CCSafeObject<engine::Node> button, icon, chosenMark;
        CCSafeObject<engine::Label> count;
    };

    int m_chosenId = 0;
    std::array<Kind, 5> m_kinds;
    std::array<CCSafeObject<engine::Node>, 3> m_inputs;
    CCSafeObject<engine::Node> m_result, m_stars, m_craftBtn;
    CCSafeObject<engine::Label> m_lackNote;
};
