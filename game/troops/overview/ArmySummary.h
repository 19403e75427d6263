#pragma once

#include <string>

namespace engine {
class LayoutBinder;
class Node;
}  // namespace engine

// What the overviews of the army have in common.

/// The army's totals as players read them.
struct ArmySummary {
    ArmySummary();

    std::string soldiers, upkeep, wounded, forts;
    std::string marches;  // how many are free, of all
};

/// Whether the castle is high enough for saved formations, and the server offers them.
bool areFormationsOpen();
/// Lets the buttons of the layout "NewTroopsBtn" open the two formations, where the owner's layout includes it.
void bindFormationButtons(engine::LayoutBinder& layout, engine::Node* owner);
