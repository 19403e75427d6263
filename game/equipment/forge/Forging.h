#pragma once

#include <cstdint>
#include <optional>
#include <vector>

class EquipmentInfo;

/// The rules of the forge, as its screens tell them.
namespace Forging {

/// The piece that is in the forge.
struct Work {
    /// Whether the piece is of a kind's family, in whichever colour.
    bool makes(int kindId) const { return itemId / 10 == kindId / 10; }

    int qid = 0;
    int itemId = 0;
    int secondsLeft = 0;
    float percentDone = 0;
};

/// What goes into a piece.
struct Ingredients {
    int baseId = 0;              // the kind that it is forged from; 0 for none
    std::vector<int> materials;  // one for each that the recipe names; 0 for what is missing
};

struct Price {
    int resource = 0;
    int64_t amount = 0;
};

/// The key of the player's building in which pieces are forged; 0 when he has none.
int buildingKey();
/// The work under way. Where the server has not told when it began, it counts from the first call.
std::optional<Work> work();
/// Finishes the work for gold, or tells the player that he lacks it.
void speedUp();

/// The recipes that the forge lists for a site, the lowest level first.
std::vector<int> recipesFor(int site);
/// The building makes a recipe cheaper and faster.
std::optional<Price> priceOf(const EquipmentInfo& recipe);
int64_t secondsFor(const EquipmentInfo& recipe);
/// The first item of each family that a recipe needs.
std::vector<int> familiesOf(const EquipmentInfo& recipe);
/// The best material that the player has for each slot; no item is taken twice. The piece to forge from is left out: it is the
/// server that chooses one.
Ingredients bestIngredients(const EquipmentInfo& recipe);
/// What went into the piece in the forge; nothing when the server has not said.
std::optional<Ingredients> usedIngredients(const EquipmentInfo& recipe);
/// The chance of each colour in percent; all are 0 while something is missing.
std::vector<float> oddsOf(const EquipmentInfo& recipe, const Ingredients& ingredients);
/// A recipe's version of a colour; null when it has none.
const EquipmentInfo* versionOf(const EquipmentInfo& recipe, int colour);

}  // namespace Forging
