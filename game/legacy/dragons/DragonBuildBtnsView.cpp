/*
 * Gives the ring of a dragon village building its one feature button and carries out what the
 * ring's buttons do. The building's type picks the feature in featureOf(), which serves both
 * showFeatures() and useFeature(), so the icon shown and the action run come from the same entry.
 * Upgrade and details go by the building's key instead.
 */
#include "game/legacy/dragons/DragonBuildBtnsView.h"

#include "game/base/LocalController.h"
#include "game/legacy/buildings/BuildingScene.h"
#include "game/legacy/dragons/DragonBuildUpgradeView.h"
#include "game/legacy/dragons/DragonBuildView.h"
#include "game/legacy/dragons/DragonFoodMakeView.h"
#include "game/legacy/dragons/DragonViews.h"
#include "game/texts/legacy/OldBuildings.h"
#include "game/texts/world/MarchMap.h"
#include "game/ui/popups/ViewOpening.h"

namespace {

// The action is a plain function pointer, so its lambda can capture nothing, and a view that needs
// the building's key cannot be opened through it.
struct DragonFeature {
    const char *icon, *caption;
    void (*open)();
};

DragonFeature featureOf(int type) {
    switch (type) {
        case DragonBuilding::Nest:
            return {"affairs_icon.png", Text::ringOverview, [] { openFullView(DragonBornView::create()); }};
        case DragonBuilding::Hatchery:
            return {"icon_forging01.png", Text::ringForge, [] { openFullView(DragonMakeEggView::create()); }};
        case DragonBuilding::Farm:
            return {"alliances_trade.png", Text::marchWithSupplies, [] { openFullView(DragonFoodMakeView::create()); }};
        default: return {"science_icon.png", Text::ringStudy, [] { engine::logInfo("shou qu long chan de zi yuan"); }};
    }
}

}  // namespace

DragonBuildBtnsView::DragonBuildBtnsView() : BuildingRing(dragonGround()) {}

std::vector<int> DragonBuildBtnsView::showFeatures() {
    // Other types must be turned away here, because the default case of featureOf() would give
    // them a button too.
    if (!DragonBuilding::isOne(type())) return {};
    auto feature = featureOf(type());
    fill(Feature, feature.icon, textFor(feature.caption));
    return {Feature};
}

void DragonBuildBtnsView::openUpgrade() {
    BuildingScene::goTo(m_buildKey);
    // An existing building is passed as its key with a 0, whereas DragonBuildListView passes a
    // type and a place.
    openFullView(DragonBuildUpgradeView::create(m_buildKey, 0));
    tellGuideOf("up");
}

void DragonBuildBtnsView::openDetails() { openFullView(DragonBuildView::create(m_buildKey)); }

// The number can be ignored, as showFeatures() never offers more than one feature.
void DragonBuildBtnsView::useFeature(int) { featureOf(type()).open(); }
