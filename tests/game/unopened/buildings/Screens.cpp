/*
 * Registers screens of the city's buildings, with two helpers that change the game's state
 * beforehand. The views are created inside functions, so keys such as the watchtower's are read
 * when a screen opens and not when the table is built.
 */
#include "tests/game/screens/Screens.h"
#include "game/models/State.h"
#include "game/unopened/buildings/income/HelpView.h"
#include "game/unopened/buildings/income/MainCityMoreView.h"
#include "game/unopened/buildings/income/MainCityView.h"
#include "game/unopened/buildings/places/TileOpenView.h"
#include "game/unopened/buildings/pool/SacrificePopUpView.h"
#include "game/unopened/buildings/watchtower/EnemyInfoMoreView.h"
#include "tests/game/app/Buildings.h"
#include "tests/game/buildings/Sightings.h"

namespace {

// The effect ends 1200 after the present game time, so it is still running when the view is drawn.
void boostSawmill() { state().imperialInfo[BuildingKey::sawmill].effectTime = double(gameTime() + 1200); }

// The extra text begins with a comma because it continues an object whose other fields come before
// it.
void sightAttack() { sight("attack", EnemyInfo::Attack, 90, R"(, "ability": [{"id": 50000}])"); }

const Screens screens{
    {"HelpView", [] { openPopup(HelpView::create()); }},
    {"MainCityView", [] { openFullView(MainCityView::create(BuildingKey::castle)); }},
    {"MainCityMoreView",
     [] { openFullView(MainCityMoreView::create(BuildingKey::castle, Resource::Wood)); },
     {.prepare = boostSawmill}},
    {"TileOpenView", [] { openFullView(TileOpenView::create(491004)); }},
    {"SacrificePopUpView", [] { openFullView(SacrificePopUpView::create()); }},
    {"EnemyInfoMoreView", [] { openFullView(EnemyInfoMoreView::create(0, watchtowerKey())); }, {.prepare = sightAttack}},
};

}  // namespace
