/*
 * Registers screens that show marches, troop lists and alliance marks on the world map, with a
 * builder function behind each. Builders look at a tile, add marches from JSON fragments through
 * showMarch, then hurry the game on or open the view to be shown. The Screens table at the end
 * ties names to builders and to the scene they need.
 */
#include "game/base/News.h"
#include "game/items/News.h"
#include "game/items/use/UseCKFSkillView.h"
#include "game/models/State.h"
#include "game/world/marches/AllianceAreas.h"
#include "game/world/marches/TroopInformation.h"
#include "game/world/marches/TroopInformationView.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/world/Crowd.h"
#include "tests/game/world/Places.h"

using namespace engine;
using namespace Tiles;

namespace {

const ScreenSetting onMap{.scene = SceneController::World, .close = closeTilePanels};

WorldMapView& view() { return *WorldMapView::instance(); }

// Lays seven marches on parallel lines around bareLand. The sign of reach flips between odd and
// even rows, so neighbours travel in opposite directions: row -3 runs from middle - (3, -3) to
// middle + (3, -3), row -2 the other way round.
void showAllKinds(float zoom) {
    view().getMap()->setScale(zoom);
    lookAtTile(bareLand);
    const char* kinds[] = {R"("mType": 1)",
                           R"("mType": 3, "oType": 1)",
                           R"("slowDown": 1, "tali": "al_ravens")",
                           R"("mType": 13)",
                           R"("mType": 8, "monsterLevel": 7, "ouid": "9703")",
                           R"("mType": 12)",
                           R"("tType": 18)"};
    for (int row = -3; auto* keys : kinds) {
        Vec2 middle = bareLand + Vec2{float(row), float(row)}, reach = Vec2{3, -3} * (row % 2 ? 1.f : -1.f);
        // The row advances inside this call, after middle and reach were worked out from its old
        // value. The ids run from 8 to 14; a repeated id would be news of an existing march, not
        // another one.
        showMarch(std::to_string(++row + 10), middle - reach, middle + reach, keys).officer = "216000";
    }
    PlayedGame::hurry(0.5f);
}

void showBattle() {
    lookAtTile(home);
    // The zeros behind the placeholder turn seconds into milliseconds.
    showMarch("enemy", home + Vec2{4, 1}, home, fmt::format(R"("tType": 1, "et": {}000)", secondIn(1)));
    PlayedGame::hurry(1.7f);
}

void openMenuOfMarch() {
    lookAtTile(home);
    showMarch("own", home, home + Vec2{5, -2}, R"("oType": 0, "o": "Rowena", "asn": "RVN")");
    PlayedGame::hurry(0.2f);
    view().showTroopInfo("own");
}

void showTowerAndMark() {
    constexpr Vec2 tower{563, 631};
    auto& alliance = ownAlliance();
    alliance.leaderPoint = world().getOwnCityIndex();
    alliance.rallyPoint = world().getIndexByPoint(tower + Vec2{1, 1});
    view().getMap()->setScale(0.6f);
    lookAtTile(tower);
    view().allianceAreas().onShowTowerRange(true);
    view().allianceAreas().onShowMarkLine();
}

void showLists() {
    auto* dialog = make<BaseTileInfo>(WorldCityInfo{});
    dialog->init(true);
    auto* monsters = MonstersInformation::create("107001;1200|107101;50|107201;7", 300);
    monsters->setPosition(320, 400);
    auto* grid = TroopInformation::create(
        {parseJsonDictionary(R"({"name": "Kay", "soldiers": [{"armyId": 107001, "count": 5}, {"armyId": 107101, "count": 5},
                                 {"armyId": 107201, "count": 5}, {"armyId": 107301, "count": 12345}]})")},
        {.fixedView = true, .gridMode = true, .background = true});
    grid->setPosition(320, 830);
    dialog->addChild(monsters);
    dialog->addChild(grid);
    view().panels().addPopupView(dialog);
}

// The popup is opened before the news of the tapped skill is posted, so that it is there to hear
// it.
void offerWinPoints() {
    showMarch("own", home, home + Vec2{5, -2}, R"("oType": 0)");
    openPopup(UseCKFSkillView::create());
    post(News::fightSkillTapped, boxed(std::string("610003")));
}

const Screens marches{
    {"Marches_far", [] { showAllKinds(0.6f); }, onMap},
    {"Marches_near", [] { showAllKinds(1.5f); }, onMap},
    {"Marches_battle", showBattle, onMap},
    {"Marches_flag", [] { lookAtTile(gatheredField); }, onMap},
    {"Marches_tower", showTowerAndMark, onMap},
    {"Marches_menu", openMenuOfMarch, onMap},
    {"Marches_troops", [] { view().panels().addPopupView(TroopInformationView::create({"march_1"})); }, onMap},
    {"Marches_lists", showLists, onMap},
    {"Marches_winPoints", offerWinPoints, {.scene = SceneController::World}},
};

}  // namespace
