/*
 * Fills a holder with the marks of a lost defence, or empties it, depending on whether the city
 * burns now. The tables fix where craters and fires lie, while chance picks the fallen soldiers,
 * their offsets and the strength of each crater. The holder's children are the only state, so the
 * function can be called again whenever the burning may have changed.
 */
#include "game/legacy/city/DefeatAftermath.h"

#include "game/base/CCMathUtils.h"
#include "game/buildings/status/CityFire.h"
#include "game/legacy/city/OldCityPart.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

// Drawing order inside the holder: craters lie on the ground, soldiers on them, and flames cover
// both.
enum AftermathZ { Craters, Fallen, Fires };

struct BurnSpot {
    Vec2 point;
    float craterScale;
    // How many soldiers are scattered around the point.
    int fallen;
    float fireScale;  // 0 for no fire
};

constexpr BurnSpot burnSpots[] = {{{1931, 820}, 1.5f, 2, 0.2f},  {{1519, 998}, 2.5f, 4, 0},    {{976, 1189}, 2, 3, 0.8f},
                                  {{1152, 1509}, 1.5f, 2, 0.2f}, {{1400, 1718}, 2, 3, 0.2f},   {{47, 1222}, 1.5f, 2, 0},
                                  {{513, 705}, 2.5f, 4, 0.8f},   {{576, 1291}, 1.5f, 2, 0.2f}, {{806, 1330}, 2, 3, 0.2f}};
constexpr Vec2 smallCraters[] = {{1887, 1137}, {1107, 985}, {1648, 1481}, {836, 606}, {1785, 1313}, {1343, 1131}, {1445, 1370}};
constexpr const char* fallenSoldiers[] = {"a010_0_N_die_5.png", "a060_0_N_die_5.png",  "a030_1_N_die_5.png",
                                          "a020_0_N_die_5.png", "a030_1_NW_die_5.png", "a060_0_S_die_5.png",
                                          "a020_0_S_die_5.png", "a020_0_W_die_5.png"};

void addCrater(Node* holder, Vec2 point, float scale) {
    auto* crater = addPicture(holder, "fireBomb.png", point, Craters);
    crater->setScale(scale);
    // Out of 255, so the ground shows through and no two craters need look alike.
    crater->setOpacity(CCMathUtils::getRandomInt(80, 120));
}

void addFallen(Node* holder, Vec2 around) {
    auto* picture = fallenSoldiers[CCMathUtils::getRandomInt(0, int(std::size(fallenSoldiers)) - 1)];
    Vec2 offset{CCMathUtils::getRandom(-100, 100), CCMathUtils::getRandom(-60, 90)};
    // A picture that isn't loaded is replaced by the first of the table.
    addPicture(holder, CCLoadSprite::getSF(picture) ? picture : fallenSoldiers[0], around + offset, Fallen);
}

void addFire(Node* holder, Vec2 point, std::string_view name, int count, float scale) {
    // The particles start at the origin of a node of their own, so the node carries the place and
    // the drawing order for all of them.
    auto* fire = Node::create();
    fire->setPosition(point);
    addParticles(fire, name, count, {}, scale);
    holder->addChild(fire, Fires);
}

void addDefenseFailEffect(Node* holder) {
    for (auto& spot : burnSpots) {
        addCrater(holder, spot.point + Vec2{30, 0}, spot.craterScale);
        for (int i = 0; i < spot.fallen; ++i) addFallen(holder, spot.point);
        if (spot.fireScale > 0) addFire(holder, spot.point + Vec2{80, 0}, "WarFire", 5, spot.fireScale);
    }
    // The second spot has a fire scale of 0 and gets this other fire instead. Reordering the table
    // would move it.
    addFire(holder, burnSpots[1].point, "CombustionUI", 2, 1);
    // Sizes alternate: 0.7 for the first, 0.9 for the second, 0.7 again for the third.
    for (size_t i = 0; i < std::size(smallCraters); ++i) addCrater(holder, smallCraters[i], i % 2 ? 0.9f : 0.7f);
}

}  // namespace

// The holder must serve nothing else, since all its children go when the fire is out. While it
// burns, a filled holder is left alone; otherwise each call would pile a new random set on the old
// one.
void showDefeatAftermath(Node* holder) {
    if (!CityFire::isBurning()) holder->removeAllChildren();
    else if (holder->getChildrenCount() == 0) addDefenseFailEffect(holder);
}
