#pragma once

#include "game/base/LocalController.h"

/// Adds skills that a lord uses when he wants to, while the others help all the time. The game's own tables offer none, as no
/// screen leads to their use. To be called before a player logs in.
inline void offerActiveSkills() {
    for (auto [tree, skill] : {std::pair("50000", "601000"), {"50001", "621900"}, {"50002", "622300"}}) {
        auto* row = groupFor("ability")->dictionary(tree);
        if (row->text("skill").ends_with(skill)) continue;
        row->set("skill", row->text("skill") + "|" + skill);
        row->set("position", row->text("position") + "|0;1");
        row->set("relation", row->text("relation") + "|");
    }
}
