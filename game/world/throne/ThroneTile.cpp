#include "game/world/throne/ThroneTile.h"

#include "engine/system/KeyValueStore.h"
#include "game/app/Controllers.h"
#include "game/kingdom/court/CheckKingdomView.h"
#include "game/kingdom/court/ManagerKingdomView.h"
#include "game/models/State.h"
#include "game/models/world/OfficeInfo.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldController.h"

using namespace engine;
using enum TileButtonState;

std::vector<TileMenu::Choice> ThroneTile::buttonsIn(Phase phase) const {
    Choice details{Details, "110076"}, ranks{Notice, "X000276"};
    switch (phase) {
        case Phase::Unknown: return {};
        case Phase::NotOpen: return {ranks, details};
        case Phase::Appointing: return {{Appoint, "110064"}, ranks, details};
        case Phase::Peace: return {{Instructions, isKingHere() ? "110066" : "110021"}, ranks, details};
        case Phase::Defending: return {details, {Reinforce, "108728"}, {Rally, "110067"}, ranks, {ViewTroops, "108724"}};
        case Phase::Attacking: return {details, {Attack, "108723"}, {Rally, "108726"}, ranks, {Scout, "108722"}};
    }
}

WarTile::Phase ThroneTile::phase() const {
    auto ofWar = phaseOfThroneWar();
    bool choosesKing = ofWar != Phase::Unknown && isSelfBuild() && leadsAlliance() &&
                       player().relinquishEndTime > world().getTime();
    return choosesKing ? Phase::Appointing : ofWar;
}

void ThroneTile::onClickOccupy(Action march) {
    if (player().protectEndTime > world().getTime()) TileActions::atCostOfShield(std::move(march));
    else warnFirstTime("105153", std::move(march));
}

void ThroneTile::onClickRally(Action rally) {
    warnFirstTime(
        "108582", isSelfBuild() ? rally : [rally] { TileActions::atCostOfShield(rally); });
}

void ThroneTile::onClickSurpport(Action march) { warnFirstTime("108728", std::move(march)); }

void ThroneTile::onClickKing() {
    if (isKingHere()) openFullView(ManagerKingdomView::create());
    else openFullView(CheckKingdomView::create());
}

bool ThroneTile::isKingHere() const { return isAtHome() && integerOf(player().officer) == OfficeInfo::king; }

void ThroneTile::warnFirstTime(std::string_view buttonKey, Action goOn) {
    auto& store = KeyValueStore::shared();
    auto key = player().uid + "firstAttackThrone";
    if (!store.text(key).empty()) return goOn();
    store.set(key, "attackThrone");
    store.flush();
    warn("S000252", buttonKey, std::move(goOn));
}

std::vector<TileMenu::Choice> TrebuchetTile::buttonsIn(Phase phase) const {
    if (phase == Phase::Peace) return {{Details, "110076"}};
    return ThroneTile::buttonsIn(phase);
}
