/*
 * Derives an overgrown tile's layout, effects and answer to a tap from two things: its look, a
 * number from 0 to 5, and whether the main city has reached the tile's level. A tile with look 0
 * gets no glow or leaves and ignores taps. A tap on a closed tile gives a hint with the level it
 * needs, and on an open one moves the camera and opens the view.
 */
#include "game/legacy/specials/Wasteland.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/legacy/ImperialScene.h"
#include "game/legacy/News.h"
#include "game/models/State.h"
#include "game/models/world/TileInfo.h"
#include "game/texts/legacy/OldStreets.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/unopened/buildings/places/TileOpenView.h"

using namespace engine;

namespace {

constexpr int looks = 5;

const BigTileInfo* tileOf(int id) {
    auto& tiles = city().bigTiles;
    return tiles.contains(id) ? &tiles.at(id) : nullptr;
}

// An id without a tile has level 0, so no castle level above that keeps it closed.
int levelOf(int id) { return tileOf(id) ? tileOf(id)->lv : 0; }

/// Which of the five looks a tile has: the first big tile is open from the start. 0 for what is no tile.
int lookOf(int id) {
    constexpr int beforeTheFirst = 9991;
    // The ids 9992 to 9996 give the looks 1 to 5 directly, whether or not they are among the big
    // tiles.
    if (id > beforeTheFirst && id <= beforeTheFirst + looks) return id - beforeTheFirst;
    // A pos of 4 gives look 3; below 2 it stays at 1, above 6 at 5.
    return tileOf(id) ? std::clamp(tileOf(id)->pos - 1, 1, looks) : 0;
}

}  // namespace

bool Wasteland::isOpen(int id) { return city().getMainCityLv() >= levelOf(id); }

// With cityStyle 1, an open tile of look 3 gives "wasteland_1_3_2", and a closed one
// "wasteland_1_3".
std::string Wasteland::layoutOf(int id) {
    auto look = lookOf(id) == 0 ? "" : fmt::format("{}_{}", state().cityStyle, lookOf(id));
    return "wasteland_" + look + (isOpen(id) ? "_2" : "");
}

void Wasteland::onPlaced() {
    // Indexed by the look, so the empty entry for 0 has to stay, and a further look needs a
    // further entry.
    static const std::vector<Vec2> glowsByLook[] = {
        {}, {{250, 270}, {90, 130}}, {{370, 210}, {70, 150}}, {{220, 210}}, {{170, 180}}, {{220, 210}},
    };
    if (!m_building.isOpen()) return;
    for (Vec2 place : glowsByLook[lookOf(m_building.getId())]) m_building.addParticles("Collection_Loop", 3, 4, place);
}

void Wasteland::onUnlocked() {
    if (int look = lookOf(m_building.getId())) m_building.addLeaves({look == 1 ? 170.f : 270.f, 210});
}

void Wasteland::onClickThis() {
    int id = m_building.getId();
    if (lookOf(id) == 0) return;
    if (!isOpen(id))
        return CCCommonUtils::flyHint("lock-trees_1.png", "", textFor(Text::wastelandNeedsCastle, std::to_string(levelOf(id))));
    post(News::cameraLeavesPlace);
    Vec2 sign = m_building.signPlace();
    if (auto* city = ImperialScene::current()) city->onMoveToPos(sign, MapCamera::BesideList, 0.25f, 0.8f, false);
    openFullView(TileOpenView::create(id));
}
