/*
 * Computes the untouched world from a fixed seed, so that nothing of it has to be stored: the same
 * place gives the same thing whenever it is asked for. Landmarks come from fixed positions and the
 * data table. For the wilds, the map is cut into plots of three by three tiles; dice seeded by the
 * plot choose the one tile that may bear something, then what grows there and at which level. As
 * each roll moves the dice on, adding, dropping or reordering rolls changes the whole world.
 */
#include "host/server/world/Wilds.h"

#include "game/base/LocalController.h"
#include "game/models/city/ResourceInfo.h"
#include "host/server/Records.h"
#include "host/server/world/Tiles.h"

#include <array>

using namespace engine;
using enum WorldCityType;

namespace {

constexpr uint64_t seed = 1201;
constexpr int plotWidth = 3;   // each plot has one thing at most, which leaves its neighbours alone
constexpr int bareRings = 12;  // around the throne

/// Chance that depends on nothing but the plot.
class PlotDice {
public:
    PlotDice(int kingdom, int column, int row)
        : m_state((seed + uint64_t(kingdom)) << 40 | uint64_t(column) << 20 | uint64_t(row)) {}

    // The limit must be above 0, as it divides.
    int below(int limit) {
        uint64_t bits = m_state += 0x9e3779b97f4a7c15;
        bits = (bits ^ bits >> 30) * 0xbf58476d1ce4e5b9;
        bits = (bits ^ bits >> 27) * 0x94d049bb133111eb;
        return int((bits ^ bits >> 31) % uint64_t(limit));
    }
    /// Low levels are the common ones.
    int level(int highest) {
        // With a highest level of 8 and a first roll of 5, one time in three the level is 6,
        // otherwise any from 1 to 6 alike.
        int first = below(highest);
        return 1 + (below(3) == 0 ? first : below(first + 1));
    }

private:
    uint64_t m_state;
};

/// The fields are the richer, the nearer they are to the throne.
int highestFieldAt(Place place) {
    constexpr int atTheThrone = 8, atTheEdge = 3;
    // Multiplying before dividing keeps the steps: halfway out, 5 / 2 is cut to 2, which leaves
    // level 6.
    return atTheThrone - (atTheThrone - atTheEdge) * place.ring() / (Place::side / 2);
}

Dictionary* grow(PlotDice& dice, Place place) {
    constexpr std::array resources = {Resource::Wood, Resource::Food, Resource::Silver, Resource::Silver, Resource::Iron};
    constexpr int highestVillage = 8, highestTown = 3;
    int resource = resources[size_t(dice.below(resources.size()))];
    // The limits below add up: 30 in 100 are fields, 28 ordinary monsters, 6 goblins, 10 villages,
    // 2 relics and 1 a welfare town; 23 stay empty.
    int percent = dice.below(100);
    if (percent < 30) return newResourcePoint(resource, dice.level(highestFieldAt(place)));
    if (percent < 58) return newMonster(Monster::ordinary + dice.level(Monster::highestOrdinary));
    if (percent < 64) return newMonster(Monster::goblins + dice.level(Monster::highestGoblin));
    if (percent < 74) return newVillage(Resource::Food, dice.level(highestVillage));
    if (percent < 76) return newTile(Relic);
    if (percent < 77) return newWelfareTown(dice.level(highestTown));
    return nullptr;
}

Dictionary* warBuilding(WorldCityType type, int level) { return recordOf({{"t", int(type)}, {"l", level}}); }

bool isTrebuchetSite(Place place) {
    // A thing of two by two reaches one tile back from its main tile, so -5 covers -6 and -5, and
    // 6 covers 5 and 6: evenly on both sides of the middle.
    auto isFlank = [](int offset) { return offset == -5 || offset == 6; };
    auto middle = Place::middleOf(place.kingdom);
    return isFlank(place.x - middle.x) && isFlank(place.y - middle.y);
}

/// The number of the palace on a place; 0 where none stands.
int palaceOn(Place place) {
    // Read from the data table once, at the first call, so the table must be loaded by then.
    // Kingdom 0 serves for all, because a palace has the same index in each.
    static const auto indexes = [] {
        std::array<int, palaces> all{};
        for (int number = 1; number <= palaces; ++number) all[size_t(number - 1)] = placeOfPalace(0, number).index();
        return all;
    }();
    auto found = std::ranges::find(indexes, place.index());
    return found == indexes.end() ? 0 : int(found - indexes.begin()) + 1;
}

}  // namespace

Dictionary* landmarkOn(Place place) {
    if (place.ring() == 0) return newTile(Throne);
    if (isTrebuchetSite(place)) return newTile(Trebuchet);
    if (place == lairOfBoss(place.kingdom)) return newMonster(Monster::bosses + 1, ActivityBoss);
    int palace = palaceOn(place);
    // The palace's number is handed on as its level "l".
    return palace == 0 ? nullptr : warBuilding(ZodiacBuilding, palace);
}

Dictionary* wildOn(Place place) {
    PlotDice dice(place.kingdom, place.x / plotWidth, place.y / plotWidth);
    // Never 0, so that a thing of two by two, which reaches back by one tile, stays within its
    // plot.
    int right = 1 + dice.below(2), down = 1 + dice.below(2);
    if (place.x % plotWidth != right || place.y % plotWidth != down || place.ring() <= bareRings) return nullptr;
    auto* wild = grow(dice, place);
    // One corner is enough to check: ponds lie at 27 + 60n, which is always the first tile of a
    // plot. A wide thing on 28, 28 would cover the pond on 27, 27; on 29, 29 it would not.
    return wild && widthOf(typeOf(*wild)) == 2 && isFishingWater(place.moved(-1, -1)) ? nullptr : wild;
}

Place lairOfBoss(int kingdom) { return {kingdom, 566, 622}; }
Place placeOfPalace(int kingdom, int number) { return Place::of(kingdom, rowFor(palaceRows + number)->integer("index")); }

bool isFishingWater(Place place) {
    constexpr int pondsApart = 60, firstPond = 27;
    return place.x % pondsApart == firstPond && place.y % pondsApart == firstPond;
}
