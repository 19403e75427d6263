/*
 * Makes up marches on the client and hands them to initMarchInfo as dictionaries. addGuideData
 * sends armies of others towards the throne, while addTestData brings the player's own home to his
 * city. Both scatter the starting points at random and reckon in milliseconds from mapTime.
 */
#include "game/models/State.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

float chance(int limit) { return float(state().getRand(0, limit)); }

/// A march of one kind of soldiers, as the server would describe it.
Dictionary* describe(int number, Vec2 from, Vec2 to, double start, double end, WorldCityType target, int owner, int state) {
    auto* soldiers = Dictionary::create();
    soldiers->set("armId", number - 1);
    soldiers->set("total", 100'000);
    auto* army = Array::create();
    army->add(soldiers);

    auto* march = Dictionary::create();
    march->set("uuid", number);
    march->set("sp", world().getIndexByPoint(from));
    march->set("dp", world().getIndexByPoint(to));
    march->set("st", start);
    march->set("et", end);
    march->set("tType", int(target));
    march->set("oType", owner);
    march->set("sType", state);
    march->set("color", 1);
    march->set("army", army);
    return march;
}

}  // namespace

void WorldMarches::addGuideData() {
    constexpr int armies = 20, spread = 16;
    constexpr Vec2 throne = WorldGeometry::thronePoint;
    if (auto* view = WorldMapView::instance()) view->gotoTilePoint(throne);

    double now = mapTime();
    auto* list = Array::create();
    for (int number = 1; number <= armies; ++number) {
        // Half the spread is taken off to reach both sides of the throne: a draw of 3 gives 3 - 8
        // = -5.
        Vec2 start = throne + Vec2{chance(spread) - spread / 2, chance(spread) - spread / 2};
        // A draw of 7 ends the march 12,000 ms from now. As it began 10,000 ms ago, it is already
        // well on its way when it appears.
        double end = now + (5 + chance(20)) * 1000;
        list->add(
            describe(number, start, throne, now - 10'000, end, WorldCityType::Throne, Relation::Other, MarchState::Outbound));
    }
    initMarchInfo(list);
}

void WorldMarches::addTestData() {
    constexpr int armies = 10, mostArmies = 1000, spread = 80;
    // Kept between calls so that no number comes twice. After a hundred calls of ten it stands at
    // 1001, and further lists are empty.
    static int number = 1;
    double now = mapTime();
    auto* list = Array::create();
    while (list->size() < armies && number <= mostArmies) {
        Vec2 city = world().ownCityPoint, start = city + Vec2{spread / 2 - chance(spread), spread / 2 - chance(spread)};
        list->add(
            describe(number++, start, city, now, now + 300'000, WorldCityType::PlayerCity, Relation::Own, MarchState::Returning));
    }
    initMarchInfo(list);
}
