// Nothing in the game calls these: pieces that no tile has. Buildings would collapse under the stones of `RockAni`, which
// nobody hurls.

#include "game/base/CCMathUtils.h"
#include "game/world/drawing/MapPieces.h"
#include "game/world/drawing/TileItems.h"

using namespace engine;
using namespace MapPieces;
using enum BatchTagType;

// The last stop for types that makePiece does not know. Null lets addBatchItem try effects
// instead.
Node* TileItems::makeSparePiece(BatchTagType type, const WorldCityInfo& tile, Vec2 place) {
    Vec2 at = viewPointOf(tile);
    switch (type) {
        case TreasureBar: return picture("treasure_jindutiaodi.png", at + Vec2{64, 15});
        case ZodiacIcon: {
            auto* sign = picture(tile.zodiac.pic + ".png", at + Vec2{0, 200});
            keepHopping(sign, 50);
            return sign;
        }
        case NameBg1:
        case NameBg2:
        case NameBg3: {
            // Stands where the caller says, not at the tile's own point, so a call without a place
            // puts it at the origin.
            auto* background = picture("name_bg.png", place);
            background->setScaleY(0.8f);
            return background;
        }
        default: return nullptr;
    }
}

// Ends the chain from startParticles: a type that is not listed here starts nothing.
void TileItems::startSpareParticles(BatchTagType type, const WorldCityInfo& tile) {
    int index = tile.cityIndex;
    Vec2 at = viewPointOf(tile), raised = at + toMiddleOfFour;
    switch (type) {
        case CitySmoke: return addParticles(type, index, "CitySmoke_", 1, 2, at);
        case CollectOut: return addParticles(type, index, "Collection_Out_", 1, 9, raised);
        case TrebuchetCollapse: return collapseTrebuchet(tile);
        case Clouds: addParticle(type, index, "Clouds", at); return;
        case AllianceTerritory: addParticle(type, index, "AllianceTerritory", at); return;
        case CityCollapse1:
        case CityCollapse2:
        case CityCollapse3:
            for (int number = 1; number <= 6; ++number) {
                // A new offset is drawn at every turn, so the six effects land on different spots
                // around the building.
                Vec2 scatter{float(CCMathUtils::getRandomInt(-59, 60)), float(CCMathUtils::getRandomInt(-19, 60))};
                // First and last are the same number, which adds a single effect per call. One
                // call for 1 to 6 would put them all on one spot.
                addParticles(type, index, "CityCollapse_", number, number,
                             (tile.cityType == WorldCityType::PlayerCity ? raised : at) + scatter);
            }
            return;
        default: return;
    }
}

void TileItems::collapseTrebuchet(const WorldCityInfo& tile) {
    // Indexed by the trebuchet's direction. Entries 0 and 4 share the L series and differ in where
    // it plays: at the trebuchet itself, or 1486 to the left and 130 up.
    constexpr std::pair<const char*, Vec2> byDirection[] = {{"Collapse_L_", {}},
                                                            {"Collapse_D_", {-20, 868}},
                                                            {"Collapse_R_", {1486, 130}},
                                                            {"Collapse_U_", {0, -576}},
                                                            {"Collapse_L_", {-1486, 130}}};
    // The cast turns a negative direction into a huge number, so the single bound check below
    // catches it too. Both -1 and 5 fall back to entry 0.
    auto direction = size_t(tile.trebuchet.direction);
    auto [series, offset] = byDirection[direction < std::size(byDirection) ? direction : 0];
    // Four effects of the chosen series and three common ones, numbered 6 to 8, play at the same
    // point under one tag.
    addParticles(TrebuchetCollapse, tile.cityIndex, series, 1, 4, viewPointOf(tile) + offset);
    addParticles(TrebuchetCollapse, tile.cityIndex, "Collapse_", 6, 8, viewPointOf(tile) + offset);
}
